/*
 * Follows the login from the touch on the title to the village, the prologue or the first battles.
 * The tests script the game server's next replies, failures or broken connections, touch the
 * title, and compare the requests that were sent or the state that is reached. The constructor has
 * already come to the title and thrown away the requests up to there, so replies must be scripted
 * before the touch and the log starts with the login.
 */
#include "app/startup/GameinitState.h"

#include "app/startup/NetInitHelper.h"
#include "battle/setup/BattleInfo.h"
#include "core/QFDictionary.h"
#include "data/schema/DungeonRows.h"
#include "engine/audio/AudioSource.h"
#include "engine/text/Strings.h"
#include "features/tutorials/TutorialManager.h"
#include "net/ServerReturnCodes.h"
#include "platform/ModuleBuilder.h"
#include "support/Blemishes.h"
#include "support/StartupTest.h"

namespace gh {
namespace {

using namespace testing;

class GameinitStateTest : public StartupTest {
protected:
    GameinitStateTest() {
        RunToTitle();
        TakeSentApis();
    }

    // Up to the last state request, without "QFReq" and the lists that are always asked for alone.
    std::string StateRequests() {
        TouchAndRunToVillage();
        // "QFReqLogin QFReqClientSaveState" becomes "Login ClientSaveState".
        const std::string sent = Strings::Replace(Strings::Join(TakeSentApis(), " "), "QFReq", "");
        const std::string_view first =
            "Login ClientSaveState CostumeList JewelList EquipmentList CardList RuneList UnitList PetList TicketList ";
        EXPECT_THAT(sent, StartsWith(first));
        // Cuts off the fixed beginning and everything from CommonInfoNoti on; the length is the
        // position of that name less the part skipped. The search includes the blank before it, so
        // the result has none at its end.
        return sent.substr(first.size(), sent.find(" CommonInfoNoti") - first.size());
    }

    // Touches the title as a player whom the server lists these tutorials for, none of them cleared.
    void LogInWith(std::initializer_list<TutorialType> tutorials) {
        // The reply has to be in place before the tap, which sets off the login that asks for it.
        JSONObject reply = JSONObject::Object();
        JSONObject& progress = reply.AddField("tutorial_progress", JSONObject::Array());
        for (const TutorialType tutorial : tutorials)
            progress.Add(JSONObject::Object({{"tutorial_rsc_id", tutorial}, {"tutorial_done", 0}}));
        servers->game.ReplyNext("QFReqTutorialState", reply);
        Tap(kTouch);
    }

