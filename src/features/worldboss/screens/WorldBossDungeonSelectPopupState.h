#pragma once

#include "features/worldraid/WorldRaidTimeDB.h"
#include "ui/PopupState.h"

namespace gh {

// The choice between the world boss and the world raid, with the time and the tries that are left for each.
class WorldBossDungeonSelectPopupState : public PopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::WORLD_BOSS_DUNGEON_SELECT_POPUP_STATE;

    static void OnOpen();  // Asks first how the raid stands, if that may have changed.

    void GoToWorldBoss();

    void Start() override;
    void GameLoop() override;

private:
    void UpdateTime();
    void UpdateWorldBoss() const;
    void UpdateBossImage() const;
    void UpdateWorldRaid();
    void ShowButtons(std::string_view dungeon, bool isOpen) const;
    void OnWorldRaid();

    WorldRaidTimeDB::WORLD_RAID_STATE beforeState{};  // The raid's, when it was last shown.
};

}  // namespace gh
