#pragma once

#include <vector>

#include "battle/loop/ActionQueues.h"
#include "battle/squads/SquadTypes.h"
#include "engine/scene/Routine.h"

namespace gh {

class BattleLog;
class BattleLogManager;

// The awakened skills that were queued at one moment, played in a fixed order of phases. Its routines end with it.
class AwakenedBurst : public Referable {
public:
    // Takes the whole queue.
    AwakenedBurst(BattleLogManager& player, BattleLog& log);

    Routine AwakenedSkillProc();
    bool CheckHaveCantDie(const BattleSquadSlot* slot) const;

private:
    using Entry = AwakenedActiveSkillInfo;
    using Entries = std::vector<Entry>;

    Entries& ListFor(const Entry& entry);

    // The phases, in their order.
    Routine PlayOnActionTargets();
    Routine PlayOnQueuedTargets();
    Routine PlayByOwnRule();
    Routine LengthenBuffs();
    Routine KeepFromDying();
    Routine ReviveTargets();
    Routine ReviveTogether();
    Routine ReviveCasters();
    Routine ApplyBuffsAtOnce();
    Routine CureLast();

    void PlayEachOnItsTarget(const Entries& entries);
    void PlayOnOwnTargets(const Entry& entry);
    void TargetByOwnRule(const Entry& entry);
    void RemoveRevivedTargets();
    void Apply(const Entry& entry);
    void PlayAwakenMakeActiveAction(const Entry& entry);

    BattleLogManager& player_;
    BattleLog& log_;
    Entries legacyList, staticTargetList, list, buffDurationUpList, cantDieList;
    Entries resurrectMultiTargetList, resurrectMultiList, resurrectList, buffImmediatelyApplyList, lastCureList;
};

}  // namespace gh
