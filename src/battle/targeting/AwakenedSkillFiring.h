#pragma once

#include <cstdint>

#include "battle/targeting/AwakenedSkillSys.h"

namespace gh {

class AwakenedSkillBattleInfo;
class QFUnitInstance;
struct Pattern;

// Something that has happened in the battle, as the unit sees it whose awakened skills may answer.
struct AwakenedSkillEvent {
    AwakenedSkillSys::ApplyTiming timing;
    BattleSquadSlot& owner;
    BattleSquadSlot* target;  // The other one, or none.
    BattleSquadSlot* actor;   // The one of the two who has acted.
    int32_t temp;
    bool isCri;
    bool changeTarget;  // The timing serves attacks and hits taken, and this is a hit taken.
    BattleLog* log;     // Or none.
};

// One awakened skill's answer to an event of its timing: something special, an effect on a slot, or an action.
class AwakenedSkillFiring {
public:
    AwakenedSkillFiring(const AwakenedSkillEvent& event, QFUnitInstance& unit, int32_t skillIndex);

    bool Run();  // True when it has turned continuous damage into healing.

private:
    enum class Then { Stop, GoOn };

    bool ConditionHolds(int32_t addCheck) const;

    Then RunSpecialCase();
    Then RepeatAction();
    Then MakeNextHitCritical();
    Then AttackAgain();
    Then CounterOnceForEachAlly();
    Then CounterForAlly();
    Then ForbidRevival();
    Then ClaimFirstTurn();
    Then ShortenGroggy();
    Then ShortenDebuff();
    Then AnswerOwnBuffOnce();
    bool IsPetActionQueued() const;

    void HealInsteadOfDamage();
    void LayEffect();
    void ShowRuneStone() const;

    void MakeAction(const Pattern& pattern, int32_t addApply);
    bool IsRevivalSpent() const;
    bool ClaimSummon();

    const AwakenedSkillEvent& event_;
    BattleSquadSlot& owner_;
    AwakenedSkillBattleInfo& counters_;
    QFUnitInstance& unit_;
    const int32_t index_;
    const AwakenedSkill& skill_;
    const AwakenedSkillInstance::CREATE_TYPE origin_;
};

}  // namespace gh
