#pragma once

#include "engine/base/Pending.h"
#include "ui/UnbuiltPopupState.h"

namespace gh {

// The world raid's boss, the player's group and the ranking.
class WorldRaidUIPopupState : public UnbuiltPopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::WORLD_RAID_BOSS_UI_POPUP_STATE;

    void SetUI() { Pending("WorldRaidUIPopupState::SetUI"); }
    void UpdateRankUI() { Pending("WorldRaidUIPopupState::UpdateRankUI"); }  // The ranking has come.
    static void OnOpen() { Pending("WorldRaidUIPopupState::OnOpen"); }
};

inline const PopupClass<WorldRaidUIPopupState> kWorldRaidUIPopupClass;

}  // namespace gh
