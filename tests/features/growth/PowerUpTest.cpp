#include <gmock/gmock.h>

#include "data/schema/GhRSC.h"
#include "data/schema/GrowthRows.h"
#include "engine/input/Finger.h"
#include "features/equipment/EquipmentManager.h"
#include "features/growth/GrowthSubTab.h"
#include "features/growth/PowerupMaterialSearch.h"
#include "features/growth/UnitPowerupSettingInfo.h"
#include "features/growth/screens/PowerUpPopupState.h"
#include "features/growth/screens/PowerUpUIPopupState.h"
#include "features/growth/screens/PowerupAutomaticGuide1PopupState.h"
#include "features/growth/screens/PowerupAutomaticGuide2PopupState.h"
#include "features/growth/screens/PowerupAutomaticPopupState.h"
#include "features/growth/screens/UnitDestroyPopupState.h"
#include "features/parties/PartyDB.h"
#include "lobby/VillageUnitManager.h"
#include "player/PlayerInfo.h"
#include "player/UserCommonData.h"
#include "player/UserDataManager.h"
#include "player/UserStat.h"
#include "support/GrowthTest.h"
#include "ui/GameUI.h"

namespace gh {
namespace {

using testing::HasSubstr;

class PowerUpTest : public GrowthTest {
protected:
    using State = PowerUpReterun::MaterialUnitInfo::PowerUpState;

