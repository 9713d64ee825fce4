#include "player/screens/NicknamePopupState.h"

#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "engine/controls/TextField.h"
#include "engine/controls/UIManager.h"
#include "engine/input/Finger.h"
#include "player/PlayerInfo.h"
#include "player/UserData.h"
#include "player/UserDataManager.h"
#include "player/UserStat.h"
#include "player/requests/QFReqInitializeUser.h"
#include "standin/StandInAccounts.h"
#include "standin/player/Player.h"
#include "support/NetTest.h"
#include "support/StartupTest.h"
#include "ui/GameUI.h"

namespace gh {
namespace {

using namespace testing;

class NicknamePopupStateTest : public NetTest {
protected:
    NicknamePopupStateTest() {
        Game::RSC().general->limit_byte_nickname = 12;
        UserDataManager::Load("");
        Enter(Game::PLAY_STATE);
        TakeSentApis();
        Open();
    }

    static void Open() {
        GameUI::OpenNicknamePopup();
        Step();
    }

    static void Type(std::string_view name) {
        Tap("Text_Field");
        Finger::Type(name);
    }

    static std::string Typed() {
        return Game::Popup<NicknamePopupState>().Get<TextField>("01Nickname_User/Text_Field").Text();
    }
};

TEST_F(NicknamePopupStateTest, RefusesABadNameByTheFirstRuleThatItBreaks) {
    const struct {
        std::string_view name, toast, notice;
    } cases[] = {
        {" a ", "NicknamePopupState_GuideMakeNameMinimumLength", ""},
        {"Abcdefghijklm", "NicknamePopupState_GuideMakeName", ""},
        {"가나다라마바사", "NicknamePopupState_GuideMakeName", ""},
        {"admin!!!!!!!!", "NicknamePopupState_GuideMakeName", ""},
        {"admin😀", "", "Common_InculdeUnsupportedCharacter"},
        {"my AdMiN", "", "NicknamePopupState_HasProhibitedWord"},
        {"Mi ra", "", "NicknamePopupState_ContainSpecialChar"},
    };
    for (const auto& [name, toast, notice] : cases) {
        SCOPED_TRACE(name);
        GameUI::HideToastPopup();
        Type(name);
        Tap("01Nickname_User/Button/Button");
        EXPECT_EQ(ToastText(), LocalizedText::Get(toast, 6, 12));
        EXPECT_EQ(Typed(), "");
        if (notice.empty()) continue;
        EXPECT_EQ(PopupText("Popup/Text_Notice"), LocalizedText::Get(notice));
        Tap("OK");
    }

    Type("   ");
    Finger::Done();
    EXPECT_EQ(Typed(), "   ");
    PressBackKey();
    EXPECT_EQ(TopPopup(), NicknamePopupState::kId);
    EXPECT_THAT(TakeSentApis(), testing::Not(testing::Contains("QFReqNicknameSetting")));
}

TEST_F(NicknamePopupStateTest, AGoodNameIsStoredWithThePreferencesAndRewarded) {
    EXPECT_THAT(ScreenTexts(), Contains("Tap here to type"));
    Tap("01Nickname_User/Button/Button");
    EXPECT_TRUE(UIManager::Instance().Focus()) << "where to begin";
    Finger::Back();
    UserDataManager::CurrentUserData()->lastConnectTime.Set(77);
    Type("forgotten at the next focus");
    Finger::Back();
    Type(" Abcdefghijkl\u3000");
    EXPECT_THAT(ScreenTexts(), Not(Contains("Tap here to type")));
    Finger::Done();
    RunRequests();

    EXPECT_EQ(PlayerInfo::username, "Abcdefghijkl");
    EXPECT_EQ(UserStat::MyStat().Crystal(), 370);
    UserDataManager::Load("Abcdefghijkl");
    EXPECT_EQ(UserDataManager::CurrentUserData()->lastConnectTime(), 77);
    EXPECT_EQ(PopupText("Popup/Goods/Amount") + " " + PopupText("Popup/Goods/Name"), "x20 Crystal");
    EXPECT_THAT(TakeSounds(), Contains("General_PopUp_Good"));

    Tap("Popup/Button");
    EXPECT_EQ(Game::CountSubGameStateStack(), 0);
}

TEST_F(NicknamePopupStateTest, ANameThatIsTakenLeavesThePlayerAnotherTry) {
    server.WithPlayer([](StandIn::Player& other) { other.nickname = "Wren"; });
    server.WithAccounts([](StandInAccounts& accounts) { accounts.LogIn("", 2, 0); });
    Type("Wren");
    Finger::Done();
    RunRequests();
    EXPECT_THAT(ScreenText(), HasSubstr("2600"));
    EXPECT_EQ(PlayerInfo::username, "");

    Tap("OK");
    Type("가나다라마바");
    Finger::Done();
    RunRequests();
    EXPECT_EQ(PlayerInfo::username, "가나다라마바");
}

TEST_F(StartupTest, TheNicknameLastsUntilTheAccountIsReset) {
    RunToTitle();
    TouchAndRunToVillage();
    GameUI::OpenNicknamePopup();
    Step();
    Tap("Text_Field");
    Finger::Type("Mira");
    Finger::Done();
    ASSERT_TRUE(RunUntil([] { return TopPopup() == Game::NICKNAME_REWARD_POPUP; }));

    Game::LogoutSeq(/*autoLogin=*/true, /*platformLogout=*/false);
    ASSERT_TRUE(RunUntil([] { return Game::GameState == Game::TITLE_STATE; }));
    RunToVillage();
    EXPECT_EQ(PlayerInfo::username, "Mira");

    QFNetwork::RequestPacket<QFReqInitializeUser>();
    ASSERT_TRUE(RunUntil([] { return Game::GameState == Game::TITLE_STATE; }));
    ASSERT_TRUE(RunUntil([] { return Game::GameState == Game::PROLOGUE_STATE; }, 120)) << ScreenText();
    EXPECT_EQ(PlayerInfo::username, "");
}

}  // namespace
}  // namespace gh
