/*
 * Checks how several jewels are merged at one go, first as a bare plan and then through the
 * screens. The first two tests fill the jewel dictionary by hand, let a new planner work on it and
 * compare its plan as one line of text. The last two open the popup, send its plan to the test
 * server and look at jewels, gold, settings and gear afterwards. Within a test the settings object
 * is shared, so a choice stays in force until a later line changes it.
 */
#include <gmock/gmock.h>

#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "features/equipment/EquipmentManager.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/jewels/JewelBatchPowerUpManager.h"
#include "features/jewels/JewelBatchPowerUpUserDataInfo.h"
#include "features/jewels/JewelManager.h"
#include "features/jewels/QFJewelInstance.h"
#include "features/jewels/screens/JewelBatchPowerUpGuidePoupState.h"
#include "features/jewels/screens/JewelBatchPowerUpPopupState.h"
#include "features/jewels/screens/JewelBatchPowerUpResultPopupState.h"
#include "features/jewels/screens/JewelManagePopupState.h"
#include "player/UserData.h"
#include "player/UserDataManager.h"
#include "player/UserStat.h"
#include "support/HeroScreensTest.h"

namespace gh {
namespace {

using testing::HasSubstr;
class JewelBatchTest : public HeroScreensTest {
protected:
    using Color = Jewel::JEWEL_COLOR;
    using Shape = Jewel::JEWEL_SHAPE;

    static auto JewelOf(int64_t id) { return JewelManager::GetJewel(id, kAnyOwner); }
    static JewelBatchPowerUpUserDataInfo& Settings() {
        return *UserDataManager::CurrentUserData()->jewel_batch_powerup_user_info;
    }
    // Reads the planner of the open popup, so the popup must be there; PlanNow() below needs no
    // screen.
    static const JewelBatchInfoManager& Plan() {
        return Game::Popup<JewelBatchPowerUpPopupState>().Planner().jewelBatchInfoManger;
    }

