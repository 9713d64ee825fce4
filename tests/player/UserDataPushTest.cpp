/*
 * Checks how push settings travel between server, account record and phone. A scripted reply to
 * QFReqPushSettingInfo fills the record, which then tells the phone through the push plugin, and
 * the scripted phone keeps the calls for the checks. Those calls pile up, so they are forgotten
 * just before the step under test.
 */
#include "engine/base/Error.h"
#include "engine/io/ScriptedPhone.h"
#include "engine/io/Settings.h"
#include "platform/ModuleBuilder.h"
#include "platform/plugins/VlmPushPlugin.h"
#include "player/UserData.h"
#include "player/UserDataManager.h"
#include "player/UserStat.h"
#include "player/requests/QFReqGoodsState.h"
#include "player/requests/QFReqPushSetting.h"
#include "player/requests/QFReqPushSettingInfo.h"
#include "support/NetTest.h"
#include "ui/LocalizedText.h"

namespace gh {
namespace {

using testing::ElementsAre;
using Numbers = std::vector<int32_t>;
using Switches = std::vector<std::pair<int32_t, int32_t>>;

// The numbers of the local notifications, in the order in which the phone is told to cancel them
// when everything is off. One check compares this order too.
const Numbers kAllLocal{100, 200, 500, 600, 700, 800, 900, 1000, 1100, 1300};

class UserDataPushTest : public NetTest {
protected:
    // An account must be loaded here, because Account dereferences the current record.
    UserDataPushTest() {
        PhoneScript();
        ModuleBuilder::instance()->buildModule(ModuleBuilder::PUSH, true);
        UserDataManager::Load("Wren");
    }

    static UserData& Account() { return *UserDataManager::CurrentUserData(); }

    void ServerHas(const Switches& switches, int32_t quietFrom = 0) {
        auto list = JSONObject::Array();
        for (const auto& [type, on] : switches) list.Add(JSONObject::Object({{"push_type", type}, {"push_on", on}}));
        const auto quiet = JSONObject::Object({{"dnd_on", 0}, {"start_time", quietFrom}, {"interval", 0}});
        server.ReplyNext("QFReqPushSettingInfo",
                         JSONObject::Object({{"push_do_not_disturb", quiet}, {"push_setting_data_list", list}}));
        // Forgotten before the request is sent, so that Told shows the calls caused by this reply.
        PhoneScript().ForgetCalls();
        ASSERT_TRUE(Send<QFReqPushSettingInfo>()->isSucces);
    }

