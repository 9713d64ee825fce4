/*
 * Gives access to the tickets that TicketDB holds, in two ways. Code that knows the ticket class
 * uses the template Of, or the named functions, which only fix its type argument. Code that learns
 * the kind at run time passes an id or a goods type instead and gets tickets back as QFElementSO.
 * The class keeps no data of its own, so whatever TicketDB::Init clears is gone for all these
 * functions too. The last functions deal with the hero choices and the exchange counts, which lie
 * in TicketDB beside the tickets.
 */
#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "data/schema/QFGoodsType.h"
#include "engine/text/JSONObject.h"
#include "features/items/TicketDB.h"

namespace gh {

// Finds, adds and removes the tickets in TicketDB.
class QFTicketManager {
public:
    // The tickets of one kind, oldest first.
    template <class Ticket>
    struct Of {
        // The 64-bit id names one ticket, whereas rscId names a row of the static data that
        // several tickets can share.
        static std::shared_ptr<Ticket> Get(int64_t id);
        static std::shared_ptr<Ticket> First(int32_t rscId);
        // The list is the caller's own and shares ownership of its tickets, so it stays usable
        // while tickets are added or removed.
        static std::vector<std::shared_ptr<Ticket>> All(int32_t rscId);
        static int32_t Count(int32_t rscId);
        static void Add(const std::shared_ptr<Ticket>& ticket);  // Once the game has loaded, it is marked as new.
    };

    // TicketDB.h only forward-declares the ticket classes. A caller that reads members of the
    // ticket must include the header of its class.
    static auto GetUnitTicket(int64_t id) { return Of<QFUnitTicketInstance>::Get(id); }
    static auto GetUnitTicketByRSCID(int32_t rscId) { return Of<QFUnitTicketInstance>::First(rscId); }
    static auto GetUnitTicketsByRSCID(int32_t rscId) { return Of<QFUnitTicketInstance>::All(rscId); }
    static int32_t GetUnitTicketbyCount(int32_t rscId) { return Of<QFUnitTicketInstance>::Count(rscId); }
    static void AddUnitTicket(const std::shared_ptr<QFUnitTicketInstance>& ticket) {
        Of<QFUnitTicketInstance>::Add(ticket);
    }

    static auto GetEquipmentTicket(int64_t id) { return Of<QFEquipmentTicketInstance>::Get(id); }
    static auto GetEquipmentTicketByRSCID(int32_t rscId) { return Of<QFEquipmentTicketInstance>::First(rscId); }
    static auto GetEquipmentTicketsByRSCID(int32_t rscId) { return Of<QFEquipmentTicketInstance>::All(rscId); }
    static int32_t GetEquipmentTicketbyCount(int32_t rscId) { return Of<QFEquipmentTicketInstance>::Count(rscId); }
    static void AddEquipmentTicket(const std::shared_ptr<QFEquipmentTicketInstance>& ticket) {
        Of<QFEquipmentTicketInstance>::Add(ticket);
    }

    static auto GetJewelTicket(int64_t id) { return Of<QFJewelTicketInstance>::Get(id); }
    static auto GetJewelTicketByRSCID(int32_t rscId) { return Of<QFJewelTicketInstance>::First(rscId); }
    static auto GetJewelTicketsByRSCID(int32_t rscId) { return Of<QFJewelTicketInstance>::All(rscId); }
    static int32_t GetJewelTicketbyCount(int32_t rscId) { return Of<QFJewelTicketInstance>::Count(rscId); }
    static void AddJewelTicket(const std::shared_ptr<QFJewelTicketInstance>& ticket) {
        Of<QFJewelTicketInstance>::Add(ticket);
    }

    // Pets have no named function for the whole list; Of<QFPetTicketInstance>::All takes that
    // part.
    static auto GetPetTicket(int64_t id) { return Of<QFPetTicketInstance>::Get(id); }
    static auto GetPetTicketByRSCID(int32_t rscId) { return Of<QFPetTicketInstance>::First(rscId); }
    static int32_t GetPetTicketbyCount(int32_t rscId) { return Of<QFPetTicketInstance>::Count(rscId); }
    static void AddPetTicket(const std::shared_ptr<QFPetTicketInstance>& ticket) {
        Of<QFPetTicketInstance>::Add(ticket);
    }

    static auto GetRuneTicket(int64_t id) { return Of<QFRuneTicketInstance>::Get(id); }
    static auto GetRuneTicketByRSCID(int32_t rscId) { return Of<QFRuneTicketInstance>::First(rscId); }
    static auto GetRuneTicketsByRSCID(int32_t rscId) { return Of<QFRuneTicketInstance>::All(rscId); }
    static int32_t GetRuneTicketbyCount(int32_t rscId) { return Of<QFRuneTicketInstance>::Count(rscId); }
    static void AddRuneTicket(const std::shared_ptr<QFRuneTicketInstance>& ticket) {
        Of<QFRuneTicketInstance>::Add(ticket);
    }

    static auto GetAdvancesSoulTicket(int64_t id) { return Of<QFAdvancesSoulTicketInstance>::Get(id); }
    static auto GetAdvancesSoulTicketByRSCID(int32_t rscId) { return Of<QFAdvancesSoulTicketInstance>::First(rscId); }
    static auto GetAdvancesSoulTicketsByRSCID(int32_t rscId) { return Of<QFAdvancesSoulTicketInstance>::All(rscId); }
    static int32_t GetAdvancesSoulTicketbyCount(int32_t rscId) {
        return Of<QFAdvancesSoulTicketInstance>::Count(rscId);
    }
    static void AddAdvancesSoulTicket(const std::shared_ptr<QFAdvancesSoulTicketInstance>& ticket) {
        Of<QFAdvancesSoulTicketInstance>::Add(ticket);
    }

    // --- Any kind

    // Adds and answers the ticket of a reply's entry. None for a type that is no ticket's.
    static std::shared_ptr<QFElementSO> AddTicketByJSON(QFGoodsType::Type type, JSONRef json);
    // The id comes without a type, here as in GetTicket and RemoveTicket, so an id must not occur
    // in two kinds at once.
    static QFGoodsType::Type GetTicketType(int64_t id);  // NONE for one that the player does not have.
    // The result has the base type. GetTicketType for the same id tells which ticket class to cast
    // it to.
    static std::shared_ptr<QFElementSO> GetTicket(int64_t id);
    // StoreHouseGoods::Owned falls back on this count for goods that have no owned amount of their
    // own.
    static int32_t GetTicketCount(QFGoodsType::Type type, int32_t rscId);
    // Ids hold no ownership. If a ticket may have been removed since, GetTicketType answers NONE
    // for its id.
    static std::vector<int64_t> GetTicketIds(QFGoodsType::Type type, int32_t rscId);  // Oldest first.
    static void RemoveTicket(int64_t id);
    static void RemoveAll();

    // --- The choices for hero tickets, and their exchange. What the static data does not name is none, and ignored.

    static void SetUnitTicketInfo(JSONRef json);
    // TicketDB::Init clears and refills these entries, so do not keep a pointer to one across it.
    static TicketInfo* GetUnitTicketInfo(int32_t rscId);
    // The index is the key of the static exchange table, from which TicketDB::Init makes the
    // entries.
    static void SetTicketChangeInfo(JSONRef json, int32_t index);
    static TicketChangeInfo* GetTicketUnitChangeInfo(int32_t index);
};

}  // namespace gh
