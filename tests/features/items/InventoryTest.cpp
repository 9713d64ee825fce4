/*
 * Follows items through the inventory: listing, sorting, marking as new, selling, buying slots,
 * and finding tickets. Item picks the manager for an id, and Items builds from such ids the lists
 * that the scroll list and its static sorts work on. Sorting rearranges the given ItemList itself,
 * so its ids are read back from there. Sales and purchases need RunRequests before their effect on
 * the player can be checked.
 */
#include <vector>

#include "core/FileUtil.h"
#include "data/GameCachePath.h"
#include "data/IdsOf.h"
#include "engine/controls/ListButton.h"
#include "engine/input/Finger.h"
#include "features/cards/QFCardInstance.h"
#include "features/equipment/EquipmentManager.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/items/Inventory.h"
#include "features/items/ItemDB.h"
#include "features/items/ItemIcon.h"
#include "features/items/ItemScrollList.h"
#include "features/items/QFTicketManager.h"
#include "features/items/requests/QFReqGoodsSale.h"
#include "features/items/screens/SlotExpandPopupState.h"
#include "features/jewels/JewelManager.h"
#include "features/jewels/QFJewelInstance.h"
#include "features/runes/QFRuneInstance.h"
#include "features/runes/RuneManager.h"
#include "net/QFNetwork.h"
#include "player/UserStat.h"
#include "support/IconTest.h"

namespace gh {
namespace {

class InventoryTest : public IconTest {
protected:
    using Ids = std::vector<int64_t>;

