/*
 * Feeds hero lists of chosen sizes to one scroll list and checks its cells, its scroll position,
 * and its answers to fingers. Most tests hand over a UnitList and Step before they look for cells
 * or touch them. Taps reach the fixture through the tap delegate, which notes hero ids in the
 * order they arrive. The last test needs no cells and checks the static sorts on a plain UnitList.
 */
#include <limits>
#include <vector>

#include "battle/hero/QFUnitInstance.h"
#include "data/IdsOf.h"
#include "engine/controls/ListButton.h"
#include "engine/input/Finger.h"
#include "features/heroes/UnitIcon.h"
#include "features/heroes/UnitManager.h"
#include "features/heroes/UnitScrollList.h"
#include "player/UserStat.h"
#include "support/IconTest.h"

namespace gh {
namespace {

class UnitScrollListTest : public IconTest {
protected:
    using Ids = std::vector<int64_t>;
    using enum UnitScrollList::UNIT_SORT_TYPE;

    UnitScrollListTest() {
        list.SetIconInfoTapDelegate([this](UnitIconInfo& entry) { tapped.push_back(entry.m_unit->id); });
    }

    // Ids run upwards from 101, so the hero at index n has id 101 + n: index 80 is 181 and
    // Heroes(120) ends at 220.
    static std::shared_ptr<UnitList> Heroes(int count, int capacity = 0) {
        UnitList::Things heroes;
        for (int64_t id = 101; id < 101 + count; ++id) heroes.push_back(UnitManager::GetUnit(id, kAnyOwner));
        return UnitList::Of(heroes, capacity);
    }
    static Ids IdsIn(const UnitList& heroes) { return IdsOf(heroes.things); }
    // The finger aims at the icon's parent. The lookup is dereferenced unchecked, so the hero must
    // have a cell at that moment, which a hero far down a long list has not.
    GameObject& SlotOf(int64_t id) const { return *list.FindUnitIconByUnitID(id)->Object().Parent(); }
    int SlotsShown() const { return static_cast<int>(list.Object().GetComponentsInChildren<ListButton>().size()); }

