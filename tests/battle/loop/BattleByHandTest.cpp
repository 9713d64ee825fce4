#include "app/Game.h"
#include "battle/loop/BattleDisplay.h"
#include "battle/loop/BattleSpeed.h"
#include "battle/loop/PickedUnitPanel.h"
#include "battle/presentation/UnitActor.h"
#include "battle/presentation/hud/BattleHUD.h"
#include "engine/base/Time.h"
#include "engine/controls/Sprite.h"
#include "engine/device/Application.h"
#include "engine/input/Finger.h"
#include "engine/input/Input.h"
#include "engine/view/Camera.h"
#include "engine/words/TextView.h"
#include "player/UserData.h"
#include "player/UserDataManager.h"
#include "support/BattleTest.h"

namespace gh {

namespace {

using enum BATTLE_STATE;

class BattleByHandTest : public BattleTest {
protected:
    static Fighter Caster(std::string name, int place = -1) {
        Fighter caster{.speed = 1, .place = place};
        for (const char* number : {" I", " II", " III"}) {
            caster.skills.push_back(SkillOf(kFrontEnemy, kPlainHit, 200));
            caster.skills.back().field_name = name + number;
        }
        return caster;
    }
    void Wait(const Fighters& heroes, const std::vector<Fighters>& waves = {{{.speed = 1}}}) {
        Begin(heroes, waves);
        SkipToStandby();
    }

