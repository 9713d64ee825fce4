/*
 * Plays the jewel tab of the hero hall: choosing a piece and a socket, setting jewels in and
 * taking them out, raising them in the workshop and filtering the list. Most tests open the tab
 * for a hero, tap their way through and then compare the jewels, the list shown, the toast or the
 * gold. Several turn on hero 139, whose skill awakens or goes to sleep as square jewels enter and
 * leave the armour. The last test calls the filter functions directly, without a screen.
 */
#include <gmock/gmock.h>

#include "data/IdsOf.h"
#include "features/equipment/EquipmentManager.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/heroes/screens/ShownSubTab.h"
#include "features/items/ItemScrollList.h"
#include "features/jewels/JewelManager.h"
#include "features/jewels/QFJewelInstance.h"
#include "features/jewels/screens/JewelTabPanel.h"
#include "player/UserStat.h"
#include "support/DeedWatch.h"
#include "support/HeroScreensTest.h"

namespace gh {
namespace {

using testing::AllOf;
using testing::Contains;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::Not;

// Hero 139 wears an armour with a magic socket and a square one, and lacks two square jewels for a skill.
class JewelTabTest : public HeroScreensTest {
protected:
    static constexpr std::string_view kMagicSocket = "04Popup/jewelryGroup/jewelry01/BT_Frame",
                                      kSquareSocket = "04Popup/jewelryGroup/jewelry02/BT_Frame";

    static auto JewelOf(int64_t id) { return JewelManager::GetJewel(id, kAnyOwner); }
    // Dereferences the shown tab at once, so the jewel tab has to be open.
    static JewelTabPanel& Tab() { return *ShownSubTab<JewelTabPanel>(); }

