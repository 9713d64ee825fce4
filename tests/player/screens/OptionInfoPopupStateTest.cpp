/*
 * Plays the option screen from the player's side: it taps entries by name and checks the texts,
 * toasts, popups and requests that follow. The fixture's constructor goes from the title to the
 * village and opens the screen, so the tests start there. Tests that change static state the
 * screen reads while it is built, such as the server flags, open it again afterwards. What has to
 * last is checked by loading the stored data again, by a new login or by a restart.
 */
#include "player/screens/OptionInfoPopupState.h"

#include "battle/presentation/UnitActor.h"
#include "core/QFDictionary.h"
#include "engine/assets/Resources.h"
#include "engine/assets/TextAsset.h"
#include "engine/audio/AudioSource.h"
#include "engine/controls/SpriteText.h"
#include "engine/controls/Toggle.h"
#include "engine/device/Screen.h"
#include "engine/input/Finger.h"
#include "engine/io/ScriptedPhone.h"
#include "features/guild/GuildDataManager.h"
#include "features/tutorials/requests/QFReqTutorialState.h"
#include "net/QFNetwork.h"
#include "net/QFServerManager.h"
#include "platform/GameCenterManager.h"
#include "platform/VaneManager.h"
#include "player/PlayerInfo.h"
#include "player/UserCommonData.h"
#include "player/UserData.h"
#include "player/UserDataManager.h"
#include "player/screens/OptionListAllOnOffPopupState.h"
#include "standin/StandInPhone.h"
#include "support/Blemishes.h"
#include "support/StartupTest.h"
#include "ui/GameUI.h"
#include "ui/QFSound.h"
#include "ui/widgets/UIDynamicLabel.h"

namespace gh {
namespace {

using namespace testing;
using enum UserCommonData::GAME_SETTING;

// A new guest who has come the whole way from the title.
class OptionInfoPopupStateTest : public StartupTest {
protected:
    OptionInfoPopupStateTest() {
        RunToTitle();
        TouchAndRunToVillage();
        Open();
        // Takes away the requests of the trip to the village, so that later checks see only what
        // the test itself has sent.
        TakeSentApis();
    }

    static void Open() {
        RunFor(1);  // The calendar greets first.
        // Closes the option screen too if it is open, so a second Open() builds it anew from the
        // current state.
        Game::ClearSubGameState();
        Tap("PhotoGroup/PhotoFrame");
        RunFor(0.5);
    }

    static Color ServerNameColor() {
        return Game::SubGameStateOBJECT()
            ->Get("Popup_Option/01_OptionInfo_Top/04_Server/Text_Info")
            .Get<SpriteText>("")
            .color;
    }

    // The constructor's screen was built before this flag was set, hence the second opening.
    static void OfferServers() {
        QFServerManager::isLimitedOpen = true;
        Open();
    }

    // Refers to data inside the topmost settings popup, so call it only while that popup is open
    // and don't keep the reference after it closes.
    static const std::vector<OptionSwitch>& GameSettings() {
        return Game::Popup<OptionListAllOnOffPopupState>().given.data;
    }
    // The setting's enum value serves both as index into the popup's data and as row to scroll to,
    // so the list must keep the order of the enum. Scrolling comes first because the finger can
    // only hit a row that is in view.
    static void Turn(UserCommonData::GAME_SETTING setting) {
        const OptionSwitch& option = GameSettings()[static_cast<int>(setting)];
        const auto& list = Game::SubGameStateOBJECT()->Get("ScrollList").Get<Option_ToggleListItem::List>("");
        list.View().ScrollTo(static_cast<int>(setting));
        Finger::Tap(list.RowOf(option)->Get("OptionToggle_ListItem"));
    }

    static UserCommonData& Device() { return UserDataManager::CommonData(); }

