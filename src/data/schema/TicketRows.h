/*
 * Declares the tickets that stand for a random hero, item, jewel, pet, rune or number of souls,
 * together with the tables for redrawing and exchanging hero tickets. A ticket row mainly gives
 * bounds, a minimum and a maximum, and leaves the drawing to other code. Fields passes the stored
 * members to a visitor by number, and the name and detail strings are left out of it. Most of the
 * tables map an id to a row; the exceptions hold a plain list or a list for each key.
 */
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "data/schema/MetaInfo.h"
#include "data/schema/RowMap.h"

namespace gh {

// A ticket for a random hero.
struct TicketUnit {
    int32_t ticket_unit_rsc_id = 0;
    int32_t img_id = 0;
    // Nothing here checks that the minimum is no greater than the maximum, so code that draws from
    // the pair depends on the data for that.
    int32_t quality_min = 0;
    int32_t quality_max = 0;
    int32_t ticket_unit_type = 0;

    // Not in the file: the client fills these.
    std::string field_name;
    // Left out of Fields, so it is empty after reading until the client sets it, and a write drops
    // it.
    std::string detail;

    // The numbers belong to this row alone; number 5 here is the ticket type, while the pet ticket
    // uses 5 for hatch_min.
    void Fields(auto& f) {
        f(1, "ticket_unit_rsc_id", ticket_unit_rsc_id);
        f(2, "img_id", img_id);
        f(3, "quality_min", quality_min);
        f(4, "quality_max", quality_max);
        f(5, "ticket_unit_type", ticket_unit_type);
    }
};

struct TicketUnitProtocol : MetaInfo {
    // Tells this table from the others inside a MetaInfo. The tags 1014 to 1016 belong to the
    // hero, equipment and jewel tickets, but the later ticket tables have tags far from these.
    static constexpr int kIncludeTag = 1014;

    RowMap<int32_t, TicketUnit> dic;

    void Fields(auto& f) { f(1, "dic", dic); }
};

// A ticket for random equipment.
struct TicketEquipment {
    int32_t ticket_equipment_rsc_id = 0;
    int32_t img_id = 0;
    int32_t quality_min = 0;
    int32_t quality_max = 0;

    // Not in the file: the client fills these.
    std::string field_name;
    std::string detail;

    void Fields(auto& f) {
        f(1, "ticket_equipment_rsc_id", ticket_equipment_rsc_id);
        f(2, "img_id", img_id);
        f(3, "quality_min", quality_min);
        f(4, "quality_max", quality_max);
    }
};

// Has the same shape as the hero ticket table, but is a class of its own, so Table, the registry
// and Demand can tell the two apart.
struct TicketEquipmentProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1015;

    RowMap<int32_t, TicketEquipment> dic;

    void Fields(auto& f) { f(1, "dic", dic); }
};

// A ticket for a random jewel.
struct TicketJewel {
    int32_t ticket_jewel_rsc_id = 0;
    int32_t img_id = 0;
    int32_t quality_min = 0;
    int32_t quality_max = 0;

    // Not in the file: the client fills these.
    std::string field_name;
    std::string detail;

    void Fields(auto& f) {
        f(1, "ticket_jewel_rsc_id", ticket_jewel_rsc_id);
        f(2, "img_id", img_id);
        f(3, "quality_min", quality_min);
        f(4, "quality_max", quality_max);
    }
};

struct TicketJewelProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1016;

    RowMap<int32_t, TicketJewel> dic;

    void Fields(auto& f) { f(1, "dic", dic); }
};

// A ticket for a random pet.
struct TicketPet {
    int32_t ticket_pet_rsc_id = 0;
    int32_t img_id = 0;
    int32_t rarity_min = 0;
    int32_t rarity_max = 0;
    // A second pair of bounds, independent of the rarity pair. It travels as the numbers 5 and 6.
    int32_t hatch_min = 0;
    int32_t hatch_max = 0;

    // Not in the file: the client fills these.
    std::string field_name;
    std::string detail;