    static void OpenTab(int64_t heroId) {
        OpenHall(heroId);
        TapAndSettle("01Left_SubTab/07");
    }
    // The jewel must exist and be in the list as shown now; a chosen socket or filter narrows that
    // list.
    static void TapJewel(int64_t id) {
        Tab().GetItemList()->TapIcon(JewelOf(id).get());
        Settle();
    }
    // In the workshop, which it leaves.
    static void RaiseWith(std::initializer_list<int64_t> ids) {
        // The order matters. If the workshop opens empty, the first id is the jewel to be raised
        // and the others are its materials; if it opens with a jewel in place, all ids are
        // materials.
        for (const int64_t id : ids) {
            Shown("01JewelInfoBox/ItemList").Get<ItemScrollList>("").TapIcon(JewelOf(id).get());
            Step(2);
        }
        TapAndSettle("03PowerUp_Button");
        // The effect has to end first, as the workshop ignores its cancel button until then.
        RunFor(2);
        TapAndSettle("02Cancel_Button");
    }
    static std::vector<int64_t> Listed() { return IdsOf(Tab().GetItemList()->GetItemList()->things); }
};

TEST_F(JewelTabTest, FillsSocketsUntilASkillAwakens) {
    OpenTab(139);
    TapAndSettle("01Equipment/2");
    TapAndSettle(kSquareSocket);
    // A square socket offers the square jewel, but neither the round 2003 nor the rainbow jewel
    // 2050.
    EXPECT_THAT(Listed(), AllOf(Contains(2048), Not(Contains(2003)), Not(Contains(2050))));
    EXPECT_FALSE(CanTap("01Left_SubTab/01")) << "Another tab would leave the piece half chosen";
    TapAndSettle("08BT_JewelSelect/Button_Select");
    EXPECT_EQ(ToastText(), "Choose a jewel in the list first.");
    TapJewel(2048);
    TapAndSettle("08BT_JewelSelect/Button_Select");
    EXPECT_TRUE(JewelOf(2048)->IsMounted());
    // The player starts with 53 loose jewels, and one is now in a socket.
    EXPECT_EQ(Words("02Title/01Text_Num"), "(52/120)");

    // A magic socket takes all but rainbow jewels, and asks.
    TapAndSettle(kMagicSocket);
    EXPECT_THAT(Listed(), AllOf(Contains(2049), Contains(2003), Not(Contains(2050))));
    TapJewel(2049);
    TapAndSettle("08BT_JewelSelect/Button_Select");
    // Saying no must leave the jewel loose, so that the same choice can be made again from the
    // jewel's own popup.
    TapAndSettle("Popup867x378/BT01_No");
    EXPECT_FALSE(JewelOf(2049)->IsMounted());
    TapAndSettle("05Popup/Button01");
    // Set up just before the final yes, so it catches what this one mounting brings about and not
    // the earlier one.
    DeedWatch deeds;
    TapAndSettle("Popup867x378/BT01_Yes");
    RunFor(3);
    EXPECT_THAT(ToastText(), HasSubstr("has gained the skill Banner of the Hold!"));
    EXPECT_EQ(deeds.TakeText(), " +quest11 +beginner3040 +mission21{30:2}");

    const int32_t gold = UserStat::MyStat().Gold();
    // Taking one of the two jewels out is enough to lose the skill.
    TapAndSettle(kMagicSocket);
    TapAndSettle("05Popup/Button01");
    TapAndSettle("Yes");
    RunFor(1.5);
    EXPECT_THAT(ToastText(), HasSubstr("can no longer use Banner of the Hold."));
    // The price follows the level, which unmounting does not change, so it can still be read
    // afterwards.
    EXPECT_EQ(UserStat::MyStat().Gold(), gold - JewelOf(2049)->unmountPrice());
    ExpectSameAfterLogin();
}

TEST_F(JewelTabTest, ReturnsToTheWholeListWhenNoJewelIsChosen) {
    OpenTab(139);
    const auto all = Listed();
    // Moves the list away from its start, so that the check below can tell a restored position
    // from a fresh list.
    Tab().SetItemScrollListPosition(200);
    TapAndSettle("01Equipment/2");
    TapAndSettle(kSquareSocket);
    // Cancelling gives up the socket but not the piece: the whole list returns, and the popup of
    // the piece stays until it is closed.
    TapAndSettle("08BT_JewelSelect/Button_Cancel");
    EXPECT_EQ(Listed(), all);
    EXPECT_EQ(Tab().GetItemList()->scrollList().ScrollPosition2(), 200);
    EXPECT_TRUE(IsSeen("04Popup"));
    TapAndSettle("04Popup/ButtonClose");
    EXPECT_FALSE(IsSeen("04Popup"));

    // From the equipment tab, for a piece that nobody wears.
    TapAndSettle("01Left_SubTab/03");
    Hall().BlockMenus("");
    auto* equipment = dynamic_cast<WornGearTabPanel*>(ShownSubTab<WornGearTabPanel>());
    // Worn by nobody, so the jewel tab has to take the piece from the equipment tab and not from
    // the hero.
    equipment->GetItemList()->TapIcon(EquipmentManager::GetEquipment(1016, kAnyOwner).get());
    Settle();
    TapAndSettle("05Popup/jewelryGroup/jewelry01/BT_Frame");
    for (const int64_t id : Listed()) EXPECT_EQ(JewelOf(id)->Shape(), Jewel::JEWEL_SHAPE::MARQUISE) << id;
    TapJewel(2006);
    TapAndSettle("05Popup/Button01");
    EXPECT_EQ(JewelOf(2006)->parentEquip.lock()->id, 1016);
    // Mounting must not make the tab lose the piece it was opened for.
    EXPECT_EQ(Tab().selectedItem->id, 1016);
    ExpectSameAfterLogin();
}

TEST_F(JewelTabTest, SaysNothingWhenAnExchangeKeepsTheSkillAwake) {
    // Both sockets are filled, given as shape and jewel id, so the skill is awake from the start.
    ChangePlayer([](StandIn::Player& player) { player.equipment.At(1030).sockets = {{3, 2011}, {3, 2048}}; });
    EnterVillage();
    OpenTab(139);
    TapAndSettle("01Equipment/2");
    // The order matters: 2049 is as good as the jewel it replaces, so no toast may appear, and
    // "^$" matches just an empty text. Then 2009, of level 2, is too low and the skill is lost.
    for (const auto& [jewel, toast] : {std::pair(2049, "^$"), std::pair(2009, "can no longer use")}) {
        TapJewel(jewel);
        TapAndSettle("05Popup/Button01");
        TapAndSettle("Yes");
        Settle();
        EXPECT_TRUE(JewelOf(jewel)->IsMounted());
        RunFor(0.5);
        EXPECT_THAT(ToastText(), testing::ContainsRegex(toast));
    }
}

TEST_F(JewelTabTest, TellsOfASkillThatAPowerUpHasAwakened) {
    ChangePlayer([](StandIn::Player& player) {
        // 2010 is of level 3, one below what the skill asks for, so the skill sleeps until it is
        // raised.
        player.equipment.At(1030).sockets = {{3, 2011}, {3, 2010}};
        // Materials must have the level of the jewel that is raised, here 3.
        for (const int64_t id : {2018, 2019, 2020}) player.jewels.At(id).level = 3;
    });
    EnterVillage();
    OpenTab(139);
    TapAndSettle("01Equipment/2");
    TapAndSettle(kSquareSocket);
    EXPECT_THAT(Words("05Popup/01Name"), HasSubstr("Lv.3 Square Sapphire"));
    TapAndSettle("05Popup/Button02");
    // Three ids and no base, because the workshop was opened from the popup of 2010, which is
    // already in place.
    RaiseWith({2018, 2019, 2020});
    RunFor(1.2);
    EXPECT_THAT(ToastText(), HasSubstr("has gained the skill Banner of the Hold!"));
    EXPECT_THAT(Words("05Popup/01Name"), HasSubstr("Lv.4 Square Sapphire"));
    // The materials are gone for good, so the list behind the popup has to drop them too.
    EXPECT_THAT(Listed(), Not(Contains(2018)));
    ExpectSameAfterLogin();
}

TEST_F(JewelTabTest, ForgetsThePieceOfTheFormerHero) {
    OpenTab(139);
    TapAndSettle("01Equipment/2");
    TapAndSettle("01Left_SubTab/01");
    // The hero changes while another tab is shown, so the jewel tab has to notice it on its
    // return.
    Hall().OnForcedUnit(Hero(101).get());
    TapAndSettle("01Left_SubTab/07");
    EXPECT_FALSE(IsSeen("04Popup"));
}

TEST_F(JewelTabTest, ForgetsTheChosenJewelOnceItIsUsedUp) {
    OpenTab(101);
    TapJewel(2018);
    EXPECT_TRUE(IsSeen("05Popup"));
    TapAndSettle("01Left_SubTab/08");
    // 2019 comes first and is raised; 2018, still chosen in the tab, is one of its materials. Its
    // popup would otherwise show a jewel that no longer exists.
    RaiseWith({2019, 2018, 2020, 2021});
    EXPECT_FALSE(JewelOf(2018));
    EXPECT_FALSE(IsSeen("05Popup"));
}

TEST_F(JewelTabTest, ARainbowJewelTellsWhatItIsForInPlaceOfAnOption) {
    OpenTab(101);
    TapJewel(2050);
    EXPECT_THAT(Words("05Popup/01Name"), HasSubstr("Rainbow Jewel"));
    EXPECT_THAT(ScreenText(), HasSubstr("stands in for any other jewel"));
}

TEST_F(JewelTabTest, FiltersByTheExtraOption) {
    OpenTab(101);
    TapAndSettle("03EquipFilter/Filter_Off/BT_Filter_Off");
    TapAndSettle("Attack");
    TapAndSettle("Show");
    // A filter without a match is not applied, and the filter popup stays open for another choice.
    EXPECT_EQ(ToastText(), "No loose jewel of yours has this extra option.");
    TapAndSettle("Accuracy");  // In place of the attack.
    TapAndSettle("Show");
    EXPECT_THAT(Listed(), ElementsAre(2046));
    EXPECT_EQ(Words("03EquipFilter/Filter_On/Text_EquipOption"), "Accuracy");
    TapAndSettle("BT_Filter_Quit");
    // Leaving the filter brings back all 53 loose jewels.
    EXPECT_EQ(Listed().size(), 53);
}

TEST_F(JewelTabTest, AnElementalAttackPassesForAttackAndTheOwnOptionForNothing) {
    using enum ItemFilterEnum;
    using Type = QFJewelInstance::OptionType;
    // The jewel's own option is attack, yet without an extra option it matches nothing. An extra
    // option of light attack does pass for ATK. MAX as the first option means that there is none.
    const struct {
        Type extra;
        std::vector<ItemFilterEnum> filters;
        int32_t matches, first;
    } cases[] = {{Type::NONE, {ATK}, 0, static_cast<int32_t>(MAX)},
                 {Type::LIGHT_ATTACK, {ATK}, 1, 0},
                 {Type::HIT, {ACCURACY, ATK}, 0, 7},
                 {Type::TURN_HEAL, {HEALLING_OVER_TURN}, 0, static_cast<int32_t>(MAX)}};
    for (const auto& c : cases) {
        QFJewelInstance jewel;
        jewel.rsc_id = 101;  // Raises the attack.
        jewel.powerup_lv = 1;
        jewel.extra_option.type = c.extra;
        EXPECT_EQ(JewelTabPanel::HaveFilterOptionListInJewel(c.filters, &jewel), c.matches)
            << static_cast<int>(c.extra);
        EXPECT_EQ(JewelTabPanel::GetFirstFilterOption(jewel), c.first) << static_cast<int>(c.extra);
    }
}

}  // namespace
}  // namespace gh
