/*
 * Reads the rewards at the end of a battle into a BattleResult and, for goods such as units, gear
 * and souls, into the player's own stores as well. ParserSub__battle_result_reward sets the totals
 * and hands the block to ParserSub__battle_result_reward_item, which walks a table of keys and
 * calls the reader of each list that is there. The readers share an Entries value that carries the
 * result and the booster mark. Totals become boxes after the lists, so they must be set first.
 * Experience takes a separate path and needs a running battle.
 */
#include "net/replies/BattleRewards.h"

#include <string>
#include <string_view>

#include "battle/hero/QFUnitInstance.h"
#include "battle/loop/Battle.h"
#include "battle/result/BattleResult.h"
#include "engine/base/Error.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/growth/AdvancesSoulInfo.h"
#include "features/items/QFTicketManager.h"
#include "features/jewels/QFJewelInstance.h"
#include "features/runes/QFRuneInstance.h"
#include "net/replies/PlayerGains.h"
#include "net/replies/Reading.h"
#include "player/UserStat.h"

namespace gh::CommonPacket {

namespace {

using Drop = BattleLoot::DROP_TYPE;
using Goods = QFGoodsType::Type;

// Where the lists of one block note what they hold.
struct Entries {
    BattleResultReward& reward;
    bool byBooster;

    // AddReward_RSC_ID takes both ids in front. Here they come last with a default of 0, so that
    // plain quantities can leave them out.
    void Add(Drop type, int32_t count, int32_t rscId = 0, int64_t id = 0) const {
        reward.AddReward_RSC_ID(id, rscId, type, byBooster, count);
    }
    void Add(Drop type, const QFElementSO& thing) const { Add(type, 1, thing.rsc_id, thing.id); }
};

void ParserSub__reward_unit_list_array(JSONRef list, Entries entries) {
    // Begin and End enclose the whole list, so they run once for it however many units it brings,
    // even none.
    BeginUnitList();
    for (const JSONRef json : ElementsWith("unit_id", list)) entries.Add(Drop::UNIT, *GainUnit(json));
    EndUnitList(UserStat::MyStat().Userid, false);
}

void ParserSub__reward_equipment_list_array(JSONRef list, Entries entries) {
    for (const JSONRef json : ElementsWith("equipment_id", list)) entries.Add(Drop::EQUIPMENT, *GainEquipment(json));
}

void ParserSub__reward_jewel_list_array(JSONRef list, Entries entries) {
    for (const JSONRef json : ElementsWith("jewel_id", list)) entries.Add(Drop::JEWEL, *GainJewel(json));
}

void ParserSub__reward_rune_list_array(JSONRef list, Entries entries) {
    for (const JSONRef json : ElementsWith("rune_id", list)) entries.Add(Drop::RUNE, *GainRune(json));
}

void ParserSub__reward_fragment_list_array(JSONRef list, Entries entries) {
    for (const JSONRef json : Elements(list)) {
        const auto [type, rscId, count] = GainFragments(json);
        // GainFragments has run for each element by now, but only these two types get an entry in
        // the result.
        if (type == Goods::UNIT_FRAGMENT) entries.Add(Drop::UNIT_FRAGMENT, count, rscId);
        if (type == Goods::UNIT_TICKET_FRAGMENT) entries.Add(Drop::UNIT_TICKET_FRAGMENT, count, rscId);
    }
}

Drop DropTypeOfTicket(Goods type) {
    switch (type) {
        case Goods::PET_TICKET: return Drop::PET_TICKET;
        case Goods::UNIT_TICKET: return Drop::UNIT_TICKET;
        case Goods::EQUIPMENT_TICKET: return Drop::EQUIPMENT_TICKET;
        case Goods::JEWEL_TICKET: return Drop::JEWEL_TICKET;
        // Thrown before the ticket is noted or stored, so a ticket of an unknown type leaves no
        // trace, while the elements before it stay applied.
        default: throw FormatError("No battle gives a ticket of type " + std::to_string(static_cast<int32_t>(type)));
    }
}

void ParserSub__reward_ticket_list_array(JSONRef list, Entries entries) {
    for (const JSONRef json : Elements(list)) {
        const auto type = json["ticket_type"].Enum<Goods>();
        entries.Add(DropTypeOfTicket(type), 1, json["ticket_rsc_id"].Int32());
        // The entry above is made for each ticket, but only one with an id of its own goes to the
        // ticket manager. An absent ticket_id counts as kNoTicketId.
        if (json["ticket_id"].Int64Or(kNoTicketId) != kNoTicketId) QFTicketManager::AddTicketByJSON(type, json);
    }
}

// Makes one reader per loot type, with the signature that the table needs. Each element is added
// by itself: quantities of 100 and 50 are passed on as two rewards, not as one of 150.
template <Drop type>
void Quantities(JSONRef list, Entries entries) {
    for (const JSONRef json : ElementsWith("qty", list)) entries.Add(type, json["qty"].Int32());
}

constexpr auto ParserSub__reward_drop_gold_list_array = Quantities<Drop::GOLD_BOX>;
constexpr auto ParserSub__reward_drop_energy_list_array = Quantities<Drop::ENERGY_BOX>;
constexpr auto ParserSub__reward_drop_bp_list_array = Quantities<Drop::BP_BOX>;
constexpr auto ParserSub__reward_drop_fp_list_array = Quantities<Drop::FP_BOX>;
constexpr auto ParserSub__reward_drop_crystal_list_array = Quantities<Drop::CRYSTAL_BOX>;
constexpr auto ParserSub__reward_drop_quad_core_list_array = Quantities<Drop::QUAD_CORE>;
constexpr auto ParserSub__reward_drop_penta_core_list_array = Quantities<Drop::PENTA_CORE>;
constexpr auto ParserSub__reward_drop_hexa_core_list_array = Quantities<Drop::HEXA_CORE>;
constexpr auto ParserSub__reward_drop_myth_core_list_array = Quantities<Drop::MYTH_CORE>;
constexpr auto ParserSub__reward_drop_powerup_stone_list_array = Quantities<Drop::POWERUP_STONE>;
constexpr auto ParserSub__reward_drop_powerup_stone_blessed_list_array = Quantities<Drop::BLESSED_POWERUP_STONE>;
constexpr auto ParserSub__reward_drop_pet_list_array = Quantities<Drop::PET_POINT>;
constexpr auto ParserSub__reward_drop_hatching_stone_list_array = Quantities<Drop::HATCHING_STONE>;
constexpr auto ParserSub__reward_drop_mythology_efarming_point_list_array = Quantities<Drop::MYTHOLOGY_EFARMING_POINT>;

// Goods of which there are several kinds. Their entry has the goods type in place of an id.
struct TypedCount {
    int32_t rscId, goodsType, count;

