/*
 * Declares the rows of the equipment tables (kinds of equipment, costs, recipes, extraction,
 * power-up and transcendence) and the tables that hold them. Each type has a Fields method that
 * hands its members to a visitor one by one, as a number, a name and the member, so a single list
 * serves whichever visitor is passed in. A table derives from MetaInfo, carries its own
 * kIncludeTag and keeps its rows in a RowMap when they have a key, or in a vector when they do
 * not. Members left out of Fields never reach the visitor and have to be filled separately. The
 * lookup methods work on loaded tables, and two of the maps use a key composed of two numbers.
 */
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "data/schema/MetaInfo.h"
#include "data/schema/Protected.h"
#include "data/schema/QFGoodsType.h"
#include "data/schema/RowMap.h"

namespace gh {

// A kind of weapon, armour or accessory.
struct Equipment {
    // The numbers are written out because rows carry the type as a plain integer, so renumbering
    // would change what loaded rows mean. No enumerator is 0, so a row that was never filled has
    // none of these types.
    enum class EQUIPMENT_TYPE { WEAPON = 1, ARMOR = 2, ACCESSORY = 3 };

    enum class EQUIPMENT_RARITY { NORMAL = 1, HIGH = 2, RARITY = 3, LEGEND = 4, GOD = 5 };

    int32_t equipment_rsc_id = 0;
    // The undress cost and extraction rows carry the same pair of quality and rarity.
    int32_t equipment_quality = 0;  // star grade
    int32_t equipment_rarity = 0;   // an EQUIPMENT_RARITY
    int32_t equipment_type = 0;     // an EQUIPMENT_TYPE
    int32_t img_id = 0;
    int32_t base_type_ = 0;
    int32_t base_value = 0;
    int32_t base_powerup = 0;
    int32_t jewel_socket_min = 0;
    int32_t jewel_socket_max = 0;
    std::vector<int32_t> jewelTypeRatioList;
    int32_t option_count_min = 0;
    int32_t option_count_max = 0;
    int32_t attribute = 0;
    int32_t extra_option_group = 0;

    // Not in the file: the client fills it.
    std::string field_name;

    // The cast checks nothing: a row with 2 gives ARMOR, while 0 or 9 gives a value that matches
    // no enumerator. A switch over the result needs a way out for such values.
    EQUIPMENT_TYPE Type() const { return static_cast<EQUIPMENT_TYPE>(equipment_type); }
    EQUIPMENT_RARITY Rarity() const { return static_cast<EQUIPMENT_RARITY>(equipment_rarity); }

    // A template over the visitor, so the body has to stay in the header. The method is not const,
    // which lets a visitor write into the members as well as read them. The visitor comes by
    // reference and can keep state from one call to the next.
    void Fields(auto& f) {
        // The number and the name are separate from the C++ member, so renaming the member alone
        // leaves what the visitor sees unchanged. Numbers run from 1 without gaps; give a new
        // member the next free one instead of shifting the others.
        f(1, "equipment_rsc_id", equipment_rsc_id);
        f(2, "equipment_quality", equipment_quality);
        f(3, "equipment_rarity", equipment_rarity);
        f(4, "equipment_type", equipment_type);
        f(5, "img_id", img_id);
        f(6, "base_type_", base_type_);
        // The Protected wrapper gives the visitor a different type from a plain int32_t, so it can
        // treat these two stats in its own way. The members themselves stay ordinary integers.
        // Dropping the wrapper would still compile with a visitor that takes integers, but would
        // pass them as normal columns.
        f(7, "base_value", Protected{base_value});
        f(8, "base_powerup", Protected{base_powerup});
        f(9, "jewel_socket_min", jewel_socket_min);
        f(10, "jewel_socket_max", jewel_socket_max);
        f(11, "jewelTypeRatioList", jewelTypeRatioList);
        f(12, "option_count_min", option_count_min);
        f(13, "option_count_max", option_count_max);
        f(14, "attribute", attribute);
        f(15, "extra_option_group", extra_option_group);
    }
};

struct EquipmentProtocol : MetaInfo {
    // Belongs to the type, so it can be read at compile time without a table object. No two tables
    // here share a number; keep it so when a new table is made by copying one.
    static constexpr int kIncludeTag = 1020;

    RowMap<int32_t, Equipment> dic;

