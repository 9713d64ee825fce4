#pragma once

namespace gh {

class QFGoodsTypeInstance;

namespace TicketFragments {

// These goods are fragments of a hero ticket, and the player now has enough of them for one.
bool CompleteTicket(const QFGoodsTypeInstance& gained);

}  // namespace TicketFragments
}  // namespace gh
