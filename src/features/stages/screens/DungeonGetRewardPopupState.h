#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "features/stages/DungeonClearGains.h"
#include "ui/PopupState.h"

namespace gh {

struct StoryPlace;

struct DungeonRewardOpening {
    std::function<void()> callbackAction;
    DungeonClearGains gains;
    std::string dungeonName;
};

// Hands over the reward for clearing a whole dungeon, and shows those of the other dungeons of its difficulty.
class DungeonGetRewardPopupState : public PopupWith<DungeonRewardOpening> {
public:
    static constexpr auto kId = SUB_GAME_STATE::DUNGEON_GET_REWARD_POPUP_STATE;

    // The things are the player's at once.
    static void OpenPopup(std::function<void()> onClosed, JSONRef reward, std::string_view dungeonName);

    void Start() override;
    void End() override;

private:
    void OnConfrimButton() { Close(); }

    void AddCurrencyTiles() const;
    void AddThingsTile() const;
    void AddTile(GameObject* icon, std::string_view label) const;
    void ShowClearReward(StoryPlace place) const;
    Routine Reveal(float openingSeconds) const;
};

}  // namespace gh
