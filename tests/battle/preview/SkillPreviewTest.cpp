/*
 * Checks the popup that plays a hero's skills in a small battle of its own. One test merely
 * computes where the dummies stand; the others open the popup, run the game until it reports a
 * play state, and look at the squads. A run goes from FLOW to FINISH and then starts over, so
 * waiting for these states in turn follows the loop. Closing must end the battle and give back
 * input, camera mask and objects.
 */
#include "battle/hero/QFUnitInstance.h"
#include "battle/loop/Battle.h"
#include "battle/preview/SkillPreviewPopupState.h"
#include "battle/skills/ActiveSkillSys.h"
#include "battle/squads/BattleSquad.h"
#include "data/schema/GhRSC.h"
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
        // The comparison is ordered, so places must come out ascending and without duplicates: 203
        // with 202 gives 3, 4, 5 once. A second id of 0 is passed as null.
        EXPECT_THAT(PreviewCast::DummyPlaces(&a, second ? &b : nullptr), testing::ElementsAreArray(places)) << first;
    }
}

class SkillPreviewTest : public PlayerTest {
protected:
    static SkillPreviewPopupState& Preview() { return Game::Popup<SkillPreviewPopupState>(); }
    static void Open(int32_t heroRow, int index) {
        // This hero is gone when Open returns, though the preview plays on; tests reach the shown
        // unit through HeroUnit.
        QFUnitInstance hero;
        hero.SetRSC_ID(heroRow);
        Preview().OpenSkillPreview(hero, index, false);
    }
    // False means that the time ran out, so callers must assert on it before they rely on the
    // state.
    [[nodiscard]] static bool Reaches(PlayState state) {
        return RunUntil([state] { return Preview().PlayState() == state; }, 20);
    }
};

TEST_F(SkillPreviewTest, LoopsAndSwitchesEveryHerosSkillsAndClosesInTheMiddleOfOne) {
    constexpr int32_t kFirstEnemy = 20001;
    for (const auto& [hero, row] : Game::RSC().unit->dic) {
        if (hero >= kFirstEnemy || row.active_skill_id_list.empty()) continue;
        SCOPED_TRACE(hero);
        Open(hero, 0);
        ASSERT_TRUE(Reaches(PlayState::FLOW));
        // Ends at the first index without a skill, or after two skills.
        for (int index = 0; ActiveSkill* skill = Preview().HeroUnit().GetRealActiveSkill(index, true); ++index) {
            // The buttons count from 2, so index 0 taps RadioBtn_SkillIcon2.
            Tap(Format("RadioBtn_SkillIcon{0}", index + 2));
            ASSERT_TRUE(RunUntil([&] { return Preview().SelectedSkill() == skill; }, 20));
            // FINISH followed by FLOW proves that the same skill has begun again.
            ASSERT_TRUE(Reaches(PlayState::FINISH) && Reaches(PlayState::FLOW));
            if (index == 1) break;
        }
        // Goes a little way into the new run, so that closing interrupts it.
        RunFor(0.7);
        Tap("Button_Close");
        RunFor(2);
        EXPECT_EQ(Battle::Instance(), nullptr);
    }
}

TEST_F(SkillPreviewTest, EachRunFindsWhatItsSkillNeeds) {
    using namespace ActivePattern;
    constexpr int32_t kSampleHero = 10001, kSampleSkill = 101, kSprig = 20006;
    const auto isRaised = [] { return Preview().HeroSquad().SquadAliveCount() == 2; };
    const auto isAlone = [] { return Preview().HeroSquad().SquadAliveCount() == 1; };
    const auto isBuffed = [] { return Preview().EnemySquad().IsExistBuff(); };
    const auto isBare = [] { return !Preview().EnemySquad().IsExistBuff(); };
    const struct {
        int32_t target, pattern;
        bool (*before)(), (*after)();
    } cases[] = {
        {1160, RESURRECT, isAlone, isRaised},
        {5000, SUMMON, isAlone, isRaised},
        {2047, UNSPELL_ALL_BUFF, isBuffed, isBare},
    };
    // The tables are changed before the popup opens, so that the sample hero has this one skill
    // and its summon brings a single unit to position 0.
    Game::RSC().summon->tDic.Set(kSampleSkill, {{.unit_id = kSprig, .summon_number = 1, .positions = {0}}});
    Game::RSC().unit->dic.Find(kSampleHero)->active_skill_id_list = {kSampleSkill};
    for (const auto& [target, pattern, before, after] : cases) {
        ActiveSkill& skill = *ActiveSkillSys::GetRSC(kSampleSkill);
        skill.activeSkillPatternInfo = {{target, pattern, 50, 100}};
        // Without its buffs, the skill can change the squads through its pattern alone.
        skill.buff1_rsc_id = skill.buff2_rsc_id = 0;
        Open(kSampleHero, 1);
        // Later runs matter most: after a revival two are alive, so the next run must begin with
        // one again or there is nobody to raise.
        for (int run = 0; run < 3; ++run) {
            ASSERT_TRUE(Reaches(PlayState::FLOW));
            EXPECT_TRUE(RunUntil(before, 1)) << pattern << " in run " << run;
            ASSERT_TRUE(Reaches(PlayState::FINISH));
            EXPECT_TRUE(after()) << pattern << " in run " << run;
        }
        Tap("Button_Close");
        RunFor(2);
    }
}

TEST_F(SkillPreviewTest, LeavesNothingBehindWhenItIsClosedBeforeItBegins) {
    const LayerMask usual = Game::guiCam->cullingMask;
    const size_t objects = GameObject::Roots().size();
    Open(10001, 1);
    RunFor(0.5);
    // Input still being locked shows that the preview hasn't begun when it is closed.
    ASSERT_TRUE(GameUI::IsLockedInput());

    Preview().Close();
    RunFor(3);

    EXPECT_FALSE(GameUI::IsLockedInput());
    EXPECT_EQ(Game::guiCam->cullingMask, usual);
    EXPECT_EQ(GameObject::Roots().size(), objects);
}

}  // namespace
}  // namespace gh
