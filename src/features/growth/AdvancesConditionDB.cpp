#include "features/growth/AdvancesConditionDB.h"

#include <algorithm>

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "data/schema/GhRSC.h"
#include "features/growth/AdvancesSoulInfo.h"
#include "features/heroes/UnitManager.h"
#include "net/replies/Reading.h"
#include "player/GoodsRows.h"
#include "player/UserStat.h"

namespace gh {
namespace {
namespace advances {

using enum QFGoodsType::Type;

bool IsSoul(const AdvancesConditionInfo& condition) {
    return static_cast<QFGoodsType::Type>(condition.condition_type) == ADVANCES_SOUL;
}

bool CanBeUsedUp(const QFUnitInstance& hero) {
    using enum Unit::PurposeType;
    const auto purpose = hero.Purpose();
    return (purpose == HERO_NORMAL || purpose == HERO_LEGEND || purpose == HERO_GOD) &&
           hero.CanDestroyByRestriction(UnitAction::ADVANCES_UNIT_SELECT, false);
}

}  // namespace advances
}  // namespace

const AdvancesCondition& AdvancesConditionInstance::GetAdvancesCondition() const {
    static const AdvancesCondition none;
    const auto* steps = FindGoodsRow(&GhRSC::advances_condition, AdvancesUnitRscId);
    if (!steps) return none;
    const auto next = std::ranges::find(*steps, CurrentStep + 1, &AdvancesCondition::step);
    return next == steps->end() ? none : *next;
}

int32_t AdvancesConditionInstance::GetAdvanceStepMaxCount() const {
    const auto* steps = FindGoodsRow(&GhRSC::advances_condition, AdvancesUnitRscId);
    return steps && !steps->empty() ? std::ranges::max(*steps, {}, &AdvancesCondition::step).step : 0;
}

int32_t AdvancesConditionInstance::ConditionUnitRscId() const {
    const auto& conditions = GetAdvancesCondition().condition_list;
    const auto hero = std::ranges::find_if_not(conditions, advances::IsSoul);
    return hero == conditions.end() ? 0 : hero->condition_rsc_id;
}

std::vector<std::shared_ptr<QFUnitInstance>> AdvancesConditionInstance::ConditionUnits() const {
    std::vector<std::shared_ptr<QFUnitInstance>> found;
    const int32_t kind = ConditionUnitRscId();
    const auto* heroes = kind > 0 ? UnitManager::GetUnitDic(UserStat::MyStat().Userid) : nullptr;
    if (!heroes) return found;
    for (const auto& hero : heroes->Values()) {
        if (hero->rsc_id == kind && advances::CanBeUsedUp(*hero)) found.push_back(hero);
    }
    return found;
}

bool AdvancesConditionInstance::HasSouls() const {
    const AdvancesSoulInfo& souls = *UserStat::MyStat().advances_soul_info;
    return std::ranges::all_of(GetAdvancesCondition().condition_list, [&](const AdvancesConditionInfo& condition) {
        return !advances::IsSoul(condition) ||
               souls.GetAdvancesSoulAmount(condition.condition_rsc_id) >= condition.condition_amount;
    });
}

bool AdvancesConditionInstance::IsAdvancesUnitCreate() const {
    return GetAdvancesCondition().step > 0 && HasSouls() && (ConditionUnitRscId() == 0 || !ConditionUnits().empty());
}

// --- All of them

void AdvancesConditionDB::SetJsonToData(JSONRef list) {
    Clear();
    for (const auto& [id, _] : Game::RSC().advances_condition->dic) m_advancesCondition.push_back({id});
    for (const JSONRef progress : CommonPacket::Elements(list)) SetJsonToConditionData(progress);
}

void AdvancesConditionDB::SetJsonToConditionData(JSONRef progress) {
    if (auto* hero = GetAdvancesConditionInstanceByRscId(progress["rsc_id"].Int32()))
        hero->CurrentStep = progress["step"].Int32();
}

AdvancesConditionInstance* AdvancesConditionDB::GetAdvancesConditionInstanceByRscId(int32_t rscId) {
    const auto found = std::ranges::find(m_advancesCondition, rscId, &AdvancesConditionInstance::AdvancesUnitRscId);
    return found == m_advancesCondition.end() ? nullptr : &*found;
}

std::vector<int32_t> AdvancesConditionDB::AdvancesConditionRscIds() const {
    std::vector<int32_t> ids;
    std::ranges::transform(m_advancesCondition, std::back_inserter(ids), &AdvancesConditionInstance::AdvancesUnitRscId);
    return ids;
}

}  // namespace gh