    static ItemScrollList::Shared Item(int64_t id) {
        // The highest range must be asked first, because a rune such as 3002 also lies above 2000.
        // The result tests as false once an item has been sold.
        if (id > 3000) return RuneManager::GetRune(id, kAnyOwner);
        if (id > 2000) return JewelManager::GetJewel(id, kAnyOwner);
        return EquipmentManager::GetEquipment(id, kAnyOwner);
    }
    // The items keep the order of the ids, which gives the sorting tests a known start.
    static std::shared_ptr<ItemList> Items(const Ids& ids, int capacity = 0) {
        ItemList::Things items;
        for (const int64_t id : ids) items.push_back(Item(id));
        return ItemList::Of(items, capacity);
    }
    static Ids IdsIn(const ItemList& items) { return IdsOf(items.things); }
    // The item is dereferenced, so this may be asked only of ids that still exist.
    static bool IsNew(int64_t id) { return ItemDB::Instance().IsNewExist(*Item(id)); }
};

TEST_F(InventoryTest, TheListKeepsATapUntilSomebodyListensAndClearForgetsAll) {
    auto& list = Place(".item-list").Get<ItemScrollList>("");
    const auto items = Items({1003, 1004, 1005}, 10);
    list.EnabledAddSlot = true;
    list.SetItemList(ItemScrollList::ITEM_SCROLL_TYPE::Equipment, items);
    Step();
    // Three items in ten slots give the ten slots and four further cells.
    EXPECT_EQ(list.Object().GetComponentsInChildren<ListButton>().size(), 14u);

    // Nobody listens yet when this tap lands. The delegate set afterwards must still hear of it,
    // and only once.
    Finger::Tap(list.FindItemIconByItemID(1004)->Object().Parent()->Get("Slot"));
    Ids tapped;
    list.SetIconInfoTapDelegate([&](ItemIconInfo& entry) { tapped.push_back(entry.m_item->id); });
    Step(2);
    EXPECT_EQ(tapped, Ids{1004});

    list.End();
    // End also empties the list that the test shares with it, so the capacity falls from 10 to 0.
    EXPECT_EQ(items->Capacity(), 0);
    EXPECT_TRUE(list.GetIconInfoTapDelegate().IsEmpty());
    EXPECT_TRUE(list.Object().GetComponentsInChildren<ListButton>().empty());
}

TEST_F(InventoryTest, SortsEachKindByItsOwnKeys) {
    using enum ItemScrollList::ITEM_SORT_TYPE;
    // The weapons 1006 and 1010 have two and six stars, 1015 is armour of five. The row of 1003 is unknown.
    ItemDB::Instance().AddNewItem(Item(1006), false);
    Item(1003)->rsc_id = 987654;
    // Without a known row 1003 goes last, except in TIME_TYPE, which goes by id. An empty type
    // leaves the order as it was given.
    const std::pair<ItemScrollList::ITEM_SORT_TYPE, Ids> cases[] = {
        {TIME_TYPE, {1003, 1006, 1010, 1015, 2002, 3002}}, {RATING_TYPE, {1010, 1015, 1006, 2002, 3002, 1003}},
        {ALL_TYPE, {1006, 1010, 1015, 2002, 3002, 1003}},  {FILTER_TYPE, {1010, 1015, 1006, 2002, 3002, 1003}},
        {{}, {3002, 2002, 1003, 1015, 1006, 1010}},
    };
    for (const auto& [type, expected] : cases) {
        // The list is built anew for each case, since the last one expects the starting order
        // untouched.
        const auto items = Items({3002, 2002, 1003, 1015, 1006, 1010});
        ItemScrollList::SortItemList(*items, type);
        EXPECT_EQ(IdsIn(*items), expected) << static_cast<int>(type);
    }
}

TEST_F(InventoryTest, RunesHaveAFurtherOrderThatKnowsCursesAndNotTheBlessingsLevel) {
    using enum ItemScrollList::ITEM_SORT_TYPE;
    const auto runes = ItemList::Of();
    // Quality, level, blessing, its level, curse.
    for (const auto& numbers : {std::array{1, 5, 1, 1, 0},
                                {1, 5, 1, 1, 70001},
                                {1, 5, 1, 3, 0},
                                {1, 5, 2, 1, 0},
                                {1, 6, 1, 1, 0},
                                {2, 1, 1, 1, 0}}) {
        const auto rune = std::make_shared<QFRuneInstance>();
        std::tie(rune->quality, rune->powerup_lv, rune->blessing_id, rune->blessing_lv, rune->curse_id) =
            std::tuple_cat(numbers);
        // One kind for all six runes keeps the kind from deciding anything.
        rune->rsc_id = 101;
        // Counting before the rune is added gives the ids 1 to 6 in the order of the table.
        rune->id = runes->Count() + 1;
        runes->things.push_back(rune);
    }
    ItemScrollList::SortItemListRune(*runes, TIME_TYPE);
    EXPECT_EQ(IdsIn(*runes), (Ids{1, 2, 3, 4, 5, 6}));
    ItemScrollList::SortItemListRune(*runes, ALL_TYPE);
    // Quality puts 6 first, then level 5, blessing 4 and curse 2. Runes 1 and 3 differ only in the
    // blessing's level, which this order ignores, so the id decides.
    EXPECT_EQ(IdsIn(*runes), (Ids{6, 5, 4, 2, 1, 3}));
    ItemScrollList::SortItemList(*runes, ALL_TYPE);
    // The general order does weigh the blessing's level, and before the blessing itself, so 3
    // passes 4. It ignores the curse, which leaves 1 ahead of 2 by id.
    EXPECT_EQ(IdsIn(*runes), (Ids{6, 5, 3, 4, 1, 2}));
}

TEST_F(InventoryTest, ACardListPutsWornOutCardsLast) {
    const auto cards = ItemList::Of({}, 6);
    for (const int32_t hero : {10003, 10001, 10002}) {
        const auto card = std::make_shared<QFCardInstance>();
        card->id = card->UnitRSCID = hero;
        // Equal start and finish dates make this card the worn-out one. It is added first and
        // still has to end up last.
        if (hero == 10003) card->DateWorkStart = card->DateWorkFinish = 1;
        cards->things.push_back(card);
    }
    auto& list = Place(".item-list").Get<ItemScrollList>("");
    // Handing over the same list twice must neither lose nor double its cards.
    for (int round = 0; round < 2; ++round) list.SetItemList(ItemScrollList::ITEM_SCROLL_TYPE::Card, cards);
    list.SortItem(ItemScrollList::ITEM_SORT_TYPE::ALL_TYPE);
    Step(2);
    EXPECT_EQ(IdsIn(*cards), (Ids{10002, 10001, 10003}));
    EXPECT_EQ(list.FindItemIconByItemID(10001)->iconSize.x, 123);
}

TEST_F(InventoryTest, NewEquipmentAndRunesStayNewAfterARestart) {
    for (const int64_t id : {1003, 1004, 2002, 3002}) ItemDB::Instance().AddNewItem(Item(id), true);
    ItemDB::Instance().RemoveNewItem(*Item(1004), true);
    // These steps let the first marks reach the file before Init is called with another save still
    // due.
    Step(2);
    ItemDB::Instance().AddNewItem(Item(1005), true);
    ItemDB::Instance().Init();  // The save that was due must not empty the file.
    Step(2);
    Restart();
    // 1004 was withdrawn again, and the jewel 2002 does not keep its mark over a restart.
    for (const int64_t id : {1003, 1004, 2002, 3002}) EXPECT_EQ(IsNew(id), id == 1003 || id == 3002) << id;

    FileUtil::saveFile("rubbish", GameCachePath::GameDataPath_NewEquipmentData());
    Restart();
    // A file that cannot be read counts as one without marks, and the restart goes through all the
    // same.
    EXPECT_FALSE(IsNew(1003));
}

TEST_F(InventoryTest, SellingBringsTheGoldThatWasShown) {
    // The prices are added up before the sale, while the items can still be found.
    const int64_t expected = UserStat::MyStat().Gold() + EquipmentManager::GetEquipment(1007, kAnyOwner)->sellPrice() +
                             JewelManager::GetJewel(2002, kAnyOwner)->sellPrice() +
                             RuneManager::GetRune(3005, kAnyOwner)->sellPrice();
    QFNetwork::RequestPacket<QFReqGoodsSale>(Ids{1007}, Ids{2002}, Ids{3005}, 0);
    RunRequests();
    EXPECT_EQ(UserStat::MyStat().Gold(), expected);
    EXPECT_FALSE(Item(1007) || Item(2002) || Item(3005));
    ExpectSameAfterLogin();
}

TEST_F(InventoryTest, EachInventoryGrowsForCrystals) {
    using enum SlotExpandType;
    for (const SlotExpandType kind : {UnitSlot, EquipmentSlot, JewelSlot, RuneSlot, CardSlot}) {
        const Inventory& inventory = Inventory::Of(kind);
        // Both figures are worked out before the purchase, because the step and its cost start
        // from the present number of slots.
        const int32_t slots = inventory.SlotsAfterStep(), crystals = UserStat::MyStat().Crystal() - inventory.Cost();
        // The callback fails the test if it runs, so choosing more slots must not set it off.
        GameUI::OpenInventoryFullMessagePopupWithTextID(kind, "Common_Notice", "Common_Notice", "Common_No",
                                                        "Common_Yes", [] { ADD_FAILURE(); });
        Tap("More slots");
        Tap("BT02_UP");
        RunRequests();
        EXPECT_EQ(inventory.Slots(), slots);
        EXPECT_EQ(UserStat::MyStat().Crystal(), crystals);
    }
    // With no crystals left, the same button has to lead to a message with two buttons instead of
    // a purchase.
    ChangePlayer([](StandIn::Player& player) { player.Spend({StandIn::CRYSTAL, player.Amount(StandIn::CRYSTAL)}); });
    SlotExpandPopupState::OpenPopup(RuneSlot, [] { ADD_FAILURE(); });
    Tap("BT02_UP");
    EXPECT_EQ(TopPopup(), SUB_GAME_STATE::MESSAGE_TWOBUTTON_POPUP);
}

TEST_F(InventoryTest, TicketsAreFoundOldestFirstAndChoicesOutlastTheList) {
    using Tickets = QFTicketManager;
    // The tickets already held would spoil the exact counts below.
    Tickets::RemoveAll();
    // Ticket 9 is added before 8, so a lookup by kind that returns 9 goes by the order of arrival
    // and not by the lower id.
    for (const int id : {9, 8}) {
        Tickets::AddTicketByJSON(QFGoodsType::Type::RUNE_TICKET,
                                 JSONObject::Parse(R"({"ticket_rsc_id":1, "ticket_id":)" + std::to_string(id) + "}"));
    }
    EXPECT_EQ(Tickets::GetRuneTicketbyCount(1), 2);
    EXPECT_EQ(Tickets::GetRuneTicketByRSCID(1), Tickets::GetRuneTicket(9));
    EXPECT_EQ(Tickets::GetTicketType(8), QFGoodsType::Type::RUNE_TICKET);
    EXPECT_EQ(Tickets::GetTicketType(7), QFGoodsType::Type::NONE);

    Tickets::SetUnitTicketInfo(JSONObject::Parse(R"({"ticket_type":32, "ticket_rsc_id":3, "target_change_count":2,
        "target_rsc_id_list":[10002], "summoned_rsc_id_list":[]})"));
    // This second message for kind 3 carries no lists. Neither it nor RemoveAll may wipe out the
    // choice of 10002 stored by the first.
    Tickets::SetUnitTicketInfo(JSONObject::Parse(R"({"ticket_type":20, "ticket_rsc_id":3})"));
    Tickets::RemoveAll();
    // The lines below dereference the result, so the test stops here if there is none.
    ASSERT_TRUE(Tickets::GetUnitTicketInfo(3));
    EXPECT_EQ(Tickets::GetUnitTicketInfo(3)->ticket_select_rsc_id, std::vector<int32_t>{10002});
    // Five is more than either list in the message holds, so these ids are not simply copied from
    // it.
    EXPECT_EQ(Tickets::GetUnitTicketInfo(3)->summon_target_rsc_ids.size(), 5u);
}

}  // namespace
}  // namespace gh
