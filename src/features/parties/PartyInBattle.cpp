// What the members of a Party can do in the current battle, whose copies of them may have other skills.

#include <algorithm>

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "battle/loop/Battle.h"
#include "battle/loop/BattleQueries.h"
#include "battle/skills/ActiveSkillPattern.h"
#include "data/schema/GhRSC.h"
#include "data/schema/SkillRows.h"
#include "features/parties/Party.h"

namespace gh {
namespace {

const QFUnitInstance* FighterOf(int64_t unitId) {
    Battle* battle = Battle::Instance();
    return battle ? battle->queries.GetBattleUnit(unitId) : nullptr;
}

std::vector<const QFUnitInstance*> Fighters(const Party& party) {
    std::vector<const QFUnitInstance*> fighters;
    for (const PartySlot& slot : party.partySlotList) {
        if (!slot.IsExistUnit()) continue;
        if (const QFUnitInstance* fighter = FighterOf(slot.unit_id)) fighters.push_back(fighter);
    }
    return fighters;
}

int32_t SummonedBy(const ActiveSkill* skill) {
    const auto* rows = skill ? Game::RSC().summon->tDic.Find(skill->active_skill_rsc_id) : nullptr;
    if (!rows) return 0;
    int32_t count = 0;
    for (const SummonItem& row : *rows) count += row.summon_number;
    return count;
}

}  // namespace

int32_t Party::SummonMemberCount() const {
    int32_t count = 0;
    for (const QFUnitInstance* fighter : Fighters(*this)) count += std::max(fighter->GetSummonUnitCount(), 0);
    return count;
}

int32_t Party::GetSummonSkillUnitCount() const {
    int32_t count = 0;
    for (const QFUnitInstance* fighter : Fighters(*this)) {
        const auto has = [fighter](int32_t pattern) { return fighter->IsHaveActiveSkillPattern(pattern); };
        if (std::ranges::none_of(ActivePattern::kSummons, has)) continue;
        for (int32_t index = 0; index < fighter->RealActiveSkillCount(); ++index)
            count += SummonedBy(fighter->GetRealActiveSkill(index, /*bSetCoolTime=*/false));
    }
    return count;
}

const ActiveSkillPatternInfo* Party::SearchSPIByPattern(int32_t pattern) const {
    for (const QFUnitInstance* fighter : Fighters(*this)) {
        if (const ActiveSkillPatternInfo* found = fighter->SearchSPIByPattern(pattern)) return found;
    }
    return nullptr;
}

}  // namespace gh
