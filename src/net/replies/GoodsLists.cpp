/*
 * Turns the goods blocks of a reply into QFGoodsTypeInstance entries and stores what the player
 * gains along the way. Tables drive the work: a row pairs a JSON key with the reader, or the goods
 * type, for the elements of that list, and the order of the rows is the order of reading. Readers
 * of heroes, gear and fragments go through the Gain functions, which write to the player's stores,
 * while plain amounts are only turned into entries. A reader that answers without an entry ends
 * the whole reading, and whatever came before it stays stored and listed.
 */
#include "net/replies/GoodsLists.h"

#include <algorithm>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <utility>

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "core/SaturatingAdd.h"
#include "data/schema/EquipmentRows.h"
#include "features/achievements/AchievementManager.h"
#include "features/cards/CardManager.h"
#include "features/cards/QFCardInstance.h"
#include "features/cards/QFCardInstantInstance.h"
#include "features/costumes/CostumeManager.h"
#include "features/costumes/QFCostumeInstance.h"
#include "features/equipment/EquipmentManager.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/equipment/QFEquipmentPowerupTicketInstance.h"
#include "features/equipment/QFEquipmentTranscendStoneInstance.h"
#include "features/growth/AdvancesSoulInfo.h"
#include "features/growth/QFAdvancesSoulBoxInstance.h"
#include "features/growth/QFAdvancesSoulInstance.h"
#include "features/items/QFBoosterInstance.h"
#include "features/items/QFTicketManager.h"
#include "features/jewels/JewelManager.h"
#include "features/jewels/QFJewelInstance.h"
#include "features/pets/QFPetInstance.h"
#include "features/runes/QFRuneInstance.h"
#include "features/runes/RuneManager.h"
#include "features/social/requests/QFReqMessageList.h"
#include "net/replies/PlayerGains.h"
#include "net/replies/Reading.h"
#include "player/QFGoodsTypeInstance.h"
#include "player/UserStat.h"

