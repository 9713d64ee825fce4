/*
 * Tells the tickets the player holds, the heroes set as targets for unit tickets, and the state of
 * the scroll exchange. The three models read different parts of the same TicketDB, and none
 * depends on another.
 */
#include "features/items/QFAdvancesSoulTicketInstance.h"
#include "features/items/QFEquipmentTicketInstance.h"
#include "features/items/QFJewelTicketInstance.h"
#include "features/items/QFPetTicketInstance.h"
#include "features/items/QFRuneTicketInstance.h"
#include "features/items/QFUnitTicketInstance.h"
#include "features/items/TicketDB.h"
#include "support/ClientModel.h"

namespace gh {
namespace {

const ClientModel tickets("tickets", [] {
    auto told = JSONObject::Object();
    // Each kind of ticket has a type of its own, hence the generic functions. All kinds are merged
    // into one object of ticket id and row, so an id must not occur in two kinds.
    TicketDB::Instance().ForEachKind(
        [&](const auto& kind) { told.Merge(ById(&kind, [](const auto& ticket) { return ticket.rsc_id; })); });
    return told;
});

// Keyed by the ticket, with the chosen row, the summoned rows and how often the target was
// changed.
const ClientModel targets("ticket targets", [] {
    auto told = JSONObject::Object();
    for (const auto& [ticket, info] : TicketDB::Instance().unitTicketInfo) {
        told.AddField(std::to_string(ticket), JSONObject::Object({{"chosen", info.ticket_select_rsc_id},
                                                                  {"summoned", info.summon_rsc_ids},
                                                                  {"changes", info.target_change_count}}));
    }
    return told;
});

// The time of renewal stands beside the counts, whose keys are numbers.
const ClientModel exchange("scroll exchange", [] {
    auto told = JSONObject::Object({{"renewed", TicketDB::Instance().ticket_change_update_time}});
    for (const auto& [index, prize] : TicketDB::Instance().ticketChangeInfo)
        told.AddField(std::to_string(index), prize.count);
    return told;
});

}  // namespace
}  // namespace gh