    // 104 and 105 have four stars, and 110, 116 and 125 three: the first succeeds for sure, and they as the server
    // rolls.
    static void Choose(std::initializer_list<int64_t> heroes) {
        OpenTab(GrowthSubTab::kPowerUp);
        TapHeroes(heroes);
    }
    static void Ask(std::string_view answer) {
        TapAndSettle("Powerup_Button");
        TapAndSettle(answer);
    }
    // Sees the result to its end. One mark for each material: succeeded, failed, or not tried.
    static std::string Watch() {
        std::string marks;
        for (const auto& material : Game::Popup<PowerUpUIPopupState>().given.powerupReturn.combine_materialList)
            marks += material.state == State::Success ? '+' : material.state == State::Fail ? '-' : '.';
        RunFor(8);
        return marks;
    }
    using Slot = UnitPowerupSettingInfo::SlotSetting;
    static void SetRules(std::initializer_list<int32_t> slots) {
        auto& rules = *UserDataManager::UnitPowerupSetting().GetTarget(4);
        for (size_t slot = 0; const int32_t quality : slots)
            rules.slotSettingList[slot++] = {.quality = quality, .use_lv1 = true, .except_light_dark_unit = false};
    }
};

TEST_F(PowerUpTest, UsesUpWhatItNeedsUntilTheFirstSuccess) {
    Begin([](StandIn::Player& player) {
        StandIn::OwnedHero& armed = player.heroes.At(105);  // It is also in a party.
        armed.weapon = 1005, armed.rune1 = 3003, armed.card = 4003;
        player.parties.at(1).members[0] = 110;
        player.village_heroes = {110};
    });
    Choose({104});
    EXPECT_TRUE(Entry(104).bTarget && !Entry(105).bBlind && Entry(109).bBlind);
    TapHeroes({105});
    EXPECT_TRUE(IsSeen("Anchor/0/2") && !IsSeen("Anchor/0/3")) << "a weapon, a rune and a card are lost with it";
    TapAndSettle("OK");
    TapHeroes({110, 116});
    EXPECT_EQ(Words("Material_Frame01/Text_num"), "100%");
    EXPECT_EQ(Words("Material_Frame03/Text_num"), "50%");

    const int32_t gold = UserStat::MyStat().Gold();
    TapAndSettle("Powerup_Button");
    EXPECT_EQ(PopupText("InfoText/Text_Money/Text"), "x1,600 ~ x33,600");
    TapAndSettle("One success");
    EXPECT_EQ(Watch(), "+..");
    EXPECT_EQ(PopupText("TrainingDispaly/01Title/Text_Plus"), "+1");
    PressBackKey();
    Settle();
    EXPECT_EQ(UserStat::MyStat().Gold(), gold - 1600);
    EXPECT_TRUE(!Hero(105) && Hero(110) && Hero(116) && Entry(104).bTarget && !Entry(110).bMaterial);
    const Party& story = PartyDB::Instance().partySet.partyList.front();
    EXPECT_TRUE(!story.IsExist(105) && story.partySlotList[0].unit_id == 110) << "who was not needed fights on";
    EXPECT_TRUE(PlayerInfo::villageUnit.IsInVillageUnit(110)) << "and strolls on";
    ExpectSameAfterLogin();
}

TEST_F(PowerUpTest, FailuresMakeTheNextSuccessLikelierAndTheTopEndsIt) {
    Begin([](StandIn::Player& player) { player.heroes.At(104).powerup = 3; });
    Choose({104, 110, 116, 125, 134, 143, 152});
    TapHeroes({161});
    EXPECT_FALSE(Entry(161).bMaterial) << "six are enough";
    TapHeroes({116});
    EXPECT_TRUE(!Entry(116).bMaterial && IsSeen("Material_Frame06/Light"));
    Ask("BT02_YES");
    EXPECT_FALSE(CanTap("ToggleAnim")) << "the show asks for nothing";
    const std::string marks = Watch();
    EXPECT_TRUE(CanTap("ToggleAnim"));
    EXPECT_EQ(std::ranges::count(marks, '+'), 2) << marks;
    EXPECT_EQ(Hero(104)->powerup_lv, 5);
    PressBackKey();
    Settle();
    EXPECT_FALSE(Entry(104).bTarget);
    ExpectSameAfterLogin();
}

TEST_F(PowerUpTest, AtTheTopTheHeroCanBeReviewedOnceForItsKind) {
    Begin([](StandIn::Player& player) { player.heroes.At(132).powerup = 4; });
    Choose({132, 204});
    EXPECT_THAT(ScreenText(), HasSubstr("has six stars itself"));
    TapAndSettle("Yes");
    Ask("One success");
    EXPECT_EQ(Watch(), "+");
    EXPECT_TRUE(CanTap("Grade it"));
    TapAndSettle("Cancel");
    RunFor(2);
    EXPECT_TRUE(IsSeen("05PowerUpResult/03Result_max") && IsSeen("06HeroInfoUI"));
    EXPECT_FALSE(UserDataManager::CommonData().IsReviewUnitByRscId(Hero(132)->rsc_id));
    ExpectSameAfterLogin();
}

TEST_F(PowerUpTest, ARefusalSaysWhyAndCostsNothing) {
    Begin([](StandIn::Player& player) {
        player.purse["gold"] = 12499;
        player.heroes.At(115).locked = true;
    });
    const std::pair<int64_t, std::string_view> cases[] = {
        {115, "ocked"}, {101, "epresent"}, {103, "arena"}, {109, "egend"}, {132, "more stars"}};
    Choose({140});
    for (const auto& [material, reason] : cases) {
        TapHeroes({material});
        EXPECT_THAT(ToastText(), HasSubstr(reason));
        EXPECT_TRUE(Entry(material).bBlind && !Entry(material).bMaterial);
        GameUI::HideToastPopup();
    }
    TapAndSettle("Powerup_Button");
    EXPECT_THAT(ToastText(), HasSubstr("used up"));
    TapHeroes({110});
    TapAndSettle("Powerup_Button");
    EXPECT_THAT(ScreenText(), HasSubstr("not have enough gold"));
    TapAndSettle("No");
    EXPECT_EQ(TopPopup(), HeroPubUIPopupState::kId);
    ExpectSameAfterLogin();
}

TEST_F(PowerUpTest, TheHallClosesWhenTheServerRefuses) {
    Choose({104, 110});
    server.FailNext("QFReqUnitPowerup", 1231);
    Ask("One success");
    if (ErrorDialogText()) ConfirmErrorDialog();
    Settle();
    EXPECT_FALSE(Hall().IsOpen() || GameUI::IsLockedInput());
    EXPECT_TRUE(Hero(110));
    Choose({104});
    EXPECT_TRUE(Entry(104).bTarget);
}

TEST_F(PowerUpTest, APartyNoticeLeavesTheTabInCharge) {
    Choose({104});
    Hall().UpdatePartyDB();
    TapHeroes({110});
    EXPECT_TRUE(Entry(104).bTarget && Entry(110).bMaterial);
}

// --- The automatic run

TEST_F(PowerUpTest, ARunGoesOnByItselfUntilTheHeroIsFullyPoweredUp) {
    Choose({104, 110});
    SetRules({3, 3});
    TapAndSettle("PowerupAuto_Button");
    EXPECT_THAT(ScreenText(), HasSubstr("Automatic power-up"));
    TapAndSettle("BT02_YES");
    ASSERT_TRUE(RunUntil([] { return TopPopup() == PowerUpPopupState::kId; }, 20));
    Finger::PressAt({3, 3});
    RunFor(10);
    EXPECT_EQ(TopPopup(), PowerUpPopupState::kId);
    Finger::Lift();
    int runs = 1;
    for (; runs < 30 && Hero(104)->powerup_lv < 5; ++runs) {
        ASSERT_TRUE(RunUntil([] { return TopPopup() == PowerUpPopupState::kId; }, 20)) << ScreenText();
        EXPECT_TRUE(IsSeen("BT_2Button/BT02_one"));
        ASSERT_TRUE(RunUntil([] { return TopPopup() == PowerUpUIPopupState::kId; }, 20));
    }
    EXPECT_GE(runs, 5);
    RunFor(20);
    EXPECT_EQ(TopPopup(), PowerUpUIPopupState::kId);
    EXPECT_FALSE(IsSeen("08Automatic_Button"));
    ExpectSameAfterLogin();
}

TEST_F(PowerUpTest, ARunEndsHoweverThePlayerLeavesIt) {
    const struct {
        std::string_view way;
        int64_t byHand;
        std::function<void()> leave;
    } cases[] = {
        {"cancel", 215, [] { TapAndSettle("BT_2Button/BT01_NO"); }},
        {"the back key", 206, [] { PressBackKey(); }},
        {"stop, and cancel", 197,
         [] {
             TapAndSettle("BT_2Button/BT02_one");
             RunFor(5);
             TapAndSettle("BT_3Button/BT01_NO");
         }},
        {"a double tap on stop where one success comes up, and cancel", 188,
         [] {
             constexpr Vector2 kBesideTheMiddle{-50, 0};
             RunFor(1.2);
             const Vector2 stop = Finger::PointOf(Game::Popup<PowerUpPopupState>().Get("BT_2Button/BT02_one"));
             for (int tap = 0; tap < 2; ++tap) Finger::TapAt(stop + kBesideTheMiddle), RunFor(0.2);
             TapAndSettle("BT_3Button/BT01_NO");
         }},
    };
    for (const auto& [way, byHand, leave] : cases) {
        SCOPED_TRACE(way);
        Restart();
        EnterVillage();
        Choose({104});
        SetRules({3});
        TapAndSettle("PowerupAuto_Button");
        TapAndSettle("BT02_YES");
        ASSERT_TRUE(RunUntil([] { return TopPopup() == PowerUpPopupState::kId; }, 20));
        leave();
        Settle();
        RunFor(5);
        EXPECT_EQ(TopPopup(), HeroPubUIPopupState::kId);
        // By hand, it takes whom the player has chosen.
        TapHeroes({byHand});
        Ask("One success");
        EXPECT_FALSE(Hero(byHand));
    }
}

TEST_F(PowerUpTest, ASuccessCanEndTheRunWhichIsThenOfferedAgain) {
    Choose({104});
    SetRules({4});
    UserDataManager::UnitPowerupSetting().GetTarget(4)->slotSettingList[0].use_lv2_lv29 = true;
    TapAndSettle("PowerupAuto_Button");
    TapAndSettle("One success");
    EXPECT_EQ(Watch(), "+");
    TapAndSettle("08Automatic_Button");
    EXPECT_EQ(TopPopup(), PowerUpPopupState::kId);
    EXPECT_TRUE(IsSeen("BT_3Button/BT03_one")) << "a new run asks first";
}

TEST_F(PowerUpTest, AfterFailuresTheLastRuleFillsEverySlot) {
    Choose({104});
    SetRules({3, 3});
    TapAndSettle("PowerupAuto_Button");
    const auto offered = [] {
        std::vector<int64_t> ids;
        for (const auto& hero : Game::Popup<PowerUpPopupState>().given.materials) {
            if (hero) ids.push_back(hero->id);
        }
        return ids;
    };
    const auto outcome = [&](std::string_view outcomes) {
        Script("QFReqUnitPowerup",
               Format(R"({{"original_unit_id": 104, "material_unit_id_list": [{0}, {1}], "first_sucess_break": 0,
                          "powerup_unit": {{"unit_id": 104, "powerup_lv": 0, "powerup_bonus_rate": 0}},
                          "combine_break_info": 0, "combine_state_list": {2}, "deleted_goods_list": []}})",
                      offered()[0], offered()[1], outcomes));
    };
    ASSERT_EQ(offered().size(), 2u);
    outcome("[0, 0]");
    TapAndSettle("BT02_YES");
    ASSERT_TRUE(RunUntil([] { return TopPopup() == PowerUpPopupState::kId; }, 20));
    ASSERT_EQ(offered().size(), 6u);
    outcome("[0, 1]");
    ASSERT_TRUE(RunUntil([] { return TopPopup() == PowerUpUIPopupState::kId; }, 20));
    ASSERT_TRUE(RunUntil([] { return TopPopup() == PowerUpPopupState::kId; }, 20));
    EXPECT_EQ(offered().size(), 2u) << "a success ends that";
}

