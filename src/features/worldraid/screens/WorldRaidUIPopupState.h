#pragma once

#include <functional>
#include <string_view>

#include "ui/PopupState.h"

namespace gh {

// The world raid's home: the way to its battles with the player's group beside it, and the ranking of all groups.
class WorldRaidUIPopupState : public PopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::WORLD_RAID_BOSS_UI_POPUP_STATE;
    enum class WORLD_RAID_UI_STATE { BOSS_INFO, RANK };

    static void OnOpen();  // Once the server has told of a new week or day, if one has begun.

    void Start() override;
    void GameLoop() override;
    void UpdateAmbrelUserDB() override;

    void SetUI();
    void UpdateRankUI();  // The ranking has come.

private:
    void BindInLeague(std::string_view path, std::function<void()> action);
    void SetUpLists();
    void ShowMembers() const;
    void ShowStanding() const;
    void UpdateTime() const;
    void OnTopBtn_Rank();
    static void OnEnter();

    WORLD_RAID_UI_STATE currentUI_{};
};

}  // namespace gh
