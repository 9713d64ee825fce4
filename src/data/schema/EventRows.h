/*
 * Declares the rows and tables of events and gifts: timed values, attendance and play-time
 * rewards, gifts for new and returning players, anniversaries, monthly missions and product ids
 * per platform. Each type passes its loadable members to a visitor through Fields, as a number, a
 * name and the member. State that belongs to the running client, such as bGet, isRewardable and
 * the current value of a timed event, is kept out of Fields and set later. Tables derive from
 * MetaInfo and carry their own kIncludeTag. Only the time events have methods beyond Fields: date
 * texts are turned into timestamps, and the caller supplies the current time.
 */
#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "data/schema/MetaInfo.h"
#include "data/schema/RowMap.h"

namespace gh {

// A named value that switches at a start and at an end time.
struct TimeEventInfo {
    std::string name;
    // Both times stay as text in the row; TimeEventProtocol::StringToTimeStamp turns such a text
    // into a number that can be compared.
    std::string start_time;
    std::string end_time;
    // One value for each phase: before the start, between start and end, and after the end. With
    // 0, 1 and 0 the event is a switch that is on only during its period.
    int32_t init_value = 0;
    int32_t set_value = 0;
    int32_t end_value = 0;

    // Not in the file: the client fills it.
    int32_t value = 0;  // the current value

    // The current value is not listed, so loading a row leaves it at 0 whatever init_value says,
    // until the client sets it.
    void Fields(auto& f) {
        f(1, "name", name);
        f(2, "start_time", start_time);
        f(3, "end_time", end_time);
        f(4, "init_value", init_value);
        f(5, "set_value", set_value);
        f(6, "end_value", end_value);
    }
};

// Times given to GetProcessedValue have to be on the same clock as StringToTimeStamp, which reads
// texts as UTC: midnight at the start of 2 January 1970 is 86400 on any device. GetProcessedValue
// is not const because it changes the stored event, so it cannot be called on a const table. As -1
// also answers for an unknown name, an event needs other values to be told apart from a missing
// one.
struct TimeEventProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1105;

    RowMap<std::string, TimeEventInfo> dic;  // by name

    // Seconds since 1970, the text's clock time counting as UTC; -1 for a text that is no date.
    static int64_t StringToTimeStamp(std::string_view timeStr);
    // Moves the event on to this time and answers its value; -1 for an unknown event.
    int32_t GetProcessedValue(std::string_view name, int64_t currentTimeStamp);

    void Fields(auto& f) { f(1, "dic", dic); }
};

// The reward for one day of attendance.
struct DailyBonus {
    int32_t daily_bonus_id = 0;
    int32_t reward_type = 0;
    int32_t ticket_rsc_id = 0;
    int32_t reward_amount = 0;
    int32_t ui_index = 0;
    int32_t ui_bonus_index = 0;

    void Fields(auto& f) {
        f(1, "daily_bonus_id", daily_bonus_id);
        f(2, "reward_type", reward_type);
        f(3, "ticket_rsc_id", ticket_rsc_id);
        f(4, "reward_amount", reward_amount);
        f(5, "ui_index", ui_index);
        f(6, "ui_bonus_index", ui_bonus_index);
    }
};

struct DailyBonusProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1142;

    // A plain list without a key: finding a day by its daily_bonus_id means searching the rows.
    std::vector<DailyBonus> list;

    void Fields(auto& f) { f(1, "list", list); }
};

// The reward for time spent in the game.
struct TimeBonusReward {
    int32_t time_bonus_id = 0;
    int32_t bonus_time = 0;
    int32_t reward_type = 0;
    int32_t reward_rsc_id = 0;
    int32_t reward_amount = 0;
    int32_t img_id = 0;

    void Fields(auto& f) {
        f(1, "time_bonus_id", time_bonus_id);
        f(2, "bonus_time", bonus_time);
        f(3, "reward_type", reward_type);
        f(4, "reward_rsc_id", reward_rsc_id);
        f(5, "reward_amount", reward_amount);
        f(6, "img_id", img_id);
    }
};

struct TimeBonusRewardProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1084;

    std::vector<TimeBonusReward> list;

    void Fields(auto& f) { f(1, "list", list); }
};

