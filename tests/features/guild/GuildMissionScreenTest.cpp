#include <gmock/gmock.h>

#include "app/Game.h"
#include "data/schema/ArtifactRows.h"
#include "engine/base/Time.h"
#include "engine/device/Screen.h"
#include "engine/words/TextView.h"
#include "features/guild/GuildDataManager.h"
#include "features/guild/requests/GuildMissionRequests.h"
#include "features/guild/screens/GuildMissionPanel.h"
#include "features/guild/screens/GuildPopupState.h"
#include "lobby/GameUIVillage.h"
#include "net/QFNetwork.h"
#include "net/ServerReturnCodes.h"
#include "player/UserStat.h"
#include "standin/rules/Guild.h"
#include "support/AsWritten.h"
#include "support/Blemishes.h"
#include "support/PlayerTest.h"
#include "support/ScreenClips.h"

namespace gh {
namespace {

using testing::HasSubstr;
using testing::IsEmpty;
using testing::Not;

// Two lines of the board are full, and the third lacks one member who rings the bell. The player has completed four
// missions, and taking part asks for five.
class GuildMissionScreenTest : public SeasonedTest {
protected:
    GuildMissionScreenTest() { EnterVillage(); }

    static void Open() {
        Game::PushSubGameState(GuildPopupState::kId);
        Settle();
    }
    static void Settle(double seconds = 1.5) {
        RunRequests();
        RunFor(seconds);
    }
    static void TapAndSettle(std::string_view control, double seconds = 1.5) {
        Tap(control);
        Settle(seconds);
    }
};

TEST_F(GuildMissionScreenTest, TheBellFillsALineAndTheThirdLineMakesABingo) {
    Open();
    TapAndSettle("3_RewardParticipation");
    EXPECT_EQ(ToastText(), "Missions that you must still complete for this reward: 1.");
    Game::PopSubGameState();

    GameUI::WhistleButton();
    Settle(2);
    const int32_t points = UserStat::MyStat().GuildPoint();
    const int32_t experience = GuildDataManager::myGuildInfo().guildInfo.guild_experience;
    Open();
    TapAndSettle("Blocks/1/Touch");
    EXPECT_THAT(ScreenText(), HasSubstr("Who has completed it")) << "a mission answers while points wait";
    TapAndSettle("Collect your guild points", 3);
    EXPECT_EQ(UserStat::MyStat().GuildPoint(), points + 20);
    EXPECT_EQ(GuildDataManager::myGuildInfo().guildInfo.guild_experience, experience + 20);

    Tap("Draw the line's reward");
    RunRequests();
    RunFor(0.5);
    EXPECT_TRUE(GuildPopupState::IsMissionBingoAniLock());
    PressBackKey();
    EXPECT_EQ(TopPopup(), GuildPopupState::kId) << "the draw has to end first";
    RunFor(8);
    RunRequests();
    EXPECT_THAT(ScreenText(), HasSubstr("A full line"));
    TapAndSettle("OK", 2);
    EXPECT_FALSE(GuildPopupState::IsMissionBingoAniLock());

    TapAndSettle("Collect your guild points", 3);  // A line's reward is a mission, too.
    TapAndSettle("Finish the mission board");
    EXPECT_THAT(ToastText(), HasSubstr("100 guild points wait"));
    EXPECT_FALSE(CanTap("Finish the mission board"));
    TapAndSettle("3_RewardParticipation");
    EXPECT_THAT(ScreenText(), HasSubstr("For taking part"));
    TapAndSettle("OK");
    TapAndSettle("3_RewardParticipation");
    EXPECT_EQ(ToastText(), "You have taken this reward already.");
    ExpectAsWritten(TakeScreenClips());
    ExpectSameAfterLogin();
}

TEST_F(GuildMissionScreenTest, WhoeverLeavesMeanwhileHasTakenTheRewardsAllTheSame) {
    GameUI::WhistleButton();
    Settle(2);
    Open();
    using enum QFGuild::MISSION_REWARD_TYPE;
    QFNetwork::RequestPacket<QFReqGuildMemberMissionReward>(MISSION_STREAK);
    QFNetwork::RequestPacket<QFReqGuildMemberMissionReward>(MISSION_LINE_REWARD, std::vector{1});
    Game::ClearSubGameState();
    Settle();
    ExpectSameAfterLogin();
}

TEST_F(GuildMissionScreenTest, ARefusedRefreshLeavesWhatWasKnownAndIsMadeUpFor) {
    Open();
    MyGuildInfo& guild = GuildDataManager::myGuildInfo();
    server.FailNext("QFReqGuildMissionState", ServerReturnCodes::FAILURE_NOT_EXIST_GUILD_INFO);
    guild.RequestPacket();
    Game::Popup<GuildPopupState>().GetCurrentPanel()->RequestPacket({});
    Settle();
    if (ErrorDialogText()) ConfirmErrorDialog();
    EXPECT_TRUE(guild.IsDataCompleted());
    EXPECT_THAT(ScreenText(), Not(HasSubstr("Loading")));
    TakeSentApis();
    Settle(4);
    EXPECT_THAT(TakeSentApis(), testing::Contains("QFReqGuildMissionState"));
}

TEST_F(GuildMissionScreenTest, AfterTheWeekTheOpenBoardSaysThatItsMissionsAreOver) {
    const auto tapAfterTheWeek = [this](std::string_view button) {
        Time::SkipRealtime(GuildDataManager::myGuildInfo().guildMissionData.missionRemainTime());
        TakeSentApis();
        TapAndSettle(button);
        EXPECT_THAT(ScreenText(), HasSubstr("These missions are over.")) << button;
        EXPECT_THAT(TakeSentApis(), Not(testing::Contains("QFReqGuildMemberMissionReward"))) << button;
    };
    GameUI::WhistleButton();
    Settle(2);
    Open();
    tapAfterTheWeek("Collect your guild points");
    Game::PopSubGameState();
    tapAfterTheWeek("3_RewardParticipation");
    TapAndSettle("OK");
    tapAfterTheWeek("3_RewardParticipation");  // Closed, since the new missions wait for the player.
}

TEST_F(GuildMissionScreenTest, AMissionTellsWhatItAsksForAndWhoHasDoneIt) {
    Screen::SetSize(1024, 768);
    Open();
    TapAndSettle("Blocks/1/Touch");
    EXPECT_THAT(ScreenText(), HasSubstr("Who has completed it (ticked)]"));
    EXPECT_THAT(Blemishes(), IsEmpty()) << "the player has done it, which a sign tells";
    TapAndSettle("Blocks/10/Touch");
    EXPECT_THAT(ScreenText(), HasSubstr("Ring the bell in your village."));
    TapAndSettle("Who has completed it");
    EXPECT_THAT(ScreenText(), HasSubstr("Rowan"));
    TapAndSettle("Mission_MemberList/Button");
    TapAndSettle("Blocks/16/Touch");
    EXPECT_THAT(ScreenText(), HasSubstr("???"));
    EXPECT_THAT(ScreenText(), Not(HasSubstr("Lucky Sevens")));
    TapAndSettle("Blocks/16/Touch");
    EXPECT_EQ(GuildMissionPanel::Shown()->GetMissionInfoIndex(), -1) << "a second tap closes it";

    TapAndSettle("Blocks/10/Touch");
    TapAndSettle("5_GUILD_INFO");
    TapAndSettle("3_MISSION");
    EXPECT_THAT(ScreenText(), HasSubstr("Tap a mission to see"));

    TapAndSettle("Show the rewards", 2);
    EXPECT_TRUE(CanTap("Show the missions"));
    TapAndSettle("Fastest guilds");
    EXPECT_THAT(ScreenText(), HasSubstr("Hearthside"));
}

TEST_F(GuildMissionScreenTest, ALineBringsTheGuildPointsThatItTells) {
    ChangePlayer([](StandIn::Player& player) {
        player.artifacts[static_cast<int32_t>(Artifact::ArtifactType::GuildPointUp_Mission)] = 10;
        auto& missions = player.Of<StandIn::OwnGuild>().known[501].missions;
        missions.rewarded_lines.clear();
        std::ranges::fill(missions.board, StandIn::GuildMission{.id = 1020, .done = -100});
        std::fill_n(missions.board.begin(), 5, StandIn::GuildMission{1020, 12, false, player.now, true});
    });
    Send<QFReqGuildMemberMissionReward>(QFGuild::MISSION_REWARD_TYPE::MISSION_LINE_REWARD, std::vector{1});
    Open();
    TapAndSettle("Blocks/1/Touch");
    server.WithPlayer([](StandIn::Player& player) {
        const int64_t points = player.Of<StandIn::Mailbox>().letters.back().goods.amount;
        EXPECT_THAT(ScreenText(), HasSubstr(Format("x{0}\n", points)));
    });
    server.WithPlayer([](StandIn::Player& player) {
        auto& board = player.Of<StandIn::OwnGuild>().known[501].missions.board;
        std::fill_n(board.begin(), 15, board.front());
    });
    Send<QFReqGuildMemberMissionFinish>();
    EXPECT_THAT(ToastText(), HasSubstr("110 guild points wait")) << "and so does the whole board";
}

}  // namespace
}  // namespace gh
