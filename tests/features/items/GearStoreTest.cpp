/*
 * Checks how gear is counted against its slots, kept apart by owner, locked, and given more room.
 * The counting and ownership tests call the managers directly, while locks and purchases go
 * through requests whose notices are compared. Tests that change the player through requests end
 * by comparing the state after a login.
 */
#include "data/GeneralData.h"
#include "features/equipment/InventoryInfo.h"
#include "features/items/requests/LockRequests.h"
#include "features/items/requests/SlotExpandRequests.h"
#include "support/GearTest.h"

namespace gh {
namespace {

class GearStoreTest : public GearTest {};

TEST_F(GearStoreTest, OnlyLooseGearTakesSlots) {
    EXPECT_EQ(RuneManager::RuneCount(kUserId), 17);
    // Two of the 17 runes take no slot. The blank slots below are reckoned from the other 15, so
    // 17 slots leave 2.
    EXPECT_EQ(RuneManager::PossessItemCount(), 15);

    const struct {
        // The blank count is not held at zero: 14 slots for 15 runes give -1, and the inventory
        // still counts as full.
        int32_t slots, blank;
        bool isFull, takesNoTwo;
    } cases[] = {{17, 2, false, false}, {16, 1, false, true}, {15, 0, true, true}, {14, -1, true, true}};
    for (const auto& c : cases) {
        UserStat::MyStat().PaidRuneSlotCount = c.slots;
        EXPECT_EQ(RuneManager::GetBlankSlotCount(), c.blank);
        EXPECT_EQ(RuneManager::IsSlotFull(), c.isFull) << c.slots;
        EXPECT_EQ(RuneManager::IsSlotFullByCount(2), c.takesNoTwo) << c.slots;
        // Summoning stays possible even when the slots are overfull. It stops only below, when the
        // limit on the total falls to the 15 runes held.
        EXPECT_TRUE(RuneManager::IsSummonable());
    }
    GeneralData::GetGeneralData().max_rune_total_slot = 15;
    EXPECT_FALSE(RuneManager::IsSummonable());
}

TEST_F(GearStoreTest, KeepsOwnersApartAndMarksOnlyWhatIsNewToThePlayer) {
    constexpr int64_t kFriend = 77;
    const auto add = [](int64_t id, int64_t owner) {
        const auto piece = std::make_shared<QFEquipmentInstance>();
        piece->id = id;
        EquipmentManager::AddEquipment(piece, owner);
        return piece;
    };
    // The three pieces are one new to the player, one under an id he already has, and one of a
    // friend. Only the first gets the new mark.
    const auto gained = add(9001, kUserId), replaced = add(1003, kUserId), foreign = add(9002, kFriend);
    EXPECT_TRUE(ItemDB::Instance().IsNewExist(*gained));
    EXPECT_FALSE(ItemDB::Instance().IsNewExist(*replaced));
    EXPECT_FALSE(ItemDB::Instance().IsNewExist(*foreign));
    // This compares instances, so the added piece must have taken the place of the old one under
    // the same id.
    EXPECT_EQ(PieceOf(1003), replaced);
    EXPECT_TRUE(EquipmentManager::IsExist(*foreign, kAnyOwner));
    EXPECT_FALSE(EquipmentManager::IsExist(*foreign, kUserId));
    // kAnyOwner finds a piece of whichever owner in IsExist, but EquipmentCount does not add up
    // the owners for it.
    EXPECT_EQ(EquipmentManager::EquipmentCount(kAnyOwner), 0);

    InventoryInfo& selection = InventoryInfo::Instance();
    selection.Select_Equipment = gained;
    selection.Target_Equipment_By_Jewel = foreign;
    // No owner is named here. The player's piece must vanish from the selection, while the
    // friend's stays selected.
    EquipmentManager::RemoveEquipment(9001);
    EquipmentManager::RemoveEquipment(9002);
    selection.CheckRemoveItem();
    EXPECT_EQ(selection.Select_Equipment, nullptr);
    EXPECT_EQ(selection.Target_Equipment_By_Jewel, foreign);
}

TEST_F(GearStoreTest, LocksAreKeptByTheServer) {
    EXPECT_EQ(Ask<QFReqEquipmentMissLockSetting>(1003, 1), Notices{"changed 1003"});
    EXPECT_EQ(Ask<QFReqRuneMissLockSetting>(3001, 1), Notices{"changed 3001"});
    EXPECT_EQ(Ask<QFReqCardMissLockSetting>(4004, 0), Notices{"changed 4004"});
    EXPECT_TRUE(PieceOf(1003)->isLock);
    // The lock on rune 3001 is read through the hero who wears it, so his rune spaces must see the
    // change too.
    EXPECT_TRUE(HeroOf(101)->RuneSpaces().IsLockedRune());
    EXPECT_FALSE(CardOf(4004)->isLock);

    // The scripted reply names card 9999, for which no change may be announced.
    Script("QFReqCardMissLockSetting", R"({"card_id": 9999, "lock_state": 1})");
    EXPECT_EQ(Ask<QFReqCardMissLockSetting>(9999, 1), Notices{});
    ExpectSameAfterLogin();
}

TEST_F(GearStoreTest, SlotsCostWhatTheClientHasReckoned) {
    const UserStat& stat = UserStat::MyStat();
    const struct {
        Notices (*expand)();
        int32_t (*price)();
        // As a reference this shows the count after the purchase, although the table is built
        // before it.
        const int32_t& slots;
        int32_t after;
        // The number in a notice is not the new slot count: the jewel case announces 35 and ends
        // at 140.
        Notices notices;
    } cases[] = {
        {Ask<QFReqEquipmentSlotExpand>, GeneralData::calcEquipmentSlotExpandCost, stat.PaidEquipmentSlotCount, 110, {}},
        {Ask<QFReqJewelSlotExpand>, GeneralData::calcJewelSlotExpandCost, stat.PaidJewelSlotCount, 140, {"slots 35"}},
        {Ask<QFReqRuneSlotExpand>, GeneralData::calcRuneSlotExpandCost, stat.PaidRuneSlotCount, 65, {"slots 19"}},
        {Ask<QFReqCardSlotExpand>, GeneralData::calcCardSlotExpandCost, stat.PaidCardSlotCount, 45, {"slots 110"}},
    };
    for (const auto& c : cases) {
        // The price is asked before the purchase, since it may differ once the slots have grown.
        const int32_t left = stat.Crystal() - c.price();
        EXPECT_EQ(c.expand(), c.notices);
        EXPECT_EQ(c.slots, c.after);
        EXPECT_EQ(stat.Crystal(), left) << c.after;
    }
    ExpectSameAfterLogin();
}

}  // namespace
}  // namespace gh
