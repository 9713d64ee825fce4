// Skills that make buffs last longer or shorter, and the charges of the blessings.

#include <algorithm>
#include <ranges>

#include "battle/buffs/BuffDish.h"
#include "battle/buffs/BuffInstance.h"
#include "battle/buffs/BuffTraits.h"
#include "battle/buffs/ContinuousBuffLogicPattern.h"
#include "battle/loop/Battle.h"
#include "battle/loop/BattleQueries.h"
#include "battle/presentation/QFBattleDamage.h"
#include "battle/squads/BattleLogManager.h"
#include "battle/squads/BattleSquadSlot.h"
#include "battle/squads/Battlefield.h"

namespace gh {
namespace {

// What a buff does when it is cut short, in place of just going. Each removes its buff.
using Ending = void (*)(BattleSquadSlot& holder);

// The answer is a plain function pointer, which is why the lambdas capture nothing and take the
// holder as an argument. Null means that the buff has no ending of its own, so callers test the
// result before they call it and otherwise just remove the buff.
Ending EndingOf(const BuffInstance& buff) {
    using enum SkillPatternInfo::PATTERN;
    using Slot = BattleSquadSlot;
    switch (PatternOf(buff)) {
        case DIE_AFTER_BLESSING: return [](Slot& holder) { holder.DieAfterBless(); };
        case DIE_AFTER_BLESSING_AND_UNSPELL_BUFF_IMMUNE:
            return [](Slot& holder) { holder.DieAfterBlessUnSpellBuffImmune(); };
        case CURE_AFTER_BLESSING:
            // The cure comes first, and the rebirth timings are set off only after it.
            return [](Slot& holder) {
                holder.CureAfterBless();
                holder.FireRebirthTimings();
            };
        case BIRTH_OF_STAR: return [](Slot& holder) { holder.DoBirthOfStar(true); };
        case DEATH_OF_STAR: return [](Slot& holder) { holder.DoDeathOfStar(true); };
        case SEEDS_OF_LIFE: return [](Slot& holder) { holder.SeedsOfLifeSkill(true); };
        case GROGGY_IMMUNE_AND_UNSPELL_REDUCE_SKILL:
            return [](Slot& holder) { holder.GroggyImmuneAndUnspellReduceSkill(true); };
        case CURE_AFTER_BLOCK_TARGET_HP_1_LESS: return [](Slot& holder) { holder.CureAfterBlockTargetHp1Less(true); };
        default: return nullptr;
    }
}

// The turns that a buff has after a change, and whether that is its end.
struct NewDuration {
    // Must stay declared before runsOut: members are initialised in this order, and runsOut is
    // worked out from turns.
    int32_t turns;
    bool runsOut;

