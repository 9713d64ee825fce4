#pragma once

#include <cstdint>
#include <memory>

#include "data/schema/QFGoodsType.h"
#include "engine/base/Pending.h"
#include "engine/text/JSONObject.h"
#include "features/items/TicketDB.h"

namespace gh {

// Finds, adds and removes the tickets in TicketDB.
class QFTicketManager {
public:
    // By instance id, or none.
    static std::shared_ptr<QFUnitTicketInstance> GetUnitTicket(int64_t id);
    static std::shared_ptr<QFEquipmentTicketInstance> GetEquipmentTicket(int64_t id);
    static std::shared_ptr<QFJewelTicketInstance> GetJewelTicket(int64_t id);
    static std::shared_ptr<QFPetTicketInstance> GetPetTicket(int64_t id);
    static std::shared_ptr<QFRuneTicketInstance> GetRuneTicket(int64_t id);
    static std::shared_ptr<QFAdvancesSoulTicketInstance> GetAdvancesSoulTicket(int64_t id);

    // Once the game has loaded, these also mark the ticket as new.
    static void AddUnitTicket(const std::shared_ptr<QFUnitTicketInstance>& ticket);
    static void AddEquipmentTicket(const std::shared_ptr<QFEquipmentTicketInstance>& ticket);
    static void AddJewelTicket(const std::shared_ptr<QFJewelTicketInstance>& ticket);
    static void AddPetTicket(const std::shared_ptr<QFPetTicketInstance>& ticket);
    static void AddRuneTicket(const std::shared_ptr<QFRuneTicketInstance>& ticket);
    static void AddAdvancesSoulTicket(const std::shared_ptr<QFAdvancesSoulTicketInstance>& ticket);
    // Adds and answers the ticket of a reply's entry. None for a type that is no ticket's.
    static std::shared_ptr<QFElementSO> AddTicketByJSON(QFGoodsType::Type type, JSONRef json);

    static void RemoveTicket(int64_t id);
    static void RemoveAll();

    // The heroes that the player has chosen for a selectable ticket.
    static void SetUnitTicketInfo(JSONRef json) { Pending("QFTicketManager::SetUnitTicketInfo", json); }
};

}  // namespace gh
