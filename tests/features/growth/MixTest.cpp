#include <gmock/gmock.h>

#include "features/growth/GrowthSubTab.h"
#include "features/growth/screens/MixCheckPopupState.h"
#include "features/growth/screens/UnitDestroyPopupState.h"
#include "features/summons/screens/ClassUpUIPopupState.h"
#include "features/summons/screens/UnitdetailinfoState.h"
#include "player/UserStat.h"
#include "support/GrowthTest.h"
#include "ui/GameUI.h"

namespace gh {
namespace {

using testing::HasSubstr;

// 176, 187, 191 and 218 have four stars and are fully grown; 113 is a monster that brings anybody to six.
class MixTest : public GrowthTest {};

TEST_F(MixTest, ShowsWhatComesOfItAndThenMakesIt) {
    Begin([](StandIn::Player& player) { player.village_heroes = {176, 104}; });
    const struct {
        int32_t subTab;
        int64_t target, material;
        std::string_view grade;
        int32_t quality, level, cost;
        bool staysSame;
    } cases[] = {{GrowthSubTab::kMix, 176, 187, "5 ★", 5, 1, 32000, true},
                 {GrowthSubTab::kMix, 104, 113, "6 ★", 6, 30, 50000, true},
                 {GrowthSubTab::kMixRandom, 191, 218, "5 ★", 5, 1, 16000, false}};
    for (const auto& mix : cases) {
        SCOPED_TRACE(mix.material);
        OpenTab(mix.subTab);
        EXPECT_EQ(Words("02NewHero/Title/Text"), "? ★");
        TapHeroes({mix.target, mix.material});
        EXPECT_EQ(Words("02NewHero/Title/Text"), mix.grade);
        const int32_t gold = UserStat::MyStat().Gold();
        TapAndSettle("Mix_Button");
        EXPECT_EQ(Game::Popup<UnitDestroyPopupState>().given.items.size(), mix.staysSame ? 1u : 2u);
        EXPECT_EQ(PopupText("Popup/Asset/Text_Money/Text"), Format("x{0:N0}", mix.cost));
        TapAndSettle("OK");
        ASSERT_EQ(TopPopup(), ClassUpUIPopupState::kId);
        const auto hero = Game::Popup<ClassUpUIPopupState>().given.m_resultUnit;
        PressBackKey();
        Settle();
        EXPECT_EQ(TopPopup(), UnitdetailinfoState::kId);
        EXPECT_EQ(IsSeen("Result_max"), mix.level == 30);
        EXPECT_EQ(hero, Hero(hero->id));
        EXPECT_EQ(hero->id == mix.target, mix.staysSame);
        EXPECT_EQ(hero->quality_now, mix.quality);
        EXPECT_EQ(hero->lv, mix.level);
        EXPECT_FALSE(Hero(mix.material));
        EXPECT_EQ(UserStat::MyStat().Gold(), gold - mix.cost);
        PressBackKey();
        Settle();
        EXPECT_FALSE(Entry(hero->id).bTarget);
        PressBackKey();
        Settle();
        if (mix.staysSame)
            EXPECT_THAT(ScreenText(), HasSubstr(Format("Lv.{0} {1}", mix.level, hero->Row().field_name)));
    }
    ExpectSameAfterLogin();
}

TEST_F(MixTest, ARefusalSaysWhy) {
    const struct {
        int32_t subTab;
        int64_t target, other;
        std::string_view reason;
    } cases[] = {{GrowthSubTab::kMix, 176, 132, "as many stars"},
                 {GrowthSubTab::kMix, 104, 187, "fully grown"},
                 {GrowthSubTab::kMix, 0, 132, "all its stars"},
                 {GrowthSubTab::kMixRandom, 0, 104, "highest level"},
                 {GrowthSubTab::kMixRandom, 176, 113, "Glimmer Bloom"}};
    for (const auto& [subTab, target, other, reason] : cases) {
        SCOPED_TRACE(other);
        OpenTab(subTab);
        if (target) TapHeroes({target});
        TapHeroes({other});
        EXPECT_THAT(ToastText(), HasSubstr(reason));
        EXPECT_FALSE(Entry(other).bMaterial || Entry(other).bTarget);
        EXPECT_TRUE(Entry(other).bBlind);
        GameUI::HideToastPopup();
        PressBackKey();
        Settle();
    }
}

TEST_F(MixTest, TheCheckRunsWhatItWasGiven) {
    bool isMixed = false;
    Game::Push<MixCheckPopupState>({.bMix = true, .onCallBack = [&] { isMixed = true; }});
    EXPECT_THAT(ScreenText(), HasSubstr("random"));
    TapAndSettle("Cancel");
    EXPECT_FALSE(isMixed);
    Game::Push<MixCheckPopupState>({.onCallBack = [&] { isMixed = true; }});
    TapAndSettle("OK");
    EXPECT_TRUE(isMixed);
}

}  // namespace
}  // namespace gh
