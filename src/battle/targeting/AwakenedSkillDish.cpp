/*
 * Keeps the effects that awakened skills have laid on one slot, and a record of those its unit has
 * laid on others. AddAsk and AddAskAcc put effects in, Sum reads them for a stat, and a spent
 * duration or a removal takes them out. A given effect is shared by the receiver's aksList and the
 * giver's aksOwnerList, so either side may end it. The counters beside them remember the places
 * struck by the attacking skill before.
 */
#include "battle/targeting/AwakenedSkillDish.h"

#include <algorithm>

#include "battle/buffs/PatternSys.h"
#include "battle/squads/BattleSquadSlot.h"
#include "battle/targeting/AwakenedSkillSys.h"
#include "data/schema/SkillRows.h"

namespace gh {
namespace {

// The stats that are also raised by skills which are on while their condition holds.
constexpr const PatternSum* kConditionalStats[] = {
    &PatternSys::GetPatternValue_Atk,
    &PatternSys::GetPatternValue_Def,
    &PatternSys::GetPatternValue_Def_Mul,
    &PatternSys::GetPatternValue_Speed,
    &PatternSys::GetPatternValue_Critical_Rate,
    &PatternSys::GetPatternValue_Dodge_Rate,
    &PatternSys::GetPatternValue_Penetrate_Rate,
};

bool PassAndRunsOut(AwakenedSkillInstance& effect) {
    effect.Pass();
    return effect.durationState == AwakenedSkillInstance::DURATION_STATE::FINISH;
}

bool CameByChance(const AwakenedSkillInstance& effect) {
    using enum AwakenedSkillSys::ApplyCondition;
    // Matches the two plain chance conditions; joined ones such as RANDOM_UNDER_AND_HP_OVER do not
    // count.
    const AwakenedSkillSys::ApplyCondition condition{effect.AwakenedSkillRSC().check_pattern};
    return condition == RANDOM_UNDER || condition == RANDOM_OVER;
}

void TakeBack(const AwakenedSkillDish::GivenEffect& given) {
    if (given.receiver) given.receiver->awakenedSkillDish.RemoveAks(*given.effect);
}

}  // namespace

void AwakenedSkillDish::InitAwakens(bool bResurrect, bool bSummon) {
    aksList.clear();
    // The given effects are taken back before aksOwnerList is cleared, as that list tells who
    // received them.
    std::ranges::for_each(aksOwnerList, TakeBack);
    aksOwnerList.clear();

    battleInfo.Init();
    if (bResurrect) {
        battleInfo.InitResurrect();
        battleInfo.InitResurrectResistance();
        battleInfo.InitWaveAwakendContidion();
    }
    if (bSummon) battleInfo.InitSummon();
}

// --- The effects

AwakenedSkillDish::Effect AwakenedSkillDish::AddAsk(int32_t rsc_id, int32_t attacker_atk, int32_t effect_Up,
                                                    CREATE_TYPE createType, int64_t owner_id) {
    // A second laying changes neither the values nor the duration and gives null, which the caller
    // must expect.
    if (HaveAks(rsc_id)) return nullptr;
    const Effect effect = AwakenedSkillInstance::CreateInstance(rsc_id);
    effect->createType = createType;
    effect->val = static_cast<float>(attacker_atk);
    effect->valEffectUp = static_cast<float>(effect_Up) / 100;
    effect->owner_unit_id = owner_id;
    return aksList.emplace_back(effect);
}

AwakenedSkillDish::Effect AwakenedSkillDish::AddAskAcc(int32_t rsc_id, int32_t attacker_atk, int32_t effect_Up,
                                                       CREATE_TYPE createType, int64_t owner_id) {
    Effect effect = Find(rsc_id);
    if (!effect) {
        effect = AddAsk(rsc_id, attacker_atk, effect_Up, createType, owner_id);
        effect->valueType = AwakenedSkillInstance::VALUE_TYPE::ACC;
    }
    // Each call adds one, up to accMacCount; the other arguments matter only at the first laying.
    effect->accValue = std::min(effect->accValue + 1, accMacCount);
    return effect;
}

AwakenedSkillDish::Effect AwakenedSkillDish::Find(int32_t rsc_id) const {
    const auto found = std::ranges::find(aksList, rsc_id, &AwakenedSkillInstance::rsc_id);
    return found == aksList.end() ? nullptr : *found;
}

void AwakenedSkillDish::RemoveAks(const AwakenedSkillInstance& effect) {
    // Compared by address, not by skill, so taking back an old effect leaves a newer one of the
    // same skill in place.
    std::erase_if(aksList, [gone = &effect](const Effect& held) { return held.get() == gone; });
}

void AwakenedSkillDish::RemoveAksAll(int32_t pattern) {
    std::erase_if(aksList, [=](const Effect& held) { return held->AwakenedSkillRSC().ApplyPattern() == pattern; });
}

void AwakenedSkillDish::PassDurationAks() {
    std::erase_if(aksList, [](const Effect& held) { return PassAndRunsOut(*held); });
    PassOwnerAwakens();
}

void AwakenedSkillDish::PassOwnerAwakens() {
    std::erase_if(aksOwnerList, [](const GivenEffect& given) {
        if (!PassAndRunsOut(*given.effect)) return false;
        TakeBack(given);
        return true;
    });
}

void AwakenedSkillDish::ReduceDurationAksRandomCondition() {
    // CameByChance is asked first, because PassAndRunsOut passes the duration even of an effect
    // that stays.
    std::erase_if(aksList, [](const Effect& held) { return CameByChance(*held) && PassAndRunsOut(*held); });
}

float AwakenedSkillDish::Sum(const PatternSum& stat) const {
    using enum PatternSys::CALL_TYPE;
    const float laid = aksList.empty() ? 0 : stat(AWAKENED_DISH, slot.Unit(), {}, aksList, &slot);
    // The stat is recognised by its address, so callers must pass the PatternSys member itself; a
    // copy would miss the conditional part.
    return std::ranges::count(kConditionalStats, &stat) > 0 ? laid + stat(AWAKENED_CAL, slot.Unit()) : laid;
}

// --- The targets of the skill before

void AwakenedSkillDish::InitPrevAttackList() {
    prevAttackTargetCount = battleInfo.PREV_ATTACK_TARGET_SLOT.size();
    battleInfo.ClearHitedPrevAttackTargetList();
}

void AwakenedSkillDish::DeletePrevAttackList() {
    // A skill that began with no noted targets and struck none again keeps the list: three places
    // noted during it remain for the next skill, which begins with a count of 3 and clears them at
    // its end.
    if (IsHavePrevAttackList() || !battleInfo.HITED_PREV_ATTACK_TARGET_SLOT.empty())
        battleInfo.ClearPrevAttackTargetList();
    prevAttackTargetCount = 0;
    battleInfo.ClearHitedPrevAttackTargetList();
}

}  // namespace gh