// --- Its rules

TEST_F(PowerUpTest, ARulePicksTheLeastGrownWhoFitIt) {
    constexpr int64_t kGrown = 111, kNew = 203, kYoung = 142, kPoweredUp = 135, kBlessed = 117, kArmed = 106;
    for (const auto& hero : UnitManager::GetUnitDic(UserStat::MyStat().Userid)->Values()) hero->quality_now = 4;
    for (const int64_t id : {kGrown, kNew, kYoung, kPoweredUp, kBlessed, kArmed}) Hero(id)->quality_now = 1;
    Hero(kBlessed)->SetBless_Cnt(1);
    Hero(kArmed)->equiped_weapon = EquipmentManager::GetEquipment(1005, kAnyOwner);
    const struct {
        Slot rule;
        std::vector<int64_t> found;
    } cases[] = {
        {{.quality = 1}, {kGrown}},
        {{.quality = 1, .use_lv1 = true, .use_lv2_lv29 = true}, {kGrown, kNew, kYoung}},
        {{.quality = 1, .use_lv2_lv29 = true, .use_lv30 = false, .use_poweruped_unit = true, .use_blessed_unit = true},
         {kBlessed, kYoung, kPoweredUp}},
        {{.quality = 0, .use_lv1 = true}, {}},
    };
    for (const auto& given : cases) {
        std::vector<int64_t> found;
        for (const auto& hero : PowerupMaterialSearch(*Hero(104)).FillAll(given.rule)) {
            if (hero) found.push_back(hero->id);
        }
        EXPECT_EQ(found, given.found);
    }
}

