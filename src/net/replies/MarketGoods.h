#pragma once

#include <memory>

#include "engine/text/JSONObject.h"

namespace gh {

class QFAdvancesSoulInstance;
class QFAdvancesSoulTicketInstance;
class QFEquipmentTicketInstance;
class QFJewelTicketInstance;
class QFPetTicketInstance;
class QFUnitTicketFragmentInstance;
class QFUnitTicketInstance;

// What the black market lists and sells.
namespace CommonPacket {

void ParserSub__ticket_unit(JSONRef json, std::shared_ptr<QFUnitTicketInstance>& ticket);
void ParserSub__ticket_equipment(JSONRef json, std::shared_ptr<QFEquipmentTicketInstance>& ticket);
void ParserSub__ticket_jewel(JSONRef json, std::shared_ptr<QFJewelTicketInstance>& ticket);
void ParserSub__ticket_pet(JSONRef json, std::shared_ptr<QFPetTicketInstance>& ticket);
void ParserSub__ticket_advances_soul(JSONRef json, std::shared_ptr<QFAdvancesSoulTicketInstance>& ticket);

// These have no instance id; their id carries the amount.
void ParserSub__unit_ticket_fragment(JSONRef json, std::shared_ptr<QFUnitTicketFragmentInstance>& fragment);
void ParserSub__advances_soul(JSONRef json, std::shared_ptr<QFAdvancesSoulInstance>& soul);

}  // namespace CommonPacket

}  // namespace gh
