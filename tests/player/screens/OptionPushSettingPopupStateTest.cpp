/*
 * Checks the push settings popup: its switches, the quiet hours with their wheels, and the change
 * between the server's clock and the device's. Tests prepare the account, open the popup, tap, and
 * then compare the shown state with what the account holds. Quiet hours are kept as a start and a
 * length on the server's clock but shown as start and end on the device's, so opening converts
 * them and OK converts them back. The callback given on opening counts the changes.
 */
#include "player/screens/OptionPushSettingPopupState.h"

#include "app/startup/ServerTimeZones.h"
#include "engine/base/Time.h"
#include "engine/controls/Toggle.h"
#include "engine/device/DeviceClock.h"
#include "engine/io/Settings.h"
#include "player/UserData.h"
#include "player/UserDataManager.h"
#include "player/requests/QFReqPushSettingInfo.h"
#include "support/NetTest.h"
#include "ui/GameUI.h"

namespace gh {
namespace {

using namespace testing;
using enum PushSettingData::PUSH_TYPE;

constexpr int32_t kMinute = 60, kHour = 60 * kMinute;
constexpr std::string_view kAllOff = "Toggle_AllOnOff/CheckBox", kNotice = "News and events",
                           kNight = "News and events at night";

// The server's clock is that of Seoul, and so is the device's at first.
class OptionPushSettingPopupStateTest : public NetTest {
protected:
    OptionPushSettingPopupStateTest() {
        // Both clocks start in the same zone, so quiet hours show unshifted unless a test sets
        // another.
        Settings::Set("time-zone", "Asia/Seoul");
        TellPhoneTheTimeZones();
        UserDataManager::Load("Mira");
        Send<QFReqPushSettingInfo>();
        // The consent to news is on from the start. The account must be loaded before this line
        // can add to it.
        Account().AddPushData(VELMORA_NOTICE, 1);
    }

    static UserData& Account() { return *UserDataManager::CurrentUserData(); }

    void Open() {
        OptionPushSettingPopupState::OpOpen([this] { ++changes; });
        RunFor(0.5);
    }

    // Gives one digit for each switch in list order, 1 for on. News is the eighth, and the switch
    // for the night, where there is one, the ninth.
    static std::string Switches() {
        std::string states;
        const GameObject& list = Game::SubGameStateOBJECT()->Get("OptionList/Push_Setting");
        for (const Toggle* toggle : list.GetComponentsInChildren<Toggle>()) states += toggle->IsOn() ? '1' : '0';
        return states;
    }

    static std::string Hours() {
        const auto wheel = [](std::string_view name) {
            return PopupText(Format(
                "OptionList/SubTitle_Background/Push_Timer/Timer_Setting/Timer/{0}/Time_Background/Text_Hour", name));
        };
        return Format("{0}:{1}-{2}:{3}", wheel("Min_Timer/Hour_Timer"), wheel("Min_Timer/Minute_Timer"),
                      wheel("Max_Timer/Hour_Timer"), wheel("Max_Timer/Minute_Timer"));
    }

    // Both values are in seconds: the start counts from midnight on the server's clock, and the
    // length may run past the next midnight.
    static void SetQuietHours(int32_t start, int32_t length) {
        Account().SetPushDoNotDisturbStartTime(start);
        Account().SetPushDoNotDisturbInterval(length);
    }