    // Shortening stops at 0, and only shortening can end a buff. With 3 turns left, 2 down gives 1
    // and it stays; with 2 left, 5 down gives 0 and it runs out. Lengthening never sets runsOut,
    // whatever the sum.
    NewDuration(const BuffInstance& buff, bool bUp, int32_t count)
        : turns(bUp ? buff.duration.DURATION + count : std::max(buff.duration.DURATION - count, 0)),
          runsOut(!bUp && turns == 0) {}
};

// A buff that acts only in its last turn must still do so after the change.
void KeepCycleInStep(BuffInstance& buff, int32_t turns) {
    // Compares the row's own figures, not the current ones, so the buff is still recognised after
    // earlier changes. A row of 3 turns with a cycle of 3, cut to 1 turn, gets a cycle of 1; a row
    // of 3 turns with a cycle of 1 is left alone.
    if (buff.Row().duration == buff.Row().cycle) buff.buffCycle.CYCLE = turns;
}

void PlayQueuedNumbers() {
    // Fire only queues numbers, so whoever fires calls this once after its loop, not once for each
    // buff.
    Battlefield::Running().queries.SetEnableBattleDamage();
}

bool IsDamageOverTime(const BuffInstance& buff) {
    return TypeOf(buff) == Pattern::PATTERN_TYPE::CONT_DMG;
}

}  // namespace

void BuffDish::SetDuration(BuffInstance& buff, int32_t turns, bool runsOut) {
    // The new turns must be in place before UpdateDuration looks at the buff. Whether it ends is
    // told separately by runsOut, so a caller can change the turns without removing anything.
    buff.duration.DURATION = turns;
    buff.UpdateDuration(0);
    if (runsOut) RemoveBuff(buff);
}

// --- With the action's last hit

void BuffDish::DurationControl(bool bBuff, bool bUp, int32_t count) {
    // With bBuff true this picks what is not a debuff, with false the debuffs.
    DeferDurationControl(Select([=](const BuffInstance& buff) { return IsDebuff(buff) != bBuff; }), bUp, count);
}

void BuffDish::DurationControlByBuffRscId(bool bUp, int32_t count, int32_t buffRscId) {
    DeferDurationControl(Select([=](const BuffInstance& buff) { return buff.rsc_id == buffRscId; }), bUp, count);
}

void BuffDish::DeferDurationControl(const List& chosen, bool bUp, int32_t count) {
    BattleLogManager& player = Battlefield::Running().logManager;
    // Wraps a step so that it runs later, with the last hit. By then the holder or the buff may be
    // gone, so both are checked again. The inner lambda copies the pointer and the step, since the
    // locals here no longer exist when it runs.
    const auto whileHeld = [&](const std::shared_ptr<BuffInstance>& buff, auto step) {
        player.SetFinalAttackAction([holder = Ref(slot), buff, step] {
            if (holder && holder->buffDish.Holds(*buff)) step(*holder, *buff);
        });
    };

    List ending;
    for (const auto& buff : chosen) {
        // Reckoned now, from the turns at the time of the call. The later step writes this result
        // as it stands: 3 turns and 2 up will set 5.
        const NewDuration next(*buff, bUp, count);
        KeepCycleInStep(*buff, next.turns);
        // Buffs with an ending get no SetDuration, because the ending itself removes them. They
        // are gathered here to be queued last.
        if (next.runsOut && EndingOf(*buff)) {
            ending.push_back(buff);
        } else {
            whileHeld(buff, [next](BattleSquadSlot& holder, BuffInstance& held) {
                holder.buffDish.SetDuration(held, next.turns, next.runsOut);
            });
        }
    }
    // Queued after the plain changes and before the endings. It is queued even when nothing was
    // chosen.
    player.SetFinalAttackAction([holder = Ref(slot)] {
        if (holder) holder->buffDish.StartUpdateBuffs();
    });
    for (const auto& buff : ending) {
        whileHeld(buff, [](BattleSquadSlot& holder, BuffInstance& held) { EndingOf(held)(holder); });
    }
}

// --- At once

void BuffDish::DurationControlByBuffRscIdAndAwakend(bool bUp, int32_t count, int32_t buffRscId) {
    // Select hands back its own list, so removing buffs inside the loop does not disturb the walk.
    for (const auto& buff : Select([=](const BuffInstance& held) { return held.rsc_id == buffRscId; })) {
        // The ending of an earlier buff in the list may have taken this one away as well.
        if (!Holds(*buff)) continue;
        const NewDuration next(*buff, bUp, count);
        KeepCycleInStep(*buff, next.turns);
        if (const Ending ending = next.runsOut ? EndingOf(*buff) : nullptr) {
            ending(slot);
        } else {
            SetDuration(*buff, next.turns, next.runsOut);
        }
    }
    StartUpdateBuffs();
}

void BuffDish::GroggyDurationControl(int32_t count, bool bUp) {
    const auto isGroggy = [](const BuffInstance& buff) { return TypeOf(buff) == Pattern::PATTERN_TYPE::GROGGY; };
    // Neither the cycle nor an ending is considered here; a groggy buff that runs out is simply
    // removed.
    for (const auto& buff : Select(isGroggy)) {
        const NewDuration next(*buff, bUp, count);
        SetDuration(*buff, next.turns, next.runsOut);
    }
}

// One that runs out by this still has its tick.
void BuffDish::ContDmgDurationControl(int32_t count, bool bUp, bool bDamage) {
    // The list shares ownership, so a buff that SetDuration has just removed is still alive for
    // its tick below.
    const List ticking = Select(IsDamageOverTime);
    for (const auto& buff : ticking) {
        const NewDuration next(*buff, bUp, count);
        SetDuration(*buff, next.turns, next.runsOut);
        // The tick comes after the change and costs a turn: 3 turns and 2 up make 5, of which 4
        // are left.
        if (bDamage) FireAndPass(*buff);
    }
    if (bDamage && !ticking.empty()) PlayQueuedNumbers();
}

// A buff in its first turn must keep that mark, so its tick is paid for with one of the added turns.
void BuffDish::ContDmgDurationControlUpByPattern(int32_t pattern, int32_t count, bool bDamage) {
    for (const auto& buff : Select(IsDamageOverTime)) {
        if (PatternOf(*buff) != pattern) continue;
        const bool isFirst = buff->IsFirst();
        // Both ways end with the same turns when it ticks. With 3 turns and a count of 2, a
        // first-turn buff goes to 4 and Fire leaves it there; another goes to 5 and FireAndPass
        // takes one off.
        SetDuration(*buff, buff->duration.DURATION + (isFirst ? count - 1 : count), false);
        if (bDamage) isFirst ? Fire(*buff) : FireAndPass(*buff);
    }
    if (bDamage) PlayQueuedNumbers();
}

void BuffDish::BuffApplyByPattern(int32_t buffRscId, bool bDamage) {
    const List chosen = Select([=](const BuffInstance& buff) { return buff.rsc_id == buffRscId; });
    // Goes through the chosen from the back. A buff without turns left is removed even when
    // bDamage is false.
    for (const auto& buff : chosen | std::views::reverse) {
        if (bDamage) FireAndPass(*buff);
        if (buff->duration.DURATION < 1) RemoveBuff(*buff);
    }
    if (bDamage && !chosen.empty()) PlayQueuedNumbers();
}

void BuffDish::Fire(BuffInstance& buff) {
    // Held for the whole call, as the logic may drop the buff from the dish while it is still read
    // below.
    const auto kept = Share(buff);
    BattleDamageList records;
    ContinuousBuffLogicPattern::Logic(slot, buff, records);
    // Without a display the numbers are dropped, but the logic has run all the same.
    if (QFBattleDamage* display = slot.BattleDamage()) display->AddDamage(false, records, buff.generatedBuffSlot);
}

void BuffDish::FireAndPass(BuffInstance& buff) {
    // Fire lets go of its own hold when it returns, so a second one is needed for the two passes
    // that follow.
    const auto kept = Share(buff);
    Fire(buff);
    buff.PassCycle();
    buff.Pass();
}

// --- Blessings

void BuffDish::SetDegree_BLESSING(int32_t partern, int32_t& damage) {
    using Text = BattleSquadSlot::InvocationType;
    // Without such a buff the damage is left as it was.
    BuffInstance* blessing = GetBuff(partern);
    if (!blessing) return;
    // A rebirth pattern takes all the damage without spending a charge and without a text.
    if (IsRebirthPattern(partern)) damage = 0;
    if (!IsBlessingPattern(partern)) return;

    damage = 0;
    // One hit costs one charge, however large the damage. With the last charge, going from 1 to 0,
    // the buff's duration is told to end; the dish's own RemoveBuff is not called here.
    if (--blessing->blessingCount <= 0) blessing->duration.RemoveBuff();
    slot.ShowText(partern == BLESSING_IMMUNE ? Text::BLESSING_OF_HEAVEN
                  : partern == BLESSING_CURE ? Text::BLESS_ATKED_CURE
                                             : Text::BLESS_ATKED);
}

void BuffDish::SetDegree_POISON(int32_t& damage) {
    // Takes a fifth off and rounds down: 101 becomes 80.
    damage = FloorToInt(static_cast<float>(damage) * 0.8f);
}

bool BuffDish::HasTurnsLeft(int32_t pattern, int32_t turns) const {
    // Without the buff the answer is false, whatever the turns asked for.
    const BuffInstance* buff = GetBuff(pattern);
    return buff && buff->CheckFinishBuff(turns);
}

bool BuffDish::CheckFinishBuff_CURE_AFTER_BLESSING(int32_t passTurn) const {
    return HasTurnsLeft(CURE_AFTER_BLESSING, passTurn);
}

bool BuffDish::CheckFinish_Buff_DIE_AFTER_BLESSING(int32_t passTurn) const {
    return HasTurnsLeft(DIE_AFTER_BLESSING, passTurn);
}

bool BuffDish::CheckFinish_Buff_DIE_AFTER_BLESSING_AND_UNSPELL_IMMUNE(int32_t passTurn) const {
    return HasTurnsLeft(DIE_AFTER_BLESSING_AND_UNSPELL_BUFF_IMMUNE, passTurn);
}

}  // namespace gh
