/*
 * Checks after how many seconds the phone is told to show several kinds of local notification, and
 * when nothing is scheduled. A test writes one row of the push table, puts player or server data
 * in place and lets PushManager register the push. The result is read from the noted
 * registerLocalpush call, whose last argument is the delay. Reading it forgets all noted calls, so
 * the cases of a loop do not see each other's. The last test looks at the remote switch and the
 * consents instead.
 */
#include "platform/PushManager.h"

#include "core/UtilTime.h"
#include "data/schema/ClientRows.h"
#include "data/schema/ExploreRows.h"
#include "data/schema/GhRSC.h"
#include "data/schema/QFGoodsType.h"
#include "data/schema/ShopRows.h"
#include "engine/device/DeviceClock.h"
#include "engine/io/Settings.h"
#include "features/arena/RankData.h"
#include "features/events/UserEventStat.h"
#include "features/packages/PackageInstance.h"
#include "features/worldboss/BossRaidInfo.h"
#include "net/QFServerManager.h"
#include "platform/NativeBridgeInterface.h"
#include "platform/PlatformTest.h"
#include "player/UserData.h"
#include "player/UserDataManager.h"
#include "player/UserStat.h"
#include "ui/GameUI.h"

namespace gh {
namespace {

using namespace testing;
using enum PushManager::PUSH_TYPE;

constexpr int32_t kHour = 3600, kDay = 24 * kHour;
// Scheduled returns this when no call was noted, so a push registered with a delay of 0 would look
// the same as none.
constexpr int64_t kNone = 0;

class PushManagerTest : public PlatformTest {
protected:
    PushManagerTest() {
        // Setting and bridge start with the server's time zone, so an hour means the same on both
        // sides. The test of the quiet hours changes the setting alone.
        Settings::Set("time-zone", QFServerManager::ServerTimeZoneID);
        NativeBridgeInterface::getInstance().setServerTimeZone(QFServerManager::ServerTimeZoneID);
        UserDataManager::Load("Wren");
        Build(ModuleBuilder::PUSH);
    }

    // Replaces the whole row and returns the stored one, not the local copy, so a caller can still
    // change a field before registering. A negative pushAfter asks for a time ahead of the event.
    static PushMsgInfo& SetRow(PushManager::PUSH_TYPE type, int32_t pushAfter) {
        PushMsgInfo row{.push_type = 1, .push_after = pushAfter};
        row.tDic.Add("ENG", {"Title", "Back from {0}"});
        auto& rows = Game::RSC().push_msg_info->tDic;
        return rows.At(static_cast<int32_t>(type)) = row;
    }

    static int64_t Schedule(PushManager::PUSH_TYPE type, int32_t forced = 0) {
        PushManager::RegisterLocalPush(type, forced);
        return Scheduled();
    }