// The gift for reaching a player level.
struct BeginnerPack {
    int32_t id = 0;
    int32_t level = 0;
    int32_t reward1_type = 0;
    int32_t reward1_rsc_id = 0;
    int32_t reward1_quantity = 0;
    int32_t reward_count = 0;

    // Not in the file: the client fills it.
    bool bGet = false;

    void Fields(auto& f) {
        f(1, "id", id);
        f(2, "level", level);
        f(3, "reward1_type", reward1_type);
        f(4, "reward1_rsc_id", reward1_rsc_id);
        f(5, "reward1_quantity", reward1_quantity);
        f(6, "reward_count", reward_count);
    }
};

struct BeginnerPackProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1039;

    RowMap<int32_t, BeginnerPack> dic;

    void Fields(auto& f) { f(1, "dic", dic); }
};

// One bonus for a new player, with the table's columns first and the player's own progress after
// them.
struct SupportBeginnerBonus {
    int32_t id = 0;
    int32_t type = 0;
    int32_t index = 0;
    int32_t reward_type = 0;
    int32_t reward_amount = 0;
    int32_t reward_rsc_id = 0;
    int32_t provision_type = 0;
    int32_t retention_type = 0;
    int32_t retention_count = 0;

    // Not in the file: the client fills these.
    bool bGet = false;
    // Separate from bGet, so the two flags together can tell a bonus that is not yet due from one
    // that is waiting and one already taken.
    bool isRewardable = false;
    // Narrower than the int64_t timestamps of TimeEventProtocol, so assigning such a timestamp
    // here narrows it.
    int32_t retention_time_finish = 0;

    void Fields(auto& f) {
        f(1, "id", id);
        f(2, "type", type);
        f(3, "index", index);
        f(4, "reward_type", reward_type);
        // The amount comes before the resource id here, while TimeBonusReward and BeginnerPack
        // have the id first. Both are int32_t, so lines copied from those rows with their numbers
        // would compile and mix the two up.
        f(5, "reward_amount", reward_amount);
        f(6, "reward_rsc_id", reward_rsc_id);
        f(7, "provision_type", provision_type);
        f(8, "retention_type", retention_type);
        f(9, "retention_count", retention_count);
    }
};

struct SupportBeginnerBonusProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1046;

    std::vector<SupportBeginnerBonus> list;

    void Fields(auto& f) { f(1, "list", list); }
};

// One gift out of the set that a RewardReturnUser holds. It has no state of its own.
struct RewardReturnUserInfo {
    int32_t reward_type = 0;
    int32_t reward_amount = 0;
    int32_t reward_rsc_id = 0;

    void Fields(auto& f) {
        f(1, "reward_type", reward_type);
        f(2, "reward_amount", reward_amount);
        f(3, "reward_rsc_id", reward_rsc_id);
    }
};

// The gifts for a player who has come back.
struct RewardReturnUser {
    RowMap<int32_t, RewardReturnUserInfo> dic_reward;

    // Not in the file: the client fills these.
    bool bGet = false;
    // Both flags stand for the whole set of gifts, so single gifts in dic_reward cannot be marked
    // as taken.
    bool isRewardable = false;

    void Fields(auto& f) { f(1, "dic_reward", dic_reward); }
};

struct RewardReturnUserProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1079;

    // Maps within a map: the first key finds a set of gifts and a second key, in its dic_reward,
    // finds one gift.
    RowMap<int32_t, RewardReturnUser> dic;

    void Fields(auto& f) { f(1, "dic", dic); }
};

// One reward of the event. Unlike RewardReturnUser, each reward has its own flags, so they can be
// taken one at a time.
struct OneYearAnniversaryEvent {
    int32_t type = 0;
    int32_t index = 0;
    int32_t reward_type = 0;
    int32_t reward_amount = 0;
    int32_t reward_rsc_id = 0;

    // Not in the file: the client fills these.
    bool bGet = false;
    bool isRewardable = false;

    void Fields(auto& f) {
        f(1, "type", type);
        f(2, "index", index);
        f(3, "reward_type", reward_type);
        f(4, "reward_amount", reward_amount);
        f(5, "reward_rsc_id", reward_rsc_id);
    }
};

struct OneYearAnniversaryEventProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1081;

    // A key leads to a list of rewards and not to a single row, so a caller has to go through the
    // list, which may be empty.
    RowMap<int32_t, std::vector<OneYearAnniversaryEvent>> dic;

    void Fields(auto& f) { f(1, "dic", dic); }
};