    // The stem completes the three keys: transcend_stone reads transcend_stone_rsc_id,
    // transcend_stone_type and transcend_stone_count.
    TypedCount(JSONRef json, const std::string& stem)
        : rscId(json[stem + "_rsc_id"].Int32()),
          goodsType(json[stem + "_type"].Int32()),
          count(json[stem + "_count"].Int32()) {}
    void AddTo(Entries entries, Drop type) const { entries.Add(type, count, rscId, goodsType); }
};

void ParserSub__reward_drop_unit_advances_soul_list_array(JSONRef list, Entries entries) {
    for (const JSONRef json : Elements(list)) {
        const TypedCount souls(json, "unit_advances_soul");
        // Souls are also added to the player's amount here, unlike the powerup tickets and
        // transcend stones below, which are only noted in the result.
        UserStat::MyStat().advances_soul_info->AddAdvancesSoulAmount(souls.rscId, souls.count);
        souls.AddTo(entries, Drop::UNIT_ADVANCES_SOUL);
    }
}

void ParserSub__reward_drop_equipment_powerup_ticket_list_array(JSONRef list, Entries entries) {
    for (const JSONRef json : Elements(list))
        TypedCount(json, "equipment_powerup_ticket").AddTo(entries, Drop::EQUIPMENT_POWERUP_TICKET);
}

void ParserSub__reward_drop_transcend_stone_list_array(JSONRef list, Entries entries) {
    for (const JSONRef json : Elements(list))
        TypedCount(json, "transcend_stone").AddTo(entries, Drop::POWERUP_STONE_BREAKOUT);
}

// Ties a key of the reward block to the reader of its list. A new kind of reward needs a function
// with this signature and a row in the table below.
struct RewardList {
    std::string_view key;
    void (*read)(JSONRef list, Entries entries);
};

// In the order in which the result shows them.
constexpr RewardList kRewardLists[] = {
    {"unit", ParserSub__reward_unit_list_array},
    {"equipment", ParserSub__reward_equipment_list_array},
    {"jewel", ParserSub__reward_jewel_list_array},
    {"fragment", ParserSub__reward_fragment_list_array},
    {"drop_gold", ParserSub__reward_drop_gold_list_array},
    {"drop_action_point", ParserSub__reward_drop_energy_list_array},
    {"drop_battle_point", ParserSub__reward_drop_bp_list_array},
    {"drop_friend_point", ParserSub__reward_drop_fp_list_array},
    {"drop_crystal", ParserSub__reward_drop_crystal_list_array},
    {"ticket", ParserSub__reward_ticket_list_array},
    {"drop_core_quad", ParserSub__reward_drop_quad_core_list_array},
    {"drop_core_penta", ParserSub__reward_drop_penta_core_list_array},
    {"drop_core_hexa", ParserSub__reward_drop_hexa_core_list_array},
    {"drop_core_myth", ParserSub__reward_drop_myth_core_list_array},
    {"drop_powerup_stone", ParserSub__reward_drop_powerup_stone_list_array},
    {"drop_powerup_stone_blessed", ParserSub__reward_drop_powerup_stone_blessed_list_array},
    {"drop_pet_point", ParserSub__reward_drop_pet_list_array},
    {"drop_hatching_stone", ParserSub__reward_drop_hatching_stone_list_array},
    {"drop_mythology_efarming_point", ParserSub__reward_drop_mythology_efarming_point_list_array},
    {"drop_unit_advances_soul", ParserSub__reward_drop_unit_advances_soul_list_array},
    {"rune", ParserSub__reward_rune_list_array},
    {"drop_equipment_powerup_ticket", ParserSub__reward_drop_equipment_powerup_ticket_list_array},
    {"drop_transcend_stone", ParserSub__reward_drop_transcend_stone_list_array},
};

}  // namespace

void ParserSub__battle_result_reward(JSONRef block, BattleResult& result) {
    if (block.IsNull()) return;
    BattleResultReward& reward = result.reward;
    reward.exp = block["unit_exp"].Int32Or(reward.exp);
    reward.gold = block["user_gold"].Int32Or(reward.gold);
    reward.first_win_crystal = block["crystal_win_first"].Int32Or(reward.first_win_crystal);
    reward.perfect_win_crystal = block["crystal_perfect"].Int32Or(reward.perfect_win_crystal);
    // Comes after the totals are set, because it turns reward.gold into a box: a user_gold of 500
    // ends as a GOLD_BOX entry of 500, behind the entries of the lists.
    ParserSub__battle_result_reward_item(block, result, false);
}

void ParserSub__battle_result_reward_item(JSONRef block, BattleResult& result, bool byBooster) {
    if (block.IsNull()) return;
    BattleResultReward& reward = result.reward;
    const Entries entries{reward, byBooster};
    for (const auto& [key, read] : kRewardLists) {
        // Absent lists are skipped here, so the readers need no null check of their own.
        if (const JSONRef list = block[key]; !list.IsNull()) read(list, entries);
    }
    // A booster's block stops here, since the totals belong to the result as a whole and would
    // otherwise be entered again. Each call with byBooster false does add them again.
    if (byBooster) return;
    if (reward.gold > 0) entries.Add(Drop::GOLD_BOX, reward.gold);
    // The crystals for a first and a perfect win have fields of their own and are not added to
    // this number here.
    if (reward.crystal > 0) entries.Add(Drop::CRYSTAL_BOX, reward.crystal);
    if (reward.energy > 0) entries.Add(Drop::ENERGY_BOX, reward.energy);
}

void ParserSub__battle_unit_experience(JSONRef json, BattleResult& result) {
    // This runs in either case, but the experience can be filled in only with the squad of a
    // running battle.
    result.reward.InitSyncUnitExpInfo();
    if (const Battle* battle = Battle::Instance()) result.reward.SetSyncUnitExpInfo(json, battle->heroSquad);
}

}  // namespace gh::CommonPacket