TEST_F(PowerUpTest, RulesHoldOnceTheyAreApplied) {
    Choose({104});
    TapAndSettle("Setting_Button");
    EXPECT_EQ(TopPopup(), PowerupAutomaticGuide1PopupState::kId);
    TapAndSettle("Next");
    EXPECT_EQ(TopPopup(), PowerupAutomaticGuide2PopupState::kId);
    TapAndSettle("06Button/Btn_OK");

    auto& settings = UserDataManager::UnitPowerupSetting();
    const auto editSecondSlot = [&] {
        TapAndSettle("Material_Frame02");
        TapAndSettle("01Grade/5/List_default");
        EXPECT_EQ(settings.GetTarget(4)->GetSlot(2)->quality, 0) << "a material has no more stars than the hero";
        TapAndSettle("01Grade/3/List_default");
        TapAndSettle("Option01-3/ToggleBtn");
        EXPECT_TRUE(settings.GetTarget(4)->GetSlot(2)->use_lv30) << "one of the levels stays";
    };
    editSecondSlot();
    TapAndSettle("Popup_PowerUp_Automatic/Close_Button");
    EXPECT_FALSE(settings.GetTarget(4)->IsExistData()) << "the account has never stored any";

    TapAndSettle("Setting_Button");
    EXPECT_EQ(TopPopup(), PowerupAutomaticPopupState::kId) << "the guide comes once";
    editSecondSlot();
    TapAndSettle("Apply");
    TapAndSettle("Popup_PowerUp_Automatic/Close_Button");
    EXPECT_EQ(settings.GetTarget(4)->GetSlot(2)->quality, 3);
    Restart();
    EXPECT_EQ(UserDataManager::UnitPowerupSetting().GetTarget(4)->GetSlot(2)->quality, 3);
}

}  // namespace
}  // namespace gh
