#include <gmock/gmock.h>

#include "features/growth/GrowthSubTab.h"
#include "features/growth/SkillEnhancement.h"
#include "features/growth/requests/QFReqUnitSkillPowerup.h"
#include "features/growth/screens/SkillEnhanceAddPopupState.h"
#include "features/growth/screens/SkillEnhanceDisplayPopupState.h"
#include "features/growth/screens/SkillEnhancePopupState.h"
#include "features/growth/screens/SkillUpgradeDisplayPopupState.h"
#include "features/growth/screens/UnitDestroyPopupState.h"
#include "player/UserStat.h"
#include "support/GrowthTest.h"
#include "ui/GameUI.h"

namespace gh {
namespace {

using testing::HasSubstr;

class SkillGrowthTest : public GrowthTest {};

// 204 has an active skill that can awaken, and 154 a passive one.
TEST_F(SkillGrowthTest, ASkillAwakensAndThatCanBeTakenBack) {
    for (const int64_t target : {204, 154}) {
        SCOPED_TRACE(target);
        const int32_t gold = UserStat::MyStat().Gold();
        OpenTab(GrowthSubTab::kSkillPowerUp);
        TapHeroes({target});
        const std::string awakened = Words("InfoBox/01Text_SkillName");
        TapAndSettle("02Info/Skill_1");
        const std::string natural = Words("InfoBox/01Text_SkillName");
        EXPECT_NE(natural, awakened);
        const int64_t materials[] = {target == 204 ? 132 : 133, target == 204 ? 157 : 156};
        TapHeroes({materials[0]});
        TapAndSettle("Powerup_Button");
        ASSERT_EQ(TopPopup(), SkillUpgradeDisplayPopupState::kId) << ScreenText();
        EXPECT_EQ(Words("Text_SkillName"), awakened);
        RunFor(1);
        PressBackKey();
        EXPECT_EQ(TopPopup(), SkillUpgradeDisplayPopupState::kId) << "it is there to be read";
        RunFor(3);
        PressBackKey();
        Settle();
        EXPECT_TRUE(Hero(target)->IsAdvanced() && !Hero(materials[0]));
        EXPECT_EQ(UserStat::MyStat().Gold(), gold - 200000);

        TapAndSettle("07SkillPowerUpSwitch/SwitchButton");
        TapHeroes({target, materials[1]});
        TapAndSettle("Powerup_Button");
        ASSERT_EQ(TopPopup(), SkillUpgradeDisplayPopupState::kId) << ScreenText();
        EXPECT_EQ(Words("Text_SkillName"), natural);
        RunFor(4);
        PressBackKey();
        Settle();
        EXPECT_FALSE(Hero(target)->IsAdvanced() || Hero(materials[1]));
        PressBackKey();
        Settle();
    }
    ExpectSameAfterLogin();
}

// 217 is a legend at its highest level, 162 of its kind with a star less.
TEST_F(SkillGrowthTest, AnEnhancementLeavesPointsThatCanBeBought) {
    OpenTab(GrowthSubTab::kSkillEnhance);
    TapHeroes({217, 162});
    EXPECT_THAT(Words("Skill_1/Text2"), HasSubstr("up to +15%"));
    const int32_t gold = UserStat::MyStat().Gold();
    TapAndSettle("Powerup_Button");
    ASSERT_EQ(TopPopup(), SkillEnhancePopupState::kId);
    TapAndSettle("Popup/BT01_Yes");
    ASSERT_EQ(TopPopup(), SkillEnhanceDisplayPopupState::kId) << ScreenText();
    const SkillGain skill = Game::Popup<SkillEnhanceDisplayPopupState>().given;
    EXPECT_EQ(skill.gain + skill.open, 15);
    EXPECT_EQ(Hero(217)->enhancedActiveSkill.GetValue(skill.order), skill.gain);
    EXPECT_EQ(UserStat::MyStat().Gold(), gold - 50000);
    RunFor(1);

    ASSERT_GE(skill.open, 2);
    TapAndSettle("BT_Revise");
    ASSERT_EQ(TopPopup(), SkillEnhanceAddPopupState::kId);
    TapAndSettle("ValueChange/More");
    EXPECT_EQ(Words("ValueChange/Amount"), "+2%");
    TapAndSettle("Popup/BT01_Yes");
    TapAndSettle("Yes");
    ASSERT_EQ(TopPopup(), SkillEnhanceDisplayPopupState::kId) << ScreenText();
    EXPECT_EQ(Game::Popup<SkillEnhanceDisplayPopupState>().given.gain, 2);
    EXPECT_EQ(Game::Popup<SkillEnhanceDisplayPopupState>().given.open, skill.open - 2);
    EXPECT_EQ(Hero(217)->enhancedActiveSkill.GetValue(skill.order), skill.gain + 2);
    EXPECT_EQ(UserStat::MyStat().Gold(), gold - 50000 - SkillEnhancement::PriceOf(2));
    TapAndSettle("BT_OK");
    EXPECT_FALSE(Hero(162) || Entry(217).bTarget);
    ExpectSameAfterLogin();
}

TEST_F(SkillGrowthTest, OfSeveralGainsTheFirstSkillsLastIsShown) {
    for (const int32_t other : {101, 100}) {
        SCOPED_TRACE(other);
        Game::ClearSubGameState();
        Hero(217)->SetExtra_Skill1_Rate(10);
        Script("QFReqUnitSkillPowerupRevision", Format(R"({{"unit_id": 217, "powerup_unit": {{
                          "extra_option1_type": {0}, "extra_option1_capacity": 15, "extra_option1_revision": 3,
                          "extra_option2_type": 100, "extra_option2_capacity": 17, "extra_option2_revision": 1}}}})",
                                                       other));
        Send<QFReqUnitSkillPowerupRevision>(217, 100, 1);
        Settle();
        ASSERT_EQ(TopPopup(), SkillEnhanceDisplayPopupState::kId);
        const SkillGain& shown = Game::Popup<SkillEnhanceDisplayPopupState>().given;
        EXPECT_EQ(shown.order, 0);
        EXPECT_EQ(shown.gain, other == 100 ? 2 : 7);
        EXPECT_EQ(shown.open, 1);
    }
}

TEST_F(SkillGrowthTest, TheChanceEndsAtAHundred) {
    Hero(217)->SetExtra_Skill1_Rate(95);
    Hero(217)->SetExtra_Skill2_Rate(100);
    EXPECT_EQ(SkillEnhancement::MostGain(*Hero(217), Hero(199).get(), 0), 5);
    EXPECT_EQ(SkillEnhancement::MostGain(*Hero(217), Hero(199).get(), 1), 0);
    EXPECT_EQ(SkillEnhancement::MostGain(*Hero(217), nullptr, 0), 0);
    EXPECT_THAT(SkillEnhancement::ChanceText(*Hero(217), Hero(199).get(), 1), HasSubstr("highest"));
}

}  // namespace
}  // namespace gh
