/*
 * Holds the player's tickets in one dictionary per kind, plus the hero choices and exchange counts
 * that belong to them. ForEachKind passes over the ticket dictionaries alone, and Init uses it to
 * empty them.
 */
#pragma once

#include "data/AbstractDB.h"
#include "data/InstancesByOwner.h"
#include "engine/base/PerRun.h"
#include "features/items/TicketChangeInfo.h"
#include "features/items/TicketInfo.h"

namespace gh {

// Declarations are enough here and spare users of this header the ticket classes; reading a
// ticket's members takes its own header.
class QFAdvancesSoulTicketInstance;
class QFEquipmentTicketInstance;
class QFJewelTicketInstance;
class QFPetTicketInstance;
class QFRuneTicketInstance;
class QFUnitTicketInstance;

// The player's tickets. QFTicketManager works on them.
class TicketDB : public AbstractDB {
public:
    enum class SubDB { Base, Max };

    static TicketDB& Instance() { return PerRun<TicketDB>(); }

    TicketDB();
    void Init() override;

    InstanceDic<QFUnitTicketInstance> unitTicketInstanceDic;
    InstanceDic<QFEquipmentTicketInstance> equipmentTicketInstanceDic;
    InstanceDic<QFJewelTicketInstance> jewelTicketInstanceDic;
    InstanceDic<QFPetTicketInstance> petTicketInstanceDic;
    InstanceDic<QFRuneTicketInstance> runeTicketInstanceDic;
    InstanceDic<QFAdvancesSoulTicketInstance> advancesSoulTicketInstanceDic;

    QFDictionary<int32_t, TicketInfo> unitTicketInfo;          // By the ticket's static id.
    QFDictionary<int32_t, TicketChangeInfo> ticketChangeInfo;  // By index.
    int64_t ticket_change_update_time = 0;

    // A new kind of ticket must be added here as well, or Init would leave its old tickets in
    // place. The dictionaries differ in type, so the visitor has to be generic.
    void ForEachKind(auto&& visit) {
        visit(unitTicketInstanceDic);
        visit(equipmentTicketInstanceDic);
        visit(jewelTicketInstanceDic);
        visit(petTicketInstanceDic);
        visit(runeTicketInstanceDic);
        visit(advancesSoulTicketInstanceDic);
    }
};

}  // namespace gh
