#include "battle/targeting/AwakenedSkillSys.h"

#include <algorithm>

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "battle/loop/Battle.h"
#include "battle/loop/BattleATB.h"
#include "battle/squads/BattleSquad.h"
#include "battle/squads/Battlefield.h"
#include "battle/squads/Required.h"
#include "battle/targeting/AwakenedSkillFiring.h"
#include "battle/targeting/TargetingPattern.h"
#include "data/schema/DungeonRows.h"
#include "data/schema/SkillRows.h"
#include "features/worldraid/WorldRaidManager.h"
#include "player/GoodsRows.h"

namespace gh {
namespace {

// The timings that belong to the one to whom something is done. All others belong to the one who does it.
bool IsTimingOfReceiver(AwakenedSkillSys::ApplyTiming timing) {
    using enum AwakenedSkillSys::ApplyTiming;
    static constexpr AwakenedSkillSys::ApplyTiming kTimings[] = {
        DEFENCE_BEFORE,    DEFENCE_AFTER,
        CURED_AFTER,       DEFENCE_SUCCESS,
        HERO_DEATH,        CURED_BEFORE,
        UNSPELL_SKILL,     HERO_DEATH_BEFORE,
        BUFF_RECIVE,       HERO_DEATH_BY_REFLECT_OR_COUNTER,
        DEBUFF_RESISTANCE, HERO_DEATH_BEFORE_BY_REFLECT_OR_COUNTER_EXCLUDE_NORMAL_ATTACK,
        HERO_DEATH_AFTER,
    };
    return std::ranges::count(kTimings, timing) > 0;
}

// The preview shows a skill as it is, with nothing that answers it.
bool AreAwakenedSkillsOff() {
    return Game::IsStackedSubGameState(Game::SKILL_PREVIEW_POPUP_STATE);
}

SlotList LivingSquadmatesOf(const BattleSquadSlot* slot) {
    const BattleSquad* squad = slot ? slot->GetBattleSquad() : nullptr;
    SlotList mates = squad ? squad->Living() : SlotList();
    mates.erase_if([=](const BattleSquadSlot* mate) { return mate == slot; });
    return mates;
}

SlotList LivingOpponentsOf(const BattleSquadSlot* slot) {
    const BattleSquad* squad = slot ? slot->GetOpponentBattleSquad() : nullptr;
    return squad ? squad->Living() : SlotList();
}

std::shared_ptr<ActiveSkill> OneStepSkill(int32_t id, const ActiveSkillPatternInfo& step) {
    return std::make_shared<ActiveSkill>(
        ActiveSkill{.active_skill_rsc_id = id, .count = 1, .activeSkillPatternInfo = {step}, .bMadeByAwaken = true});
}

}  // namespace

const AwakenedSkill* AwakenedSkillSys::GetRSC(int32_t rscId) {
    return FindGoodsRow(&GhRSC::awakened_skill, rscId);
}

bool AwakenedSkillSys::ApplyAwakenedSkill(ApplyTiming timing, BattleSquadSlot* obj, BattleSquadSlot* def, int32_t temp,
                                          bool isCri, BattleLog* log, int32_t condition, int32_t exceptionPattern) {
    using enum ApplyTiming;
    if (AreAwakenedSkillsOff() || timing == STATIC || timing == CAL_BASE_STAT) return false;

    const bool changeTarget = timing == ATTACK_AFTER_AND_DEFENCE_AFTER && temp > 0;
    const bool isReceivers = changeTarget || IsTimingOfReceiver(timing);
    BattleSquadSlot& owner = Required(isReceivers ? def : obj, "the slot whose awakened skills answer");
    QFUnitInstance& unit = Required(owner.Unit(), "the unit whose awakened skills answer");
    if (timing == ENEMY_REBIRTH_BY_ACTIVESKILL) return false;
    const AwakenedSkillEvent event{timing, owner, isReceivers ? obj : def, obj, temp, isCri, changeTarget, log};

    bool hasHealed = false;
    for (int32_t index = 0, count = unit.BattleAwakenedSkillCount(); index < count; ++index) {
        const AwakenedSkill& skill = *unit.GetBattleAwakenedSkill(index);
        if (ApplyTiming{skill.check_timing} != timing) continue;
        if (condition >= 0 && skill.check_pattern != condition) continue;
        if (exceptionPattern >= 0 && skill.apply_pattern == exceptionPattern) continue;
        hasHealed |= AwakenedSkillFiring(event, unit, index).Run();
    }
    return hasHealed;
}

void AwakenedSkillSys::ApplyTimingHeroRebirthAfter(BattleSquadSlot* off, BattleSquadSlot* def) {
    if (off && off->IsHeroSide() && !off->isSummoned && Battlefield::IsIn(DUNGEON_CATEGORY::WORLD_RAID))
        ++Game::worldRaidManager().worldRaidMissionDB.rebirthCount;
    for (BattleSquadSlot* mate : LivingSquadmatesOf(off))
        ApplyAwakenedSkill(ApplyTiming::HERO_REBIRTH_AFTER_SQUAD, mate, def);
}

void AwakenedSkillSys::ApplyTimingHeroDeathAfter(BattleSquadSlot*, BattleSquadSlot* def) {
    for (BattleSquadSlot* mate : LivingSquadmatesOf(def))
        ApplyAwakenedSkill(ApplyTiming::HERO_DEATH_AFTER_SQUAD, mate, def);
}

void AwakenedSkillSys::ApplyTimingDefenceAfter(BattleSquadSlot* off, BattleSquadSlot* def, int32_t temp, bool isCri,
                                               BattleLog* log, int32_t condition, int32_t exceptionPattern) {
    for (BattleSquadSlot* mate : LivingSquadmatesOf(def))
        ApplyAwakenedSkill(ApplyTiming::DEFENCE_AFTER_SQUAD, mate, off, temp, isCri, log, condition, exceptionPattern);
}

void AwakenedSkillSys::ApplyTimingEnemyRebirthAfter(BattleSquadSlot* off, BattleSquadSlot* def) {
    for (BattleSquadSlot* opponent : LivingOpponentsOf(off))
        ApplyAwakenedSkill(ApplyTiming::ENEMY_REBIRTH_AFTER_SQUAD, opponent, def);
}

// This answer has no condition and no limit.
bool AwakenedSkillSys::ApplyAwakenedSkill_Squad(ApplyTiming timing, BattleSquadSlot* off, int32_t temp) {
    if (timing != ApplyTiming::ENEMY_REBIRTH_BY_ACTIVESKILL || AreAwakenedSkillsOff()) return false;
    for (BattleSquadSlot* opponent : LivingOpponentsOf(off)) {
        for (const auto& held : opponent->Unit()->battleAwakenSkillList) {
            const AwakenedSkill& skill = held->AwakenedSkillRSC();
            if (!held->IsEnabled() || ApplyTiming{skill.check_timing} != timing) continue;
            MakeActiveSkilll(*opponent, off, skill, 0, AwakenedSkillInstance::CREATE_TYPE::UNIT, 0, false, temp);
            return false;
        }
    }
    return false;
}

void AwakenedSkillSys::MakeActiveSkilll(BattleSquadSlot& mainSlot, BattleSquadSlot* targetSlot,
                                        const AwakenedSkill& aks, int32_t addApplyValue,
                                        AwakenedSkillInstance::CREATE_TYPE createType, int32_t damage, bool isCri,
                                        int32_t temp, int32_t applyTiming, bool changeTarget) {
    const QFUnitInstance* unit = mainSlot.Unit();
    const int32_t value = addApplyValue + (unit ? unit->CurrentApplyValue(aks) : aks.apply_value_cypher);
    const int32_t target = TargetingPattern::GetTargetRSCID(aks.apply_target, temp, applyTiming, changeTarget);
    ActiveSkillPatternInfo step(target, aks.apply_pattern, value, 100);
    step.bCri = isCri;
    step.damage = damage;
    step.checkTiming = aks.check_timing;

    const auto made = OneStepSkill(aks.awakened_skill_rsc_id, step);
    made->buff1_rsc_id = aks.buff_rsc_id;
    made->buff1_prob = made->buff1_prob_cypher = aks.buff_prob_cypher;
    Battlefield::Running().ATB.queues.AddAwakenedActiveSkill(mainSlot, targetSlot, made,
                                                             static_cast<int32_t>(createType));
}

void AwakenedSkillSys::MakeActiveSkillByActiveSkill(BattleSquadSlot& mainSlot, BattleSquadSlot* targetSlot,
                                                    const ActiveSkill& skill, const ActiveSkillPatternInfo& spi) {
    const auto made = OneStepSkill(skill.active_skill_rsc_id, spi);
    made->buff1_rsc_id = skill.buff1_rsc_id;
    made->buff1_prob = made->buff1_prob_cypher = skill.buff1_prob_cypher;
    made->buff2_rsc_id = skill.buff2_rsc_id;
    made->buff2_prob = made->buff2_prob_cypher = skill.buff2_prob_cypher;
    Battlefield::Running().ATB.queues.AddAwakenedActiveSkill(
        mainSlot, targetSlot, made, static_cast<int32_t>(AwakenedSkillInstance::CREATE_TYPE::NONE));
}

bool AwakenedSkillSys::IsAwakendSkillDishAcc(const AwakenedSkill& skill) {
    using enum SkillPatternInfo::PATTERN;
    return skill.apply_pattern == BONUS_ATK_RATE_UP_ONE_ACCUMULATE ||
           skill.apply_pattern == DEF_UP_BY_ACC_AWAKENDSKILL ||
           skill.apply_pattern == FINAL_DAMAGE_ATTACK_BY_ACTIVE_SKILL_COUNT;
}

}  // namespace gh