    // The whole map counts as one member, so the visitor must be able to take a RowMap and not
    // just numbers and strings.
    void Fields(auto& f) { f(1, "dic", dic); }
};

// Equipment that is handed out with set options and sockets.
struct FixedEquipmentInfo {
    int64_t fixed_equipment_id = 0;
    int32_t equipment_rsc_id = 0;
    int32_t main_option_type = 0;
    int32_t main_option_value = 0;
    int32_t powerup_lv = 0;
    int32_t sub_option_1 = 0;
    int32_t sub_option_1_value = 0;
    int32_t sub_option_2 = 0;
    int32_t sub_option_2_value = 0;
    // The row has room for four sockets whatever this count says, so a reader has to go by the
    // count and not by the number of members.
    int32_t socket_count = 0;
    int32_t socket_1 = 0;
    int32_t socket_2 = 0;
    int32_t socket_3 = 0;
    int32_t socket_4 = 0;
    // Extra options come in threes (option, attribute, value), while the sub and copy options come
    // in pairs without an attribute. No member counts the options in use; those that were not
    // filled stay 0.
    int32_t extra_option_1 = 0;
    int32_t extra_option_1_attribute = 0;
    int32_t extra_option_1_value = 0;
    int32_t extra_option_2 = 0;
    int32_t extra_option_2_attribute = 0;
    int32_t extra_option_2_value = 0;
    int32_t extra_option_3 = 0;
    int32_t extra_option_3_attribute = 0;
    int32_t extra_option_3_value = 0;
    int32_t copy_option_1 = 0;
    int32_t copy_option_1_value = 0;
    int32_t copy_option_2 = 0;
    int32_t copy_option_2_value = 0;

    void Fields(auto& f) {
        f(1, "fixed_equipment_id", fixed_equipment_id);
        f(2, "equipment_rsc_id", equipment_rsc_id);
        f(3, "main_option_type", main_option_type);
        f(4, "main_option_value", main_option_value);
        f(5, "powerup_lv", powerup_lv);
        f(6, "sub_option_1", sub_option_1);
        f(7, "sub_option_1_value", sub_option_1_value);
        f(8, "sub_option_2", sub_option_2);
        f(9, "sub_option_2_value", sub_option_2_value);
        f(10, "socket_count", socket_count);
        f(11, "socket_1", socket_1);
        f(12, "socket_2", socket_2);
        f(13, "socket_3", socket_3);
        f(14, "socket_4", socket_4);
        // Extra option n starts at number 15 + 3 * (n - 1): the second takes 18 to 20 and the
        // third 21 to 23, after which the copy options go on from 24.
        f(15, "extra_option_1", extra_option_1);
        f(16, "extra_option_1_attribute", extra_option_1_attribute);
        f(17, "extra_option_1_value", extra_option_1_value);
        f(18, "extra_option_2", extra_option_2);
        f(19, "extra_option_2_attribute", extra_option_2_attribute);
        f(20, "extra_option_2_value", extra_option_2_value);
        f(21, "extra_option_3", extra_option_3);
        f(22, "extra_option_3_attribute", extra_option_3_attribute);
        f(23, "extra_option_3_value", extra_option_3_value);
        f(24, "copy_option_1", copy_option_1);
        f(25, "copy_option_1_value", copy_option_1_value);
        f(26, "copy_option_2", copy_option_2);
        f(27, "copy_option_2_value", copy_option_2_value);
    }
};

struct FixedEquipmentInfoProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1052;

    // The key is 64 bits wide like fixed_equipment_id; a 32-bit key could not hold ids above
    // 2147483647.
    RowMap<int64_t, FixedEquipmentInfo> tDic;

    void Fields(auto& f) { f(1, "tDic", tDic); }
};

// Costs of powering equipment up.
struct EquipmentPowerupCost {
    std::vector<int32_t> list;

    void Fields(auto& f) { f(1, "list", list); }
};

struct EquipmentPowerupCostProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1011;

    // Lists within a list: a single cost is list[i].list[j]. Neither level stores an index of its
    // own, so position is all that identifies a cost, and sorting or filtering either level would
    // change its meaning. The inner lists may differ in length, so check both sizes before
    // indexing.
    std::vector<EquipmentPowerupCost> list;

    void Fields(auto& f) { f(1, "list", list); }
};

// The cost of taking equipment off.
struct EquipmentUndressCost {
    int32_t equipment_quality = 0;
    int32_t equipment_rarity = 0;
    int32_t asset_type = 0;
    int32_t cost = 0;

    void Fields(auto& f) {
        f(1, "equipment_quality", equipment_quality);
        f(2, "equipment_rarity", equipment_rarity);
        f(3, "asset_type", asset_type);
        f(4, "cost", cost);
    }
};

