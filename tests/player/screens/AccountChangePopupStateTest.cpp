#include "player/screens/AccountChangePopupState.h"

#include "app/startup/TitleState.h"
#include "net/QFNetErrorCode.h"
#include "player/PlayerInfo.h"
#include "support/NetTest.h"
#include "support/StartupTest.h"
#include "ui/TitleText.h"

namespace gh {
namespace {

using namespace testing;

constexpr auto kGuestGame = "02Button_Left/Frame", kMemberGame = "03Button_Right/Frame";

class AccountChangePopupStateTest : public NetTest {
protected:
    static void Open(bool rewarded) {
        PlayerInfo::guest_uid = 5'000'000'001;
        PlayerInfo::candidate_uid = 7'000'000'002;
        AccountChangePopupState::OpenPopup({4, 25000, 350, 6}, {31, 900, 12, 88}, rewarded);
        Step();
    }

    static bool Shows(const std::string& panel, const std::string& part) {
        return Game::Popup<AccountChangePopupState>().Get("Popup867x428/" + panel + "/" + part).ActiveSelf();
    }
};

TEST_F(AccountChangePopupStateTest, ShowsBothGamesAndMarksTheChosenOne) {
    Open(true);
    EXPECT_THAT(ScreenTexts(), IsSupersetOf({"Level 4", "Gold 25,000", "Crystals 350", "Heroes 6", "Level 31",
                                             "Gold 900", "Crystals 12", "Heroes 88"}));
    EXPECT_EQ(PopupText("Popup867x428/03Button_Right/Frame/02/Text_Number"), "900");
    EXPECT_FALSE(CanTap("Select"));

    for (const std::string chosen : {kGuestGame, kGuestGame, kMemberGame}) {
        Tap(chosen);
        for (const std::string panel : {kGuestGame, kMemberGame}) {
            EXPECT_EQ(Shows(panel, "Select"), panel == chosen);
            EXPECT_EQ(Shows(panel, "Frame_Black"), panel != chosen);
        }
    }
    Tap("Select");
    Tap("Cancel");  // The question, not the popup.
    EXPECT_TRUE(Shows(kMemberGame, "Select"));
    Tap("Cancel");
    EXPECT_EQ(Game::CountSubGameStateStack(), 0);
    EXPECT_THAT(TakeSentApis(), IsEmpty());

    Open(true);
    EXPECT_FALSE(CanTap("Select"));
}

TEST_F(AccountChangePopupStateTest, SendsTheChoiceAfterItsQuestions) {
    const std::string gift = "AccountChangePopupState_AlreadtRecevedPRZReward";
    const std::string sure = "AccountChangePopupState_ConfirmAccountChange";
    const struct {
        const char* panel;
        bool rewarded;
        std::vector<std::string> questions;
        int64_t kept;
    } cases[] = {
        {kGuestGame, true, {sure}, 5'000'000'001},
        {kMemberGame, false, {sure}, 7'000'000'002},
        {kMemberGame, true, {gift, sure}, 7'000'000'002},
    };
    for (const auto& [panel, rewarded, questions, kept] : cases) {
        server.FailNext("QFReqVanePRZRegist", QFNetErrorCode::FAILURE_VANE_GUEST_TO_FORMAL_TRANSITION);  // No bind.
        Open(rewarded);
        Tap(panel);
        Tap("Select");
        for (const std::string& question : questions) {
            EXPECT_EQ(PopupText("Popup/Text_Notice"), TitleText::Get(question));
            RunFor(0.5);
            Tap("OK");
        }
        EXPECT_FALSE(Game::IsStackedSubGameState(AccountChangePopupState::kId));
        RunRequests();
        const auto sent = server.TakeSeen();
        ASSERT_THAT(sent, SizeIs(1));
        EXPECT_EQ(sent[0].Data()["use_uid"].Int64(), kept);
        Tap("OK");
    }
}

TEST_F(StartupTest, RefusingToChooseAGameEndsTheLoginOnTheTitle) {
    RunToTitle();
    TitleState::isAmbrelLogin = true;
    AccountChangePopupState::OpenPopup({}, {}, false);
    Step();
    Tap("Cancel");
    EXPECT_FALSE(TitleState::isAmbrelLogin);
    TouchAndRunToVillage();
}

}  // namespace
}  // namespace gh
