#pragma once

#include "battle/loop/BattleMember.h"

namespace gh {

class QFUnitInstance;

// The icons of a world boss's skills: a row of its active ones, and one of its awakened ones below.
class WorldBossSkillView : public BattleMember {
public:
    using BattleMember::BattleMember;

    void InitWorldBossSkillView(QFUnitInstance& worldbossUnit);
};

}  // namespace gh
