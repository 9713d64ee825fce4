#pragma once

#include <map>
#include <vector>

#include "cheat/EnemyStage.h"
#include "engine/base/PerRun.h"

namespace gh {

// What a developer has put together for the three kinds of battles. It lasts until the logout.
class EnemyInfoList {
public:
    static constexpr size_t kRaidWaves = 4;

    EnemyStage tStage, tPVP, tWorldRaid{kRaidWaves};
    std::vector<CheatKind>& Kinds(CheatKind::Type type);  // With the levels that they were last given.

    static EnemyInfoList& Instance() { return PerRun<EnemyInfoList>(); }

private:
    std::map<CheatKind::Type, std::vector<CheatKind>> kinds_;
};

}  // namespace gh
