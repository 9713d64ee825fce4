#pragma once

#include "app/Game.h"
#include "data/schema/QuestRows.h"
#include "engine/base/Pending.h"

namespace gh {

// The quests that lead a new player through the game.
class BeginnerGuidePopupState {
public:
    static void OpenPopup(BeginnerQuest::CATEGORY tab) {
        Pending("BeginnerGuidePopupState::OpenPopup", tab);
        Game::PushSubGameState(Game::BEGINNER_GUIDE_POPUP_STATE);
    }
};

}  // namespace gh
