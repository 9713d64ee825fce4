// Which heroes a Party may hold.

#include <algorithm>

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "data/GeneralData.h"
#include "data/schema/GhRSC.h"
#include "features/heroes/UnitManager.h"
#include "features/parties/PartySet.h"

namespace gh {
namespace {

using Rule = ArenaInfo::RuleEventType;

const ArenaInfo& Arena() {
    return GeneralData::GetGeneralData().arenaInfo;
}

bool IsArenaParty(const Party& party) {
    using enum PartySet::ServerParty::Type;
    return party.rsc_id >= PartySet::IdOf(Arena_Attack) && party.rsc_id <= PartySet::IdOf(Arena_Defence3);
}

bool IsMyth(const std::shared_ptr<QFUnitInstance>& hero) {
    return hero && hero->Purpose() == Unit::PurposeType::HERO_GOD;
}

bool IsBarred(const PartySlot& slot, Rule rule) {
    const auto hero = slot.GetUnit();
    if (hero && rule == Rule::BanUnit) return hero->IsBanUnit(/*disableUI=*/false);
    return hero && rule == Rule::QualityLimit && hero->IsQualityLimitUnit(/*disableUI=*/false);
}

void RemoveNewestMyth(std::vector<PartySlot>& slots) {
    PartySlot* newest = nullptr;
    for (PartySlot& slot : slots) {
        if (IsMyth(slot.GetUnit()) && (!newest || slot.unit_id > newest->unit_id)) newest = &slot;
    }
    if (newest) *newest = {};
}

}  // namespace

bool Party::IsMythHero() const {
    return std::ranges::any_of(
        partySlotList, [](const PartySlot& slot) { return IsMyth(UnitManager::GetUnit(slot.unit_id, kAnyOwner)); });
}

int32_t Party::GodUnitCount(bool bWithFriend) const {
    return static_cast<int32_t>(std::ranges::count_if(partySlotList, [&](const PartySlot& slot) {
        const bool isHelper = IsExistFriendUnit() && slot.unit_id == friend_unitid;
        return IsMyth(slot.GetUnit()) && (bWithFriend || !isHelper);
    }));
}

int32_t Party::GetMaxGodUnit() const {
    if (IsArenaParty(*this) && Arena().IsInForce(Rule::GodUnitLimit)) return Arena().LimitGodUnitCount();
    const PartySettingCondition* row = Game::RSC().party_setting_condition->tDic.Find(rsc_id);
    return row ? row->limit_mythology_unit : 1;
}

void Party::RemoveLimitOverGodUnit() {
    if (IsArenaParty(*this)) return;
    int32_t room = GetMaxGodUnit();
    for (PartySlot& slot : partySlotList) {
        if (IsMyth(slot.GetUnit()) && room-- <= 0) slot = {};
    }
}

bool Party::IsContainLimitRuleUnit(Rule rule) const {
    if (rule == Rule::GodUnitLimit) return GodUnitCount(false) > Arena().LimitGodUnitCount();
    return std::ranges::any_of(partySlotList, [rule](const PartySlot& slot) { return IsBarred(slot, rule); });
}

void Party::RemoveLimitRuleUnit(Rule rule) {
    if (rule == Rule::GodUnitLimit) return RemoveNewestMyth(partySlotList);
    for (PartySlot& slot : partySlotList) {
        if (IsBarred(slot, rule)) slot = {};
    }
}

}  // namespace gh
