#include "ui/ScreenNotice.h"

#include <gmock/gmock.h>

#include "app/Game.h"
#include "engine/controls/Area.h"
#include "engine/controls/ScrollList.h"
#include "engine/controls/Sprite.h"
#include "engine/device/Screen.h"
#include "features/chat/ChatNotifyFrame.h"
#include "features/chat/GameUIChat.h"
#include "features/chat/QFMessenger.h"
#include "features/guides/NoticeGuideData.h"
#include "features/guides/NoticeGuideManager.h"
#include "player/UserCommonData.h"
#include "player/UserDataManager.h"
#include "support/Covered.h"
#include "support/PlayerTest.h"
#include "support/StageTest.h"
#include "ui/GameUI.h"

namespace gh {
namespace {

using testing::HasSubstr;
using testing::IsEmpty;
using testing::Not;

class VillageNoticesTest : public SeasonedTest {
protected:
    VillageNoticesTest() {
        EnterVillage();
        RunRequests();
        RunFor(8);  // What the player begins with has been told.
    }
};

TEST_F(VillageNoticesTest, LinesOfTheChatAreSeenOnAnyDisplayAndCoverNothing) {
    ChatNotifyFrame& frame = *ChatNotifyFrame::Instance();
    for (const auto& [width, height] : {std::pair{1024, 768}, {1280, 720}, {1440, 720}}) {
        Screen::SetSize(width, height);
        for (const int lines : {2, 3}) {
            for (const bool isStaying : {false, true}) {
                SCOPED_TRACE(Format("{0} lines at {1}x{2}, staying: {3}", lines, width, height, isStaying));
                UserDataManager::CommonData().chatLine.Set(lines);
                UserDataManager::CommonData().chatDisplay.Set(isStaying);
                frame.Clear();
                QFMessenger::Instance()->AddSystemNotifyMessageList({"The news"}, 3);
                for (int line = 1; line <= lines; ++line) frame.NotifyMessage({Format("Line {0}.", line), {}});
                const auto isSeen = [lines] {
                    const std::string view = ScreenText();
                    for (int line = 1; line <= lines; ++line) {
                        if (view.find(Format("Line {0}.", line)) == view.npos) return false;
                    }
                    return view.find("The news") != view.npos;
                };
                EXPECT_TRUE(RunUntil(isSeen, 10));
                EXPECT_THAT(TappableIn(NoticeLaneInPixels()), IsEmpty());
                EXPECT_THAT(ReadableIn(NoticeLaneInPixels()), IsEmpty());
                RunFor(4);
            }
        }
    }
}

TEST_F(VillageNoticesTest, TheMoreImportantStandsAboveAndWhoFindsNoRoomWaits) {
    constexpr std::string_view kNotice =
        "Band layer=COMMON_GUI at=0,0,-50 ScreenNotice importance={0}\n  Plate sprite 400x50";
    const auto& least = Make(Format(kNotice, 7)).Get<ScreenNotice>("");
    const auto& lesser = Make(Format(kNotice, 8)).Get<ScreenNotice>("");
    Step();
    const auto heightOf = [](const ScreenNotice& notice) { return notice.Get("Plate").Position().y; };
    const float top = heightOf(lesser);
    EXPECT_LT(heightOf(least), top);
    GameObject& greatest = Make(Format(kNotice, 9));
    Step();
    EXPECT_EQ(greatest.Get("Plate").Position().y, top);
    EXPECT_TRUE(lesser.IsSeen());
    EXPECT_FALSE(least.IsSeen());
    greatest.DestroyImmediate();
    Step();
    EXPECT_TRUE(least.IsSeen());
}

TEST_F(VillageNoticesTest, WhatComesWhileTheChatIsOpenIsSeenAfterIt) {
    Game::PushSubGameState(Game::SOCIAL_POPUP_STATE);
    GameUI::ChattingButton();
    RunFor(1);
    NoticeGuideManager::EnqueueNoticeGuideOnReward(
        {.m_type = NoticeGuideData::NoticeGuideType::BeTheLegend, .m_title = "A prize waits"});
    RunFor(5);
    EXPECT_EQ(NoticeGuideManager::noticeGuideScrollList()->Count(), 0);
    GameUI::ChattingButton();
    EXPECT_TRUE(RunUntil([] { return ScreenText().find("A prize waits") != std::string::npos; }, 3));
}

class NoticesInBattleTest : public StageTest {};

TEST_F(NoticesInBattleTest, AFightIsOnlyDisturbedByAnswers) {
    StartStage(101);
    PlayByItself();
    RunTo(BATTLE_STATE::FIGHTING);
    NoticeGuideManager::EnqueueNoticeGuideOnReward(
        {.m_type = NoticeGuideData::NoticeGuideType::BeTheLegend, .m_title = "A prize waits"});
    RunFor(2);
    EXPECT_THAT(ScreenText(), Not(HasSubstr("A prize waits")));
    GameUI::ToastPopupMessege("Not now");
    Step();
    EXPECT_THAT(ScreenText(), HasSubstr("Not now"));
    WinByForce();
    TheBattle().GoToResultState();
    EXPECT_TRUE(RunUntil([] { return ScreenText().find("A prize waits") != std::string::npos; }, 15));
}

}  // namespace
}  // namespace gh