struct EquipmentUndressCostProtocal : MetaInfo {
    static constexpr int kIncludeTag = 1035;

    std::vector<EquipmentUndressCost> list;

    // Takes the whole equipment row, which holds both the quality and the rarity that the cost
    // rows are told apart by. The result is a pointer, so test it for null before reading the
    // cost.
    const EquipmentUndressCost* GetUndressCost(const Equipment& equipRSC) const;

    void Fields(auto& f) { f(1, "list", list); }
};

// One material of a legendary recipe. It repeats the cost_type and cost_amount pair of the recipe
// itself, so a recipe has one main cost plus a list of further ones, which may be empty.
struct EquipmentCreateMaterial {
    int32_t cost_type = 0;
    int32_t cost_amount = 0;

    void Fields(auto& f) {
        f(1, "cost_type", cost_type);
        f(2, "cost_amount", cost_amount);
    }
};

// A recipe for legendary equipment.
struct EquipmentCreateLegendary {
    int32_t index = 0;
    int32_t cost_type = 0;
    int32_t cost_amount = 0;
    int32_t ticket_equipment_id = 0;
    int32_t img_id = 0;
    std::vector<EquipmentCreateMaterial> material_info;

    void Fields(auto& f) {
        f(1, "index", index);
        f(2, "cost_type", cost_type);
        f(3, "cost_amount", cost_amount);
        f(4, "ticket_equipment_id", ticket_equipment_id);
        f(5, "img_id", img_id);
        f(6, "material_info", material_info);
    }
};

struct EquipmentCreateLegendaryProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1069;

    RowMap<int32_t, EquipmentCreateLegendary> dic;

    void Fields(auto& f) { f(1, "dic", dic); }
};

// The cores that extracting equipment yields.
struct EquipmentExtraction {
    int32_t equipment_quality = 0;
    int32_t equipment_rarity = 0;
    int32_t quadcore_rate = 0;
    int32_t pentacore_rate = 0;
    int32_t hexacore_rate = 0;
    // The two indices have the same type as the bonus_index of EquipmentExtractionBonus, so one
    // extraction row can name two bonus rows.
    int32_t bonus_index = 0;
    int32_t bonus_index_2 = 0;

    void Fields(auto& f) {
        f(1, "equipment_quality", equipment_quality);
        f(2, "equipment_rarity", equipment_rarity);
        f(3, "quadcore_rate", quadcore_rate);
        f(4, "pentacore_rate", pentacore_rate);
        f(5, "hexacore_rate", hexacore_rate);
        f(6, "bonus_index", bonus_index);
        f(7, "bonus_index_2", bonus_index_2);
    }
};

struct EquipmentExtractionProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1070;

    RowMap<int32_t, EquipmentExtraction> dic;  // by quality * 1000 + rarity

    // Quality 6 with rarity 4 gives 6004. Pairs stay distinct only while the rarity is between 0
    // and 999: quality 5 with rarity 1004 would give 6004 too. The keys in the loaded data follow
    // the same formula, so a change here alone would make lookups miss. Being static, it needs no
    // loaded table.
    static int32_t GetKey(int32_t quality, int32_t rarity);
    bool IsEquipmentExtraction(int32_t quality, int32_t rarity) const;
    // Quality comes first, and as both arguments are int32_t the compiler does not notice a swap:
    // quality 4 with rarity 5 is 4005, the other way round 5004.
    const EquipmentExtraction* GetEquipExtractionInfo(int32_t quality, int32_t rarity) const;

    void Fields(auto& f) { f(1, "dic", dic); }
};

// The stones that one power-up level needs.
struct EquipmentPowerupStone {
    int32_t equipment_quality = 0;
    int32_t powerup_level = 0;
    int32_t powerup_stone_type = 0;
    int32_t powerup_stone_quantity = 0;

    void Fields(auto& f) {
        f(1, "equipment_quality", equipment_quality);
        f(2, "powerup_level", powerup_level);
        f(3, "powerup_stone_type", powerup_stone_type);
        f(4, "powerup_stone_quantity", powerup_stone_quantity);
    }
};

struct EquipmentPowerupStoneProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1093;

    std::vector<EquipmentPowerupStone> list;

    // The table is a plain list, so nothing in its type keeps two rows from sharing a quality and
    // level, and a caller gets one row at most.
    const EquipmentPowerupStone* GetStoneInfo(int32_t quality, int32_t level) const;

    void Fields(auto& f) { f(1, "list", list); }
};

