#pragma once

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

    static void UnsetStageInfo() { Pending("BattleInfo::UnsetStageInfo"); }
    AutoRepeatPlayState AutoRepeatPlay() const {
        Pending("BattleInfo::AutoRepeatPlay");
        return AutoRepeatPlayState::None;
    }
    void SetAutoRepeatPlay(AutoRepeatPlayState state) { Pending("BattleInfo::SetAutoRepeatPlay", state); }
};

inline const ResetAtRunEnd kBattleInfoReset(BattleInfo::CurrentStage, BattleInfo::CurrentDungeon);

}  // namespace gh
