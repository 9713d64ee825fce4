#pragma once

#include <vector>

#include "battle/setup/BattleLoot.h"
#include "engine/base/Pending.h"
#include "engine/base/PerRun.h"

namespace gh {

struct Dungeon;
struct Stage;

// What the coming or running battle is about.
class BattleInfo {
public:
    enum class AutoRepeatPlayState { None, Reserve, Active };

    static inline Stage* CurrentStage = nullptr;
    static inline Dungeon* CurrentDungeon = nullptr;

    bool towerReplay = false;  // The player has restarted the tower floor from the pause screen.

    static BattleInfo& Instance() { return PerRun<BattleInfo>(); }

    static void SetStageInfo(Stage* stage) { Pending("BattleInfo::SetStageInfo", stage); }
    static void UnsetStageInfo() { Pending("BattleInfo::UnsetStageInfo"); }
    AutoRepeatPlayState AutoRepeatPlay() const {
        Pending("BattleInfo::AutoRepeatPlay");
        return AutoRepeatPlayState::None;
    }
    void SetAutoRepeatPlay(AutoRepeatPlayState state) { Pending("BattleInfo::SetAutoRepeatPlay", state); }

    // --- The drops

    std::vector<BattleLoot> m_battle_loot_list;

    void ClearLoots() { m_battle_loot_list.clear(); }
    void AddLoot(const BattleLoot& loot) { m_battle_loot_list.push_back(loot); }
};

inline const ResetAtRunEnd kBattleInfoReset(BattleInfo::CurrentStage, BattleInfo::CurrentDungeon);

}  // namespace gh
