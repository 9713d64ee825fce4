#include "player/screens/BlockAccountInfoPopupState.h"

#include "app/SceneLoadState.h"
#include "engine/controls/SpriteText.h"
#include "engine/io/ScriptedPhone.h"
#include "net/QFNetErrorCode.h"
#include "player/PlayerInfo.h"
#include "player/requests/QFReqBlockAccountInfo.h"
#include "support/NetTest.h"
#include "support/StartupTest.h"

namespace gh {
namespace {

using namespace testing;

class BlockAccountInfoPopupStateTest : public NetTest {
protected:
    static void OpenWith(int64_t secondsLeft) {
        PlayerInfo::blockInfoList = {{.block_reason = BlockAccountInfo::BLOCK_REASON::ETC,
                                      .end_time = QFNetwork::EstimatedCurrentServerTime() + secondsLeft}};
        BlockAccountInfoPopupState::OpenPopup();
    }

    static std::string TimeWithColour() {
        return Game::Popup<BlockAccountInfoPopupState>().Get<SpriteText>("Popup/Text_BlockTime").Text();
    }

    void Reply(std::string_view blocks) {
        server.ReplyNext("QFReqBlockAccountInfo",
                         JSONObject::Object({{"block_account_list", JSONObject::Parse(blocks)}}));
        EXPECT_TRUE(Send<QFReqBlockAccountInfo>()->isSucces);
    }
};

TEST_F(BlockAccountInfoPopupStateTest, ShowsTheFirstRecordOfTheReplyIfThereIsOne) {
    PlayerInfo::socialInfo.id = "mira77";
    Reply(R"([null,
        {"block_type":1,"block_reason":5,"start_date":"1970-01-02 00:00:00","end_date":"2099-01-01 00:00:00"},
        {"block_type":1,"block_reason":7,"start_date":"1970-01-02 00:00:00","end_date":"1970-01-03 00:00:00"}])");
    ASSERT_THAT(PlayerInfo::blockInfoList, SizeIs(2));
    EXPECT_EQ(PlayerInfo::blockInfoList[1].start_time, 86400);
    EXPECT_THAT(ScreenTexts(), IsSupersetOf({"mira77", "Fraud", "The block is permanent"}));

    Game::ClearSubGameState();
    Reply("[]");
    EXPECT_THAT(PlayerInfo::blockInfoList, IsEmpty());
    EXPECT_EQ(Game::CountSubGameStateStack(), 0);
}

TEST_F(BlockAccountInfoPopupStateTest, CountsTheTimeDown) {
    const std::pair<int64_t, std::string> cases[] = {
        {8'640'000, "The block is permanent"}, {8'639'999, "3 mo"}, {3 * 86400, "3 d"}, {599, "[#f00000]00:09:59"}};
    for (const auto& [secondsLeft, text] : cases) {
        OpenWith(secondsLeft);
        EXPECT_EQ(TimeWithColour(), text);
        Game::ClearSubGameState();
    }

    Enter(Game::PLAY_STATE);
    OpenWith(2);
    RunFor(4.5);
    PressBackKey();
    ASSERT_EQ(TopPopup(), BlockAccountInfoPopupState::kId);
    EXPECT_EQ(TimeWithColour(), "");
}

TEST_F(BlockAccountInfoPopupStateTest, WaitsForASceneLoadAndStaysDuringAnInquiry) {
    PhoneScript();
    ConnectAccountPlatform();
    Game::GoToVillage();
    OpenWith(1000);
    EXPECT_EQ(Game::CountSubGameStateStack(), 0);
    ASSERT_TRUE(RunUntil([] { return Game::GameState == Game::PLAY_STATE && !SceneLoadState::IsLoading(); }));
    RunFor(1);

    Tap("Support");
    EXPECT_THAT(PhoneScript().CallsOf("ShowDialog"), SizeIs(1));
    EXPECT_EQ(TopPopup(), BlockAccountInfoPopupState::kId);
}

TEST_F(StartupTest, ABlockedPlayerIsToldAtTheLoginAndLoggedOut) {
    RunToTitle();
    servers->game.FailNext("QFReqLogin", QFNetErrorCode::FAILURE_ACCOUNT_BLOCKED);
    Tap(kTouch);
    ASSERT_TRUE(RunUntil([] { return TopPopup() == BlockAccountInfoPopupState::kId; })) << ScreenText();
    RunFor(1);
    EXPECT_THAT(ScreenTexts(), Contains("Use of a forbidden program"));

    Tap("OK");
    RunFor(1);
    EXPECT_FALSE(Game::IsAutoLogin);
    RunToTitle();
}

}  // namespace
}  // namespace gh
