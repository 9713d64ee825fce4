// Somebody who has never played: from the first start on, by touch alone.

#include <gmock/gmock.h>

#include "app/SceneLoadState.h"
#include "battle/loop/Battle.h"
#include "battle/setup/BattleInfo.h"
#include "data/schema/DungeonRows.h"
#include "engine/device/Screen.h"
#include "engine/input/Finger.h"
#include "engine/text/Format.h"
#include "features/parties/screens/PartySelectUIPopupState.h"
#include "features/stages/DungeonDB.h"
#include "features/summons/screens/UnitdetailinfoState.h"
#include "features/tutorials/TutorialManager.h"
#include "features/tutorials/screens/DungeonGuidePopupState.h"
#include "features/tutorials/screens/ExplainPopupState.h"
#include "player/PlayerInfo.h"
#include "player/screens/LevelUpPopupState.h"
#include "player/screens/NicknamePopupState.h"
#include "standin/StandInAccounts.h"
#include "support/AsWritten.h"
#include "support/LessonTest.h"
#include "support/ScreenClips.h"
#include "support/StartupTest.h"

namespace gh {
namespace {

class FirstDaysTest : public StartupTest {
protected:
    FirstDaysTest() { Begin(); }

    // Every second time, the server tells no more than it must.
    void Begin() {
        if (++begun_ % 2 == 1) servers->game.SpeakPlainly(begun_);
        RunToTitle();
        servers->game.WithAccounts([](StandInAccounts& accounts) { accounts.ChooseStartingPoint("new"); });
        Tap(kTouch);
    }

    static bool IsCleared(int stage) {
        return Game::IsStarted() && DungeonDB::Instance().dungeonSet.GetNormalStageByIndex(0, stage)->ClearStage;
    }

    // Does what the screen asks for, and no more.
    void Play(std::string_view goal, const std::function<bool()>& isReached, int mostTouches = 400) {
        for (int touches = 0; !isReached(); ++touches) {
            if (touches > mostTouches) throw Error(Format("The way to {0} is blocked by\n{1}", goal, ScreenText()));
            Touch();
            RunFor(0.5);
            clips_.Read();
        }
    }

    // From the party to the buttons below the victory.
    void FightOn() {
        Tap("Start_Button");
        Play("a victory", [] { return Game::GameState == Game::BATTLE_STATE && CanTap("Next battle"); });
    }

    static void ChooseStage(int32_t id) {
        Tap(OnRowOf(BattleInfo::CurrentDungeon->list.at(id - 101).field_name, "DungeonList"));
        ASSERT_TRUE(RunUntil([] { return Game::Popup<PartySelectUIPopupState>().IsTop(); })) << ScreenText();
        RunFor(1);
    }

    // And nothing comes over it.
    static void ExpectWay(std::string_view button, SUB_GAME_STATE screen) {
        const auto hasCome = [=] { return TopPopup() == screen && !SceneLoadState::IsLoading(); };
        Tap(button);
        EXPECT_TRUE(RunUntil(hasCome, 20)) << button << ": " << ScreenText();
        RunFor(3);
        EXPECT_TRUE(hasCome()) << button << ": " << ScreenText();
    }

    ScreenClips clips_;

private:
    uint32_t begun_ = 0;

    static void Touch() {
        const Battle* battle = Battle::Instance();
        if (Game::Popup<NicknamePopupState>().IsTop()) {
            Tap("01Nickname_User/Text_Field");
            Finger::Type("Mira");
            Tap("01Nickname_User/Button/Button");
        } else if (Game::Popup<DungeonGuidePopupState>().IsTop()) {
            LessonTest::TapPointer();
        } else if (Game::Popup<ExplainPopupState>().IsTop() || Game::Popup<LevelUpPopupState>().IsTop()) {
            Finger::TapAt(Screen::Size() / 2);
        } else if (Game::Popup<UnitdetailinfoState>().IsTop()) {
            Tap("X");
        } else if (CanTap("OK")) {
            Tap("OK");
        } else if (battle && battle->state == BATTLE_STATE::WAVE_MOVE_STANDBY) {
            for (int hero = 1; hero <= 5 && battle->state == BATTLE_STATE::WAVE_MOVE_STANDBY; ++hero)
                Tap(Format("SkillIconFrame_{0:000}/03SkillIcon/01", hero));
        } else if (battle && battle->state == BATTLE_STATE::JUDGE) {
            Finger::TapAt(Screen::Size() / 2);
        }
    }
};

constexpr std::string_view kVillageButton = "Battle/BattleHUD/Normal/ResultUI/Button_Village/02Hero Button";

TEST_F(FirstDaysTest, WhoFollowsTheLessonsWinsTheFirstThreeStagesAndEachButtonThenLeadsWhereItSays) {
    Play("the prologue's fight", [] { return Game::GameState == Game::BATTLE_STATE; });
    Play("the first victory", [] { return IsCleared(0); });
    Play("the second victory", [] { return IsCleared(1); });
    Play("the way to the village", [] { return LessonTest::IsPointingAt(GameObject::FindInScenes(kVillageButton)); });
    EXPECT_FALSE(CanTap("Skip")) << "There is nothing left to skip.";
    Play("a name", [] { return PlayerInfo::username == "Mira"; });
    Play("the third stage", [] { return !LessonTest::IsLedOn() && Game::Popup<PartySelectUIPopupState>().IsTop(); });
    EXPECT_EQ(BattleInfo::CurrentStage->stage_id, 103);
    FightOn();
    EXPECT_TRUE(IsCleared(2));

    ExpectWay("Mail", Game::POST_POPUP_STATE);
    PressBackKey();
    RunFor(1);
    ExpectWay("Next battle", Game::PARTY_SELECT_UI_POPUP_STATE);
    EXPECT_EQ(BattleInfo::CurrentStage->stage_id, 104);
    FightOn();
    ExpectWay("Play again", Game::PARTY_SELECT_UI_POPUP_STATE);
    EXPECT_EQ(BattleInfo::CurrentStage->stage_id, 104);
    FightOn();
    ExpectWay("Hero", Game::HERO_PUB_UI_POPUP_STATE);
    Tap("X");
    RunFor(1);
    ChooseStage(103);
    FightOn();
    ExpectWay("World map", Game::WORLD_MAP_UI_POPUP_STATE);
    ChooseStage(103);
    FightOn();

    // There the day's stamps greet the player, and nothing else.
    ExpectWay("Village", Game::COMBINE_ATTENDANCE_POPUP_STATE);
    Tap("X");
    RunFor(5);
    EXPECT_EQ(TopPopup(), Game::SUB_GAME_STATE_MAX) << ScreenText();
    ExpectAsWritten(clips_.Take());
}

TEST_F(FirstDaysTest, TheLessonsGoOnWhereTheGameWasEnded) {
    const auto endAndBeginAgain = [this] {
        Restart();
        Begin();
    };
    Play("the first victory", [] { return IsCleared(0); });
    endAndBeginAgain();
    Play("the second victory", [] { return IsCleared(1); });
    endAndBeginAgain();
    Play("the question for a name", [] { return Game::Popup<NicknamePopupState>().IsTop(); });
    endAndBeginAgain();
    Play("a name", [] { return PlayerInfo::username == "Mira"; });
    endAndBeginAgain();
    Play("the legend", [] { return TutorialManager::IsTutorialCleared(TutorialType::OneYearEvent); });
    endAndBeginAgain();
    Play("the party", [] { return TutorialManager::IsTutorialCleared(TutorialType::PartyManagement); });
}

}  // namespace
}  // namespace gh