    // Lets a second pass first, so that requests caused by the last tap have time to go out.
    std::vector<std::string> Sent() {
        RunFor(1);
        return TakeSentApis();
    }
};

TEST_F(OptionInfoPopupStateTest, OpensAtTheVillageDoorAndEveryScreenCanBeRead) {
    OfferServers();
    RunFor(20);  // The chat's news floats over the screen.
    EXPECT_THAT(ScreenTexts(),
                IsSupersetOf({Format("Support code : {0}", PlayerInfo::socialInfo.uid), PlayerInfo::username,
                              QFServerManager::ServerName(), std::string("English")}));
    EXPECT_THAT(PopupText("Popup_Option/Version_Info"), MatchesRegex(R"(Ver\.[0-9.]+\([0-9]+\))"));

    // The same height with a wide and a narrow screen, 16:9 and 4:3, because texts that fit the
    // one may not fit the other.
    for (const int width : {1280, 960}) {
        Screen::SetSize(width, 720);
        Step(2);
        EXPECT_THAT(Blemishes(), IsEmpty());
        for (const char* entry :
             {"Button_ChangeServer", "Button_LanguageSetting", "03_GameSetting", "01_PushSetting"}) {
            Tap(entry);
            RunFor(0.5);
            EXPECT_THAT(Blemishes(), IsEmpty()) << entry;
            // An underscore on the screen hints at a text key shown in place of its text, as
            // Common_Cancel would be.
            EXPECT_THAT(ScreenTexts(), Not(Contains(HasSubstr("_")))) << entry;
            PressBackKey();
            EXPECT_EQ(TopPopup(), Game::OPTION_POPUP_STATE) << entry;
        }
    }
    Tap("00Button_Close");
    EXPECT_EQ(Game::CountSubGameStateStack(), 0);
}

TEST_F(OptionInfoPopupStateTest, TheServerIsFixedUnlessThereIsAChoice) {
    OfferServers();
    const Color open = ServerNameColor();
    // A copy, because one of the obstacles below cuts the real list down to a single server. It
    // hides the fixture's member of the same name in this test.
    const auto servers = QFServerManager::supportServerList;
    // Each obstacle alone must lock the button. China has to stay last: the loop puts the other
    // three back before each round, but not the country.
    for (const auto obstacle : std::initializer_list<void (*)()>{
             [] { QFServerManager::isLimitedOpen = false; },
             [] { QFServerManager::isInReview = true; },
             [] { QFServerManager::supportServerList.resize(1); },
             [] { QFServerManager::CountryCode = COUNTRY_TYPE::CHINA; },
         }) {
        QFServerManager::isLimitedOpen = true;
        QFServerManager::isInReview = false;
        QFServerManager::supportServerList = servers;
        obstacle();
        Open();
        EXPECT_FALSE(CanTap("Button_ChangeServer"));
        // A lower red value than that of the free choice means that the name is drawn darker.
        EXPECT_LT(ServerNameColor().r, open.r);
    }
    // The country is still China here, and the screen last opened was built for it: the platform
    // and game service entries are gone, and an account ID is shown.
    for (const char* entry : {"Button_Photo", "Ambrel", "Facebook", "BT_GooglePlay"}) EXPECT_FALSE(CanTap(entry));
    EXPECT_THAT(ScreenTexts(), AllOf(Contains("Account ID"), Not(Contains("Achievements"))));
}

TEST_F(OptionInfoPopupStateTest, AnotherServerIsTakenAfterAWarningAndLeadsToTheTitle) {
    OfferServers();
    const SERVER_TYPE first = QFServerManager::GetCurrentServer(), other = SERVER_TYPE::REAL_SERVER_ASIA;
    Tap("Button_ChangeServer");
    // OK with the current server still selected changes nothing, so no warning comes up and the
    // option screen is back on top.
    Tap("OK");
    EXPECT_EQ(TopPopup(), Game::OPTION_POPUP_STATE);

    // Goes through the list up to the warning and gives its answer. "No" must leave the server as
    // it was, while "Yes" leads out to the title.
    const auto choose = [&](std::string_view answer) {
        Tap("Button_ChangeServer");
        Tap("Asia");
        Tap("OK");
        Tap(answer);
    };
    choose("No");
    EXPECT_EQ(TopPopup(), Game::OPTION_POPUP_STATE);
    EXPECT_EQ(QFServerManager::GetCurrentServer(), first);

    choose("Yes");
    RunToTitle();
    TouchAndRunToVillage();
    EXPECT_EQ(QFServerManager::GetCurrentServer(), other);
}

TEST_F(OptionInfoPopupStateTest, AnotherLanguageIsStoredAndTheGameStartsAgain) {
    Tap("Button_LanguageSetting");
    // Confirming the language already in use must not start the game again.
    Tap("OK");
    EXPECT_EQ(TopPopup(), Game::OPTION_POPUP_STATE);

    Tap("Button_LanguageSetting");
    Tap("German");
    Tap("OK");
    ASSERT_TRUE(RunUntil([] { return Game::GameState == Game::TITLE_STATE; }));
    RunToVillage();
    Open();
    EXPECT_THAT(ScreenTexts(), Contains("German"));
    // The text seen above could come from memory alone. After a restart the language code can only
    // come from what was stored.
    Restart();
    RunToTitle();
    EXPECT_EQ(LocalizedText::GetLanguageCode(), "DEU");
}

TEST_F(OptionInfoPopupStateTest, ThePreviewOfALanguageEndsWithItsList) {
    // The back key closes just the language list, so the second round still finds the option
    // screen beneath. Clearing everything takes that screen away as well and therefore comes last.
    for (const auto close : std::initializer_list<void (*)()>{PressBackKey, [] { Game::ClearSubGameState(); }}) {
        Tap("Button_LanguageSetting");
        constexpr std::string_view text = "KEY|ENG|DEU\nCommon_Cancel|Cancel|Abbrechen";
        // Puts in a tiny table with a known German word after the list has opened, so the label
        // can turn to "Abbrechen" only by reading the texts again on the tap.
        Resources::Provide("Texts/UI_str", std::make_shared<TextAsset>(Bytes(text.begin(), text.end())));
        Tap("German");
        EXPECT_EQ(Game::SubGameStateOBJECT()->Get<UIDynamicLabel>("Button/ButtonText_Cancel").Text(), "Abbrechen");
        close();
        // Both the texts and the stored language must be English again, since OK was never tapped.
        EXPECT_EQ(LocalizedText::Get("Common_Cancel"), "Cancel");
        EXPECT_EQ(Device().currentLanguage(), "ENG");
    }
}

TEST_F(OptionInfoPopupStateTest, TheSoundSwitchesActAtOnceAndAreKept) {
    const auto isQuiet = [] {
        return std::ranges::none_of(GameObject::FindComponentsInScenes<AudioSource>(), &AudioSource::IsPlaying);
    };
    QFSound::PlayBGM("3.MASTER_GLIMMERHOLD_Menu");
    // The effect loops so that it is still sounding when the music goes off. A short one might
    // have ended by itself, and the check that something still plays would fail.
    QFSound::PlaySE("ItemReward", /*loop=*/true);
    Tap("Music");
    EXPECT_FALSE(QFSound::BGM_ON);
    EXPECT_TRUE(QFSound::SE_ON);
    EXPECT_FALSE(isQuiet());
    Tap("Effects");
    EXPECT_TRUE(isQuiet());
    // Reads the device's data back from storage, so the labels below show what was saved and not
    // what was last set.
    UserDataManager::LoadCommon();
    Open();
    EXPECT_THAT(ScreenText(), AllOf(HasSubstr("Music (off)"), HasSubstr("Effects (off)")));
}

TEST_F(OptionInfoPopupStateTest, GameSettingsCountFromOKAndOnlyTheirChangesHaveEffects) {
    Tap("Game settings");
    Turn(BLESS_EFFECT_STOP_HERO);
    // The switch was turned in the popup, but Cancel drops it before it reaches the device's data.
    Tap("Cancel");
    EXPECT_FALSE(Device().GetGameSetting(BLESS_EFFECT_STOP_HERO));

    // A Ref turns false once its object is destroyed, which is how the end of the test sees that
    // the hero was removed.
    const Ref<GameObject> oldHero = GameObject::Create("hero", GameObject::FindInScenes("UnitsLayer"));
    oldHero->AddComponent<UnitActor>();
    for (const auto setting : {BATTLE_RESULT_VIBRATION, BLESS_EFFECT_STOP_HERO, ACCEPT_FRIENDLY_MATCH}) {
        const bool before = Device().GetGameSetting(setting);
        Tap("Game settings");
        Turn(setting);
        Tap("OK");
        // The comparison yields 1 for the friendly match setting and 0 for the others, so that one
        // sends exactly one request and the rest send none.
        EXPECT_EQ(std::ranges::count(Sent(), "QFReqVirtualBattleUpdate"), setting == ACCEPT_FRIENDLY_MATCH);
        UserDataManager::LoadCommon();
        EXPECT_NE(Device().GetGameSetting(setting), before);
    }
    EXPECT_FALSE(oldHero) << "the heroes are built anew";
}

TEST_F(OptionInfoPopupStateTest, TheMasterSwitchTurnsAllGameSettingsAndFollowsThem) {
    const auto on = [] { return std::ranges::count_if(GameSettings(), &OptionSwitch::on); };
    const auto isMasterOn = [] {
        return Game::SubGameStateOBJECT()->Get<Toggle>("SubTitle_Background/Toggle_AllOnOff").IsOn();
    };
    Tap("Game settings");
    Tap("Toggle_AllOnOff");
    // The list has twelve settings, and the first tap on the master switch turns on whichever were
    // still off.
    EXPECT_EQ(on(), 12);
    Turn(NOT_SLEEP_DEVICE);
    EXPECT_EQ(on(), 11);
    // One setting off is enough to switch the master off, and turning that one on again brings it
    // back without a tap of its own.
    EXPECT_FALSE(isMasterOn());
    Turn(NOT_SLEEP_DEVICE);
    EXPECT_TRUE(isMasterOn());
    Tap("OK");
    EXPECT_TRUE(Device().IsAllGameSetting());

    Tap("Game settings");
    // The popup opens with the master already on after the save above, so this tap turns
    // everything off.
    Tap("Toggle_AllOnOff");
    EXPECT_EQ(on(), 0);
    Tap("OK");
    EXPECT_FALSE(Device().GetGameSetting(NOT_SLEEP_DEVICE));
}

TEST_F(OptionInfoPopupStateTest, ChangedPushSettingsGoToTheServer) {
    Tap("Notifications");
    Tap("Energy is full");
    Tap("OK");
    EXPECT_THAT(Sent(), Contains("QFReqPushSetting"));
    EXPECT_FALSE(UserDataManager::CurrentUserData()->isPushOn(PushSettingData::PUSH_TYPE::AP_RECHARGED_PUSH));
}

TEST_F(OptionInfoPopupStateTest, TheConsentToNewsOutlastsTheServersRepliesAlsoWhenAllElseIsOff) {
    // The new login makes the account's data come from the server's replies again. A consent kept
    // only in memory, or overwritten by those replies, would show up in the checks that follow.
    const auto saveAndLogInAgain = [this] {
        Tap("OK");
        EXPECT_THAT(Sent(), Contains("QFReqPushSetting"));
        Game::LogoutSeq(/*autoLogin=*/true, /*platformLogout=*/false);
        ASSERT_TRUE(RunUntil([] { return Game::GameState == Game::TITLE_STATE; }));
        RunToVillage();
        Open();
    };
    Tap("Notifications");
    Tap("Toggle_AllOnOff/CheckBox");
    Tap("News and events");
    saveAndLogInAgain();
    EXPECT_TRUE(servers->phone->memory.agreeNotice);
    // IsPushAllOnOff() is true when everything is off. News is the one switch still on here, so it
    // must be false, and it becomes true once news is off as well.
    EXPECT_FALSE(UserDataManager::CurrentUserData()->IsPushAllOnOff());

    Tap("Notifications");
    Tap("News and events");
    saveAndLogInAgain();
    EXPECT_FALSE(servers->phone->memory.agreeNotice);
    EXPECT_TRUE(UserDataManager::CurrentUserData()->IsPushAllOnOff());
}

TEST_F(OptionInfoPopupStateTest, AConfirmedResetGoesToTheServerAndStartsTheGameAgain) {
    Tap("06_Reset");
    Tap("Text_Field");
    // The number is drawn at random here, so it is read from the popup and typed back.
    Finger::Type(PopupText("BoxTextReset_Number/TextReset_Number"));
    Tap("OK");
    // A reset account begins with the prologue and not in the village. The long limit of 120
    // leaves time for the whole new start.
    EXPECT_TRUE(RunUntil([] { return Game::GameState == Game::PROLOGUE_STATE; }, 120)) << ScreenText();
    EXPECT_THAT(TakeSentApis(), Contains("QFReqInitializeUser"));
}

TEST_F(OptionInfoPopupStateTest, StaysShutUntilTheNicknameTutorialIsCleared) {
    // The reply mixes a null, an entry without an id and one with an odd id into the list. Reading
    // it must get past them, and only one entry may end up in the dictionary.
    servers->game.ReplyNext("QFReqTutorialState", JSONObject::Parse(R"({"tutorial_progress": [
        null, {"tutorial_done": 1}, {"tutorial_rsc_id": 99999, "tutorial_done": 1},
        {"tutorial_rsc_id": 5401, "tutorial_done": 0}]})"));
    QFNetwork::RequestPacket<QFReqTutorialState>();
    RunFor(1);
    // Open() only taps the photo frame and does not insist on a popup, so it also serves where a
    // toast is the answer.
    Open();
    EXPECT_EQ(ToastText(), "The lessons open this a little further on your way.");
    EXPECT_EQ(Game::tutorialInstanceDic().Count(), 1);
}

TEST_F(OptionInfoPopupStateTest, SomeEntriesAreRefusedWithAToast) {
    // Even a junior member counts as having joined a guild, which is what refuses the reset below.
    GuildDataManager::myGuildInfo().userInfo.join_state = GuildState::GUILD_JOIN_STATE::JUNIOR;
    const struct {
        const char *entry, *toast;
        bool platformIsDown = false;
    } cases[] = {
        {"05_Logout", "OptionInfoPopupState_GuestCannotLogOut"},
        {"Facebook", "Common_VaneFirst"},
        {"06_Reset", "Common_NotResetUserJoinGuild"},
        {"Button_Photo", "Common_CannotUseByAmbrelError", true},
        {"Facebook", "Common_CannotUseByAmbrelError", true},
        {"04_CS", "Common_CannotUseByAmbrelError", true},
    };
    for (const auto& [entry, toast, platformIsDown] : cases) {
        VaneManager::IsEmergencyMode = platformIsDown;
        Tap(entry);
        EXPECT_EQ(ToastText(), LocalizedText::Get(toast)) << entry;
        EXPECT_EQ(TopPopup(), Game::OPTION_POPUP_STATE) << entry;
        // Otherwise the next case could read this toast and pass by mistake.
        GameUI::HideToastPopup();
    }
}

TEST_F(OptionInfoPopupStateTest, AMemberReachesThePlatformsPagesAndCanLogOut) {
    // As a guest the player would be turned away from Facebook and the logout before any call
    // reached the phone.
    PlayerInfo::isGuestPlay = false;
    ScriptedPhone& phone = ScriptedPhone::Install(servers->phone);
    phone.Answer("ShowDialog", {});
    for (const auto& [entry, dialog] : {std::pair{"Button_Photo", VaneManager::TYPE_EDIT_PROFILE_PICTURE},
                                        {"Ambrel", VaneManager::TYPE_HOME},
                                        {"Facebook", VaneManager::TYPE_EDIT_FACEBOOK},
                                        {"04_CS", VaneManager::TYPE_INQUIRY}}) {
        Tap(entry);
        ASSERT_THAT(phone.CallsOf("ShowDialog"), SizeIs(1)) << entry;
        EXPECT_EQ(phone.CallsOf("ShowDialog")[0].Argument<std::string>(0), dialog);
        RunFor(0.5);
        // Each entry must make exactly one call, so the record starts empty for the next.
        phone.ForgetCalls();
    }

    // Without a connection the terms page is not even asked for. OK in the dialog tries again, so
    // once the phone is online the one call goes out without another tap on the entry.
    servers->phone->isOnline = false;
    Tap("02_Terms");
    EXPECT_THAT(RunToDialog(), HasSubstr("no connection"));
    EXPECT_THAT(phone.CallsOf("showUserAgreeTerms"), IsEmpty());
    servers->phone->isOnline = true;
    Tap("OK");
    EXPECT_THAT(phone.CallsOf("showUserAgreeTerms"), SizeIs(1));

    Tap("05_Logout");
    EXPECT_TRUE(RunUntil([] { return Game::GameState == Game::TITLE_STATE; }));
}

TEST_F(OptionInfoPopupStateTest, TheGameServicesButtonSignsInAndOut) {
    for (int tap = 0; tap < 2; ++tap) {
        const bool wasSignedIn = GameCenterManager::IsAuth();
        Tap("BT_GooglePlay");
        RunFor(0.5);
        EXPECT_NE(GameCenterManager::IsAuth(), wasSignedIn);
        // The button names what the next tap will do: it reads "Log out" after signing in and "Log
        // in" after signing out.
        EXPECT_EQ(PopupText("Popup_Option/01_OptionInfo_Top/07_GameCenter/BT_GooglePlay/Text_Info"),
                  wasSignedIn ? "Log in" : "Log out");
    }
}

}  // namespace
}  // namespace gh