    // Replaces the player's whole jewel dictionary. Ids run on from 1 across the rows, so {{101,
    // 4}, {201, 3}} gives ids 1 to 4 to row 101 and 5 to 7 to row 201.
    static void OwnOnly(std::initializer_list<std::pair<int32_t, int>> rowsAndCounts, int32_t level = 1) {
        auto& jewels = *JewelManager::GetJewelDic(UserStat::MyStat().Userid);
        jewels.Clear();
        int64_t id = 0;
        for (const auto& [row, count] : rowsAndCounts) {
            for (int i = 0; i < count; ++i) {
                const auto jewel = std::make_shared<QFJewelInstance>();
                jewel->id = ++id;
                jewel->rsc_id = row;
                jewel->powerup_lv = level;
                jewels.Add(id, jewel);
            }
        }
    }
    // Such as "4 steps, 3000 gold: 301+3 x1".
    static std::string PlanNow() {
        // A new planner for each call means that nothing but the settings and the owned jewels
        // carries over from one plan to the next.
        JewelBatchPowerUpManager planner;
        planner.inventoryJewelManager.SetInventoryJewel();
        planner.ProcessJewelBatchPowerUpInfo();
        const JewelBatchInfoManager& plan = planner.jewelBatchInfoManger;
        std::string text = Format("{0} steps, {1} gold:", plan.GetCount(), plan.GetCost());
        for (const auto& line : plan.GetCompltedCountInfo())
            text += Format(" {0}+{1} x{2}", line.completedJewel->rsc_id, line.completedJewel->powerup_lv, line.Count);
        return text;
    }
};

TEST_F(JewelBatchTest, PlansFromTheLowestLevelUp) {
    // A step merges a jewel with three others, so 8 of level 1 make 2 of level 2 at 500 gold each.
    OwnOnly({{101, 8}});
    EXPECT_EQ(PlanNow(), "2 steps, 1000 gold: 101+2 x2");
    OwnOnly({{101, 16}});
    // Four steps at 500 gold turn 16 jewels into four of level 2, and a fifth at 1000 merges
    // those: 4 * 500 + 1000 = 3000.
    EXPECT_EQ(PlanNow(), "5 steps, 3000 gold: 101+3 x1") << "The four of level 2 are used up";
    Settings().SetLv(2, 0);
    EXPECT_EQ(PlanNow(), "4 steps, 2000 gold: 101+2 x4");
    Settings().SetLv(2, 2);  // Any number above 0 counts.
    // GetLv() and the planner read the stored number differently: 2 is not "on" for GetLv(), yet
    // the plan again goes up to level 3.
    EXPECT_FALSE(Settings().GetLv(2));
    EXPECT_EQ(PlanNow(), "5 steps, 3000 gold: 101+3 x1");
    // Four of row 101 are enough for one step, the three of row 201 are not. The check on id 4
    // shows that planning leaves the owned jewels as they are.
    OwnOnly({{101, 4}, {201, 3}}, 4);
    Settings().SetLv(4, 1);
    Settings().SetLv(5, 1);
    EXPECT_EQ(PlanNow(), "1 steps, 4000 gold: 101+5 x1");
    EXPECT_EQ(JewelOf(4)->powerup_lv, 4);

    // The limit counts steps: 32 jewels would allow eight at level 1, but the plan stops after 3 *
    // 500 gold.
    Game::RSC().general->jewel_batch_max_count = 3;
    OwnOnly({{101, 16}, {201, 16}});
    EXPECT_EQ(PlanNow(), "3 steps, 1500 gold: 101+2 x3");
}

TEST_F(JewelBatchTest, RaisesTheChosenColourFirstAndUsesUpRainbowJewelsBeforeAllOthers) {
    Settings().SetLv(2, 0);
    // Eight round jewels allow two steps. The two of the chosen colour are the bases, and the
    // other six serve as their materials.
    OwnOnly({{101, 2}, {102, 2}, {103, 4}});
    Settings().SetBatchColorOption(Shape::CIRCLE, Color::SAPPHIRE);
    EXPECT_EQ(PlanNow(), "2 steps, 1000 gold: 102+2 x2");
    Settings().SetBatchColorOption(Shape::CIRCLE, Color::EMPTY);
    EXPECT_EQ(PlanNow(), "0 steps, 0 gold:");

    // Six rainbow jewels are just enough for two bases. Whichever shape may use them gets both
    // steps, as two jewels of a row cannot make a step by themselves.
    OwnOnly({{501, 2}, {606, 6}, {101, 2}});
    Settings().SetBatchColorOption(Shape::CIRCLE, Color::RUBY);
    EXPECT_EQ(PlanNow(), "2 steps, 1000 gold: 501+2 x2");
    Settings().rainbowUseShape = Shape::CIRCLE;
    EXPECT_EQ(PlanNow(), "2 steps, 1000 gold: 101+2 x2");
    Settings().rainbowUseShape = Shape::NONE;
    EXPECT_EQ(PlanNow(), "0 steps, 0 gold:");
}

TEST_F(JewelBatchTest, SendsThePlanAndKeepsWhatTheResultShows) {
    JewelManagePopupState::OnOpen(JewelManagePopupState::JEWEL_MANAGE_STATE_POWERUP, nullptr);
    TapAndSettle("06PowerUp_Many_Button");
    EXPECT_EQ(TopPopup(), JewelBatchPowerUpGuidePoupState::kId);
    TapAndSettle("OK");

    // Each touch changes the plan at once.
    EXPECT_EQ(Plan().GetCost(), 3000);
    TapAndSettle("02Level/List/2");
    EXPECT_EQ(Plan().GetCost(), 2000);
    TapAndSettle("02Level/List/2");
    TapAndSettle("03Choice/List/CIRCLE");
    EXPECT_EQ(Words("03Choice/List/CIRCLE/Text"), "Round: defence");
    TapAndSettle("04Rainbowjewel/List/SQUARE");
    EXPECT_EQ(Settings().rainbowUseShape, Shape::SQUARE);
    // Copied before the request goes out, since the popup's plan may be another one once the
    // jewels have changed.
    const auto results = Plan().GetCompltedCountInfo();
    const int32_t gold = UserStat::MyStat().Gold(), cost = Plan().GetCost();

    TapAndSettle("05AllUpgrade");
    EXPECT_THAT(ScreenText(), HasSubstr(Format("for {0:N0} gold", cost)));
    TapAndSettle("OK");
    EXPECT_EQ(TopPopup(), JewelBatchPowerUpResultPopupState::kId);
    // The back key must not close the result while it is still being shown; two seconds later OK
    // does.
    PressBackKey();
    EXPECT_EQ(TopPopup(), JewelBatchPowerUpResultPopupState::kId) << "The result has yet to be shown";
    RunFor(2);
    EXPECT_EQ(JewelOf(2018)->powerup_lv, 1);
    TapAndSettle("OK");
    EXPECT_EQ(TopPopup(), JewelBatchPowerUpPopupState::kId);
    EXPECT_EQ(UserStat::MyStat().Gold(), gold - cost);
    for (const auto& line : results) {
        // The player may have owned such jewels before, so the count is a lower bound and not an
        // exact number.
        int32_t owned = 0;
        for (const auto& jewel : JewelManager::GetJewelDic(UserStat::MyStat().Userid)->Values())
            owned +=
                jewel->rsc_id == line.completedJewel->rsc_id && jewel->powerup_lv == line.completedJewel->powerup_lv;
        EXPECT_GE(owned, line.Count) << line.completedJewel->rsc_id;
    }

    TapAndSettle("Close_Button");
    EXPECT_EQ(TopPopup(), JewelManagePopupState::kId);
    Restart();
    EXPECT_EQ(Settings().rainbowUseShape, Shape::SQUARE);
    EXPECT_EQ(Settings().GetBatchColorOption(Shape::CIRCLE), Color::SAPPHIRE);
    ExpectSameAfterLogin();
}

// The client has other jewels than the server.
TEST_F(JewelBatchTest, AfterARefusalAllGearIsReadAnewAndStaysWithItsWearers) {
    JewelBatchPowerUpPopupState::OnOpen();
    Settle();
    TapAndSettle("OK");
    server.FailNext("QFReqJewelPowerup", 2801);
    // Kept to prove that the gear is read anew: the hero must hold another object afterwards, not
    // the old one with new values.
    const auto before = Hero(101)->equiped_weapon;
    TapAndSettle("05AllUpgrade");
    TapAndSettle("OK");
    TapAndSettle("OK");
    Settle();
    EXPECT_FALSE(Game::IsStackedSubGameState(JewelBatchPowerUpPopupState::kId));
    const auto weapon = Hero(101)->equiped_weapon;
    EXPECT_NE(weapon, before);
    // New objects need all their links again: the hero's weapon is the one in the manager, its
    // jewel is the one in the dictionary, and it points back to its wearer.
    EXPECT_EQ(weapon, EquipmentManager::GetEquipment(1001, kAnyOwner));
    EXPECT_EQ(weapon->GetJewel(0), JewelOf(2001));
    EXPECT_EQ(weapon->parentUnit.lock(), Hero(101));
    ExpectSameAfterLogin();
}

}  // namespace
}  // namespace gh
