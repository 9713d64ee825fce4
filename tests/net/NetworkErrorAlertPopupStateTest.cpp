#include "net/NetworkErrorAlertPopupState.h"

#include <utility>

#include "Probe.h"
#include "app/Game.h"
#include "app/LoadingUI.h"
#include "battle/hero/QFUnitInstance.h"
#include "battle/preview/SkillPreviewPopupState.h"
#include "engine/input/Finger.h"
#include "net/QFNetErrorCode.h"
#include "ui/GameUI.h"
#include "ui/TextTable.h"
#include "ui/TitleText.h"

namespace gh {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class NetworkErrorAlertPopupStateTest : public RequestProbeTest {
protected:
    void Open(const std::string& text, const std::string& cancel = "No") {
        NetworkErrorAlertPopupState::OpenPopup(
            "Title", text, "Yes", [=, this] { answers.push_back(text + " yes"); }, cancel,
            [=, this] { answers.push_back(text + " no"); });
    }

    static NetworkErrorAlertPopupState& Dialog() { return Game::Popup<NetworkErrorAlertPopupState>(); }

    std::vector<std::string> answers;
};

TEST_F(NetworkErrorAlertPopupStateTest, WhatOpensMeanwhileWaitsBeneathIt) {
    Open("first");
    GameUI::OpenMessageTwoButtonPopup("Terms", "Do you agree?", "Refuse", "Agree",
                                      [this] { answers.push_back("agreed"); });
    QFNetwork::RequestPacket<Probe>(1);
    RunFor(0.5);
    EXPECT_FALSE(CanTap("Agree"));

    Tap("Yes");
    RunRequests();
    RunFor(0.5);
    Tap("Agree");

    EXPECT_THAT(answers, ElementsAre("first yes", "agreed"));
}

TEST_F(NetworkErrorAlertPopupStateTest, ATapAnswersItWhateverLocksTheInput) {
    GameUI::LockInput();
    Open("first");
    QFNetwork::RequestPacket<Probe>(1);
    Step();
    Finger::Press(Dialog().Get("Popup/Cancel_Button"));
    EXPECT_THAT(answers, IsEmpty());
    Finger::Lift();
    RunRequests();

    Open("second", "");
    EXPECT_FALSE(Dialog().Get("Popup/Cancel_Button").ActiveSelf());
    ConfirmErrorDialog();
    EXPECT_THAT(answers, ElementsAre("first no", "second yes"));
    EXPECT_FALSE(ErrorDialogText());
}

TEST_F(NetworkErrorAlertPopupStateTest, NeitherTheLoadingScreenNorALaterPopupKeepsTheFingerAway) {
    LoadingUI::ShowLoading(Game::BATTLE_STATE);
    Open("covered");
    GameUI::OpenMessagePopup("Later", "news");
    Step();
    ConfirmErrorDialog();

    EXPECT_THAT(answers, ElementsAre("covered yes"));
    EXPECT_EQ(PopupText("Popup/Text_Notice"), "news");
}

TEST_F(NetworkErrorAlertPopupStateTest, TheNewestReplacesAllEarlierOnesAndTheSkillPreview) {
    Open("first");
    QFUnitInstance hero;
    hero.SetRSC_ID(10001);
    Game::Popup<SkillPreviewPopupState>().OpenSkillPreview(hero, 1, false);
    Open("second");
    Open("third");
    Step(3);

    EXPECT_EQ(Game::CountSubGameStateStack(), 1);
    ConfirmErrorDialog();
    Step(3);
    EXPECT_THAT(answers, ElementsAre("third yes"));
    EXPECT_FALSE(ErrorDialogText());
}

TEST_F(NetworkErrorAlertPopupStateTest, AFailureDuringASceneLoadAsksOnceWhenTheLoadIsOver) {
    const GAME_STATE before = std::exchange(Game::GameState, Game::SCENELOAD_STATE);
    server.BreakNext(Mishap::Drop);
    const auto request = QFNetwork::RequestPacket<Probe>(1);
    Step(10);
    EXPECT_FALSE(ErrorDialogText());

    Game::GameState = before;
    Step();
    ConfirmErrorDialog();
    Step(10);
    EXPECT_FALSE(ErrorDialogText());
    EXPECT_EQ(NumberOf(*request), 1);
}

TEST_F(NetworkErrorAlertPopupStateTest, OnTheTitleTheBackKeyDeclinesWhereItCan) {
    Open("two");
    Dialog().OnTitleBackKeyProcess();
    Open("one", "");
    Dialog().OnTitleBackKeyProcess();
    EXPECT_THAT(answers, ElementsAre("two no", "one yes"));
}

TEST_F(NetworkErrorAlertPopupStateTest, CodesOfTheStartHaveWordsBeforeTheOthers) {
    EXPECT_THAT(QFNetErrorCode::Get(444), testing::StartsWith("The server's answer"));
    EXPECT_THAT(QFNetErrorCode::Get(1990), testing::HasSubstr("maintenance"));
    EXPECT_EQ(QFNetErrorCode::Get(1200), "");

    TextTable table;
    ASSERT_TRUE(table.LoadFromCSV("Texts/error_str", "ENG"));
    QFNetErrorCode::Init(table);
    EXPECT_EQ(QFNetErrorCode::Get(3550, 23), "An account can be reset only once in 23 hours.");
    EXPECT_EQ(QFNetErrorCode::PopupTitle(1200), TitleText::Get("txt_notice"));
    EXPECT_EQ(QFNetErrorCode::PopupTitle(1201), TitleText::Get("txt_error"));
}

}  // namespace
}  // namespace gh
