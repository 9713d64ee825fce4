/*
 * Walks from a unit through its skills and their buffs to the summon table, and calls the visitor
 * for each creature found. OfUnit chooses the skills, the helpers turn each skill or buff into a
 * key, and OfEntry reads the table entry for that key. Nothing is collected or filtered for
 * duplicates, so a creature reachable by two ways is visited twice.
 */
#include "battle/presentation/SummonWalk.h"

#include <algorithm>

#include "app/Game.h"
#include "battle/buffs/BuffSys.h"
#include "battle/buffs/PatternSys.h"
#include "battle/hero/QFUnitInstance.h"
#include "battle/skills/ActiveSkillSys.h"
#include "features/heroes/UnitManager.h"
#include "player/UserStat.h"

namespace gh::SummonWalk {
namespace {

void OfBuff(int32_t buffId, const Visitor& visit) {
    // An id of zero or less stands for no buff and is not looked up.
    if (const Buff* buff = buffId > 0 ? BuffSys::GetRSC(buffId) : nullptr)
        OfEntry(buff->pattern_rsc_id, Source::Buff, visit);
}

void OfSkill(const ActiveSkill* skill, const Visitor& visit) {
    if (!skill) return;
    if (ActiveSkillSys::IsHaveSummonPattern(*skill)) OfEntry(skill->active_skill_rsc_id, Source::Skill, visit);
    OfBuff(skill->buff1_rsc_id, visit);
    OfBuff(skill->buff2_rsc_id, visit);
}

void OfAwakenedSkill(const AwakenedSkill* skill, const Visitor& visit) {
    using enum Pattern::PURPOSE_TYPE;
    if (!skill) return;
    const Pattern* pattern = PatternSys::GetRSC(skill->apply_pattern);
    // The pattern decides only about the skill's own entry. Its buff is followed below in either
    // case.
    if (pattern && (pattern->PurposeType() == ACTIVITY || pattern->PurposeType() == COMMON) &&
        pattern->PatternType() == Pattern::PATTERN_TYPE::SUMMON)
        OfEntry(skill->awakened_skill_rsc_id, Source::AwakenedSkill, visit);
    OfBuff(skill->buff_rsc_id, visit);
}

}  // namespace

void OfUnit(const QFUnitInstance& unit, Awakened awakened, const Visitor& visit) {
    if (unit.GetSummonUnitCount() < 1) return;
    for (int32_t index = 0; index < unit.RealActiveSkillCount(); ++index)
        OfSkill(unit.GetRealActiveSkill(index, true), visit);
    for (int32_t index = 0; index < unit.RealAwakenedSkillCount(); ++index) {
        // OnlyAwake drops skills that are not awakened yet; the other two modes take them all.
        if (awakened != Awakened::OnlyAwake || unit.IsAwakening(index))
            OfAwakenedSkill(unit.GetRealAwakendSkill(index), visit);
    }
    // The mode is part of the loop condition, so hidden skills are walked for AllAndHidden alone.
    for (int32_t index = 0; awakened == Awakened::AllAndHidden && index < unit.HiddenAwakendSkillCount(); ++index)
        OfAwakenedSkill(unit.GetHiddenAwakendSkill(index), visit);
}

void OfEntry(int32_t summonKey, Source source, const Visitor& visit) {
    const auto* items = Game::RSC().summon->tDic.Find(summonKey);
    if (!items) return;
    for (const SummonItem& item : *items) {
        // An item with summon_number 3 calls the visitor three times with the same unit_id.
        for (int32_t count = 0; count < item.summon_number; ++count) visit(item.unit_id, source);
    }
}

std::shared_ptr<QFUnitInstance> StandIn(int32_t unitRscId) {
    const auto unit = std::make_shared<QFUnitInstance>();
    unit->SetRSC_ID(unitRscId);
    unit->id = UnitManager::GetLastID(UserStat::MyStat().Userid) + 1;
    return unit;
}

}  // namespace gh::SummonWalk
