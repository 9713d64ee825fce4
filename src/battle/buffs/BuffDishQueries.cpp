// What the rest of the battle asks of a slot's buffs.

#include <algorithm>

#include "battle/buffs/BuffDish.h"
#include "battle/buffs/BuffInstance.h"
#include "battle/buffs/BuffSys.h"
#include "battle/buffs/BuffTraits.h"
#include "battle/buffs/PatternSys.h"
#include "battle/squads/BattleSquadSlot.h"

namespace gh {
namespace {

// The list runs from oldest to newest, so the first match is the oldest. The answer is a borrowed
// pointer: the list keeps the buff alive, and it dangles once the buff is erased and no one else
// shares it.
BuffInstance* Oldest(const BuffDish::List& buffs, auto&& matches) {
    for (const auto& buff : buffs) {
        if (matches(*buff)) return buff.get();
    }
    return nullptr;
}

BuffInstance* OldestOfFamily(const BuffDish::List& buffs, auto&& isOfFamily) {
    return Oldest(buffs, [&](const BuffInstance& buff) { return isOfFamily(PatternOf(buff)); });
}

int CountBuffs(const BuffDish::List& buffs, auto&& matches) {
    return static_cast<int>(std::ranges::count_if(buffs, [&](const auto& buff) { return matches(*buff); }));
}

}  // namespace

// Debuffs on healing only cancel the bonuses to it.
float BuffDish::Sum(const PatternSum& stat) const {
    if (buffs.empty()) return 0;
    // An empty dish has answered 0 already, so the pattern sum runs only when there is something
    // to add up.
    const float sum = stat(PatternSys::CALL_TYPE::BUFF, slot.Unit(), buffs, {}, &slot);
    // The stat is recognised by the address of its function, so another healing stat has to be
    // added to this comparison to get the same floor.
    const bool isHealing = &stat == &PatternSys::GetPatternValue_Cure_Increase_Rate ||
                           &stat == &PatternSys::GetPatternValue_Heal_Increase_Rate;
    // With a bonus of 20 and a debuff of -50 the sum is -30: a healing stat answers 0, any other
    // stat -30.
    return isHealing ? std::max(sum, 0.f) : sum;
}

// The result shares ownership of the buffs and keeps their order, oldest first. Callers can
// therefore walk it while RemoveBuff erases from the dish's own list.
BuffDish::List BuffDish::Select(const Test& matches) const {
    List chosen;
    for (const auto& buff : buffs) {
        if (matches(*buff)) chosen.push_back(buff);
    }
    return chosen;
}

BuffInstance* BuffDish::GetBuff(int32_t pattern) const {
    return OldestOfFamily(buffs, [=](int32_t held) { return held == pattern; });
}

BuffInstance* BuffDish::GetBuffTypeShield() const {
    return OldestOfFamily(buffs, IsShieldPattern);
}

BuffInstance* BuffDish::GetRevivalBuff() const {
    return OldestOfFamily(
        buffs, [](int32_t held) { return held == REGEN_AND_IF_DIE_HALF_REVIVE || held == REVIVE_RATE_HP_BY_DIE; });
}

bool BuffDish::Holds(const BuffInstance& buff) const {
    // Identity is by address, not by id: a clone, or a second buff of the same row, does not count
    // as held.
    return Oldest(buffs, [&](const BuffInstance& held) { return &held == &buff; }) != nullptr;
}

// Only the oldest buff of the pattern is asked; stacks of several such buffs are not added up.
int32_t BuffDish::GetBuffStackCount(int32_t pattern) const {
    const BuffInstance* buff = GetBuff(pattern);
    return buff ? buff->buffStack.StackCount() : 0;
}

// An answer of 0 can mean that no such buff is held or that its turns have run out.
int32_t BuffDish::GetDurationByBuff_RSC_ID(int32_t buffRscId) const {
    const BuffInstance* buff = Oldest(buffs, [=](const BuffInstance& held) { return held.rsc_id == buffRscId; });
    return buff ? buff->duration.DURATION : 0;
}

int BuffDish::GetCountBuffByBuff_RSC_id(int32_t buffRscId) const {
    // The id only leads to a pattern. Buffs from other rows with that pattern are counted too, and
    // an id without a row counts 0.
    const Buff* row = BuffSys::GetRSC(buffRscId);
    return row ? CountBuffs(buffs, [=](const BuffInstance& buff) { return PatternOf(buff) == row->Pattern(); }) : 0;
}

int BuffDish::ExistBuffCount() const {
    return CountBuffs(buffs, [](const BuffInstance& buff) { return !IsDebuff(buff); });
}

int BuffDish::ExistDeBuffCount() const {
    return CountBuffs(buffs, [](const BuffInstance& buff) { return IsDebuff(buff); });
}

float BuffDish::MaxValue_POISON() const {
    float most = 0;
    for (const auto& buff : buffs) {
        if (PatternOf(*buff) == POISON) most = std::max(most, buff->GetValue());
    }
    return most;
}

// The oldest of the four decides: SLEEP followed by STUN answers SLEEP. Without one of them the
// answer is 0.
int32_t BuffDish::GetActiveSkillSealedType() const {
    const BuffInstance* seal = OldestOfFamily(
        buffs, [](int32_t held) { return held == STUN || held == CONFUSION || held == SKILL_SEALED || held == SLEEP; });
    return seal ? PatternOf(*seal) : 0;
}

bool BuffDish::IsExistBuffType(Pattern::PATTERN_TYPE type) const {
    return Oldest(buffs, [=](const BuffInstance& buff) { return TypeOf(buff) == type; }) != nullptr;
}

bool BuffDish::IsExistCharged(int32_t blessing) const {
    const auto isCharged = [=](const BuffInstance& buff) {
        // A blessing whose charges are used up may still sit on the slot, but it no longer counts.
        return PatternOf(buff) == blessing && buff.blessingCount > 0;
    };
    return Oldest(buffs, isCharged) != nullptr;
}

bool BuffDish::IsExistRebirthBlessing() const {
    return OldestOfFamily(buffs, IsRebirthPattern) != nullptr;
}

bool BuffDish::IsExistBuff_ShareDamage() const {
    return OldestOfFamily(buffs, IsSharePattern) != nullptr;
}

bool BuffDish::CheckUnspellBuffImmune() const {
    return IsExistBuffPattern(UNSPELL_BUFF_IMMUNE) || IsExistBuff_DIE_AFTER_BLESSING_AND_UNSPELL_BUFF_IMMUNE();
}

}  // namespace gh
