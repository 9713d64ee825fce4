/*
 * Declares the boss floors screen that refreshes its list when DungeonDB reports the mythology
 * equipment progress.
 */
#pragma once

#include "features/dungeons/screens/BossFloorsPopupState.h"

namespace gh {

// The floors of the mythic equipment dungeon.
class EquipmentDungeonSpecialPopupState : public BossFloorsPopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::EQUIPMENT_DUNGEUN_SPECIAL_POPUP_STATE;

    EquipmentDungeonSpecialPopupState();
    void Start() override;
    void OnTop() override;
    // Comes through the subscription made in Start, possibly long after the screen was opened.
    void UpdateDungeonDB_MythologyEquipment() override { RefreshList(); }

private:
    void UpdateAsset() const;
};

}  // namespace gh
