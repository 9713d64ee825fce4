#include "battle/targeting/SkillExamination.h"

#include <algorithm>
#include <initializer_list>
#include <string_view>

#include "battle/buffs/BuffInstance.h"
#include "battle/skills/ActiveSkillSys.h"
#include "battle/skills/EnhancedActiveSkillSys.h"
#include "battle/squads/BattleSquad.h"
#include "battle/targeting/SkillTrial.h"
#include "battle/targeting/TargetingPattern.h"
#include "data/schema/BuffRows.h"
#include "data/schema/SkillRows.h"
#include "ui/GameUI.h"
#include "ui/LocalizedText.h"

namespace gh {
namespace examination {
namespace {

using namespace ActivePattern;
using enum SkillExamination::REFUSE_TYPE;
using PatternAvailable = bool (*)(BattleSquadSlot& slot, const ActiveSkill& skill);

std::shared_ptr<const ActiveSkill> AtItsBest(const BattleSquadSlot& slot, const ActiveSkill& skill) {
    return SkillExamination::CalEnhancedActiveSkill(slot, skill, true);
}

bool ReachesAny(BattleSquadSlot& slot, const ActiveSkill& skill, bool (*fits)(const BattleSquadSlot*)) {
    return std::ranges::any_of(SkillTrial::Enhanced(slot, skill).Targets(), fits);
}

bool Check_HAVE_TARGET(BattleSquadSlot& slot, const ActiveSkill& skill) {
    return SkillTrial::Enhanced(slot, skill).Found() > 0;
}

// --- Buffs

bool check_BUFF(BattleSquadSlot& slot, const ActiveSkill& skill) {
    return slot.GetOpponentBattleSquad()->IsExistBuff() && Check_HAVE_TARGET(slot, skill);
}

bool check_DEBUFF(BattleSquadSlot& slot, const ActiveSkill& skill) {
    return slot.GetBattleSquad()->IsExistDebuff() && Check_HAVE_TARGET(slot, skill);
}

bool check_UNSPELL_CONT_DMG(BattleSquadSlot& slot, const ActiveSkill& skill) {
    return ReachesAny(slot, skill,
                      [](const BattleSquadSlot* target) { return target->buffDish.IsExistBuffType_CONT_DMG(); });
}

bool check_RANDOM_BUFF_CHANGE_DEBUFF(BattleSquadSlot& slot, const ActiveSkill& skill) {
    return ReachesAny(slot, skill, [](const BattleSquadSlot* target) {
        return target->IsLivingUnit() && std::ranges::any_of(target->buffDish.buffs, [=](const auto& buff) {
                   return buff->Row().BuffType() == Buff::BUFF_TYPE::BUFF && target->buffDish.IsRemoveBuff(*buff);
               });
    });
}

// --- Hit points and life

bool check_CURE(BattleSquadSlot& slot, const ActiveSkill& skill) {
    return ReachesAny(slot, skill, [](const BattleSquadSlot* target) { return target->HP() != target->MAX_HP(); });
}

bool check_RESURRECT_ONE_AND_N_BY_PARTICULAR_DEBUFF(BattleSquadSlot& slot, const ActiveSkill&) {
    return slot.GetBattleSquad()->IsExistDiedSlot();
}

bool check_RESURRECT_BY_PARTICULAR_DEBUFF(BattleSquadSlot& slot, const ActiveSkill& skill) {
    const int32_t debuff = AtItsBest(slot, skill)->buff1_rsc_id;
    return debuff >= 1 && slot.GetOpponentBattleSquad()->IsExistBuffByBuffRscId(debuff) &&
           slot.GetBattleSquad()->IsExistDiedSlot();
}

bool check_BUFF_APPLY_HP_RATE_OVER_N(BattleSquadSlot& slot, const ActiveSkill& skill) {
    return ActiveSkillSys::HasHPRateAskedBy(slot, *AtItsBest(slot, skill));
}

// --- Cool times

bool check_OTHER_ACTIVESKILL_COOLTIME_DOWN_AND_RANDOM_N_ATTACK(BattleSquadSlot& slot, const ActiveSkill& skill) {
    return ActiveSkillSys::AreOtherSkillsCooling(slot, *AtItsBest(slot, skill));
}

bool check_OTHERSKILL_COOLTIME_REDUCE_BY_STACK_DIVERSITY_BUFF_COPY_SQUAD(BattleSquadSlot& slot, const ActiveSkill&) {
    return !slot.IsExistUnit() || slot.buffDish.IsExistBuff_DIVERSITY();
}

// --- Summons

bool IsVacant(const BattleSquadSlot* place) {
    using enum BattleSquadSlot::STATUS_TYPE;
    return !place || place->STATUS() == NONE || place->STATUS() == DIED || place->STATUS() == SOUL_BLOWING;
}

// Positions count from 1; any other number stands for whichever place is free, while a creature is missing.
bool HasRoom(const BattleSquadSlot& slot, const SummonItem& row) {
    const BattleSquad& squad = *slot.GetBattleSquad();
    const auto hasLeft = [&](const BattleSquadSlot::SummonData& own) { return IsVacant(squad.GetSlot(own.nID)); };
    const bool isMissing = std::ssize(slot.summonedIDs) < row.summon_number;
    const auto isFree = [&](int32_t position) {
        const bool isOnGrid = position >= 1 && position <= BattleSquad::BATTLE_SQUAD_TOTAL;
        return isOnGrid ? IsVacant(squad.squad[position - 1]) : isMissing && std::ranges::any_of(squad.squad, IsVacant);
    };
    return std::ranges::any_of(slot.summonedIDs, hasLeft) || std::ranges::any_of(row.positions, isFree);
}

const SummonItem* SummonRowOf(const ActiveSkill& skill) {
    const auto rows = ActiveSkillSys::CreaturesOf(skill.active_skill_rsc_id);
    return rows.empty() ? nullptr : &rows.front();
}

bool check_SUMMON(BattleSquadSlot& slot, const ActiveSkill& skill) {
    const SummonItem* row = SummonRowOf(skill);
    return row && slot.GetBattleSquad()->GetSummonedUnitCount() == 0 && HasRoom(slot, *row);
}

bool check_SUMMON_SPECIFIC(BattleSquadSlot& slot, const ActiveSkill& skill) {
    const SummonItem* row = SummonRowOf(skill);
    return row && slot.GetBattleSquad()->GetSummonedUnitCount() < row->summon_number && HasRoom(slot, *row);
}

// By the skill's main pattern.
const struct {
    std::initializer_list<int32_t> patterns;
    PatternAvailable isAvailable;
    SkillExamination::REFUSE_TYPE refusal;
} checkPatternAvailableDic[] = {
    {{UNSPELL_N_BUFF, UNSPELL_N_BUFF_WARTER_ATTRIBUTE, UNSPELL_ALL_BUFF, UNSPELL_ALL_BUFF_AND_DURATION_UP,
      UNSPELL_RANDOM_N_BUFF},
     check_BUFF,
     NO_EXIST_UNSPELLABLE_BUFF},
    {{UNSPELL_N_DEBUFF, UNSPELL_ALL_DEBUFF, UNSPELL_ALL_DEBUFF_AND_CURE, UNSPELL_ALL_DEBUFF_AWAKEN},
     check_DEBUFF,
     NO_EXIST_UNSPELLABLE_DEBUFF},
    {{UNSPELL_CONT_DMG_AND_HIT_PERCENT, UNSPELL_CONT_DMG_AND_HIT_PERCENT_HP},
     check_UNSPELL_CONT_DMG,
     NO_EXIST_UNSPELLABLE_DEBUFF},
    {{RANDOM_BUFF_CHANGE_DEBUFF}, check_RANDOM_BUFF_CHANGE_DEBUFF, NO_EXIST_TARGET},
    {{CURE_STATIC, CURE_PERCENT, CURE_PERCENT_TARGET_ONE, CURE_PERCENT_MULTI, CURE_PERCENT_AND_UNSPELL_DEBUFF,
      CURE_PERCENT_BY_ATTRIBUTE_COUNT, CURE_PERCENT_AND_INIT_GLOBAL_COOLTIME, CURE_PERCENT_REPEAT,
      CURE_PERCENT_ONLY_ONCE, CURE_PERCENT_ONLY_LAST_CURE, CURE_PERCENT_AND_ACTIVESKILL_COOLTIME_DOWN,
      CURE_PERCENT_AND_BLESSING, CURE_PERCENT_HP, CURE_PERCENT_HP_BY_ATTACKSLOT, CURE_PERCENT_HP_EXCLUDE_CRI,
      CURE_PERCENT_HP_BY_ATTRIBUTE_COUNT, CURE_PERCENT_HP_AND_UNSPELL_DEBUFF, CURE_PERCENT_HP_ADD_DIE_UNIT_COUNT,
      CURE_PERCENT_HP_BY_FINAL_DAMAGE},
     check_CURE,
     NO_EXIST_DAMAGED_UNIT},
    {{RESURRECT_UNLIMIT, RESURRECT_STATIC, RESURRECT, RESURRECT_BY_TARGET, RESURRECT_MUST_APPLY_BUFF},
     Check_HAVE_TARGET,
     NO_EXIST_DIED_UNIT},
    {{RESURRECT_ONE_AND_N_BY_PARTICULAR_DEBUFF}, check_RESURRECT_ONE_AND_N_BY_PARTICULAR_DEBUFF, NO_EXIST_DIED_UNIT},
    {{RESURRECT_BY_PARTICULAR_DEBUFF}, check_RESURRECT_BY_PARTICULAR_DEBUFF, NO_EXIST_TARGET},
    {{SUMMON}, check_SUMMON, NO_EXIST_SUMMON_POSITION},
    {{SUMMON_SPECIFIC}, check_SUMMON_SPECIFIC, NO_EXIST_SUMMON_POSITION},
    {{BUFF_COPY, BUFF_COPY_SQUAD_TO_SQUAD, BUFF_COPY_AND_TARGET_DISPELL_BUFF, PROB_BUFF_COPY_N_TARGET_COOL_TIME_UP,
      PROB_BUFF_COPY_AND_REMOVE_N_TARGET_COOL_TIME_UP},
     check_BUFF,
     NO_EXIST_UNSPELLABLE_BUFF},
    {{DEBUFF_COPY_TO_SQUAD}, check_DEBUFF, NO_EXIST_UNSPELLABLE_BUFF},
    {{BUFF_APPLY_HP_RATE_OVER_N}, check_BUFF_APPLY_HP_RATE_OVER_N, NOT_ACTIVESKILL_HP_RATE_OVER_N},
    {{OTHER_ACTIVESKILL_COOLTIME_DOWN_AND_RANDOM_N_ATTACK,
      OTHER_ACTIVESKILL_COOLTIME_DOWN_AND_RANDOM_N_ATTACK_CRITICAL_ADD_ATTACK},
     check_OTHER_ACTIVESKILL_COOLTIME_DOWN_AND_RANDOM_N_ATTACK,
     NOT_REDUCE_OTHER_ACTIVE_SKILL_COOL_TIME},
    {{OTHERSKILL_COOLTIME_REDUCE_BY_STACK_DIVERSITY_BUFF_COPY_SQUAD},
     check_OTHERSKILL_COOLTIME_REDUCE_BY_STACK_DIVERSITY_BUFF_COPY_SQUAD,
     NOT_EXIST_BUFF_DIVERSITY},
};

constexpr std::pair<SkillExamination::REFUSE_TYPE, std::string_view> kMessages[] = {
    {NO_EXIST_UNSPELLABLE_BUFF, "SkillExamination_NoExistUnspell"},
    {NO_EXIST_DAMAGED_UNIT, "SkillExamination_NoExistDamagedUnit"},
    {NO_EXIST_UNSPELLABLE_DEBUFF, "SkillExamination_NoExistUnspellableDebuff"},
    {NO_EXIST_DEBUFF, "SkillExamination_NoExistDebuff"},
    {NO_EXIST_DIED_UNIT, "SkillExamination_NoExistDiedUnit"},
    {NO_EXIST_SUMMON_POSITION, "SkillExamination_NoExistSummonPosition"},
    {NO_EXIST_TARGET, "SkillExamination_NoExistTarget"},
    {NOT_ACTIVESKILL_HP_RATE_OVER_N, "SkillExamination_NotActiveSkillHpRateOverN"},
    {NOT_REDUCE_OTHER_ACTIVE_SKILL_COOL_TIME, "SkillExamination_NotReduceOtherActiveSkillCoolTime"},
    {NOT_EXIST_BUFF_DIVERSITY, "SkillExamination_NotExistBuffDiversity"},
};

}  // namespace
}  // namespace examination

SkillExamination::REFUSE_TYPE SkillExamination::Examine(BattleSquadSlot& slot, const ActiveSkill& skill) {
    const ActiveSkillPatternInfo& main = skill.MainSPI();
    for (const auto& [patterns, isAvailable, refusal] : examination::checkPatternAvailableDic) {
        if (std::ranges::count(patterns, main.pattern) > 0)
            return isAvailable(slot, skill) ? REFUSE_TYPE::NONE : refusal;
    }
    const bool findsNobody =
        TargetingPattern::CheckTrargetPatternList(main.target) && !examination::Check_HAVE_TARGET(slot, skill);
    return findsNobody ? REFUSE_TYPE::NO_EXIST_UNSPELLABLE_BUFF : REFUSE_TYPE::NONE;
}

void SkillExamination::ShowMessage(REFUSE_TYPE refusal) {
    for (const auto& [type, key] : examination::kMessages) {
        if (type != refusal) continue;
        if (const std::string text = LocalizedText::Get(key); !text.empty()) GameUI::ToastPopupMessege(text);
    }
}

std::shared_ptr<const ActiveSkill> SkillExamination::CalEnhancedActiveSkill(const BattleSquadSlot& slot,
                                                                            const ActiveSkill& skill, bool isReserve) {
    if (EnhancedActiveSkillSys::Apply(slot, skill, isReserve)) {
        if (auto enhanced = EnhancedActiveSkillSys::GetEnhancedActiveSkill(skill)) return enhanced;
    }
    return {std::shared_ptr<const ActiveSkill>(), &skill};  // A row, which nobody owns.
}

}  // namespace gh
