// Keeping heroes: their locks, and the slots for them.

#include "data/schema/GeneralRows.h"
#include "data/schema/PlayerRows.h"
#include "standin/StandInReply.h"
#include "standin/rules/Gear.h"

namespace gh::StandIn {

namespace {

// The flag is stored as it comes, so one request both locks and unlocks.
const StandInReply lockHero("QFReqUnitMissLockSetting", [](StandInExchange& exchange) {
    exchange.player.heroes.At(exchange.Id("unit_id")).locked = exchange.Flag("lock_state");
});

const StandInReply expandHeroSlots("QFReqUnitSlotExpand", [](StandInExchange& exchange) {
    const auto& general = *exchange.tables.general;
    // The first slots come from the table of new accounts, while the limit, the step and the two
    // balance figures for the price come from the general one. Jewel slots go through the same
    // function with one price in both places.
    ExpandSlots(exchange, exchange.player.slots.heroes, "cur_unit_total_slot",
                {exchange.tables.init_account->init_unit_slot, general.unit_slot_limit_max,
                 general.unit_slot_limit_expand_quantity, general.unit_slot_balance_A, general.unit_slot_balance_B,
                 Code::FAILURE_UNIT_SLOT_ALREADY_MAX_COUNT});
});

}  // namespace

}  // namespace gh::StandIn