// What extraction may yield beside the cores.
struct EquipmentExtractionBonus {
    int32_t bonus_index = 0;
    int32_t stone_rate = 0;
    int32_t blessed_stone_rate = 0;
    RowMap<int32_t, int32_t> bonus_info;  // by goods type

    void Fields(auto& f) {
        f(1, "bonus_index", bonus_index);
        f(2, "stone_rate", stone_rate);
        f(3, "blessed_stone_rate", blessed_stone_rate);
        f(4, "bonus_info", bonus_info);
    }
};

struct EquipmentExtractionBonusProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1094;

    RowMap<int32_t, EquipmentExtractionBonus> dic;

    // The index stands for the bonus row and the type for the goods asked about. The keys of
    // bonus_info are plain integers, whereas callers pass the enum.
    bool IsContainType(QFGoodsType::Type type, int32_t index) const;  // Whether this bonus can yield such goods.

    void Fields(auto& f) { f(1, "dic", dic); }
};

// The cost and chances of one step of transcendence.
struct EquipmentTranscendCost {
    int32_t index = 0;
    int32_t quality = 0;
    int32_t gold_amount = 0;
    int32_t stone_rsc_id = 0;
    int32_t stone_amount = 0;
    int32_t rate = 0;
    int32_t save_rate = 0;
    // From here the stone, amount, rate and save rate repeat for the blessed stone. The
    // gold_amount exists once and has no blessed counterpart.
    int32_t bless_stone_rsc_id = 0;
    int32_t bless_stone_amount = 0;
    int32_t bless_rate = 0;
    int32_t bless_save_rate = 0;

    void Fields(auto& f) {
        f(1, "index", index);
        f(2, "quality", quality);
        f(3, "gold_amount", gold_amount);
        f(4, "stone_rsc_id", stone_rsc_id);
        f(5, "stone_amount", stone_amount);
        f(6, "rate", rate);
        f(7, "save_rate", save_rate);
        f(8, "bless_stone_rsc_id", bless_stone_rsc_id);
        f(9, "bless_stone_amount", bless_stone_amount);
        f(10, "bless_rate", bless_rate);
        f(11, "bless_save_rate", bless_save_rate);
    }
};

struct EquipmentTranscendCostProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1166;

    RowMap<int32_t, EquipmentTranscendCost> tDic;  // by index * 100 + quality

    // Index 2 with quality 6 is the key 206. The quality has to stay below 100, since index 1 with
    // quality 100 would give 200, the same as index 2 with quality 0. Equipment without any
    // transcendence asks for index 1, not 0.
    const EquipmentTranscendCost* Get(int32_t index, int32_t quality) const;  // The first step has the index 1.

    void Fields(auto& f) { f(1, "tDic", tDic); }
};

// A ticket that raises equipment to a set power-up level.
struct EquipmentPowerupTicket {
    int32_t powerup_rsc_id = 0;
    int32_t powerup_img_id = 0;
    // A target and not an increment: a ticket with 10 leads to level 10, not to ten levels more.
    int32_t powerup_lv = 0;

    // Not in the file: the client fills these.
    std::string field_name;
    // Empty in a freshly built row, so texts have to be filled again whenever the table is
    // replaced.
    std::string field_detail;

    void Fields(auto& f) {
        f(1, "powerup_rsc_id", powerup_rsc_id);
        f(2, "powerup_img_id", powerup_img_id);
        f(3, "powerup_lv", powerup_lv);
    }
};

struct EquipmentPowerupTicketProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1167;

    RowMap<int32_t, EquipmentPowerupTicket> tDic;

    void Fields(auto& f) { f(1, "tDic", tDic); }
};

// A stone that transcendence uses up.
struct EquipmentTranscendStone {
    // The id that stone_rsc_id and bless_stone_rsc_id of a transcendence cost refer to.
    int32_t stone_rsc_id = 0;
    int32_t stone_img_id = 0;

    // Not in the file: the client fills these.
    std::string field_name;
    std::string field_detail;

    void Fields(auto& f) {
        f(1, "stone_rsc_id", stone_rsc_id);
        f(2, "stone_img_id", stone_img_id);
    }
};

struct EquipmentTranscendStoneProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1169;

    RowMap<int32_t, EquipmentTranscendStone> tDic;

    void Fields(auto& f) { f(1, "tDic", tDic); }
};

}  // namespace gh
