#include "battle/hero/QFUnitInstance.h"
#include "battle/loop/Battle.h"
#include "battle/preview/SkillPreviewPopupState.h"
#include "data/schema/SkillRows.h"
#include "engine/view/Camera.h"
#include "support/PlayerTest.h"
#include "ui/GameUI.h"

namespace gh {
namespace {

using PlayState = SkillPreviewPopupState::SKILL_PLAY_STATE;

TEST(PreviewCastTest, TheDummiesStandSoThatBothSkillsShowTheirReach) {
    const struct {
        int32_t first, second;  // The skills' pictures of their reach; 0 for no skill.
        std::vector<int> places;
    } cases[] = {
        {209, 0, {4}},
        {202, 0, {3, 4, 5}},
        {215, 0, {0, 1, 2, 3, 4, 5}},
        {209, 206, {3, 4, 5, 7}},
        {207, 206, {1, 3, 4, 5, 7}},
        {203, 202, {3, 4, 5}},
        {202, 206, {1, 4, 7}},
        {216, 220, {4}},
    };
    for (const auto& [first, second, places] : cases) {
        const ActiveSkill a{.ui_target_id = first}, b{.ui_target_id = second};
        EXPECT_THAT(PreviewCast::DummyPlaces(&a, second ? &b : nullptr), testing::ElementsAreArray(places)) << first;
    }
}

class SkillPreviewTest : public PlayerTest {
protected:
    static SkillPreviewPopupState& Preview() { return Game::Popup<SkillPreviewPopupState>(); }
    static void Open(int32_t heroRow, int index) {
        QFUnitInstance hero;
        hero.SetRSC_ID(heroRow);
        Preview().OpenSkillPreview(hero, index, false);
    }
    [[nodiscard]] static bool Reaches(PlayState state) {
        return RunUntil([state] { return Preview().PlayState() == state; }, 20);
    }
};

TEST_F(SkillPreviewTest, LoopsAndSwitchesEveryHerosSkillsAndClosesInTheMiddleOfOne) {
    for (int32_t hero = 10001; hero <= 10010; ++hero) {
        SCOPED_TRACE(hero);
        Open(hero, 0);
        ASSERT_TRUE(Reaches(PlayState::FLOW));
        for (int index = 0; ActiveSkill* skill = Preview().HeroUnit().GetRealActiveSkill(index, true); ++index) {
            Tap(Format("RadioBtn_SkillIcon{0}", index + 2));
            ASSERT_TRUE(RunUntil([&] { return Preview().SelectedSkill() == skill; }, 20));
            ASSERT_TRUE(Reaches(PlayState::FINISH) && Reaches(PlayState::FLOW));
            if (index == 1) break;
        }
        RunFor(0.7);
        Tap("Button_Close");
        RunFor(2);
        EXPECT_EQ(Battle::Instance(), nullptr);
    }
}

TEST_F(SkillPreviewTest, GivesTheInputAndTheCameraBackWhenItIsClosedBeforeItBegins) {
    const LayerMask usual = Game::guiCam->cullingMask;
    Open(10001, 1);
    RunFor(0.5);
    ASSERT_TRUE(GameUI::IsLockedInput());

    Preview().Close();
    RunFor(3);

    EXPECT_FALSE(GameUI::IsLockedInput());
    EXPECT_EQ(Game::guiCam->cullingMask, usual);
}

}  // namespace
}  // namespace gh