    int changes = 0;
};

TEST_F(OptionPushSettingPopupStateTest, TheClocksDifferInStepsOfTenMinutes) {
    // A gap up to five seconds short of a step still counts as the full step: 10 h less 5 s gives
    // 10 h, less 6 s gives 9 h 50 min. Whole days drop out, so 50 h 7 min becomes 2 h.
    for (const auto [serverAhead, difference] : {std::pair{-kHour, -kHour},
                                                 {10 * kHour - 5, 10 * kHour},
                                                 {10 * kHour - 6, 10 * kHour - 10 * kMinute},
                                                 {50 * kHour + 7 * kMinute, 2 * kHour}}) {
        QFNetwork::Set_Server_time(static_cast<int32_t>(Time::WallClock() + serverAhead));
        EXPECT_EQ(OptionPushSettingPopupState::GetDiffTime(true), difference);
        // The same difference with its sign turned, for the way back.
        EXPECT_EQ(OptionPushSettingPopupState::GetDiffTime(false), -difference);
    }
}

TEST_F(OptionPushSettingPopupStateTest, QuietHoursAreShownOnTheDevicesClockAndComeBackUnchanged) {
    const struct {
        const char* zone;
        int32_t start, length;
        const char* shown;
    } cases[] = {
        {"Asia/Seoul", 22 * kHour, 9 * kHour, "22:00-07:00"},
        {"Australia/Brisbane", 22 * kHour, 0, "23:00-23:00"},
        {"Australia/Brisbane", 23 * kHour, kHour, "24:00-01:00"},
        {"UTC", 2 * kHour, 8 * kHour, "17:00-01:00"},
        {"Pacific/Kiritimati", 23 * kHour, 22 * kHour, "04:00-02:00"},  // The end lies two midnights away.
    };
    for (const auto& [zone, start, length, shown] : cases) {
        Settings::Set("time-zone", zone);
        SetQuietHours(start, length);
        Open();
        EXPECT_EQ(Hours(), shown);
        Tap("OK");
        // OK without a turn of the wheels must convert back to exactly the stored start and
        // length, or it would count as a change.
        EXPECT_EQ(changes, 0) << shown;
    }
}

TEST_F(OptionPushSettingPopupStateTest, TheWheelsTurnRoundAndOnlyOKStoresThem) {
    SetQuietHours(23 * kHour + 55 * kMinute, 10 * kMinute);
    for (const char* button : {"Cancel", "OK"}) {
        Open();
        // Holds in the second round too, so Cancel has thrown the turned wheels away.
        EXPECT_EQ(Hours(), "23:55-00:05");
        for (const char* wheel : {"Hour_Timer", "Minute_Timer"}) {
            Tap(Format("Min_Timer/{0}/Button_Up", wheel));
            Tap(Format("Max_Timer/{0}/Button_Down", wheel));
        }
        // The hours wrap from 23 to 00 and from 00 to 23. The minutes move to full tens, 55 up to
        // 00 and 05 down to 50, and carry nothing into the hour, or the start would read 01:00.
        EXPECT_EQ(Hours(), "00:00-23:50");
        Tap(button);
    }
    EXPECT_EQ(changes, 1);
    EXPECT_EQ(Account().pushDoNotDisturbStartTime(), 0);
    // From 00:00 to 23:50 is a length of 23 h 50 min; the end itself is not stored.
    EXPECT_EQ(Account().pushDoNotDisturbInterval(), 23 * kHour + 50 * kMinute);
}

TEST_F(OptionPushSettingPopupStateTest, WhatIsSwitchedOffCoversWhatDependsOnIt) {
    Open();
    Tap("Toggle_TimerOnOff");
    EXPECT_FALSE(CanTap("Min_Timer/Hour_Timer/Button_Up"));
    Tap(kAllOff);
    EXPECT_EQ(Switches(), "00000000");
    EXPECT_FALSE(CanTap("Toggle_TimerOnOff"));
    // Outside Korean, switching news off brings no toast with the date.
    EXPECT_EQ(ToastText(), "");
    Tap("OK");
    // True means that everything is off.
    EXPECT_TRUE(Account().IsPushAllOnOff());
    EXPECT_FALSE(Account().IsPushDoNotDisturb());

    Account().AddPushData(VELMORA_NOTICE, 1);  // As when the phone still has the consent.
    Open();
    Tap("Battle points are full");
    // News stays off although the account holds a consent again, because the saved "all off"
    // covers it. Switching on one other entry must not bring it back, and OK then stores news as
    // off.
    EXPECT_EQ(Switches(), "01000000");
    Tap("Toggle_TimerOnOff");
    EXPECT_TRUE(CanTap("Min_Timer/Hour_Timer/Button_Up"));
    Tap("OK");
    EXPECT_TRUE(Account().isPushOn(BP_RECHARGED_PUSH));
    EXPECT_FALSE(Account().isPushOn(VELMORA_NOTICE));
}

TEST_F(OptionPushSettingPopupStateTest, KoreanPlayersConsentToTheNightByItselfAndAreToldTheDate) {
    // Set before the opening, since the list has its ninth switch, for news at night, only in
    // Korean.
    LocalizedText::Init("KOR");
    Open();
    // Each step goes on from the state the last one left. Switching news off takes the night
    // along, the night alone is then refused, and switching all on leaves the night off, as it
    // needs a consent of its own.
    const struct {
        std::string_view tap, switches, toast;
    } steps[] = {
        {kNight, "111111111", "AgreeNight"},      {kNotice, "111111100", "NotAgreeNoti"},
        {kNight, "111111100", "NotUseNightPush"}, {kAllOff, "000000000", "NotAgreeNoti"},
        {kAllOff, "111111110", "AgreeNoti"},
    };
    for (const auto& [tap, switches, toast] : steps) {
        Tap(tap);
        EXPECT_EQ(Switches(), switches);
        EXPECT_EQ(ToastText(), LocalizedText::Get(Format("OptionPushSettingPopupState_{0}", toast),
                                                  DeviceClock::Now().ToString("yyyy.MM.dd")));
        // Clears the toast so that the next step can only read its own.
        GameUI::HideToastPopup();
    }
}

}  // namespace
}  // namespace gh
