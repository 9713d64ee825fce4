// Battles of the sample, fought by the seasoned player's party and judged by the stand-in server.

#include <gmock/gmock.h>

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "battle/loop/BattleQueries.h"
#include "battle/presentation/hud/BattleHUD.h"
#include "battle/preview/SkillPreviewPopupState.h"
#include "battle/result/BattleResult.h"
#include "battle/squads/BattleLogManager.h"
#include "battle/squads/BattleSquad.h"
#include "engine/base/Random.h"
#include "engine/base/Time.h"
#include "engine/controls/SpriteText.h"
#include "engine/input/Finger.h"
#include "engine/view/Camera.h"
#include "features/heroes/screens/HeroPubUIPopupState.h"
#include "features/pets/QFPetActor.h"
#include "features/pets/QFPetBattle.h"
#include "player/UserStat.h"
#include "standin/rules/Battles.h"
#include "support/AsWritten.h"
#include "support/ScreenClips.h"
#include "support/StageTest.h"

namespace gh {

namespace {

using enum BATTLE_STATE;

// Empties party 1 and puts a newly granted summoner in its middle place. Grant returns the id that
// the party list stores, which is not the unit number 10006.
void LeaveOnlyASummoner(StandIn::Player& player) {
    constexpr int32_t kSummoner = 10006;
    std::ranges::fill(player.parties[1].members, 0);
    player.parties[1].members[4] = player.Grant({QFGoodsType::Type::UNIT_APPOINT, 1, kSummoner});
}

class WholeBattleTest : public StageTest {
protected:
    WholeBattleTest() : StageTest("seasoned") {}

    // Taking the list also empties it, so each call counts the finishes since the previous one.
    // The prefix covers the finishes of all kinds of battle.
    auto FinishesSent() {
        return std::ranges::count_if(TakeSentApis(), [](auto& api) { return api.starts_with("QFReqBattleFinish"); });
    }

    // The heroes' and enemies' hit points at each change, up to the judgement.
    std::vector<std::vector<int32_t>> FightOut(int32_t stageId) {
        // The fixed seed makes two fights of one stage comparable blow by blow.
        Random::Seed(3);
        StartStage(stageId);
        PlayByItself();
        std::vector<std::vector<int32_t>> course;
        // Runs at every check, so the screen is read throughout the fight, while the hit points
        // are stored only when one of them has changed. Heroes come first in each row, then
        // enemies, in the order of their slots.
        const auto note = [&] {
            std::vector<int32_t> now;
            for (const BattleSquad* squad : {&TheBattle().heroSquad, &TheBattle().enemySquad})
                std::ranges::transform(squad->squad, std::back_inserter(now), &BattleSquadSlot::HP);
            if (course.empty() || course.back() != now) course.push_back(now);
            clips_.Read();
            return TheBattle().state == JUDGE;
        };
        EXPECT_TRUE(RunUntil(note, 600)) << "state " << static_cast<int>(TheBattle().state);
        return course;
    }

