#pragma once

#include <cstdint>

#include "app/Game.h"
#include "engine/base/Pending.h"

namespace gh {

class GameObject;
enum class DUNGEON_CATEGORY;

// The game guide.
class GameGuidePopupState {
public:
    static void OnOpen(DUNGEON_CATEGORY category, int32_t page) {
        Pending("GameGuidePopupState::OnOpen", category, page);
        Game::PushSubGameState(Game::GAME_GUIDE_POPUP_STATE);
    }
    static void OnNotiGameGuideReward(GameObject* mark, DUNGEON_CATEGORY category) {
        Pending("GameGuidePopupState::OnNotiGameGuideReward", mark, category);
    }
    static void OnNotiGameGuide(DUNGEON_CATEGORY category) {
        Pending("GameGuidePopupState::OnNotiGameGuide", category);
    }
};

}  // namespace gh
