// The seasons of the guild battle, in which the guilds of a league are ranked by the flags that they win.

#include <algorithm>

#include "data/schema/GuildBattleRows.h"
#include "features/guildbattle/GuildBattleRankInfoData.h"
#include "standin/rules/Guild.h"

namespace gh::StandIn {
namespace {

using Standing = GuildBattleRankData;

// Adds up the flags of the days that were fought in the current week. The map passed in picks the
// side: AttackMap gives the flags that the player's guild wins, DefenceMap those that its opponent
// wins. A day without a battle counts as 0, and the map isn't called for it.
int32_t FlagsThisWeek(const Player& player, const KnownGuild& own, MapOfDay map) {
    int32_t flags = 0;
    for (const GuildBattleDay& day : ThisWeek(own.battles)) flags += day.IsFought() ? map(player, day).Flags() : 0;
    return flags;
}

// Other guilds win as many flags a day as they can, evenly through the day.
int32_t FlagsOf(const Guild& guild, int64_t week, int64_t now) {
    // Rivals win fewer flags a day than the guilds outside the player's league. The week is part
    // of the text that the figure is asked by, so a guild can do better in one week than in
    // another.
    const int32_t least = IsRival(guild) ? 1 : 13, most = IsRival(guild) ? 9 : 20;
    const int64_t aDay = Person::FigureOf(guild.name, "flags in week " + std::to_string(week), least, most);
    // With days counted from 1 January 1970, a Thursday, this is a Monday: day -3 for week 0, day
    // 4 for week 1.
    const int64_t monday = StartOfGuildDay(week * 7 - 3);
    // The product comes before the division so that parts of a day count. At 14 flags a day, a day
    // and a half gives 21; dividing first would give 14.
    return static_cast<int32_t>(aDay * std::min(now - monday, GuildMissions::kWeek) / kDay);
}

// The opponent of the player's guild gets its score from the battles themselves, so that it agrees
// with what the player saw there; the others get theirs from FlagsOf. A rival stands in the league
// of the player's guild today, whatever its own entry says. The list of days must not be empty.
Standing StandingOf(const StandInExchange& exchange, const Guild& guild, const KnownGuild& own) {
    const GuildBattleDay& today = own.battles.days.front();
    return {.score = guild.id == kGuildOpponent ? FlagsThisWeek(exchange.player, own, DefenceMap)
                                                : FlagsOf(guild, GuildWeekOf(today.day), exchange.player.now),
            .server_id = static_cast<int32_t>(exchange.ServerOf(guild)),
            .guild_id = guild.id,
            .guild_mark = guild.mark,
            .guild_name = std::string(guild.name),
            .league = IsRival(guild) ? today.league : guild.league};
}

std::vector<Standing> Ranked(std::vector<Standing> guilds) {
    // Guilds with equal scores keep the order in which they came and still get different ranks:
    // scores of 12, 20 and 12 become ranks 2, 1 and 3.
    std::ranges::stable_sort(guilds, std::greater(), &Standing::score);
    for (int32_t rank = 1; Standing & guild : guilds) guild.rank = rank++;
    return guilds;
}

// These count the rivals only. With the player's guild, a group has up to 4 members and a league
// up to 10.
constexpr size_t kInGroup = 3, kInLeague = 9;

// The player's guild and so many of its rivals.
std::vector<Standing> Among(const StandInExchange& exchange, const KnownGuild& own, size_t rivals) {
    // The player's guild goes in first, which puts it ahead of rivals with the same score after
    // the stable sort in Ranked.
    std::vector<Standing> guilds{{.score = FlagsThisWeek(exchange.player, own, AttackMap),
                                  .server_id = static_cast<int32_t>(exchange.server),
                                  .guild_id = own.id,
                                  .guild_mark = own.mark,
                                  .guild_name = own.name,
                                  .league = own.battles.days.front().league}};
    for (const Guild& rival : People::Guilds()) {
        // The player's guild is already in the list, hence "<=": with 3 rivals wanted, the last
        // one is added while the size is 3.
        if (IsRival(rival) && guilds.size() <= rivals) guilds.push_back(StandingOf(exchange, rival, own));
    }
    return Ranked(std::move(guilds));
}

// Ranks the whole league, not the smaller group, so this is the rank that rewards and promotion go
// by. The search can't fail, as Among puts the player's guild in.
Standing OwnStanding(const StandInExchange& exchange, const KnownGuild& own) {
    const auto league = Among(exchange, own, kInLeague);
    return *std::ranges::find(league, own.id, &Standing::guild_id);
}

// --- What is told of it

// Nobody leaves the ladder at its ends: 0 stands for that.
JSONObject ChangesBlock(const GhRSC& tables, int32_t league) {
    // A league has a neighbour if the table has a row with the next number up or down, so the ends
    // follow from the table.
    const auto& leagues = tables.guild_battle_uni_stage_info->dic;
    return JSONObject::Object({{"league", league},
                               {"grade_up_rank", leagues.Find(league + 1) ? GuildSeason::kLastToRise : 0},
                               {"grade_down_rank", leagues.Find(league - 1) ? GuildSeason::kFirstToFall : 0}});
}

// Only guilds that fight are ranked.
const StandInReply rankGuilds("QFReqGuildBattleRankStateTop", [](StandInExchange& exchange) {
    const KnownGuild& guild = RequireGuild(exchange);
    std::vector<Standing> champions, group, league, own;
    // Without a battle today the group, the league and the own standing are answered as empty
    // lists, and the block about rising and falling is left out.
    if (guild.battles.days.front().IsFought()) {
        group = Among(exchange, guild, kInGroup);
        league = Among(exchange, guild, kInLeague);
        own = {OwnStanding(exchange, guild)};
        exchange.Answer("guild_battle_rank_info_league_up_down", ChangesBlock(exchange.tables, own.front().league));
    }
    // The top list is made of guilds from abroad that aren't rivals, and is told whether or not
    // the player's guild fights. Their ranks count within this list only.
    for (const Guild& other : People::Guilds()) {
        if (other.IsAbroad() && !IsRival(other)) champions.push_back(StandingOf(exchange, other, guild));
    }
    exchange.Answer("guild_battle_rank_info_top", ToJSON(Ranked(std::move(champions))))
        .Answer("guild_battle_rank_info_group", ToJSON(group))
        .Answer("guild_battle_rank_info_league", ToJSON(league))
        .Answer("guild_battle_rank_info_league_my_guild", ToJSON(own));
});

const StandInReply tellRank("QFReqGuildBattleRankStateGuild", [](StandInExchange& exchange) {
    const KnownGuild& guild = RequireGuild(exchange);
    const Standing own = OwnStanding(exchange, guild);
    const int32_t rank = guild.battles.days.front().IsFought() ? own.rank : 0;
    exchange.Answer("guild_battle_rank_info_guild", JSONObject::Object({{"league", own.league}, {"rank", rank}}));
});

const StandInReply paySeason("QFReqRankRewardGuild", [](StandInExchange& exchange) {
    Player& player = exchange.player;
    auto& owed = RequireGuild(exchange).battles.owed;
    Require(!owed.empty(), Code::FAILURE_GUILD_REWARD_NOT_EXIST_PAST_REWARD);
    // This must stay a copy: the entry that it comes from is erased on the next line. Each request
    // pays one season, the oldest, since EndGuildSeason adds new ones at the back.
    const auto [league, rank] = owed.front();
    owed.erase(owed.begin());
    const auto& bands = exchange.tables.guild_battle_rank_reward_info->dic.At(league);
    const auto band = std::ranges::find_if(bands, [rank = rank](const GuildBattleRankReward& row) {
        // The start of a band is outside it and the end inside: a band from 1 to 3 takes ranks 2
        // and 3.
        return row.rank_start < rank && rank <= row.rank_end;
    });
    Require(band != bands.end(), Code::FAILURE_GUILD_REWARD_INVALID_PAST_REWARD);

    player.Grant({GoodsType{band->reward_type}, band->reward_qty});
    // Between the two grants, so that AnswerGains tells the bonus alone. The main reward is told
    // by its type and quantity.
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

// The opponent is a rival even if its own league isn't 0.
bool IsRival(const Guild& guild) {
    return guild.league == 0 || guild.id == kGuildOpponent;
}

// Must run while the battles still hold the week that ends, since the ranking is worked out from
// them. A guild that fought on no day of it is owed nothing and keeps its league.
void EndGuildSeason(StandInExchange& exchange, KnownGuild& guild, bool isPaid) {
    if (std::ranges::none_of(ThisWeek(guild.battles), &GuildBattleDay::IsFought)) return;
    const Standing own = OwnStanding(exchange, guild);
    // What is owed names the league that was fought in, not the one that the guild moves to below.
    // An unpaid season still moves the guild.
    if (isPaid) guild.battles.owed.push_back({.league = own.league, .rank = own.rank});
    // The comparisons count as 0 or 1: from league 3, a rising rank leads to 4, a falling one to
    // 2, and one between them stays at 3. If the table has no such league, the guild stays where
    // it is.
    const int32_t next = own.league + (own.rank <= GuildSeason::kLastToRise) - (own.rank >= GuildSeason::kFirstToFall);
    if (exchange.tables.guild_battle_uni_stage_info->dic.Find(next)) guild.league = next;
}

}  // namespace gh::StandIn
