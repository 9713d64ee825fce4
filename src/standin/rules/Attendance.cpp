// The daily rewards: each board pays once a day, and time in the game pays on the same day. All comes by mail but the
// first day of the special board, which is paid at once.

#include "standin/rules/Attendance.h"

#include <algorithm>
#include <utility>

#include "data/schema/EventRows.h"
#include "standin/StandInReply.h"
#include "standin/player/Draws.h"
#include "standin/player/ServerClock.h"

namespace gh::StandIn {
namespace {

using Stamps = Attendance::Stamps;
using Step = Attendance::Step;

bool IsStampedToday(const Player& player, const Stamps& stamps) {
    return stamps.latest > 0 && DayOf(stamps.latest) == DayOf(player.now);
}

// Answers the day that is claimed.
int32_t Stamp(const Player& player, Stamps& stamps, int32_t days, int32_t claimedToday, int32_t complete) {
    Require(stamps.claimed < days, complete);
    Require(!IsStampedToday(player, stamps), claimedToday);
    stamps.latest = player.now;
    return ++stamps.claimed;
}

Goods GiftOf(const auto& row) {
    return {GoodsType{row.reward_type}, row.reward_amount, row.reward_rsc_id};
}

// --- The stamp of each day

const std::vector<DailyBonus>& Days(const Player& player) {
    return player.tables.daily_bonus->list;
}

bool IsBonus(const Player& player, const DailyBonus& row) {
    return std::ranges::count(Days(player), row.ui_index, &DailyBonus::ui_bonus_index) > 0;
}

int32_t DaysOfTheBoard(const Player& player) {
    return static_cast<int32_t>(
        std::ranges::count_if(Days(player), [&](const auto& row) { return !IsBonus(player, row); }));
}

// On the day after the last one the first comes again.
Stamps& DailyStamps(Player& player) {
    Stamps& stamps = player.Of<Attendance>().daily;
    if (stamps.claimed >= DaysOfTheBoard(player) && !IsStampedToday(player, stamps)) stamps.claimed = 0;
    return stamps;
}

JSONObject DailyBlock(Player& player) {
    const Stamps& stamps = DailyStamps(player);
    return JSONObject::Object(
        {{"can_reward", IsStampedToday(player, stamps) ? 0 : 1}, {"attendance_count", stamps.claimed}});
}

void MailDay(Player& player, const DailyBonus& day) {
    player.Mail(
        {.goods = {GoodsType{day.reward_type}, day.reward_amount, day.ticket_rsc_id}, .kind = PostMessage::Daily});
}

void ClaimDay(StandInExchange& exchange) {
    Player& player = exchange.player;
    constexpr int32_t kRefused = Code::FAILURE_DAILY_CHECK_ALREADY_CHECKED;
    const int32_t claimed = Stamp(player, DailyStamps(player), DaysOfTheBoard(player), kRefused, kRefused);
    const auto day = std::ranges::find(Days(player), claimed, &DailyBonus::daily_bonus_id);
    MailDay(player, *day);
    const auto bonus = std::ranges::find(Days(player), day->ui_bonus_index, &DailyBonus::ui_index);
    if (bonus != Days(player).end()) MailDay(player, *bonus);
    exchange.Answer("attendance_count", claimed);
}

// --- The days on which the player comes by

constexpr int64_t kComebackSeconds = 10 * DateTime::kSecondsPerDay;

bool IsWelcome(Player& player) {
    const int64_t returned = player.Of<Attendance>().returned;
    return returned > 0 && player.now < returned + kComebackSeconds;
}

// After a week the phone has called the player back with the promise of a gift.
void BeginDay(Player& player) {
    constexpr int64_t kDaysAway = 7;
    auto& attendance = player.Of<Attendance>();
    const int64_t today = DayOf(player.now), last = std::exchange(attendance.stepsDay, today);
    if (last == today) return;
    attendance.steps.clear();
    if (last == 0 || today < last + kDaysAway || IsWelcome(player)) return;
    attendance.returned = player.now;
    attendance.comeback = {};
}

// --- Time in the game

std::map<int32_t, Step>& StepsToday(Player& player) {
    BeginDay(player);
    return player.Of<Attendance>().steps;
}

const TimeBonusReward& RewardOf(const Player& player, int32_t step) {
    const auto& rows = player.tables.time_bonus_reward_info->list;
    const auto row = std::ranges::find(rows, step, &TimeBonusReward::time_bonus_id);
    Require(row != rows.end(), Code::FAILURE_MAINTAIN_CONNECT_WRONG_STEP_INDEX);
    return *row;
}

JSONObject TimeBlock(Player& player) {
    auto states = JSONObject::Object();
    for (const TimeBonusReward& row : player.tables.time_bonus_reward_info->list)
        states.AddField("step_state_" + std::to_string(row.time_bonus_id), StepsToday(player)[row.time_bonus_id]);
    return JSONObject::Object({{"maintain_connect_state", states}});
}

void FinishStep(StandInExchange& exchange) {
    const auto id = static_cast<int32_t>(exchange.Id("step_index"));
    Step& step = StepsToday(exchange.player)[RewardOf(exchange.player, id).time_bonus_id];
    Require(step == Step::Open, Code::FAILURE_MAINTAIN_CONNECT_ALREADY_FINISHED);
    step = Step::Finished;
    exchange.Answer("step_index", id);
}

void ClaimSteps(StandInExchange& exchange) {
    Player& player = exchange.player;
    const std::vector<int64_t> ids = exchange.Ids("step_index_list");
    for (const int64_t id : ids) {
        const TimeBonusReward& reward = RewardOf(player, static_cast<int32_t>(id));
        Step& step = StepsToday(player)[reward.time_bonus_id];
        Require(step != Step::Rewarded, Code::FAILURE_MAINTAIN_CONNECT_ALREADY_REWARDED);
        Require(step == Step::Finished, Code::FAILURE_MAINTAIN_CONNECT_NOT_FINISHED);
        step = Step::Rewarded;
        player.Mail({.goods = GiftOf(reward), .kind = PostMessage::CustomMessage, .text = "Thank you for playing."});
    }
    exchange.Answer("step_index_list", ids);
}

// --- The anniversaries

JSONObject BoardBlock(const Player& player, const Stamps& stamps, std::string_view key, int32_t days) {
    if (days == 0) return JSONObject::Object({{key, false}});
    const bool canReward = stamps.claimed < days && !IsStampedToday(player, stamps);
    return JSONObject::Object(
        {{key, JSONObject::Object({{"can_reward", canReward ? 1 : 0}, {"rewarded_index", stamps.claimed}})}});
}

JSONObject SpecialBlock(Player& player) {
    return BoardBlock(player, player.Of<Attendance>().special, "support_anniversary_state",
                      player.tables.one_year_anniversary_event->dic.Count());
}

void ClaimSpecialDay(StandInExchange& exchange) {
    Player& player = exchange.player;
    const auto& days = player.tables.one_year_anniversary_event->dic;
    const int32_t day =
        Stamp(player, player.Of<Attendance>().special, days.Count(), Code::FAILURE_SUPPORT_ANNIVERSARY_REWARDED,
              Code::FAILURE_SUPPORT_ANNIVERSARY_REWARDED_ALL);
    for (const OneYearAnniversaryEvent& reward : days.At(day)) {
        if (day == 1) {
            const int64_t id = player.Grant(GiftOf(reward));
            if (const OwnedHero* hero = player.heroes.Find(id)) AddSummonPoints(player, *hero);  // As after a summon.
        } else {
            player.Mail({.goods = GiftOf(reward),
                         .kind = PostMessage::CustomMessage,
                         .text = "From the calendar: thirty days of gifts."});
        }
    }
    exchange.AnswerAll(SpecialBlock(player));
    if (day == 1) exchange.AnswerGains("support_anniversary_reward").AnswerGoods();
}

JSONObject ThirdBlock(Player& player) {
    return BoardBlock(player, player.Of<Attendance>().third, "support_anniversary_3rd_state",
                      static_cast<int32_t>(player.tables.three_year_anniversary->list.size()));
}

void ClaimThirdDay(StandInExchange& exchange) {
    Player& player = exchange.player;
    const auto& days = player.tables.three_year_anniversary->list;
    const int32_t day =
        Stamp(player, player.Of<Attendance>().third, static_cast<int32_t>(days.size()),
              Code::FAILURE_SUPPORT_ANNIVERSARY_3RD_REWARDED, Code::FAILURE_SUPPORT_ANNIVERSARY_3RD_REWARDED_ALL);
    const auto reward = std::ranges::find(days, day, &ThreeYearAnniversaryInfo::rsc_id);
    player.Mail({.goods = GiftOf(*reward),
                 .kind = PostMessage::CustomMessage,
                 .text = "From the calendar: three years of the game."});
    exchange.AnswerAll(ThirdBlock(player));
}

// --- After a return

JSONObject ComebackBlock(Player& player) {
    BeginDay(player);
    const auto& attendance = player.Of<Attendance>();
    const auto& days = player.tables.reward_return_user->dic;
    const Stamps& stamps = attendance.comeback;
    const bool canReward = IsWelcome(player) && stamps.claimed < days.Count() && !IsStampedToday(player, stamps);
    auto block = JSONObject::Object({{"comeback_state", IsWelcome(player) ? 1 : 0}, {"can_reward", canReward ? 1 : 0}});
    if (attendance.returned == 0) return block;
    auto info = JSONObject::Object({{"connect_time", DateText(attendance.returned)},
                                    {"reward_time_start", DateText(attendance.returned)},
                                    {"reward_time_finish", DateText(attendance.returned + kComebackSeconds)}});
    for (const auto& [day, row] : days) info.AddField("rewarded_" + std::to_string(day), day <= stamps.claimed ? 1 : 0);
    block.AddField("comeback_state_info", info);
    return block;
}

void ClaimComebackDay(StandInExchange& exchange) {
    Player& player = exchange.player;
    const auto& days = player.tables.reward_return_user->dic;
    Require(IsWelcome(player), Code::FAILURE_EVENT_COMEBACK_NO_ELIGIBLE);
    const int32_t day =
        Stamp(player, player.Of<Attendance>().comeback, days.Count(),
              Code::FAILURE_EVENT_COMEBACK_ALREADY_REWARDED_TODAY, Code::FAILURE_EVENT_COMEBACK_NO_ELIGIBLE);
    for (const auto& [slot, reward] : days.At(day).dic_reward)
        player.Mail({.goods = GiftOf(reward), .kind = PostMessage::RewardReturnUser, .rewarded_index = day});
    exchange.AnswerAll(ComebackBlock(player));
}

// --- The requests

template <JSONObject (*block)(Player&)>
void Tell(StandInExchange& exchange) {
    exchange.AnswerAll(block(exchange.player));
}

const StandInReply attendanceStates[] = {
    {"QFReqEventDailyCheckState", Tell<DailyBlock>},
    {"QFReqEventMaintainConnectState", Tell<TimeBlock>},
    {"QFReqSupportAnniversaryState", Tell<SpecialBlock>},
    {"QFReqSupportAnniversary3rdState", Tell<ThirdBlock>},
    {"QFReqEventComebackState", Tell<ComebackBlock>},
    {"QFReqCombineAttendance",
     [](StandInExchange& exchange) {
         Player& player = exchange.player;
         exchange.Answer("event_daily_check", DailyBlock(player)).Answer("event_maintain_connect", TimeBlock(player));
         exchange.Answer("support_anniversary", SpecialBlock(player)).Answer("event_comeback", ComebackBlock(player));
         exchange.Answer("support_anniversary_3rd", ThirdBlock(player));
     }},
};

const StandInReply attendanceClaims[] = {
    {"QFReqEventDailyCheckReward", ClaimDay},
    {"QFReqEventMaintainConnectAction", FinishStep},
    {"QFReqEventMaintainConnectReward", ClaimSteps},
    {"QFReqSupportAnniversaryReward", ClaimSpecialDay},
    {"QFReqSupportAnniversary3rdReward", ClaimThirdDay},
    {"QFReqEventComebackReward", ClaimComebackDay},
};

}  // namespace
}  // namespace gh::StandIn