    void Fields(auto& f) {
        f(1, "ticket_pet_rsc_id", ticket_pet_rsc_id);
        f(2, "img_id", img_id);
        f(3, "rarity_min", rarity_min);
        f(4, "rarity_max", rarity_max);
        f(5, "hatch_min", hatch_min);
        f(6, "hatch_max", hatch_max);
    }
};

struct TicketPetProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1099;

    RowMap<int32_t, TicketPet> dic;

    void Fields(auto& f) { f(1, "dic", dic); }
};

// A ticket for a random rune.
struct TicketRune {
    int32_t ticket_rune_rsc_id = 0;
    int32_t img_id = 0;
    // The spelling also appears in the name given to the visitor below. Renaming the member leaves
    // that string as it is, and anything that goes by the name would notice a change there.
    int32_t rariry_min = 0;
    int32_t rarity_max = 0;

    // Not in the file: the client fills these.
    std::string field_name;
    std::string detail;

    void Fields(auto& f) {
        f(1, "ticket_rune_rsc_id", ticket_rune_rsc_id);
        f(2, "img_id", img_id);
        f(3, "rariry_min", rariry_min);
        f(4, "rarity_max", rarity_max);
    }
};

struct TicketRuneProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1132;

    RowMap<int32_t, TicketRune> dic;

    void Fields(auto& f) { f(1, "dic", dic); }
};

// A ticket for a random number of souls.
struct TicketAdvancesSoul {
    int32_t ticket_advances_soul_rsc_id = 0;
    int32_t img_id = 0;
    // The bounds are amounts, not qualities or rarities, unlike those of the tickets above.
    int32_t amount_min = 0;
    int32_t amount_max = 0;

    // Not in the file: the client fills these.
    std::string field_name;
    std::string detail;

    void Fields(auto& f) {
        f(1, "ticket_advances_soul_rsc_id", ticket_advances_soul_rsc_id);
        f(2, "img_id", img_id);
        f(3, "amount_min", amount_min);
        f(4, "amount_max", amount_max);
    }
};

struct TicketAdvancesSoulProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1144;

    RowMap<int32_t, TicketAdvancesSoul> dic;

    void Fields(auto& f) { f(1, "dic", dic); }
};

// Needs no row struct, since a key leads straight to a list of ids. The pair is listed in AllTypes
// as MapEntry<int32_t, std::vector<int32_t>>.
struct TicketUnitRscIdsProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1160;

    RowMap<int32_t, std::vector<int32_t>> tDic;

    void Fields(auto& f) { f(1, "tDic", tDic); }
};

// The cost of drawing a special hero ticket anew.
struct SpecialTicketUnitReset {
    int32_t count = 0;
    int32_t condition_type = 0;
    int32_t condition_rsc_id = 0;
    int32_t cost = 0;

    void Fields(auto& f) {
        f(1, "count", count);
        f(2, "condition_type", condition_type);
        f(3, "condition_rsc_id", condition_rsc_id);
        f(4, "cost", cost);
    }
};

struct SpecialTicketUnitResetProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1161;

    // A list without keys: to find the cost for a given count, search the rows for it. Do not take
    // the position in the list for the count.
    std::vector<SpecialTicketUnitReset> list;

    void Fields(auto& f) { f(1, "list", list); }
};

// A row carries its own index as well as standing under a map key. Nothing here makes the two
// agree.
struct ShopTicketUnitChange {
    int32_t index = 0;
    int32_t type = 0;
    int32_t rsc_id = 0;
    int32_t amount = 0;
    int32_t all_amount = 0;
    int32_t bless_rate = 0;

    void Fields(auto& f) {
        f(1, "index", index);
        f(2, "type", type);
        f(3, "rsc_id", rsc_id);
        f(4, "amount", amount);
        f(5, "all_amount", all_amount);
        f(6, "bless_rate", bless_rate);
    }
};

struct ShopTicketUnitChangeProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1170;

    RowMap<int32_t, ShopTicketUnitChange> tDic;

    void Fields(auto& f) { f(1, "tDic", tDic); }
};

}  // namespace gh
