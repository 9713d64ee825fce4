/*
 * Empties the ticket store and refills the hero choices and exchange prizes from the static data,
 * leaving the player's own tickets to be added afterwards.
 */
#include "features/items/TicketDB.h"

#include "app/Game.h"
#include "data/schema/GhRSC.h"
#include "data/schema/TicketRows.h"

namespace gh {

TicketDB::TicketDB() {
    AddSubDB({.notify = NoticeOf(&ViewObserver::UpdateTicketDB)});
    TicketDB::Init();
}

void TicketDB::Init() {
    AbstractDB::Init();
    ForEachKind([](auto& tickets) { tickets.Clear(); });
    unitTicketInfo.Clear();
    ticketChangeInfo.Clear();
    ticket_change_update_time = 0;

    // Without static data both dictionaries stay empty until a later Init finds it.
    if (!Game::ghRSC || !Game::RSC().ticket_unit_rsc_ids.Get()) return;
    for (const auto& [ticket, heroes] : Game::RSC().ticket_unit_rsc_ids->tDic)
        unitTicketInfo.Add(ticket, {.ticket_rsc_id = ticket, .summon_target_rsc_ids = heroes});
    if (const auto* exchange = Game::RSC().shop_ticket_unit_change.Get()) {
        for (const auto& [index, row] : exchange->tDic) ticketChangeInfo.Add(index, {.index = index});
    }
}

}  // namespace gh
