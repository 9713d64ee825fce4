#include <algorithm>
#include <map>
#include <string>
#include <string_view>

#include "app/Game.h"
#include "engine/scene/Frame.h"
#include "features/guild/GuildDataManager.h"
#include "features/items/requests/SlotExpandRequests.h"
#include "features/social/requests/QFReqMessageList.h"
#include "net/QFNetwork.h"
#include "standin/StandInAccounts.h"
#include "support/StartupTest.h"
#include "ui/GameUI.h"

namespace gh {
namespace {

struct LastingRefusal {
    std::string_view api;
    int32_t code;
};

class RefusedPlayTest : public StartupTest {
protected:
    RefusedPlayTest() {
        servers->game.WithAccounts([](StandInAccounts& accounts) { accounts.ChooseStartingPoint("guild-battle"); });
        servers->game.SetDelay(0.05f);
    }

    void PlayFor(int seconds) {
        for (int second = 0; second < seconds; ++second) {
            RunFor(1);
            lockedSeconds += GameUI::IsLockedInput();
            if (!CanTap("OneConfirm_Button")) continue;
            Tap("OneConfirm_Button");
            ++dialogs;
        }
    }

    int dialogs = 0, lockedSeconds = 0;
};

// The server refuses the same all the time, from the login on.
class LastingRefusalTest : public RefusedPlayTest, public testing::WithParamInterface<LastingRefusal> {};

TEST_P(LastingRefusalTest, ThePlayerHearsOfItOnceAtMostAndPlaysOn) {
    servers->game.GoOnRefusing(GetParam().api, GetParam().code);
    RunToTitle();
    Tap(kTouch);
    PlayFor(600);
    EXPECT_LE(dialogs, 1);
    EXPECT_LT(lockedSeconds, 20);
    EXPECT_LT(std::ranges::count(TakeSentApis(), GetParam().api), 15);
}

INSTANTIATE_TEST_SUITE_P(, LastingRefusalTest,
                         testing::Values(LastingRefusal{"QFReqGuildBattleDefenceState", 5000},
                                         LastingRefusal{"QFReqGuildBattleOffenceState", 5005},
                                         LastingRefusal{"QFReqOpenGuildBattleStateParty", 5002},
                                         LastingRefusal{"QFReqGuildBattleDefenceState", 3931},
                                         LastingRefusal{"QFReqGuildMemberState", 3932},
                                         LastingRefusal{"QFReqGuildBattleDefenceState", 3915},
                                         LastingRefusal{"QFReqChatServerList", 200}));

// What the arena asks for goes out only after other replies have come.
TEST_F(RefusedPlayTest, WhatTakesAScreenFromThePlayerIsToldEachTime) {
    const auto openArena = [&] {
        Game::ClearSubGameState(true);
        PlayFor(3);
        dialogs = 0;
        Tap("ArenaIcon/Button");
        PlayFor(12);
        return Game::IsStackedSubGameState(Game::ARENA_UI_POPUP_STATE);
    };
    RunToTitle();
    TouchAndRunToVillage();
    servers->game.GoOnRefusing("QFReqOpenPVPUserInfo", 200);
    for (int tap = 0; tap < 3; ++tap) {
        EXPECT_FALSE(openArena());
        EXPECT_EQ(dialogs, 1);
    }
    servers->game.WorkAsUsual();
    EXPECT_TRUE(openArena());
}

// The player only reads the help.
class OwnQuestionTest : public RefusedPlayTest, public testing::WithParamInterface<LastingRefusal> {
protected:
    static void CompleteAMission() {
        MyGuildInfo& guild = GuildDataManager::myGuildInfo();
        guild.mission_info_list[0].mission_state = QFGuild::MISSION_STATE::COMPLETED;
        guild.MissionState.SaveMissionState(guild.mission_info_list, guild.guildMissionData.mission_next_update_time);
    }
};

TEST_P(OwnQuestionTest, WhatIsDoneAboutItInVainIsSeldomDoneAgain) {
    RunToTitle();
    TouchAndRunToVillage();
    PlayFor(10);
    servers->game.GoOnRefusing(GetParam().api, GetParam().code);
    CompleteAMission();
    Game::PushSubGameState(Game::HELP_POPUP_STATE);
    TakeSentApis();
    constexpr int kMinutes = 15;
    for (int minute = 0; minute < kMinutes; ++minute) {
        QFNetwork::RequestPacketByUnLock<QFReqMessageList>();
        PlayFor(60);
    }
    std::map<std::string, int> asked;
    for (const std::string& api : TakeSentApis()) ++asked[api];
    for (const auto& [api, times] : asked) EXPECT_LE(times, kMinutes + 2) << api;
    EXPECT_TRUE(Game::IsStackedSubGameState(Game::HELP_POPUP_STATE));
}

INSTANTIATE_TEST_SUITE_P(, OwnQuestionTest,
                         testing::Values(LastingRefusal{"QFReqGuildMemberMissionAction", 3915},
                                         LastingRefusal{"QFReqGuildMemberMissionAction", 3935},
                                         LastingRefusal{"QFReqMessageList", 5134}));

// Its reply was lost before, and the player has answered that it shall be tried again.
TEST_F(RefusedPlayTest, ABattlesResultIsNotSentForEver) {
    RunToTitle();
    TouchAndRunToVillage();
    constexpr std::string_view kApi = "QFReqBattleFinishNormal";
    servers->game.GoOnRefusing(kApi, ServerReturnCodes::FAILURE_INNER_NETWORK_ERROR);
    QFNetwork::RequestPacketByRetryPacket(kApi, JSONObject::Object(), SERVER_TYPE::DEFAULT_SERVER)->isRetried = true;
    TakeSentApis();
    dialogs = 0;
    PlayFor(60);
    EXPECT_EQ(dialogs, 1);
    EXPECT_LT(std::ranges::count(TakeSentApis(), kApi), 5);
}

// The dialog that offers another try stands all the time.
TEST_F(RefusedPlayTest, AnOfflineHourLeavesOneQuestionOfAKind) {
    RunToTitle();
    TouchAndRunToVillage();
    PlayFor(10);
    servers->game.BreakNext(StandInGameServer::Mishap::Drop);
    QFNetwork::RequestPacketByUnLock<QFReqMessageList>();
    for (int step = 0; step < 5 * 3600; ++step) StepFrame(0.2);
    std::map<std::string, int> waiting;
    for (const auto& request : QFNetwork::PacketQueue) ++waiting[request->RequestJSONData()["api"].Str()];
    for (const auto& [api, times] : waiting) EXPECT_EQ(times, 1) << api;
}

// A reply to what the game asks by itself may come in the frame in which the player taps.
TEST_F(RefusedPlayTest, EachTapIsSentAndAnswered) {
    RunToTitle();
    TouchAndRunToVillage();
    servers->game.GoOnRefusing("QFReqUnitSlotExpand", 200);
    for (int tap = 0; tap < 3; ++tap) {
        QFNetwork::RequestPacketByUnLock<QFReqMessageList>();
        ASSERT_TRUE(RunUntil([] { return QFNetwork::ProcessingPacket && QFNetwork::ProcessingPacket->IsDone; }, 5));
        TakeSentApis();
        QFNetwork::RequestPacket<QFReqUnitSlotExpand>();
        dialogs = 0;
        PlayFor(5);
        EXPECT_EQ(dialogs, 1);
        EXPECT_EQ(std::ranges::count(TakeSentApis(), "QFReqUnitSlotExpand"), 1);
    }
}

}  // namespace
}  // namespace gh