    // The seconds after which the phone is to show it.
    static int64_t Scheduled() {
        // The first noted call alone is read, and std::get throws if its last argument is not an
        // int64_t.
        const auto calls = TakeCalls("registerLocalpush");
        return calls.empty() ? kNone : std::get<int64_t>(calls.front().back());
    }
};

// The wait is the rest of the current point, a full interval for each further missing point, and
// the row's push_after. Three missing points give 40 + 2 * 300 + 60 = 700 seconds. At the limit
// with push_after 0 nothing is scheduled; five above it with push_after 60 gives 60. With forced
// 999 the result is 40: neither the 999 nor the row's 60 is in it.
TEST_F(PushManagerTest, EnergyIsAnnouncedWhenItIsFull) {
    UserStat& stat = UserStat::MyStat();
    const struct {
        int32_t missing, pushAfter, forced;
        int64_t expected;
    } cases[] = {{0, 0, 0, kNone}, {-5, 60, 0, 60}, {1, 0, 0, 40}, {3, 60, 0, 40 + 2 * 300 + 60}, {1, 60, 999, 40}};
    for (const auto& [missing, pushAfter, forced, expected] : cases) {
        SetRow(AP_RECHARGED, pushAfter);
        stat.SetEnergy(stat.EnergyDefaultLimit() - missing);
        stat.EnergyPlusTime = 300;
        stat.EnergyPlusRemainTime = 40;
        EXPECT_EQ(Schedule(AP_RECHARGED, forced), expected) << missing;
    }
}

TEST_F(PushManagerTest, NewGoodsGiveATrueCountdownEvenWhileAPopupMoves) {
    SetRow(BP_RECHARGED, 0);
    UserDataManager::CurrentUserData()->AddPushData(PushSettingData::PUSH_TYPE::BP_RECHARGED_PUSH, 1);
    UserStat::MyStat().BPPlusTime = 600;
    auto goods = JSONObject::Parse(R"({"crystal_free":0, "crystal_cash":0, "diamond":0, "star":0, "gold":0,
        "action_point":0, "battle_point":6, "friend_point":0, "honors_point":0})");
    goods.AddField("last_bp_update_time", Util::StringFromDateTime(QFNetwork::EstimatedCurrentServerTime() - 700));
    GameUI::TopShopButtonLock = true;
    // RegisterLocalPush is not called here: taking in the new goods must schedule the push by
    // itself, even with the shop button locked.
    UserStat::MyStat().SetStatByJSON(goods);
    // Four points are missing, which takes 2400 seconds, and 700 of them have passed since the
    // last update: 1700 remain. A count that ignored the age of the update would give 2400.
    EXPECT_EQ(Scheduled(), 4 * 600 - 700);
}

// The delay is the time to the end minus the lead: 5 - 2 = 3 hours for the arena, 3 - 2 = 1 hour
// for the raid. With a lead of 3 hours nothing is left of the raid's 3, and no push may be
// registered.
TEST_F(PushManagerTest, TheEndOfAPeriodIsAnnouncedAheadUnlessItIsTooNear) {
    const auto now = static_cast<int32_t>(QFNetwork::UtcCurrentServerTime());
    RankData::Instance().league.end = now + 5 * kHour;
    BossRaidInfo::Instance().league.end = now + 3 * kHour;
    const struct {
        PushManager::PUSH_TYPE type;
        int32_t ahead;
        int64_t expected;
    } cases[] = {{ARENA_END, 2 * kHour, 3 * kHour}, {BOSSRAID_END, 2 * kHour, kHour}, {BOSSRAID_END, 3 * kHour, kNone}};
    for (const auto& [type, ahead, expected] : cases) {
        SetRow(type, -ahead);
        EXPECT_EQ(Schedule(type), expected);
    }
}

TEST_F(PushManagerTest, TheSoonestExplorationNamesItsPlace) {
    SetRow(EXPLORE_END, 10);
    // The reference is to the live table, emptied first, so the entries added below are the only
    // ones.
    auto& explorations = Game::RSC().explore.Ensure().dic = {};
    const auto now = static_cast<int32_t>(QFNetwork::EstimatedCurrentServerTime());
    // An entry counts if it is still exploring and ends in the future. That rules out 1 and 5,
    // which are past, and 4, which is Ready though its time is the nearest ahead. Of 2 and 3, the
    // Glade at 120 seconds is sooner, and the row's 10 make it 130. Past entries stand both first
    // and last, so a wrong pick at either end would show.
    explorations.Add(1, {.time = now - 5, .state = Explore::State::Exploring, .field_name = "the Past"});
    explorations.Add(2, {.time = now + 300, .state = Explore::State::Exploring, .field_name = "the Moor"});
    explorations.Add(3, {.time = now + 120, .state = Explore::State::Exploring, .field_name = "the Glade"});
    explorations.Add(4, {.time = now + 60, .state = Explore::State::Ready, .field_name = "the Shore"});
    explorations.Add(5, {.time = now - 9, .state = Explore::State::Exploring, .field_name = "the Long Past"});

    PushManager::RegisterLocalPush(EXPLORE_END);
    EXPECT_THAT(TakeCalls("registerLocalpush"),
                ElementsAre(Arguments{1000, "Title", "Back from the Glade", "News from Glimmerhold", "bar", "", "",
                                      "app", int64_t{130}}));
}

TEST_F(PushManagerTest, EachRegionHearsOfItsOwnFreeSummon) {
    // One number serves as shop row, item, currency_id in the package and id in the subpackage
    // list. These equal numbers tie the data together.
    enum { Hero = 1, Ticket, Sale };
    const auto offer = [](int32_t id, QFGoodsType::Type type) {
        Shop row;
        row.id = id;
        row.currency_type = static_cast<int32_t>(Shop::CurrencyType::Crystal);
        row.itemList = {{.id = id, .product_type = static_cast<int32_t>(type)}};
        return row;
    };
    SetRow(SUMMON_HERO, 0);
    Game::RSC().shop.Ensure().list = {offer(Hero, QFGoodsType::Type::UNIT_APPOINT),
                                      offer(Ticket, QFGoodsType::Type::UNIT_TICKET)};
    Game::RSC().shop_package.Ensure().list = {{.id = Sale,
                                               .package_type = static_cast<int32_t>(Package::PackageType::FreeCoolTime),
                                               .itemList = {{.currency_id = Hero}, {.currency_id = Ticket}}}};
    const auto package = std::make_shared<PackageInstance>();
    package->id = Sale;
    // Different times for the two offers let the delay tell which one was chosen: 100 for the
    // hero, 200 for the ticket on the Chinese server.
    const int64_t now = QFNetwork::EstimatedCurrentServerTime();
    package->subPackageList = {{.id = Hero, .update_time = now + 100}, {.id = Ticket, .update_time = now + 200}};
    UserStat::MyStat().packageDic.Add(Sale, package);

    EXPECT_EQ(Schedule(SUMMON_HERO), 100);
    QFServerManager::SetServer(QFServerManager::GetChinaServer());
    EXPECT_EQ(Schedule(SUMMON_HERO), 200);
}

// The row's push_after is 100. Without a reward period, or once it is over, 200 is expected.
// During a period the time left comes on top: 1000 + 864000 - 5000 + 200 = 860200. A period one
// second longer than ten days, or a connect time before its start, gives the plain 100.
TEST_F(PushManagerTest, AComebackIsAnnouncedAfterItsRewards) {
    SetRow(REWARD_RETURN_USER, 100);
    const struct {
        int64_t connect, start, finish, expected;
    } cases[] = {
        {5000, 0, 0, 200},
        {5000, 1000, 2000, 200},
        {5000, 1000, 1000 + 10 * kDay, 10 * kDay - 4000 + 200},
        {5000, 1000, 1001 + 10 * kDay, 100},
        {500, 1000, 1000 + 10 * kDay, 100},
    };
    for (const auto& [connect, start, finish, expected] : cases) {
        UserEventStat& event = UserEventStat::MyEventStat();
        event.Connect_Time = connect;
        event.Reward_Time_Start = start;
        event.Reward_Time_Finish = finish;
        EXPECT_EQ(Schedule(REWARD_RETURN_USER), expected) << finish;
    }
}

// Quiet hours are a start and a length. 23 + 8 runs over midnight to 7, so 2 is silent while 7 and
// 23 themselves ring. 1 + 2 stays within one day, and there both ends, 1 and 3, are silent.
TEST_F(PushManagerTest, NothingRingsInTheQuietHours) {
    enum { Obeys, RowIsExempt, SwitchedOff };
    const struct {
        int startHour, hours, dueHour, rule;
        bool rings;
        std::string zone = QFServerManager::ServerTimeZoneID;
    } cases[] = {
        {23, 8, 2, Obeys, false},
        {23, 8, 7, Obeys, true},
        {23, 8, 23, Obeys, true},
        {1, 2, 1, Obeys, false},
        {1, 2, 3, Obeys, false},
        {1, 2, 4, Obeys, true},
        {23, 8, 2, RowIsExempt, true},
        {23, 8, 2, SwitchedOff, true},
        {21, 4, 1, Obeys, true, "Pacific/Kiritimati"},  // From 2 to 6 by the clock there.
    };
    for (const auto& [startHour, hours, dueHour, rule, rings, zone] : cases) {
        Settings::Set("time-zone", zone);
        // The forced delay is expected back unchanged, so the row's 77 must not be added. A
        // push_type of 0 obeys the quiet hours here, 1 is exempt.
        SetRow(SPECIAL_GIFT, 77).push_type = rule == RowIsExempt;
        UserData& account = *UserDataManager::CurrentUserData();
        account.SetIsPushDoNotDisturb(rule != SwitchedOff);
        account.SetPushDoNotDisturbStartTime(startHour * kHour);
        account.SetPushDoNotDisturbInterval(hours * kHour);
        // Seconds from now to the due hour of the next day. At 10:00 with hour 2 that is 86400 +
        // 7200 - 36000 = 57600, sixteen hours. The added day keeps the value above zero at
        // whatever time the test runs.
        const int32_t after = kDay + dueHour * kHour - DeviceClock::Now().SecondOfDay();
        EXPECT_EQ(Schedule(SPECIAL_GIFT, after), rings ? after : kNone)
            << startHour << "+" << hours << " at " << dueHour;
    }
}

TEST_F(PushManagerTest, WithoutWordsInThePlayersLanguageNothingIsScheduled) {
    // A forced delay is not enough: without a text in the row there is nothing to show.
    SetRow(SPECIAL_GIFT, 0).tDic = {};
    EXPECT_EQ(Schedule(SPECIAL_GIFT, 600), kNone);
}

TEST_F(PushManagerTest, TheModuleKeepsTheSwitchAndTheConsents) {
    PushManager::SetRemotePushOn(true);
    PushManager::SetRemotePushOn(false);
    // On is sent as 3 and off as 2, in the order of the two calls.
    EXPECT_THAT(TakeCalls("setPush"), ElementsAre(Arguments{3}, Arguments{2}));

    // SetAgree goes first, because the two calls after it take no value of their own.
    PushManager::SetAgree(false, true);
    PushManager::SetAgreeNotice();
    PushManager::SetAgreeNight();
    EXPECT_FALSE(UserDataManager::CurrentUserData()->isPushOn(PushSettingData::PUSH_TYPE::VELMORA_NOTICE));
    EXPECT_TRUE(UserDataManager::CurrentUserData()->isPushOn(PushSettingData::PUSH_TYPE::VELMORA_NIGHT));
}

}  // namespace
}  // namespace gh
