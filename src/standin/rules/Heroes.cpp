// Keeping heroes: their locks, and the slots for them.

#include <algorithm>

#include "data/GeneralData.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/PlayerRows.h"
#include "standin/StandInReply.h"

namespace gh::StandIn {

namespace {

const StandInReply lockHero("QFReqUnitMissLockSetting", [](StandInExchange& exchange) {
    exchange.player.heroes.At(exchange.Id("unit_id")).locked = exchange.Flag("lock_state");
});

const StandInReply expandHeroSlots("QFReqUnitSlotExpand", [](StandInExchange& exchange) {
    const auto& general = *exchange.tables.general;
    int32_t& slots = exchange.player.slots.heroes;
    Require(slots < general.unit_slot_limit_max, Code::FAILURE_UNIT_SLOT_ALREADY_MAX_COUNT);
    exchange.player.Spend(
        {CRYSTAL, GeneralData::ExpansionCost(slots - exchange.tables.init_account->init_unit_slot,
                                             general.unit_slot_limit_expand_quantity, general.unit_slot_balance_A,
                                             general.unit_slot_balance_B)});
    slots = std::min(slots + general.unit_slot_limit_expand_quantity, general.unit_slot_limit_max);
    exchange.Answer("cur_unit_total_slot", slots).AnswerGoods();
});

}  // namespace

}  // namespace gh::StandIn