    UnitScrollList& list = Place(".hero-list").Get<UnitScrollList>("");
    Ids tapped;
};

TEST_F(UnitScrollListTest, ShowsHeroesThenEmptySlotsThenTheCellsThatSellMore) {
    UserStat::MyStat().PaidSlotCount = 10;
    list.EnabledAddSlot = true;
    // Seven heroes in ten slots give 15 cells, ten slots and five for sale. Twelve heroes overfill
    // the ten slots and get three more, fifteen get five more.
    for (const auto [heroes, cells] : {std::pair{7, 15}, {12, 15}, {15, 20}, {0, 15}}) {
        list.SetUnitList(Heroes(heroes, 10));
        Step();
        EXPECT_EQ(SlotsShown(), cells) << heroes;
    }
    int filtered = 0;
    // Setting the delegate runs it at once, 15 times for the 15 cells of the last case. A new list
    // runs it again before any Step, this time once per slot of its capacity.
    list.SetIconInfoFilterDelegate([&] { ++filtered; });
    EXPECT_EQ(std::exchange(filtered, 0), 15);
    list.SetUnitList(Heroes(1, 10));
    EXPECT_EQ(filtered, 10);
}

TEST_F(UnitScrollListTest, ANonsensicalNumberOfSlotsDoesNotFillTheMemory) {
    list.SetUnitList(Heroes(1, std::numeric_limits<int>::max()));
    Step();
    EXPECT_EQ(list.Capacity(), 10'000);
    EXPECT_TRUE(list.FindUnitIconByUnitID(101));
}

TEST_F(UnitScrollListTest, ScrollsWithAFewRowsAndKeepsItsPlaceWhenSorted) {
    list.SetUnitList(Heroes(120));
    Step();
    // Hero 200 stands at index 99, so no cell exists for him until the list scrolls there.
    EXPECT_FALSE(list.FindUnitIconByUnitID(200));
    Finger::Drag(SlotOf(117), {0, 200});
    EXPECT_GT(list.scrollList().ScrollPosition2(), 0);

    list.SetPosition(list.GetUnitAt(80).get());
    Step(2);
    EXPECT_TRUE(list.FindUnitIconByUnitID(181));
    // Sorting changes which heroes are in view but must leave the offset where it was, to within
    // 1.
    const float offset = list.scrollList().ScrollPosition2();
    list.SortUnit(LEVEL_TYPE);
    Step();
    EXPECT_NEAR(list.scrollList().ScrollPosition2(), offset, 1);
    EXPECT_LE(SlotsShown(), 40);
    // The drag began on a hero's cell and must not have counted as a tap.
    EXPECT_TRUE(tapped.empty());
}

TEST_F(UnitScrollListTest, ATapChoosesAndALongPressOnlyTellsMore) {
    list.EnabledLongPress = true;
    list.SetUnitList(Heroes(7));
    Step();
    Finger::Tap(SlotOf(102));
    Finger::Press(SlotOf(103));
    // The finger stays down for 0.9 before it lifts, so the press on 103 opens the popup and adds
    // nothing to tapped.
    RunFor(0.9);
    Finger::Lift();
    Step();
    EXPECT_EQ(tapped, Ids{102});
    EXPECT_EQ(TopPopup(), Game::UNIT_INFO_DETAIL_POPUP_STATE);
}

TEST_F(UnitScrollListTest, ATapOnAHeroWhoHasGoneDoesNotPinTheList) {
    list.SetUnitList(Heroes(120));
    Step();
    list.TapIconAt(0);
    // The tapped hero is removed before the next Step, so the list has a tap to deal with whose
    // hero is gone. It must neither report it nor scroll back from 500.
    list.RemoveUnit(list.GetUnitAt(0).get());
    list.scrollList().SetScrollPosition2(500);
    Step(3);
    EXPECT_NEAR(list.scrollList().ScrollPosition2(), 500, 1);
    EXPECT_TRUE(tapped.empty());
    EXPECT_EQ(list.Capacity(), 120);
}

TEST_F(UnitScrollListTest, SellsSlotsUpToTheMost) {
    // Both figures are read before the slot count is overwritten below: one to put it back, the
    // other to check the price.
    const int32_t slots = UserStat::MyStat().PaidSlotCount, crystals = UserStat::MyStat().Crystal();
    list.EnabledAddSlot = true;
    list.SetUnitList(Heroes(5));
    Step();
    const ListButton& sells = *list.Object().GetComponentsInChildren<ListButton>().back();
    UserStat::MyStat().PaidSlotCount = 100'000;
    Finger::Tap(sells);
    EXPECT_EQ(ToastText(), "You cannot have any more slots.");

    UserStat::MyStat().PaidSlotCount = slots;
    Finger::Tap(sells);
    // The price has one character in front of its digits, which substr drops because stoi could
    // not start on it.
    const int32_t cost = std::stoi(PopupText("Popup867x428/Text_Money/Text").substr(1));
    const int32_t promised = std::stoi(PopupText("Popup867x428/Text_SlotAfter"));
    Tap("BT02_UP");
    RunRequests();
    EXPECT_EQ(UserStat::MyStat().PaidSlotCount, promised);
    EXPECT_EQ(UserStat::MyStat().Crystal(), crystals - cost);
    ExpectSameAfterLogin();
}

TEST_F(UnitScrollListTest, SortsUnknownHeroesLastAndTargetsFirst) {
    // Stars/level: 101 5/25 and representative, 106 3/1, the myths 107 6/20 and 108 6/10, the locked legend 109 5/28.
    const auto stranger = std::make_shared<QFUnitInstance>();
    stranger->id = 1;
    stranger->SetRSC_ID(987654);
    stranger->quality_now = 6;
    const auto heroes = Heroes(9);
    heroes->RemoveAll([](const QFUnitInstance& hero) { return hero.id > 101 && hero.id < 106; });
    heroes->things.push_back(stranger);

    // RATING_TYPE goes by stars, then level: 6/20, 6/10, 5/28, 5/25, 3/1. The stranger comes last
    // in spite of six stars, except in TIME_TYPE, where the lowest id leads.
    const std::pair<UnitScrollList::UNIT_SORT_TYPE, Ids> cases[] = {
        {RATING_TYPE, {107, 108, 109, 101, 106, 1}},    {RATING_TYPE_REVERSE, {106, 101, 109, 108, 107, 1}},
        {LEVEL_TYPE, {109, 101, 107, 108, 106, 1}},     {TIME_TYPE, {1, 101, 106, 107, 108, 109}},
        {QUALITY_INIT_4, {101, 106, 109, 107, 108, 1}}, {{}, {101, 106, 109, 107, 108, 1}},
    };
    for (const auto& [type, expected] : cases) {
        // Sorting is done in place, so each case starts from the order that the case before it
        // left.
        UnitScrollList::SortUnitList(*heroes, type);
        EXPECT_EQ(IdsIn(*heroes), expected) << static_cast<int>(type);
    }

    // The null is skipped and the repeated stranger counts once. Targets keep their own order, 1
    // then 106, and the others follow by level.
    const UnitScrollList::Shared targets[] = {stranger, nullptr, UnitManager::GetUnit(106, kAnyOwner), stranger};
    UnitScrollList::SortUnitListFirstTarget(*heroes, targets, LEVEL_TYPE);
    EXPECT_EQ(IdsIn(*heroes), (Ids{1, 106, 109, 101, 107, 108}));
}

}  // namespace
}  // namespace gh
