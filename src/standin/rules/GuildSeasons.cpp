// The seasons of the guild battle, in which the guilds of a league are ranked by the flags that they win.

#include <algorithm>

#include "data/schema/GuildBattleRows.h"
#include "features/guildbattle/GuildBattleRankInfoData.h"
#include "standin/rules/Guild.h"
#include "standin/rules/GuildBattle.h"

namespace gh::StandIn {
namespace {

using Standing = GuildBattleRankData;

// --- The other guilds

// The first three are of the player's group.
constexpr int32_t kInGroup = 3;
constexpr int32_t kRivals[] = {502, 621, 622, 623, 624, 626, 627, 628, 629};
constexpr int32_t kChampions[] = {611, 612, 613, 614, 616, 615};

// --- The present one

struct Week {
    int64_t firstDay, now;  // Or its end.

    explicit Week(const StandInExchange& exchange, const GuildBattles& battles) : firstDay(battles.day) {
        while (GuildWeekOf(firstDay - 1) == GuildWeekOf(battles.day)) --firstDay;
        now = std::min(exchange.player.now, StartOfGuildDay(firstDay + 7));
    }
};

// Each wins as many flags a day as it can, evenly through the day. Rivals are in the league of the player's guild.
Standing StandingOf(const StandInExchange& exchange, int32_t id, const Week& week, int32_t rivalsLeague = 0) {
    constexpr int64_t kDay = 86400;
    const Guild& guild = *People::FindGuild(id);
    const bool isChampion = rivalsLeague == 0;
    const int64_t flagsADay =
        Person::FigureOf(guild.name, "flags in week " + std::to_string(GuildWeekOf(week.firstDay)), isChampion ? 13 : 1,
                         isChampion ? 20 : 9);
    return {.score = static_cast<int32_t>(flagsADay * (week.now - StartOfGuildDay(week.firstDay)) / kDay),
            .server_id = static_cast<int32_t>(exchange.ServerOf(guild)),
            .guild_id = guild.id,
            .guild_mark = guild.mark,
            .guild_name = std::string(guild.name),
            .league = isChampion ? guild.league : rivalsLeague};
}

// The flags of one side of the player's battles, with today's as the bases tell them.
int32_t FlagsInWeek(const GuildBattles& battles, const Week& week, int32_t GuildBattleDay::* side,
                    std::span<const GuildBase> today) {
    int32_t flags = 0;
    bool isOver = false;
    for (const GuildBattleDay& day : battles.days) {
        if (day.day >= week.firstDay) flags += day.*side;
        if (day.day == battles.day) isOver = true;
    }
    return isOver ? flags : flags + FlagsOf(today);
}

Standing OwnStanding(StandInExchange& exchange, const GuildBattles& battles, const Week& week) {
    const KnownGuild& guild = GuildAt(exchange, battles.guild);
    return {.score = FlagsInWeek(battles, week, &GuildBattleDay::won, OpponentsBases(exchange)),
            .server_id = static_cast<int32_t>(exchange.server),
            .guild_id = guild.id,
            .guild_mark = guild.mark,
            .guild_name = guild.name,
            .league = std::max(guild.league, 1)};
}

std::vector<Standing> Ranked(std::vector<Standing> guilds) {
    std::ranges::stable_sort(guilds, std::greater(), &Standing::score);
    for (int32_t rank = 1; Standing & guild : guilds) guild.rank = rank++;
    return guilds;
}

// The player's guild among the first of its rivals.
std::vector<Standing> Among(StandInExchange& exchange, const GuildBattles& battles, size_t rivals) {
    const Week week(exchange, battles);
    std::vector<Standing> guilds{OwnStanding(exchange, battles, week)};
    const int64_t opponent = OpponentOf(exchange).guild;
    for (const int32_t rival : std::span(kRivals).first(rivals)) {
        Standing& standing = guilds.emplace_back(StandingOf(exchange, rival, week, guilds.front().league));
        if (rival == opponent) standing.score = FlagsInWeek(battles, week, &GuildBattleDay::lost, OwnBases(exchange));
    }
    return Ranked(std::move(guilds));
}

GuildSeason SeasonOf(StandInExchange& exchange, const GuildBattles& battles) {
    const auto league = Among(exchange, battles, std::size(kRivals));
    const auto own = std::ranges::find(league, battles.guild, &Standing::guild_id);
    return {.league = own->league, .rank = own->rank};
}

// --- What is told of it

// Nobody leaves the ladder at its ends: 0 stands for that.
JSONObject ChangesBlock(const GhRSC& tables, int32_t league) {
    const auto& leagues = tables.guild_battle_uni_stage_info->dic;
    return JSONObject::Object({{"league", league},
                               {"grade_up_rank", leagues.Find(league + 1) ? GuildSeason::kLastToRise : 0},
                               {"grade_down_rank", leagues.Find(league - 1) ? GuildSeason::kFirstToFall : 0}});
}

// Only guilds that fight are ranked.
const StandInReply rankGuilds("QFReqGuildBattleRankStateTop", [](StandInExchange& exchange) {
    const GuildBattles& battles = GuildBattlesOf(exchange);
    const Week week(exchange, battles);
    std::vector<Standing> champions, group, league, own;
    for (const int32_t guild : kChampions) champions.push_back(StandingOf(exchange, guild, week));
    if (OpponentOf(exchange).guild != 0) {
        group = Among(exchange, battles, kInGroup);
        league = Among(exchange, battles, std::size(kRivals));
        own = {*std::ranges::find(league, battles.guild, &Standing::guild_id)};
        exchange.Answer("guild_battle_rank_info_league_up_down", ChangesBlock(exchange.tables, own.front().league));
    }
    exchange.Answer("guild_battle_rank_info_top", ToJSON(Ranked(std::move(champions))))
        .Answer("guild_battle_rank_info_group", ToJSON(group))
        .Answer("guild_battle_rank_info_league", ToJSON(league))
        .Answer("guild_battle_rank_info_league_my_guild", ToJSON(own));
});

const StandInReply tellRank("QFReqGuildBattleRankStateGuild", [](StandInExchange& exchange) {
    const GuildSeason season = SeasonOf(exchange, GuildBattlesOf(exchange));
    const int32_t rank = OpponentOf(exchange).guild == 0 ? 0 : season.rank;
    exchange.Answer("guild_battle_rank_info_guild", JSONObject::Object({{"league", season.league}, {"rank", rank}}));
});

const StandInReply paySeason("QFReqRankRewardGuild", [](StandInExchange& exchange) {
    Player& player = exchange.player;
    GuildBattles& battles = GuildBattlesOf(exchange);
    Require(!battles.owed.empty(), Code::FAILURE_GUILD_REWARD_NOT_EXIST_PAST_REWARD);
    const auto [league, rank] = battles.owed.front();
    battles.owed.erase(battles.owed.begin());
    const auto& bands = exchange.tables.guild_battle_rank_reward_info->dic.At(league);
    const auto band = std::ranges::find_if(bands, [rank = rank](const GuildBattleRankReward& row) {
        return row.rank_start < rank && rank <= row.rank_end;
    });
    Require(band != bands.end(), Code::FAILURE_GUILD_REWARD_INVALID_PAST_REWARD);

    player.Grant({GoodsType{band->reward_type}, band->reward_qty});
    player.TakeGains();  // The box holds what comes now.
    player.Grant({GoodsType{band->bonus_type}, band->reward_bonus_qty, band->bonus_rsc_id});
    exchange.AnswerGains("rank_reward_bonus")
        .Answer("rank_reward_type", band->reward_type)
        .Answer("rank_reward_quantity", band->reward_qty)
        .Answer("league", league)
        .Answer("rank_league", rank)
        .Answer("rank_past_record_league", ChangesBlock(exchange.tables, league))
        .AnswerGoods();
});

}  // namespace

void EndGuildSeason(StandInExchange& exchange, GuildBattles& battles) {
    KnownGuild& guild = GuildAt(exchange, battles.guild);
    const auto& leagues = exchange.tables.guild_battle_uni_stage_info->dic;
    const GuildSeason season = battles.owed.emplace_back(SeasonOf(exchange, battles));
    const int32_t next =
        season.league + (season.rank <= GuildSeason::kLastToRise) - (season.rank >= GuildSeason::kFirstToFall);
    guild.league = leagues.Find(next) ? next : season.league;
}

}  // namespace gh::StandIn