namespace gh::CommonPacket {

namespace {

using Type = QFGoodsType::Type;
using enum Type;

// The entry of one element of a list. None for gear that somebody owns already.
using Entry = std::optional<QFGoodsTypeInstance>;

// --- Things

Entry EntryOf(Type type, int32_t amount, std::shared_ptr<QFElementSO> element) {
    // Both ids are read here because the move in the next line empties the pointer. The element
    // must not be null.
    QFGoodsTypeInstance entry(type, amount, element->rsc_id, element->id);
    entry.GoodsElement = std::move(element);
    return entry;
}

// A ticket that falls back to kNoTicketId is listed without an element and never reaches
// QFTicketManager; any other is added there, and the entry shares the instance that the manager
// answers with.
Entry ReadTicket(JSONRef json) {
    QFGoodsTypeInstance entry(json["ticket_type"].Enum<Type>(), 1, json["ticket_rsc_id"].Int32(),
                              json["ticket_id"].Int64Or(kNoTicketId));
    if (entry.GoodsID != kNoTicketId) entry.GoodsElement = QFTicketManager::AddTicketByJSON(entry.GoodsType, json);
    return entry;
}

// The check for an owner has to come before GainEquipment, which already puts the piece into the
// player's store. Jewels, runes and cards follow the same order.
Entry ReadEquipment(JSONRef json) {
    if (EquipmentManager::IsExist(json["equipment_id"].Int64(), kAnyOwner)) return std::nullopt;
    return EntryOf(EQUIPMENT_APPOINT, 1, GainEquipment(json));
}

// Used for the goods block only. The reward of an achievement takes the plain ReadEquipment, so
// gear from there does not count towards these two achievements.
Entry ReadEquipmentAsDeed(JSONRef json) {
    using Rarity = Equipment::EQUIPMENT_RARITY;
    using Purpose = Achievement::PURPOSE_TYPE;
    Entry entry = ReadEquipment(json);
    // Without an entry the row stays null and GoodsRSCID is not touched. A piece whose row is not
    // found is still listed, but counts for nothing.
    if (const Equipment* row = entry ? FindGoodsRow(&GhRSC::equipment, entry->GoodsRSCID) : nullptr) {
        if (row->Rarity() == Rarity::LEGEND) AchievementManager::DoAchievement(Purpose::GET_LEGEND_EQUIPMENT_COUNT, 1);
        if (row->Rarity() == Rarity::GOD) AchievementManager::DoAchievement(Purpose::GET_GOD_EQUIPMENT_COUNT, 1);
    }
    return entry;
}

// Relies on BeginUnits and EndUnits around the list: GainUnit only notes the hero, and EndUnits
// hands the noted heroes to the collection.
Entry ReadUnit(JSONRef json) {
    return EntryOf(UNIT_APPOINT, 1, GainUnit(json));
}

// For rewards, which are read without the Begin and End steps of a list, so each hero has to be
// handed to the collection here.
Entry ReadAndCollectUnit(JSONRef json) {
    const auto unit = GainUnit(json);
    CollectNewUnit(unit);
    return EntryOf(UNIT_APPOINT, 1, unit);
}

Entry ReadJewel(JSONRef json) {
    if (JewelManager::IsExist(json["jewel_id"].Int64(), kAnyOwner)) return std::nullopt;
    return EntryOf(JEWEL_APPOINT, 1, GainJewel(json));
}

Entry ReadRune(JSONRef json) {
    if (RuneManager::IsExist(json["rune_id"].Int64(), kAnyOwner)) return std::nullopt;
    // The quantity is 0 for runes, cards and pets, while equipment, heroes and jewels carry 1.
    // Code that adds up quantities therefore does not count these.
    return EntryOf(RUNE_FIXED, 0, GainRune(json));
}

Entry ReadCard(JSONRef json) {
    if (CardManager::IsExist(json["card_id"].Int64(), kAnyOwner)) return std::nullopt;
    return EntryOf(CARD_FIXED, 0, GainCard(json));
}

// The screen that presents a new pet puts it into the store.
Entry ReadPet(JSONRef json) {
    const auto pet = std::make_shared<QFPetInstance>();
    pet->id = json["pet_id"].Int64();
    pet->SetJsonData(json);
    return EntryOf(PET_APPOINT, 0, pet);
}

// --- Goods without an id of their own

template <Type type>
Entry Amount(JSONRef number) {
    // The type is a template argument, so each instantiation is a plain function that fits
    // GoodsList::read. The element itself is the number, not a record with keys.
    return QFGoodsTypeInstance(type, number.Int32());
}

// The element only serves to show the kind.
template <class Element>
Entry EntryOfKind(Type type, int32_t amount, JSONRef rscId) {
    // Only rsc_id is set, so the entry's GoodsID is whatever id a fresh Element starts with. It
    // does not point to anything in a store.
    const auto element = std::make_shared<Element>();
    element->rsc_id = rscId.Int32();
    return EntryOf(type, amount, element);
}

// Builds both keys from the stem: "transcend_stone" reads "transcend_stone_count" and
// "transcend_stone_rsc_id". It always answers with an entry.
template <class Element>
Entry CountedKind(Type type, JSONRef json, const std::string& stem) {
    return EntryOfKind<Element>(type, json[stem + "_count"].Int32(), json[stem + "_rsc_id"]);
}

// Only lists the costume. OwnCostumes has given it to the player before the first element is read.
Entry ReadCostume(JSONRef json) {
    return EntryOfKind<QFCostumeInstance>(COSTUME_APPOINT, 1, json["costume_rsc_id"]);
}

Entry ReadBooster(JSONRef json) {
    return EntryOfKind<QFBoosterInstance>(json["boost_type"].Enum<Type>(), 1, json["boost_rsc_id"]);
}

// Unlike the other counted kinds, souls are also added to the player's amount here, so reading the
// same record twice would add them twice. The entry can be used unchecked because CountedKind
// never answers without one.
Entry ReadSouls(JSONRef json) {
    Entry entry = CountedKind<QFAdvancesSoulInstance>(ADVANCES_SOUL, json, "unit_advances_soul");
    UserStat::MyStat().advances_soul_info->AddAdvancesSoulAmount(entry->GoodsRSCID, entry->GoodsQty);
    return entry;
}

Entry ReadSoulBoxes(JSONRef json) {
    return CountedKind<QFAdvancesSoulBoxInstance>(ADVANCES_SOUL_BOX, json, "unit_advances_soul_box");
}

Entry ReadInstantCards(JSONRef json) {
    return CountedKind<QFCardInstantInstance>(CARD_INSTANT, json, "card_instant");
}

Entry ReadPowerupTickets(JSONRef json) {
    return CountedKind<QFEquipmentPowerupTicketInstance>(EQUIPMENT_POWERUP_TICKET, json, "equipment_powerup_ticket");
}

Entry ReadTranscendStones(JSONRef json) {
    return CountedKind<QFEquipmentTranscendStoneInstance>(POWERUP_STONE_BREAKOUT, json, "transcend_stone");
}

// The entry shows the count of this record, not the new total that GainFragments has stored.
Entry ReadFragments(JSONRef json) {
    const auto [type, rscId, count] = GainFragments(json);
    return QFGoodsTypeInstance(type, count, rscId);
}

// --- The goods block

struct GoodsList {
    // ParserSub__goods_itemlist takes the rows apart by position, so a change in the order of
    // these fields has to be made there too.
    std::string_view key;
    Entry (*read)(JSONRef element);  // None when the elements are not read.
    std::string_view id = "";        // An element that should have one, and has none, is passed over.
    // Runs once if the list is there, even if it has no elements, and gets the whole block rather
    // than the list.
    void (*before)(JSONRef block) = nullptr;
    // Runs once after the last element. It is left out when a reader ends the reading early, and
    // for a row without a reader.
    void (*after)(bool isSummonMission) = nullptr;
};

void BeginUnits(JSONRef) {
    BeginUnitList();
}

void EndUnits(bool isSummonMission) {
    EndUnitList(UserStat::MyStat().Userid, isSummonMission);
}

// Takes the whole block, which is why the before step is given the block and not the list.
void OwnCostumes(JSONRef block) {
    Game::costumeManager().SetJsonToData(block, UserStat::MyStat().Userid);
}

// The messages in the reply are not read. Their presence is just the signal to fetch the mail.
void FetchMail(JSONRef) {
    QFReqMessageList::Fetch();
}

// In the order of the entries.
constexpr GoodsList kGoodsLists[] = {
    {"ticket_list", ReadTicket},
    {"equipment_list", ReadEquipmentAsDeed, "equipment_id"},
    {"unit_list", ReadUnit, "unit_id", BeginUnits, EndUnits},
    {"jewel_list", ReadJewel, "jewel_id"},
    {"costume_list", ReadCostume, "", OwnCostumes},
    {"gold_list", Amount<GOLD>},
    {"guild_point_list", Amount<GUILD_POINT>},
    {"core_quad_list", Amount<CORE_QUAD>},
    {"core_hexa_list", Amount<CORE_HEXA>},
    {"core_penta_list", Amount<CORE_PENTA>},
    {"core_myth_list", Amount<CORE_MYTH>},
    {"powerup_stone_list", Amount<POWERUP_STONE>},
    {"powerup_stone_blessed_list", Amount<BLESSED_POWERUP_STONE>},
    {"unit_advances_soul_list", ReadSouls},
    {"crystal_list", Amount<CRYSTAL>},
    {"action_point_list", Amount<ACTION_POINT>},
    {"pet_point_list", Amount<PET_POINT>},
    {"costume_point_list", Amount<COSTUME_POINT>},
    {"hatching_stone_list", Amount<HATCHING_STONE>},
    {"battle_point_list", Amount<BATTLE_POINT>},
    {"friend_point_list", Amount<FRIEND_POINT>},
    {"diamond_list", Amount<DIAMOND>},
    {"honors_point_list", Amount<HONORS_POINT>},
    {"farming_point_list", Amount<FARMING_POINT>},
    {"fragment_list", ReadFragments},
    {"mythology_efarming_point", Amount<MYTHOLOGY_EQUIPMENT_FARMING>},
    {"unit_advances_farming_list", Amount<ADVANCES_FARMING>},
    {"booster_list", ReadBooster},
    {"message_list", nullptr, "", FetchMail},
    {"gacha_event_legend_list", Amount<GACHA_EVENT_LEGEND>},
    {"gacha_event_pet_list", Amount<GACHA_EVENT_PET>},
    {"gacha_unit_advancement_list", Amount<GACHA_POINT_ADVANCES>},
    {"auto_start_list", Amount<AUTO_PLAY>},
    {"pet_list", ReadPet},
    {"rune_list", ReadRune, "rune_id"},
    {"card_list", ReadCard, "card_id"},
    {"card_core_list", Amount<CARD_CORE>},
    {"card_instant_list", ReadInstantCards},
    {"card_repair_list", Amount<CARD_RESTOR_KIT>},
    {"equipment_powerup_ticket_list", ReadPowerupTickets},
    {"transcend_stone_list", ReadTranscendStones},
    {"unit_advances_soul_box_list", ReadSoulBoxes},
};

// --- The reward of an achievement: first things, then amounts

constexpr std::pair<std::string_view, Entry (*)(JSONRef)> kRewardedThings[] = {
    {"reward_ticket_list", ReadTicket},
    {"equipment_list", ReadEquipment},
    {"unit_list", ReadAndCollectUnit},
    {"jewel_list", ReadJewel},
};

// The elements of these lists are plain numbers. The order of the rows matters, since the last row
// with an element sets the type of the single entry.
constexpr std::pair<std::string_view, Type> kRewardedAmounts[] = {
    {"reward_gold_list", GOLD},
    {"reward_crystal_list", CRYSTAL},
    {"reward_action_point_list", ACTION_POINT},
    {"reward_diamond_list", DIAMOND},
    {"reward_battle_point", BATTLE_POINT},
    {"reward_friend_point_list", FRIEND_POINT},
    {"reward_core_quad_list", CORE_QUAD},
    {"reward_core_penta_list", CORE_PENTA},
    {"reward_core_hexa_list", CORE_HEXA},
    {"reward_guild_point_list", GUILD_POINT},
    {"reward_honors_point_list", HONORS_POINT},
    {"reward_farming_point_list", FARMING_POINT},
    {"reward_hatching_stone_list", HATCHING_STONE},
    {"reward_powerup_stone_list", POWERUP_STONE},
    {"reward_powerup_stone_blessed_list", BLESSED_POWERUP_STONE},
    {"card_instant_list", CARD_INSTANT},
};

}  // namespace

// Walks the table rather than the block, so the order of the keys in the reply has no influence,
// and a key without a row is ignored.
void ParserSub__goods_itemlist(std::vector<QFGoodsTypeInstance>& goodsList, JSONRef block, bool isSummonMission) {
    if (block.IsNull()) return;
    for (const auto& [key, read, id, before, after] : kGoodsLists) {
        const JSONRef list = block[key];
        if (list.IsNull()) continue;
        // Has to come before the test for a reader, or the row for messages, which has none, would
        // never fetch the mail.
        if (before) before(block);
        if (!read) continue;
        for (const JSONRef json : Elements(list)) {
            if (!id.empty() && json[id].IsNull()) continue;
            Entry entry = read(json);
            // This leaves the function, not just the list: the later lists are not read and the
            // after step of this one does not run. Entries appended so far remain in goodsList.
            if (!entry) return;
            goodsList.push_back(*std::move(entry));
        }
        if (after) after(isSummonMission);
    }
}

// Kinds keep the order of their first appearance: gold 100, a ticket and gold 50 become gold 150
// and the ticket. The first entry of a kind also supplies the GoodsID and GoodsElement of the sum.
std::vector<QFGoodsTypeInstance> AddUpGoods(std::vector<QFGoodsTypeInstance> goods) {
    std::vector<QFGoodsTypeInstance> sums;
    for (QFGoodsTypeInstance& one : goods) {
        // GoodsID is not compared, so two pieces of one kind fall together although their ids
        // differ.
        const auto same = std::ranges::find_if(sums, [&](const QFGoodsTypeInstance& sum) {
            return sum.GoodsType == one.GoodsType && sum.GoodsRSCID == one.GoodsRSCID;
        });
        if (same == sums.end())
            sums.push_back(std::move(one));
        else
            same->GoodsQty = SaturatingAdd(same->GoodsQty, one.GoodsQty);
    }
    return sums;
}

// The quantity that the caller passes in is the starting value for the amounts, so a fresh entry
// is needed to get the reward alone.
void ParserSub__Achievement_Reward_item(JSONRef block, QFGoodsTypeInstance& goods) {
    if (block.IsNull()) return;
    for (const auto& [key, read] : kRewardedThings) {
        for (const JSONRef json : Elements(block[key])) {
            const Entry thing = read(json);
            // Gear that has an owner also keeps the amounts below from being read.
            if (!thing) return;
            goods.GoodsType = thing->GoodsType;
            goods.GoodsRSCID = thing->GoodsRSCID;
            goods.GoodsID = thing->GoodsID;
            // Comparing the function pointer tells the ticket row from the others. The quantity is
            // assigned, not added, so two tickets leave 1.
            if (read == ReadTicket) goods.GoodsQty = thing->GoodsQty;  // Heroes and gear come without an amount.
        }
    }
    for (const auto& [key, type] : kRewardedAmounts) {
        for (const JSONRef amount : Elements(block[key])) {
            goods.GoodsType = type;
            goods.GoodsID = 0;
            // From a quantity of 0, gold 100 and 50 followed by diamonds 5 give one entry of type
            // DIAMOND with 155. GoodsRSCID keeps its earlier value.
            goods.GoodsQty = SaturatingAdd(goods.GoodsQty, amount.Int32());
        }
    }
}

}  // namespace gh::CommonPacket
