// The timetable of what the players compete in. Every end that the client is told lies ahead, since it asks again as
// soon as one has come. Only that of a league whose results are counted is over.

#include "standin/rules/Leagues.h"

#include <string>
#include <utility>

#include "standin/StandInReply.h"
#include "standin/player/ServerClock.h"

namespace gh::StandIn {

namespace {

// In seconds: the last ten minutes of a day or a week.
constexpr int64_t kSettlingGuilds = 600;
constexpr int32_t kRunning = 0, kCounting = 1;  // RankData::SERVER_STATE

DateTime MondayOf(DateTime time) {
    // Weekdays count from Sunday as 0, so Monday gives 7 % 7 = 0 days to go back, and Sunday gives
    // 6.
    const int daysSinceMonday = (static_cast<int>(time.Weekday()) + 6) % 7;
    return time.Date().AddDays(-daysSinceMonday);
}

}  // namespace

League League::At(int64_t now) {
    const DateTime monday = MondayOf(TimeIn(dayZone, now)), nextMonday = monday.AddDays(7);
    const auto fromMonday = [](DateTime monday, int64_t counted) {
        // The fights end on Saturday at 23:00 in the zone of the day. Both ends are reckoned on
        // the calendar first and then turned into UTC.
        return League{UtcOf(dayZone, monday), UtcOf(dayZone, monday.AddDays(5).AddSeconds(23 * kHour)), counted};
    };
    const int64_t counted = UtcOf(dayZone, nextMonday);
    const League running = fromMonday(monday, counted);
    // Between Saturday 23:00 and Monday the next league is returned, whose start is still ahead;
    // that is how IsRunning tells the settling. Both carry the same counted time, the coming
    // Monday.
    return now < running.end ? running : fromMonday(nextMonday, counted);
}

League League::RaidAt(int64_t now) {
    const DateTime monday = MondayOf(TimeIn(dayZone, now));
    const int64_t end = UtcOf(dayZone, monday.AddDays(7));
    // Without a pause for settling: the end is also the time of counting.
    return {UtcOf(dayZone, monday), end, end};
}

int32_t League::DaysFought(const Person& person, int64_t now) const {
    // The hour is at most 22, so that even Saturday's fight comes before the end at 23:00. With
    // hour 5 and 30 hours since the start, 25 hours have passed since the first fight, which makes
    // two days fought.
    const int64_t first = start + person.Figure("hour to fight", 1, 22) * kHour;
    return now < first ? 0 : static_cast<int32_t>((now - first) / kDay) + 1;
}

namespace {

void AnswerLeague(StandInExchange& exchange, const std::string& name) {
    const int64_t now = exchange.player.now;
    const League league = League::At(now);
    // While results are settled, league is the next one. Two days before its start is the Saturday
    // of the week just fought, so At gives that league and its end, which is over.
    const int64_t closing = league.IsRunning(now) ? league.end : League::At(league.start - 2 * kDay).end;
    // This one is a span in seconds; the others are points in time.
    exchange.Answer("refresh_remain_time_" + name, league.end - now)
        .Answer("refresh_block_time_" + name, closing)
        .Answer("league_start_time_" + name, league.start)
        .Answer("account_finish_time_" + name, league.counted)
        .Answer("league_state_" + name, league.IsRunning(now) ? kRunning : kCounting);
}

// Guilds fight every day of the server's zone, until its last minutes.
void AnswerGuildBattles(StandInExchange& exchange) {
    // The guilds go by the server's zone, unlike the leagues, which go by dayZone.
    const DateTime now = TimeIn(kServerZone, exchange.player.now);
    const DateTime day = now.Date(), dayEnd = day.AddDays(1), daySettling = dayEnd.AddSeconds(-kSettlingGuilds);
    // The week closes like a day does, with Sunday from 23:50 on kept for the settling.
    const DateTime week = MondayOf(now), weekEnd = week.AddDays(7), weekSettling = weekEnd.AddSeconds(-kSettlingGuilds);
    const std::pair<std::string_view, DateTime> times[] = {
        {"guild_battle_daily_battle_start", day},
        {"guild_battle_daily_battle_finish", daySettling},
        {"guild_battle_daily_account_start", daySettling},
        {"guild_battle_daily_account_finish", dayEnd},
        {"guild_battle_weekly_battle_start", week},
        {"guild_battle_weekly_battle_finish", weekSettling},
        {"guild_battle_weekly_block_start", weekSettling},
        {"guild_battle_weekly_block_finish", weekEnd},
        {"guild_battle_weekly_account_start", weekSettling},
        {"guild_battle_weekly_account_finish", weekEnd},
    };
    for (const auto& [key, time] : times) exchange.Answer(key, DateText(UtcOf(kServerZone, time)));
    exchange.Answer("guild_battle_daily_schedule_state", kRunning)
        .Answer("guild_battle_weekly_schedule_state", kRunning);
}

const StandInReply tellTimes("QFReqAccountTimeInfo", [](StandInExchange& exchange) {
    // Arena and boss share one timetable, so the two blocks differ only in the ending of their
    // keys.
    AnswerLeague(exchange, "pvp");
    AnswerLeague(exchange, "boss");
    AnswerGuildBattles(exchange);
});

}  // namespace
}  // namespace gh::StandIn
