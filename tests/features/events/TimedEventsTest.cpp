#include "engine/text/DateTime.h"
#include "features/events/EventDB.h"
#include "features/events/UserEventStat.h"
#include "features/events/requests/QFReqFixedEventStateInfo.h"
#include "features/stages/DungeonDB.h"
#include "net/QFNetwork.h"
#include "player/UserData.h"
#include "player/UserDataManager.h"
#include "player/requests/QFReqGoodsState.h"
#include "support/PlayerTest.h"

namespace gh {
namespace {

using Type = EventInstance::EventType;
using enum EventInstance::EventType;

class TimedEventsTest : public PlayerTest {
protected:
    static int64_t Now() { return QFNetwork::EstimatedCurrentServerTime(); }
    static void Read(Type type, int64_t start, int64_t end, int32_t target = 0, bool isFree = false) {
        const auto text = [](int64_t stamp) { return DateTime::FromStamp(stamp).ToString("yyyy-MM-dd HH:mm:ss"); };
        const auto event = JSONObject::Object({{"event_type", type},
                                               {"date_start", text(start)},
                                               {"date_end", text(end)},
                                               {"free", isFree ? 1 : 0},
                                               {"target", target}});
        const auto incomplete = JSONObject::Object({{"event_type", GACHA_PET}});
        const auto result = Send<QFReqGoodsState>();
        QFReqFixedEventStateInfo::ReqFixedEventStateInfo(
            JSONObject::Object({{"fixed_event_state_info", JSONObject::Array({incomplete, event})}}), *result);
    }
    static int32_t Notice() { return UserDataManager::CurrentUserData()->shownEventNoticeWorldMap(); }
};

TEST_F(TimedEventsTest, WhatTimeIsLeftIsToldInDaysOrOnAClock) {
    constexpr int64_t kDay = DateTime::kSecondsPerDay;
    const std::tuple<int64_t, int32_t, std::string, std::string> cases[] = {
        {-1, 0, "", ""},
        {0, 1, "00:00:00", "00:00:00"},
        {3661, 1, "01:01:01", "01:01:01"},
        {kDay, 1, "1 d", "1 d 0 h 0 min"},
        {2 * kDay + 3661, 2, "2 d", "2 d 1 h 1 min"},
    };
    for (const auto& [seconds, days, text, longText] : cases) {
        EXPECT_EQ(UserEventStat::GetTimeToDays(seconds), days);
        EXPECT_EQ(UserEventStat::GetTimeString(seconds), text);
        EXPECT_EQ(UserEventStat::GetTimeString_Ex(seconds), longText);
    }
}

TEST_F(TimedEventsTest, ARunningEventChangesWhatItAppliesTo) {
    constexpr int32_t kLeast = std::numeric_limits<int32_t>::min(), kMost = std::numeric_limits<int32_t>::max();
    const std::tuple<Type, int32_t, bool, int32_t, int32_t> cases[] = {
        {ACTION_POINT_NORMAL, 5, false, 3, 0},          {ACTION_POINT_TOWER, 2, false, 5, 3},
        {SALE_EQUIPMENT_UNMOUNT, 10, false, 1001, 901}, {SALE_JEWEL_UNMOUNT, 50, false, 15, 8},
        {SALE_JEWEL_UNMOUNT, 50, true, 1000, 0},        {BOOSTER_GOLD, 3, false, 70, 0},
        {SALE_JEWEL_UNMOUNT, 300, false, 1000, 0},      {ACTION_POINT_NORMAL, kLeast, false, 3, kMost},
    };
    for (const auto& [type, target, isFree, cost, reduced] : cases) {
        SCOPED_TRACE(static_cast<int>(type));
        Read(type, Now() + 10, Now() + 20, target, isFree);
        EXPECT_EQ(EventInstance::ApplyEvent(type, cost), cost);
        Read(type, Now() - 20, Now() - 1, target, isFree);
        EXPECT_EQ(EventInstance::ApplyEvent(type, cost), cost);
        Read(type, Now() - 5, Now() + 5, target, isFree);
        EXPECT_EQ(EventInstance::ApplyEvent(type, cost), reduced);
    }
    EXPECT_FALSE(EventInstance::GetEvent(GACHA_PET));
    EXPECT_EQ(EventInstance::ApplyEvent(ACTION_POINT_SECRET, 4), 4);
}

TEST_F(TimedEventsTest, EventDungeonsAreAnnouncedOnceADayAheadAndAgainAfterAPause) {
    constexpr int64_t kDay = DateTime::kSecondsPerDay;
    EventDB::Instance().eventDic.Clear();
    UserDataManager::CurrentUserData()->shownEventNoticeWorldMap.Set(0);
    EXPECT_EQ(EventInstance::RemainTimeAsSoonAsEarlyOpenable(), std::numeric_limits<int32_t>::max());

    Read(EVENT_DUNGEON_GOLD, Now() + kDay + 5, Now() + 2 * kDay, 4);
    EXPECT_EQ(std::pair(Notice(), EventInstance::OpenableEventDungeonCount()), std::pair(0, 0));
    EXPECT_EQ(DungeonDB::Instance().goldDungeonLimitCount, 4);
    Read(EVENT_DUNGEON_GOLD, Now() + kDay - 5, Now() + 2 * kDay);
    EXPECT_EQ(std::pair(Notice(), EventInstance::OpenableEventDungeonCount()), std::pair(1, 1));
    UserDataManager::CurrentUserData()->shownEventNoticeWorldMap.Set(2);
    Read(EVENT_DUNGEON_GOLD, Now() - 5, Now() + kDay);
    EXPECT_EQ(Notice(), 2);
    EXPECT_LT(EventInstance::RemainTimeAsSoonAsEarlyOpenable(), 0);
    Read(EVENT_DUNGEON_GOLD, Now() + 3 * kDay, Now() + 4 * kDay);
    EXPECT_EQ(Notice(), 0);
}

}  // namespace
}  // namespace gh
