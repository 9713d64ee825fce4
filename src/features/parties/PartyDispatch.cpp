// The heroes whom another member of the guild has sent into a Party.

#include <algorithm>

#include "engine/text/JSONObject.h"
#include "features/heroes/UnitManager.h"
#include "features/parties/PartySet.h"
#include "player/UserStat.h"

namespace gh {

void Party::IncludeDispatchUnit(int64_t userId, int64_t unitId, int32_t position) {
    if (dispatch_user_id != 0 && dispatch_user_id != userId) dispatch_party_info.clear();
    dispatch_user_id = userId;
    const auto known = std::ranges::find(dispatch_party_info, unitId, &PartyDispatch::unitId);
    (known == dispatch_party_info.end() ? dispatch_party_info.emplace_back() : *known)
        .SetDispatchInfo(unitId, position);
}

void Party::SetDispatchUnit(int64_t userId, int64_t unitId, int32_t position) {
    IncludeDispatchUnit(userId, unitId, position);
    for (PartySlot& slot : partySlotList) {
        if (slot.unit_id > 0 && !UnitManager::IsExist(slot.unit_id, UserStat::MyStat().Userid)) slot = {};
    }
    for (const PartyDispatch& sent : dispatch_party_info) {
        if (PartySlot* slot = SlotAt(sent.position)) slot->unit_id = sent.unitId;
    }
}

void Party::ExcludeGuildDispatchUnit() {
    for (const PartyDispatch& sent : dispatch_party_info) {
        if (PartySlot* slot = SlotAt(sent.position)) *slot = {};
    }
    dispatch_party_info.clear();
    dispatch_user_id = 0;
}

void Party::ExcludeGuildDispatchUnitAddJson(int32_t partyId, JSONObject& list) {
    using enum PartySet::ServerParty::Type;
    if (partyId < PartySet::IdOf(GuildBattle_Attack1) || partyId > PartySet::IdOf(GuildBattle_Attack3)) return;
    for (const auto& [unitId, position] : dispatch_party_info)
        list.Add(JSONObject::Object({{"party_type", partyId}, {"unit_id", unitId}, {"position", position}}));
    ExcludeGuildDispatchUnit();
}

void Party::ExcludeDispatchUnitId(int64_t unitId) {
    std::erase_if(dispatch_party_info, [unitId](const PartyDispatch& sent) { return sent.unitId == unitId; });
    if (dispatch_party_info.empty()) dispatch_user_id = 0;
}

bool Party::IsDispatchUnitByUnitId(int64_t unitId) const {
    return unitId > 0 && std::ranges::count(dispatch_party_info, unitId, &PartyDispatch::unitId) > 0;
}

}  // namespace gh