    static bool Reaches(GAME_STATE state, double seconds = 10) {
        return RunUntil([state] { return Game::GameState == state; }, seconds);
    }
};

// The usual combined replies carry most of the states, so only those that they leave out are asked
// for singly.
TEST_F(GameinitStateTest, AsksOnlyForWhatTheCombinedRepliesLeaveOpen) {
    EXPECT_EQ(StateRequests(),
              "CombineObjectListSimple CombineUserState GoodsState CombineUserState2 CombineAttendance TowerState "
              "TutorialState GuildMemberState");
    EXPECT_TRUE(ModuleBuilder::instance()->hasModule(ModuleBuilder::CINNABAR));
}

TEST_F(GameinitStateTest, AsksForEverythingInItsOrderAndHasMissingRecordsMade) {
    for (const char* combined : {"QFReqCombineObjectListSimple", "QFReqCombineUserState", "QFReqCombineUserState2"}) {
        // A reply with nothing but an unknown field fills in no state, which forces the single
        // requests that the combined ones normally save.
        servers->game.ReplyNext(combined, JSONObject::Object({{"unknown", 1}}));
    }
    // Empty lists count as records still to be made: the client sends the matching Update and then
    // asks for the state again, as in "ExploreState ExploreUpdate ExploreState" below. The
    // beginner pack and the tutorials go the same way.
    servers->game.ReplyNext("QFReqExploreState",
                            JSONObject::Parse(R"({"explore_state_list": [], "explore_unit_list": []})"));
    servers->game.ReplyNext("QFReqSupportBeginnerPackState", JSONObject::Parse(R"({"beginner_pack_progress": []})"));
    servers->game.ReplyNext("QFReqTutorialState",
                            JSONObject::Parse(R"({"tutorial_progress": [{"tutorial_rsc_id": 701}]})"));
    EXPECT_EQ(StateRequests(),
              "CombineObjectListSimple FragmentList MarketBlackMarketList MarketPointMarketList MarketSummonMarketList "
              "UnitBossList GameGuideRewardState CombineUserState CombineUserState2 CombineAttendance TutorialState "
              "DungeonState ExploreState ExploreUpdate ExploreState ArtifactState GoodsState "
              "AchievementState BoosterState "
              "SupportBeginnerPackState SupportBeginnerPackUpdate SupportBeginnerPackState PushSettingInfo "
              "AccountTimeInfo PartyList UnitCollectionList FriendList FriendRequestRecvList SecretStageList "
              "PetHatchingState UnitAdvancesState CardMakerState EquipmentTranscendState TowerState EventBeLegendState "
              "EventCollectHeroState EventFloraGiftState TutorialUpdate TutorialState GuildMemberState");
}

TEST_F(GameinitStateTest, WhatThePlayerOwnsIsAskedForUntilItIsThereAndALostSessionIsOpenedAgain) {
    // This request comes at the end of the list, so the session is lost after runes and units have
    // already been asked for once. That first time is part of the counts below.
    servers->game.FailNext("QFReqGuildMemberState", ServerReturnCodes::SESSION_EXPIRE);
    Tap(kTouch);
    EXPECT_THAT(RunToDialog(), HasSubstr("session has expired"));
    // Time alone must not carry the player past the dialog.
    RunFor(5);
    EXPECT_EQ(Game::GameState, Game::GAMEINIT_STATE);

    // Two sorts of trouble: a refusal with an error code, and a reply that succeeds but has no
    // list in it. Both have to lead to another request.
    for (int refusal = 0; refusal < 3; ++refusal) servers->game.FailNext("QFReqRuneList", 999);
    for (int answer = 0; answer < 3; ++answer) servers->game.ReplyNext("QFReqUnitList", JSONObject::Object());
    Tap("OK");
    RunToDialog();
    Tap("OK");
    for (int trouble = 0; trouble < 2; ++trouble) {
        EXPECT_THAT(RunToDialog(), HasSubstr("Try again?"));
        Tap("Yes");
    }
    RunToVillage();
    // Five is one request before the session was lost, three that got no list, and one that did.
    // Two logins, because the session is opened anew.
    EXPECT_THAT(TakeSentApis(), AllOf(Contains("QFReqLogin").Times(2), Contains("QFReqRuneList").Times(5),
                                      Contains("QFReqUnitList").Times(5)));
}

TEST_F(GameinitStateTest, GoodsAndSettingsThatWereRefusedAreAskedForAgain) {
    for (const char* request : {"QFReqGoodsState", "QFReqClientSaveState"}) {
        servers->game.FailNext(request, 999);
        Tap(kTouch);
        RunToDialog();
        Tap("OK");
        RunToVillage();
        EXPECT_THAT(TakeSentApis(), Contains(request).Times(2));
        // Back to the title, so that the second request is tested from the same starting point.
        Game::LogoutSeq(false, false);
        RunToTitle();
    }
}

TEST_F(GameinitStateTest, WhatTheVillageLacksIsAskedForUntilItIsThere) {
    constexpr std::string_view kLate[] = {"QFReqTowerState", "QFReqCommonInfoNoti", "QFReqCombineUserNoti",
                                          "QFReqCombineShopPackage"};
    for (const std::string_view request : kLate) {
        // Refused three times each, so asking again just once would not be enough.
        for (int refusal = 0; refusal < 3; ++refusal) servers->game.FailNext(request, 999);
    }
    // A request counts as known once the helper has computed its field from a reply.
    const auto isUnknown = [](std::string_view request) { return !Game::netInitHelper().IsComputeField(request); };
    Tap(kTouch);
    EXPECT_TRUE(RunUntil(
        [&] {
            // Refusals may put up dialogs at any time; they are tapped away while the frames go
            // on, for up to 600 seconds.
            if (CanTap("OK")) Tap("OK");
            return std::ranges::none_of(kLate, isUnknown);
        },
        600));
}

TEST_F(GameinitStateTest, ALostConnectionIsRetriedOrLeadsToTheTitle) {
    Tap(kTouch);
    // BreakNext hits whatever is asked next, so the login has to be in this state first; otherwise
    // another request would take the mishap.
    ASSERT_TRUE(Reaches(Game::GAMEINIT_STATE));
    servers->game.BreakNext(StandInGameServer::Mishap::Drop);
    RunToDialog();
    Tap("No");
    RunToDialog();
    Tap("OK");
    RunToTitle();

    Tap(kTouch);
    ASSERT_TRUE(Reaches(Game::GAMEINIT_STATE));
    // A reply cut short is treated like a dropped connection, and this time the player chooses to
    // retry.
    servers->game.BreakNext(StandInGameServer::Mishap::CutShort);
    RunToDialog();
    Tap("Yes");
    RunToVillage();
}

TEST_F(GameinitStateTest, ThePrologueTellsItsStoryAndLeadsToTheBossFight) {
    LogInWith({TutorialType::Prologue, TutorialType::AfterMaxLevelBattle});
    ASSERT_TRUE(Reaches(Game::PROLOGUE_STATE));
    RunFor(10);
    EXPECT_THAT(ScreenTexts(), UnorderedElementsAre("Skip", HasSubstr("called it Glimmerhold")));
    EXPECT_THAT(Blemishes(), IsEmpty());
    const auto isSilent = [] {
        return std::ranges::none_of(GameObject::FindComponentsInScenes<AudioSource>(), &AudioSource::IsPlaying);
    };
    // Counts the frames of the prologue in which no audio source plays. A few are allowed, as
    // sound may need some frames to set in or change.
    int silentFrames = 0;
    EXPECT_TRUE(RunUntil(
        [&] {
            silentFrames += Game::GameState == Game::PROLOGUE_STATE && isSilent();
            return Game::GameState == Game::TUTORIAL_BATTLE_START_STATE;
        },
        60));
    EXPECT_LT(silentFrames, 5);
    EXPECT_THAT(TakeSentApis(), Contains("QFReqTutorialAction"));
    // The way to the village builds this module; the way into the prologue must not.
    EXPECT_FALSE(ModuleBuilder::instance()->hasModule(ModuleBuilder::CINNABAR));
}

TEST_F(GameinitStateTest, ThePrologueCanBeSkipped) {
    LogInWith({TutorialType::Prologue});
    ASSERT_TRUE(Reaches(Game::PROLOGUE_STATE));
    Tap("Skip");
    // Within one second, where the untouched story is given up to 60.
    EXPECT_TRUE(Reaches(Game::TUTORIAL_BATTLE_START_STATE, 1));
}

TEST_F(GameinitStateTest, AfterThePrologueTheBossFightComesBeforeTheStages) {
    // The prologue is not among the open tutorials, so the boss fight is next even though the
    // first stage is open too.
    LogInWith({TutorialType::AfterMaxLevelBattle, TutorialType::First_Clear});
    EXPECT_TRUE(Reaches(Game::TUTORIAL_BATTLE_START_STATE));
}

TEST_F(GameinitStateTest, TheFirstTutorialsLeadIntoTheFirstTwoStages) {
    for (const auto& [tutorial, stage] :
         {std::pair{TutorialType::First_Clear, 101}, {TutorialType::Second_Clear, 102}}) {
        LogInWith({tutorial});
        // The stage is read only once the tutorial plays, as the battle has been set up by then.
        ASSERT_TRUE(RunUntil([tutorial] { return TutorialManager::PlayingProcess(tutorial) != nullptr; }));
        EXPECT_EQ(BattleInfo::CurrentStage->stage_id, stage);
        if (stage == 101) EXPECT_TRUE(Reaches(Game::BATTLE_STATE));
        // The first round ends inside a battle, so the second begins with a new run of the client.
        Restart();
        RunToTitle();
    }
}

}  // namespace
}  // namespace gh
