/*
 * Reads the tickets, ticket fragments and souls of the market into instances that the caller
 * holds. Each public function only picks the type, and for counted goods the keys, and leaves the
 * work to one of two templates. Nothing is put into a store here, and a null record leaves the
 * caller's pointer untouched.
 */
#include "net/replies/MarketGoods.h"

#include <string_view>

#include "features/growth/QFAdvancesSoulInstance.h"
#include "features/items/QFAdvancesSoulTicketInstance.h"
#include "features/items/QFEquipmentTicketInstance.h"
#include "features/items/QFJewelTicketInstance.h"
#include "features/items/QFPetTicketInstance.h"
#include "features/items/QFUnitTicketFragmentInstance.h"
#include "features/items/QFUnitTicketInstance.h"
#include "net/replies/Reading.h"

namespace gh::CommonPacket {

namespace {

// GivenOrNew has to be the first access, because the line after it uses the pointer unchecked.
template <class T>
void ReadTicket(JSONRef json, std::shared_ptr<T>& ticket) {
    if (json.IsNull()) return;
    GivenOrNew(ticket).id = json["ticket_id"].Int64();
    ticket->rsc_id = json["ticket_rsc_id"].Int32();
}

// The amount goes into id: a record with "unit_advances_soul_count" 30 gives a soul with id 30.
// Such an id must not be used to look up an instance.
template <class T>
void ReadCounted(JSONRef json, std::shared_ptr<T>& goods, std::string_view amountKey, std::string_view rscIdKey) {
    if (json.IsNull()) return;
    GivenOrNew(goods).id = json[amountKey].Int32();
    goods->rsc_id = json[rscIdKey].Int32();
}

}  // namespace

void ParserSub__ticket_unit(JSONRef json, std::shared_ptr<QFUnitTicketInstance>& ticket) {
    ReadTicket(json, ticket);
}

void ParserSub__ticket_equipment(JSONRef json, std::shared_ptr<QFEquipmentTicketInstance>& ticket) {
    ReadTicket(json, ticket);
}

void ParserSub__ticket_jewel(JSONRef json, std::shared_ptr<QFJewelTicketInstance>& ticket) {
    ReadTicket(json, ticket);
}

void ParserSub__ticket_pet(JSONRef json, std::shared_ptr<QFPetTicketInstance>& ticket) {
    ReadTicket(json, ticket);
}

void ParserSub__ticket_advances_soul(JSONRef json, std::shared_ptr<QFAdvancesSoulTicketInstance>& ticket) {
    ReadTicket(json, ticket);
}

void ParserSub__unit_ticket_fragment(JSONRef json, std::shared_ptr<QFUnitTicketFragmentInstance>& fragment) {
    ReadCounted(json, fragment, "unit_ticket_fragment_quantity", "unit_ticket_fragment_rsc_id");
}

void ParserSub__advances_soul(JSONRef json, std::shared_ptr<QFAdvancesSoulInstance>& soul) {
    ReadCounted(json, soul, "unit_advances_soul_count", "unit_advances_soul_rsc_id");
}

}  // namespace gh::CommonPacket