    static GameObject& Button(int column, int skill) {
        return TheBattle().ATB.heroPanel.GetFrameTrans(column)->Get(skill == 0 ? "03SkillIcon/01" : "03SkillIcon/02");
    }
    static Vector2 PointOver(const GameObject* place) {
        return Game::fieldCam->WorldToScreenPoint(place->Position() + Vector3{0, 25, 0}).XY();
    }
    static constexpr std::string_view kPrompt = "Tap any skill to begin the fight";
    static bool Reads(std::string_view text) {
        return TextView::DescribeWithPictures().find(text) != std::string::npos;
    }
    static SelectedActiveSkillInfo Chosen() { return TheBattle().ATB.choice.heroSel(); }
};

TEST_F(BattleByHandTest, TheWaveWaitsUntilASkillIsTappedAndASecondTapTakesAChoiceBack) {
    Wait({Caster("Slash"), Caster("Bolt")});
    RunFor(5);
    EXPECT_EQ(TheBattle().state, WAVE_MOVE_STANDBY);
    EXPECT_TRUE(Reads(kPrompt));
    Finger::PressAt({640, 500});  // Bare ground.
    EXPECT_FALSE(Reads(kPrompt));
    Finger::Lift();
    RunFor(0.1);
    EXPECT_TRUE(Reads(kPrompt));

    Finger::Tap(Button(1, 1));
    EXPECT_EQ(Chosen(), SelectedActiveSkillInfo(&Hero(1), 1));
    RunTo(FIGHTING);
    EXPECT_FALSE(Reads(kPrompt));
    EXPECT_EQ(Play(1), Events({"H1 casts 1", "E0 -200"}));
    EXPECT_FALSE(Button(1, 1).Get<Sprite>("Cooltime_S").hidden);
    EXPECT_FALSE(Button(0, 0).Get<Sprite>("Cooltime_G").hidden);

    Finger::Tap(Button(0, 0));
    EXPECT_TRUE(Button(0, 0).FindOptional("SkillReserved"));
    Finger::Tap(Button(0, 0));
    EXPECT_TRUE(Chosen().IsEmpty());
    EXPECT_FALSE(Button(0, 0).FindOptional("SkillReserved"));
}

TEST_F(BattleByHandTest, SkillsThatHaveYetToCoolLookOpenWhileTheirChoiceStartsTheFight) {
    Fighter caster = Caster("Slash");
    for (ActiveSkill& skill : caster.skills) skill.init_coolval = 1;
    category = DUNGEON_CATEGORY::WORLD_RAID;
    Wait({caster}, {{caster}});
    TheBattle().ATB.SetSkillButtonIcons();  // As when a hero is moved.
    EXPECT_TRUE(Button(0, 0).Get<Sprite>("Cooltime_S").hidden);
    const Sprite& enemys = *TheBattle().ATB.enemyPanel.GetCooltime_S_spr(Enemy(0), 0);
    EXPECT_FALSE(enemys.hidden) << "the player can't choose it";
    Build::Grant(*Enemy(0).Unit(),
                 {.apply_value = 1, .apply_pattern = SkillPatternInfo::ACTIVESKILL_COOLTIME_RATE_DOWN});
    Enemy(0).RefreshSkillCoolTimes();
    EXPECT_FLOAT_EQ(enemys.visibleShare, 0.5f) << "one turn of two has passed, no longer of three";
    Finger::Tap(Button(0, 0));
    RunTo(FIGHTING);
    EXPECT_FALSE(Button(0, 0).Get<Sprite>("Cooltime_S").hidden);
}

TEST_F(BattleByHandTest, AHoldOfHalfARealSecondShowsTheSkillAndChoosesNothing) {
    Wait({Caster("Slash")});
    for (const int speed : {1, 3}) {
        TheBattle().speed.SetGameSpeed(speed);
        Finger::Press(Button(0, 1));
        RunFor(0.4);
        EXPECT_FALSE(Reads("Slash II\nCooldown"));
        RunFor(0.4);
        EXPECT_TRUE(Reads("Slash II\nCooldown"));
        Finger::Lift();
        EXPECT_FALSE(Reads("Slash II\nCooldown"));
        EXPECT_EQ(TheBattle().state, WAVE_MOVE_STANDBY);
    }
    Finger::Press(Button(0, 1));
    RunFor(1);
    Button(0, 1).SetActive(false);
    Finger::Lift();
    RunFor(0.1);
    EXPECT_FALSE(Reads("Slash II\nCooldown")) << "the finger has gone, though its button did not see it";
}

TEST_F(BattleByHandTest, DraggingSwapsTwoHeroesWithTheirButtons) {
    for (const bool withMouse : {false, true}) {
        Input::SetMousePresent(withMouse);
        Wait({Caster("Slash", 1), Caster("Bolt", 7)});
        BattleSquadSlot& slasher = Hero(1);
        BattleSquadSlot& bolter = Hero(7);

        Finger::PressAt(PointOver(TheBattle().heroSquad.GetCamp(1)));
        Step(2);
        EXPECT_TRUE(Reads("Slash III"));
        Finger::MoveTo(PointOver(TheBattle().heroSquad.GetCamp(7)), 10);
        Finger::Lift();
        Step();

        EXPECT_FALSE(Reads("Slash III"));
        EXPECT_EQ(&Hero(7), &slasher);
        EXPECT_EQ(slasher.UA()->Object().Position(), TheBattle().heroSquad.GetCamp(7)->Position());
        EXPECT_EQ(bolter.UA()->Object().Position(), TheBattle().heroSquad.GetCamp(1)->Position());
        Finger::Tap(Button(0, 0));
        EXPECT_EQ(Chosen().slot, &bolter);
    }
}

TEST_F(BattleByHandTest, WhoeverIsHeldWhenACallComesIsPutDownAndTheNextTouchCounts) {
    for (const bool withMouse : {false, true}) {
        Input::SetMousePresent(withMouse);
        Wait({Caster("Slash", 1)});
        Finger::PressAt(PointOver(TheBattle().heroSquad.GetCamp(1)));
        Step(2);
        Application::SetPaused(true);
        Application::SetPaused(false);
        Step(2);
        EXPECT_FALSE(Reads("Slash III"));
        PressBackKey();
        Step(2);
        Finger::Tap(Button(0, 0));
        EXPECT_EQ(Chosen().slot, &Hero(1));
    }
}

TEST_F(BattleByHandTest, ASecondFingerPutsDownWhoeverIsDragged) {
    Wait({Caster("Slash", 1)});
    Finger::PressAt(PointOver(TheBattle().heroSquad.GetCamp(1)));
    Step(2);
    EXPECT_TRUE(Reads("Slash III"));
    InputQueue::Press({640, 500}, 1);
    Step(2);
    EXPECT_FALSE(Reads("Slash III"));
}

TEST_F(BattleByHandTest, AnEnemyCanBeReadButNotMoved) {
    Wait({{}}, {{Caster("Bite", 4)}});
    Finger::PressAt(PointOver(TheBattle().enemySquad.GetCamp(4)));
    Finger::MoveTo(PointOver(TheBattle().enemySquad.GetCamp(1)), 5);
    EXPECT_TRUE(Reads("Bite I"));

    Finger::Lift();
    Step();
    EXPECT_TRUE(Enemy(4).IsExistUnit());
    EXPECT_FALSE(TheBattle().picked.selected_UA);
}

TEST_F(BattleByHandTest, SummonsAndASixthHeroHaveNoButtons) {
    Wait({Caster("A"), Caster("B"), Caster("C"), Caster("D"), Caster("E"), Caster("F"), Caster("G")});
    Hero(0).isSummoned = true;
    TheBattle().ATB.SetSkillButtonIcons();
    const SkillPanel& panel = TheBattle().ATB.heroPanel;
    EXPECT_FALSE(panel.GetSkillIconFrameTrans(Hero(0), 0));
    EXPECT_FALSE(panel.GetSkillIconFrameTrans(Hero(1), 2));
    EXPECT_FALSE(panel.GetSkillIconFrameTrans(Hero(6), 0));

    Finger::Tap(Button(0, 1));
    EXPECT_EQ(Chosen(), SelectedActiveSkillInfo(&Hero(1), 1));
    EXPECT_TRUE(Button(0, 1).FindOptional("SkillReserved"));
}

TEST_F(BattleByHandTest, ASkillTappedWhileTheEnemiesFallOpensTheNextWave) {
    Wait({Caster("Slash")}, {{{.hp = 1, .speed = 1}}, {{.speed = 1}}});
    Finger::Tap(Button(0, 0));
    RunTo(ENEMY_DISAPPEARANCE);
    Finger::Tap(Button(0, 1));

    RunTo(FIGHTING);
    EXPECT_EQ(TheBattle().wave_num, 2);
    EXPECT_EQ(Play(1), Events({"H0 casts 1", "E0 -200"}));
}

TEST_F(BattleByHandTest, ARaidShowsTheEnemysSkillsWhichCanOnlyBeRead) {
    category = DUNGEON_CATEGORY::WORLD_RAID;
    Wait({{}}, {{Caster("Bite")}});
    const GameObject& button = *TheBattle().ATB.enemyPanel.GetSkillIconFrameTrans(Enemy(0), 1);

    Finger::Tap(button);
    EXPECT_EQ(TheBattle().state, WAVE_MOVE_STANDBY);
    Finger::Press(button);
    RunFor(0.8);
    EXPECT_TRUE(Reads("Bite II"));
}

TEST_F(BattleByHandTest, ArrowsPointAtSkillsThatHaveBeenReadyForFiveRealSeconds) {
    Fight({Caster("Slash"), Caster("Bolt")}, {{.speed = 1}});
    GiveBuff(Hero(1), 206);  // Silence.
    const auto points = [](int column) {
        return TheBattle().ATB.heroPanel.GetFrameTrans(column)->Get("touchArrow").ActiveSelf();
    };
    RunTo(FIGHTING);

    RunFor(4.8);
    EXPECT_FALSE(points(0));
    RunFor(0.4);
    EXPECT_TRUE(points(0));
    EXPECT_FALSE(points(1));
    Finger::Tap(Button(0, 0));
    EXPECT_FALSE(points(0));
}

TEST_F(BattleByHandTest, ThePauseFreezesTheGaugesAndThePlayersSpeedComesBack) {
    UserDataManager::CurrentUserData()->battle_play_speed.Set(2);
    Fight({{.speed = 10}}, {{.speed = 1}});
    RunTo(FIGHTING);
    RunFor(0.5);

    PressBackKey();
    ASSERT_EQ(TopPopup(), Game::BATTLE_PAUSE_POPUP);
    Step();
    const int32_t gauge = Hero(0).ADDED_ACTION_SPEED();
    RunFor(2);
    EXPECT_GT(gauge, 0);
    EXPECT_EQ(Hero(0).ADDED_ACTION_SPEED(), gauge);

    PressBackKey();
    RunFor(0.2);
    EXPECT_EQ(Time::TimeScale(), Battle::timeScale2X);
    EXPECT_GT(Hero(0).ADDED_ACTION_SPEED(), gauge);
    Play(1);  // With all controls back in their places.
}

TEST_F(BattleByHandTest, AMatchAgainstAPlayerAlsoTellsHowItStarts) {
    category = DUNGEON_CATEGORY::VIRTUAL_PVP;
    Wait({Caster("Slash")});
    EXPECT_TRUE(Reads("Tap any skill to begin the fight."));
    Finger::Tap(Button(0, 0));
    RunTo(FIGHTING);
    EXPECT_FALSE(Reads("Tap any skill to begin the fight."));
}

TEST_F(BattleByHandTest, GivingUpAFriendlyMatchSendsNothingAndLetsTimeRunAgain) {
    category = DUNGEON_CATEGORY::VIRTUAL_PVP;
    Wait({{}});
    Tap("Button_Pause");
    Tap("Give up");
    Tap("OK");
    EXPECT_TRUE(RunUntil([] { return !Battle::Instance(); }));
    EXPECT_EQ(Time::TimeScale(), 1);
    EXPECT_THAT(TakeSentApis(), testing::Each(testing::Not(testing::StartsWith("QFReqBattle"))));
}

}  // namespace

}  // namespace gh