struct TwoYearAnniversaryInfo {
    int32_t rsc_id = 0;
    int32_t reward_type = 0;
    int32_t reward_rsc_id = 0;
    int32_t reward_amount = 0;
    int32_t img_id = 0;

    void Fields(auto& f) {
        f(1, "rsc_id", rsc_id);
        f(2, "reward_type", reward_type);
        f(3, "reward_rsc_id", reward_rsc_id);
        f(4, "reward_amount", reward_amount);
        f(5, "img_id", img_id);
    }
};

// This is the table, although its name lacks the ending that most tables here have;
// TwoYearAnniversaryInfo is its row.
struct TwoYearAnniversaryEvent : MetaInfo {
    static constexpr int kIncludeTag = 1109;

    std::vector<TwoYearAnniversaryInfo> list;

    void Fields(auto& f) { f(1, "list", list); }
};

struct ThreeYearAnniversaryInfo {
    int32_t rsc_id = 0;
    int32_t reward_type = 0;
    int32_t reward_rsc_id = 0;
    int32_t reward_amount = 0;
    int32_t img_id = 0;
    // Unlike the bGet flags of other rows, this one is listed in Fields and so passes through the
    // visitor with the rest of the row. Taking it out of Fields would leave it false after
    // loading.
    bool rewarded = false;

    void Fields(auto& f) {
        f(1, "rsc_id", rsc_id);
        f(2, "reward_type", reward_type);
        f(3, "reward_rsc_id", reward_rsc_id);
        f(4, "reward_amount", reward_amount);
        f(5, "img_id", img_id);
        f(6, "rewarded", rewarded);
    }
};

struct ThreeYearAnniversaryEvent : MetaInfo {
    static constexpr int kIncludeTag = 1143;

    std::vector<ThreeYearAnniversaryInfo> list;

    void Fields(auto& f) { f(1, "list", list); }
};

// One mission, despite the name; the list of them is the map in MonthlyEventListProtocol.
struct MonthlyEventList {
    int32_t mission_id = 0;
    // A string, whereas the other ids in these rows are integers.
    std::string text_id;
    int32_t count = 0;
    int32_t reward_amount = 0;

    void Fields(auto& f) {
        f(1, "mission_id", mission_id);
        f(2, "text_id", text_id);
        f(3, "count", count);
        f(4, "reward_amount", reward_amount);
    }
};

struct MonthlyEventListProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1173;

    RowMap<int32_t, MonthlyEventList> tDic;

    void Fields(auto& f) { f(1, "tDic", tDic); }
};

struct MonthlyEventReward {
    int32_t reward_idx = 0;
    int32_t reward_type = 0;
    int32_t reward_rsc_id = 0;
    int32_t reward_amount = 0;
    // Kept apart from reward_amount, which counts the reward itself.
    int32_t exchange_amount = 0;

    void Fields(auto& f) {
        f(1, "reward_idx", reward_idx);
        f(2, "reward_type", reward_type);
        f(3, "reward_rsc_id", reward_rsc_id);
        f(4, "reward_amount", reward_amount);
        f(5, "exchange_amount", exchange_amount);
    }
};

struct MonthlyEventRewardProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1174;

    RowMap<int32_t, MonthlyEventReward> tDic;

    void Fields(auto& f) { f(1, "tDic", tDic); }
};

// The product ids of a promotion event.
struct CinnabarEventPid {
    int32_t eventID = 0;
    RowMap<int32_t, int32_t> tDic;

    void Fields(auto& f) {
        f(1, "eventID", eventID);
        f(2, "tDic", tDic);
    }
};

struct CinnabarEventPidProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1064;

    // Each platform has its own map with rows of the same type, so an event has to be looked up in
    // the map of the platform in use. An event may be in one map and not in the other.
    RowMap<int32_t, CinnabarEventPid> tDic_ios;
    RowMap<int32_t, CinnabarEventPid> tDic_android;

    void Fields(auto& f) {
        // Both maps have the same type, so swapping the two numbers or members would compile and
        // give each platform the product ids of the other.
        f(1, "tDic_ios", tDic_ios);
        f(2, "tDic_android", tDic_android);
    }
};

}  // namespace gh