    ScreenClips clips_;
};

class BossDungeonTest : public WholeBattleTest, public testing::WithParamInterface<int32_t> {};

TEST_P(BossDungeonTest, IsWonBlowByBlowAndWaitsForATap) {
    ChangePlayer([](StandIn::Player& player) {
        for (const int64_t id : {101, 102, 103, 104, 105}) player.heroes.At(id).level = 60;
        // Floors are kept under the stage number without its last two digits: 110310 is floor 10
        // of 1103, so nine floors must already be done.
        player.Of<StandIn::Battles>().floors[1103] = 9;
    });
    FightOut(GetParam());
    EXPECT_EQ(TheBattle().result.winner, 1);
    EXPECT_EQ(FinishesSent(), 1);
    RunFor(5);
    EXPECT_THAT(ScreenTexts(), testing::Contains("Tap to go on"));
    Finger::TapAt({400, 500});
    RunTo(RESULT, 1);
    ExpectAsWritten(clips_.Take());
}

// The pet, rune, myth and advance dungeons, and the last floor of the hell tower.
INSTANTIATE_TEST_SUITE_P(, BossDungeonTest, testing::Values(130101, 140101, 230101, 170101, 110310),
                         testing::PrintToStringParamName());

// No winner is expected. The check is the limit inside FightOut, which fails if a party that deals
// little damage has not reached the judgement by then.
TEST_F(WholeBattleTest, DefendersAndHealersFightNoBossForHours) {
    constexpr int64_t kParty[] = {103, 182, 145, 169, 107};
    for (const auto& [stage, level] : {std::pair{130103, 1}, {170101, 30}, {230101, 30}}) {
        ChangePlayer([=](StandIn::Player& player) {
            std::ranges::fill(player.parties[1].members, 0);
            std::ranges::copy(kParty, player.parties[1].members.begin());
            for (const int64_t id : kParty) {
                player.heroes.At(id).quality = 5;
                player.SetLevel(player.heroes.At(id), level);
            }
            player.Of<StandIn::Battles>().floors[stage / 100] = 2;
        });
        SCOPED_TRACE(stage);
        FightOut(stage);
    }
}

TEST_F(WholeBattleTest, GivingUpInMidActionIsSentOnceAndTheNextBattleIsUndisturbed) {
    StartStage(101);
    PlayByItself();
    // An unfinished log means that an action is being played at this moment, which is the case the
    // give-up has to cut off.
    ASSERT_TRUE(RunUntil([] { return TheBattle().state == FIGHTING && !TheBattle().logManager.IsFinished(); }, 60));
    Tap("Button_Pause");
    Tap("Give up");
    // Keeps the answer away long enough for the back key to arrive while the request is still out.
    server.SetDelay(1);
    Tap("Leave");
    PressBackKey();
    AwaitVillage();
    server.SetDelay(0);
    EXPECT_EQ(FinishesSent(), 1);

    // This fight follows the give-up directly, the one at the end follows an ordinary finish and a
    // pause. With the same seed they must match, so anything left over from the broken-off battle
    // would show as a difference.
    const auto rightAfter = FightOut(101);
    EXPECT_EQ(TheBattle().result.winner, 1);
    EXPECT_EQ(FinishesSent(), 1);
    TheBattle().BattleEnd();
    AwaitVillage();
    RunFor(10);
    EXPECT_EQ(FightOut(101), rightAfter);
}

TEST_F(WholeBattleTest, ASummonersCreatureDoesNotStayAmongTheHeroesAfterAGiveUp) {
    ChangePlayer(LeaveOnlyASummoner);
    StartStage(101);
    RunTo(WAVE_MOVE_STANDBY, 30);
    Tap("Button_Pause");
    Tap("Give up");
    Tap("Leave");
    AwaitVillage();
    ExpectSameAfterLogin();
}

TEST_F(WholeBattleTest, ACreatureThatStillStandsAtTheWinGainsNothingAndHoldsNothingUp) {
    ChangePlayer(LeaveOnlyASummoner);
    StartStage(101);
    PlayByItself();
    const auto hasSummoned = [] {
        return std::ranges::any_of(TheBattle().heroSquad.Occupied(), &BattleSquadSlot::isSummoned);
    };
    // Refills both sides at each check, so that neither can fall before the summoner has called
    // his creature.
    const auto keepAllAlive = [&] {
        for (BattleSquadSlot* slot : TheBattle().queries.Occupied()) slot->SetHP_DIR(slot->MAX_HP());
        return hasSummoned();
    };
    ASSERT_TRUE(RunUntil(keepAllAlive, 120)) << ScreenText();
    WinByForce();
    // Without a creature still standing after the win, the rest would prove nothing.
    ASSERT_TRUE(hasSummoned());
    ShowWholeResult();
    ExpectSameAfterLogin();
}

TEST_F(WholeBattleTest, AGiveUpThatGetsNoAnswerIsAskedAgainOverThePause) {
    StartStage(101);
    RunTo(WAVE_MOVE_STANDBY, 30);
    Tap("Button_Pause");
    Tap("Give up");
    // Armed after the question is open, so that it strikes the request sent by Leave.
    server.BreakNext(StandInGameServer::Mishap::CutShort);
    Tap("Leave");
    ASSERT_TRUE(RunUntil([] { return ErrorDialogText().has_value(); }, 60));
    ConfirmErrorDialog();
    AwaitVillage();
    // The pause must not outlive the battle, even though the first request failed.
    EXPECT_EQ(Time::TimeScale(), 1);
    ExpectSameAfterLogin();
}

TEST_F(WholeBattleTest, TheAdviceOnGearOpensTheHallWithItsWearerAndComesBackToTheLoss) {
    StartStage(150101);
    LoseByForce();
    RunTo(JUDGE, 5);
    RunFor(2);
    ExpectAsWritten(clips_.Take());
    Tap("Buttons/Hero05");
    RunFor(1);
    ASSERT_EQ(TopPopup(), Game::HERO_PUB_UI_POPUP_STATE);
    const auto wearer = Game::Popup<HeroPubUIPopupState>().SelectedUnit();
    // The hero shown in the hall must be one of those who fought.
    EXPECT_TRUE(wearer && TheBattle().heroSquad.GetSlot(wearer->id));
    // A skill preview is refused while the lost battle still exists, and the toast says so.
    Game::Popup<SkillPreviewPopupState>().OpenSkillPreview(*wearer, 1, false);
    EXPECT_THAT(ToastText(), testing::HasSubstr("back in the village"));

    Tap("X");  // Of the piece that lies open over the hall.
    Tap("X");
    RunFor(1);
    EXPECT_FALSE(CanTap("GoldGroup/Button"));
    EXPECT_EQ(TheBattle().state, JUDGE);
    EXPECT_TRUE(CanTap("Buttons/Hero05"));
}

// The points change during the battle, and the label has to follow without being told.
TEST_F(WholeBattleTest, TheRepeatButtonFollowsThePlayersPoints) {
    StartStage(101);
    UserStat::MyStat().SetAutoPlayP(12);
    RunFor(2);
    EXPECT_EQ(TheBattle().hud.txtAutoRepeatP->Text(), "12/100");
}

TEST_F(WholeBattleTest, APetTellsItsBuffsWhileItIsHeld) {
    StartStage(101);
    RunTo(WAVE_MOVE_STANDBY, 30);
    const GameObject& pet = TheBattle().petBattleInfo.GetPetActorByType(SquadSide::HERO)->Object();

    // The pet stands in the field, so its position goes through the field camera. The point is
    // raised by 40 to hit the body and not the spot it stands on.
    Finger::PressAt(Game::fieldCam->WorldToScreenPoint(pet.Position() + Vector3{0, 40, 0}).XY());
    Step(2);
    EXPECT_THAT(ScreenTexts(), testing::Contains("Party buff"));
    Finger::Lift();
    // A single step after lifting the finger must be enough to remove the text.
    Step();
    EXPECT_THAT(ScreenTexts(), testing::Not(testing::Contains("Party buff")));
}

}  // namespace

}  // namespace gh
