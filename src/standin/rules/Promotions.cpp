// The publisher's events, which take place on web pages: one feast after another. On each day of a feast the first who
// asks hears its news, and tells the other players of it.

#include "standin/StandInReply.h"
#include "standin/player/ServerClock.h"
#include "standin/rules/Guild.h"

namespace gh::StandIn {
namespace {

struct Promotions {
    static constexpr std::string_view kName = "promotions";

    int64_t feast = 0;     // When the present or the next one begins.
    int64_t told_day = 0;  // Whose news have been told.

    void Fields(auto&& f) { f("feast", feast), f("told_day", told_day); }
};

JSONObject Text(std::string_view english) {
    return JSONObject::Object({{"eng", english}});
}

JSONObject Notice(std::string_view text, JSONObject places) {
    return JSONObject::Object({{"base_str", Text(text)}, {"params", std::move(places)}});
}

// One of the other players, whom a touch on the notice shows.
JSONObject NoticeOfWinner(StandInExchange& exchange) {
    const int64_t now = exchange.player.now;
    const auto people = exchange.people.All();
    const Person& winner = *people.at(DayOf(now) % people.size());
    JSONObject notice =
        Notice("{0} has won the golden lantern of the day!", JSONObject::Array({winner.player.nickname}));
    JSONObject person = PersonBlock(exchange.player, winner);
    if (const KnownGuild guild = GuildOf(exchange.player, winner); guild.id != 0) {
        person.SetField("guild_guild_info",
                        JSONObject::Object({{"join_state", guild.mates.At(winner.player.user_id).rank},
                                            {"guild_level", LevelOf(exchange.tables, guild)},
                                            {"guild_name", guild.name},
                                            {"guild_mark", guild.mark},
                                            {"guild_league", guild.league}}));
    }
    notice.AddField("user_info", std::move(person));
    return notice;
}

const StandInReply tellPromotions("QFReqCommonInfoNoti", [](StandInExchange& exchange) {
    constexpr int32_t kFeast = 1, kPage = 300005;
    constexpr int64_t kLength = 3 * kDay, kPause = kDay;
    const int64_t now = exchange.player.now;
    auto& [feast, toldDay] = exchange.player.Of<Promotions>();
    if (feast == 0) feast = now;
    while (feast + kLength <= now) feast += kLength + kPause;

    auto block = JSONObject::Object();
    const bool hasNews = feast <= now && toldDay != DayOf(now);
    if (hasNews) {
        const auto name = JSONObject::Array({Text("The lantern feast")});
        if (DayOf(feast) == DayOf(now)) block.AddField("start", JSONObject::Array({Notice("{0} has begun!", name)}));
        block.AddField("process", JSONObject::Array({NoticeOfWinner(exchange)}));
        block.AddField("wannabe", JSONObject::Array({Notice("{0} has come to the lantern feast!",
                                                            JSONObject::Array({exchange.player.nickname}))}));
        block.AddField("rewardable", JSONObject::Array({Notice("{0} has a gift for you today.", name)}));
        toldDay = DayOf(now);
    }
    block.AddField("info", JSONObject::Array({JSONObject::Object({{"id", kFeast},
                                                                  {"web_event_id", kPage},
                                                                  {"date_start", DateText(feast)},
                                                                  {"date_end", DateText(feast + kLength)},
                                                                  {"event_state", 1},
                                                                  {"new_state", hasNews},
                                                                  {"is_direct", 1}})}));
    exchange.Answer("notice_web_event", std::move(block));
});

}  // namespace
}  // namespace gh::StandIn