    // The first argument of each such call that the phone got.
    static Numbers Told(std::string_view method) {
        Numbers told;
        for (const AndroidCall& call : PhoneScript().CallsOf(method)) told.push_back(call.Argument<int32_t>(0));
        return told;
    }
};

TEST_F(UserDataPushTest, TheServersSettingsCancelWhatIsNotWanted) {
    // Type 99 does not count as a wanted push, although it is on. Beside type 1 it makes no
    // difference. Alone, in the second reply, it leaves the account with everything off, and then
    // all local notifications are cancelled and the agreement is withdrawn.
    ServerHas({{1, 1}, {2, 0}, {99, 1}});
    EXPECT_THAT(Told("setPush"), ElementsAre(VlmPushPlugin::USER_TRUE));
    EXPECT_THAT(Told("unRegisterLocalpush"), ElementsAre(200, 1000, 1100));
    EXPECT_THAT(Told("setAgree"), ElementsAre());

    ServerHas({{99, 1}});
    EXPECT_TRUE(Account().IsPushAllOnOff());
    EXPECT_THAT(Told("setPush"), ElementsAre(VlmPushPlugin::USER_FALSE));
    EXPECT_EQ(Told("unRegisterLocalpush"), kAllLocal);
    EXPECT_THAT(Told("setAgree"), ElementsAre(VlmPushPlugin::Push_FALSE));
}

TEST_F(UserDataPushTest, ASwitchWithoutAStateIsOffAndAMissingListChangesNothing) {
    ServerHas({{1, 1}, {2, 1}});
    // Both were on. Type 2 now comes without push_on and so goes off, while the reply without any
    // list must leave the two as they are.
    Account().SetPushData(
        JSONObject::Parse(R"({"push_setting_data_list":[{"push_type":1,"push_on":1},{"push_type":2}]})"));
    Account().SetPushData(JSONObject::Object());
    EXPECT_TRUE(Account().isPushOn(PushSettingData::PUSH_TYPE::AP_RECHARGED_PUSH));
    EXPECT_FALSE(Account().isPushOn(PushSettingData::PUSH_TYPE::BP_RECHARGED_PUSH));
}

TEST_F(UserDataPushTest, OutsideKoreaTheNightNeedsTheConsentToNotices) {
    // In Korean 201 is enough for the night. Elsewhere 200 must be on as well and must come before
    // 201 in the list, since 201 is judged by what was read so far. The last case has the same
    // switches as the third in the other order and is refused, so the consent from the earlier
    // reply does not count either.
    const struct {
        std::string_view language;
        Switches switches;
        bool night;
    } cases[] = {
        {"KOR", {{200, 0}, {201, 1}}, true},
        {"ENG", {{1, 1}, {200, 0}, {201, 1}}, false},
        {"ENG", {{200, 1}, {201, 1}}, true},
        {"ENG", {{201, 1}, {200, 1}}, false},
    };
    for (const auto& [language, switches, night] : cases) {
        LocalizedText::Init(language);
        ServerHas(switches);
        Account().UpdatePushData();
        // The second argument of setAgree is the one about the night.
        EXPECT_EQ(PhoneScript().CallsOf("setAgree").at(0).Argument<int32_t>(1), night) << language;
    }
}

TEST_F(UserDataPushTest, TheFirstQuietHoursAreThePlayersNightAndConsentsStayOnTheDevice) {
    // The night begins at 23:00 for the player and is stored as seconds of the day in UTC. The
    // signs of these zone names are reversed, so Etc/GMT-1 is one hour ahead and gives 22:00, or
    // 79200. One hour behind gives 86400, which is not turned into 0, while three hours behind
    // gives 26:00, which becomes 2:00, or 7200.
    const std::pair<std::string, int32_t> cases[] = {
        {"UTC", 82800}, {"Etc/GMT-1", 79200}, {"Etc/GMT+1", 86400}, {"Etc/GMT+3", 7200}};
    for (const auto& [zone, start] : cases) {
        Settings::Set("time-zone", zone);
        ServerHas({{52, 1}, {200, 1}, {201, 1}, {2, 0}}, PushDoNotDisturb::kNeverChosen);
        ASSERT_TRUE(Account().IsFirstPushData());
        ASSERT_TRUE(Send<QFReqPushSetting>()->isSucces);
        // 200 and 201 were in the server's list but are not sent back with the other switches.
        EXPECT_EQ(server.Seen().back().Data()["push_setting_data_list"].Print(),
                  R"([{"push_type":52,"push_on":1},{"push_type":2,"push_on":0}])");
        EXPECT_EQ(Account().pushDoNotDisturbStartTime(), start) << zone;
        EXPECT_EQ(Account().pushDoNotDisturbInterval(), 8 * 3600);
        EXPECT_TRUE(Account().IsPushDoNotDisturb());
    }
}

TEST_F(UserDataPushTest, StoredSettingsAndNewGoodsScheduleTheWantedNotificationsAnew) {
    ServerHas({{2, 1}, {7, 1}});
    // The settings reply made calls of its own, which must not be mixed with those of the goods.
    PhoneScript().ForgetCalls();
    Send<QFReqGoodsState>();
    EXPECT_THAT(Told("unRegisterLocalpush"), ElementsAre(200));

    // Set before the settings are stored, as what gets scheduled depends on the goods held at that
    // moment.
    UserStat::MyStat().SetBP(3);
    PhoneScript().ForgetCalls();
    Send<QFReqPushSetting>();
    // Storing cancels every local notification first and then registers those that are wanted, so
    // none from earlier settings remains.
    EXPECT_THAT(Told("unRegisterLocalpush"), testing::IsSupersetOf(kAllLocal));
    EXPECT_THAT(Told("registerLocalpush"), ElementsAre(200, 1100));
}

TEST_F(UserDataPushTest, SettingsThatCouldNotBeReadAreNotOverwritten) {
    // Without a successful read the client does not know the server's switches, and storing its
    // own would replace them. The error dialog has to be confirmed before the next request.
    server.FailNext("QFReqPushSettingInfo", 7777);
    Send<QFReqPushSettingInfo>();
    ConfirmErrorDialog();
    EXPECT_FALSE(Send<QFReqPushSetting>()->isSucces);
}

}  // namespace
}  // namespace gh
