#include "standin/rules/Guild.h"

#include <algorithm>

#include "data/schema/GeneralRows.h"
#include "data/schema/GuildRows.h"
#include "engine/text/Strings.h"
#include "standin/StandInAccounts.h"
#include "standin/player/ServerClock.h"
#include "standin/rules/Arena.h"
#include "standin/rules/GuildBattle.h"
#include "standin/rules/GuildBoard.h"
#include "standin/rules/GuildMissions.h"

namespace gh::StandIn {
namespace {

constexpr int64_t kDay = 86400;

KnownGuild WithoutMates(const Guild& guild) {
    return {.id = guild.id,
            .name = std::string(guild.name),
            .introduction = std::string(guild.introduction),
            .notice = std::string(guild.notice),
            .experience = guild.experience,
            .mark = guild.mark,
            .league = guild.league,
            .join_type = guild.join_type};
}

GuildMate MateOf(const Person& person) {
    const bool isLeader = person.guild->leader == person.player.nickname;
    return {.id = person.player.user_id, .rank = isLeader ? GuildRank::LEADER : GuildRank::JUNIOR};
}

KnownGuild FirstSeen(StandInExchange& exchange, const Guild& guild) {
    const auto& own = exchange.player.Of<OwnGuild>();
    const bool isLed = own.id == guild.id && own.rank == GuildRank::LEADER;
    KnownGuild seen = WithoutMates(guild);
    for (const Person* person : exchange.people.MembersOf(&guild)) {
        GuildMate& mate = seen.mates.emplace_back(MateOf(*person));
        if (isLed && mate.rank == GuildRank::LEADER) mate.rank = GuildRank::SENIOR;
        mate.joined = exchange.player.created - person->Figure("days in the guild", 20, 400) * kDay;
    }
    return seen;
}

}  // namespace

OwnGuild& RequireGuild(Player& player) {
    auto& guild = player.Of<OwnGuild>();
    Require(guild.id != 0, Code::FAILURE_GUILD_NOT_GUILD_MEMBER);
    return guild;
}

KnownGuild& GuildAt(StandInExchange& exchange, int32_t id) {
    auto& known = exchange.player.Of<OwnGuild>().known;
    if (KnownGuild* guild = known.Find(id)) return *guild;
    const Guild* guild = People::FindGuild(id);
    Require(guild, Code::FAILURE_NOT_EXIST_GUILD_INFO);
    return known.emplace_back(FirstSeen(exchange, *guild));
}

KnownGuild* FindGuild(StandInExchange& exchange, std::string_view name) {
    for (const Guild& guild : People::Guilds()) {
        if (!guild.IsAbroad()) GuildAt(exchange, guild.id);
    }
    const std::string wanted = Strings::ToLower(name);
    KnownGuild* found = nullptr;
    for (KnownGuild& guild : exchange.player.Of<OwnGuild>().known) {
        const Guild* first = People::FindGuild(guild.id);
        if (first && first->IsAbroad()) continue;
        const bool isNearer = !found || guild.name.size() < found->name.size();
        if (isNearer && Strings::Contains(Strings::ToLower(guild.name), wanted)) found = &guild;
    }
    return found;
}

std::vector<const Person*> MatesIn(StandInExchange& exchange, int32_t guildId) {
    std::vector<const Person*> mates;
    for (const GuildMate& mate : GuildAt(exchange, guildId).mates) mates.push_back(&exchange.people.At(mate.id));
    return mates;
}

KnownGuild GuildOf(const Person& person) {
    if (!person.guild) return {};
    KnownGuild guild = WithoutMates(*person.guild);
    guild.mates.push_back(MateOf(person));
    return guild;
}

KnownGuild GuildOf(Player& player, const Person& person) {
    const auto& known = player.Of<OwnGuild>().known;
    for (const KnownGuild& guild : known) {
        if (guild.mates.Find(person.player.user_id)) return guild;
    }
    const bool hasLeft = person.guild && known.Find(person.guild->id);
    return hasLeft ? KnownGuild() : GuildOf(person);
}

// --- What is told of a guild

int32_t LevelOf(const GhRSC& tables, const KnownGuild& guild) {
    const auto reached = std::ranges::count_if(tables.guild_level->list, [&](const GuildLevel& level) {
        return level.exp_floor_this_level <= guild.experience;
    });
    return std::clamp(static_cast<int32_t>(reached), 1, tables.general->guild_max_lv);
}

JSONObject GuildBlock(const KnownGuild& guild) {
    return JSONObject::Object({{"guild_id", guild.id},
                               {"guild_name", guild.name},
                               {"guild_introduce", guild.introduction},
                               {"guild_notice", guild.notice},
                               {"guild_experience", guild.experience},
                               {"guild_mark", guild.mark},
                               {"user_join_type", guild.join_type},
                               {"league", guild.league}});
}

// Whoever has asked to join, joined, written on the board or attacked somebody was there.
int64_t LastSeen(Player& player, const Person& person) {
    constexpr int64_t kAway = 8 * 86400;  // Before the player came.
    const int64_t id = person.player.user_id;
    const KnownGuild guild = GuildOf(player, person);
    int64_t last = person.isAway ? player.created - kAway : person.LastLogin(player.now, guild.id != 0);
    if (const GuildMate* mate = guild.mates.Find(id)) last = std::max(last, mate->joined);
    if (const auto* call = player.Of<OwnGuild>().applicants.Find(id)) last = std::max(last, call->sent);
    for (const GuildPost& post : player.Of<GuildBoard>().posts) {
        if (post.writer == id) last = std::max(last, post.written);
    }
    const auto& battles = player.Of<GuildBattles>();
    for (const auto* log : {&battles.attacks, &battles.raids}) {
        for (const GuildAttack& attack : *log) {
            if (attack.attacker == id) last = std::max(last, attack.time);
        }
    }
    for (const ArenaAttack& attack : player.Of<Arena>().attacks) {
        if (attack.attacker == id) last = std::max(last, attack.time);
    }
    return last;
}

JSONObject PersonBlock(Player& player, const Person& person) {
    JSONObject block = PersonBlock(person, player.now);
    block.SetField("last_login", DateText(LastSeen(player, person)));
    block.SetField("group", StandingOf(person, ArenaOf(player).score).grade);
    block.SetField("guild_guild_info", GuildBlock(GuildOf(player, person)));
    return block;
}

// The player and the mates, with what each has done for the missions. The last deed of whoever plays is a recent one.
JSONObject MembersBlock(StandInExchange& exchange, int32_t guildId) {
    Player& player = exchange.player;
    const auto& own = player.Of<OwnGuild>();
    const bool isOwn = own.id == guildId;
    auto members = JSONObject::Array();
    const auto add = [&](JSONObject block, int64_t userId, GuildRank rank, int64_t joined, int64_t lastDeed) {
        block.AddField("join_state", rank);
        block.AddField("join_time", DateText(joined));
        block.AddField("last_join", DateText(lastDeed));
        if (isOwn) {
            block.AddField("mission_unit", MissionsDoneBy(exchange, userId));
            block.AddField("guild_battle_party_ok", HasGuildDefence(exchange, userId) ? 1 : 0);
        }
        members.Add(std::move(block));
    };
    for (const GuildMate& mate : GuildAt(exchange, guildId).mates) {
        const Person& person = exchange.people.At(mate.id);
        add(PersonBlock(player, person), mate.id, mate.rank, mate.joined,
            person.isAway ? LastSeen(player, person) : player.now);
    }
    if (isOwn)
        add(PlayerBlock(player, exchange.accounts.CurrentPlatformUid(), player.now), player.user_id, own.rank,
            own.joined, player.now);
    return members;
}

void AnswerOwnGuild(StandInExchange& exchange) {
    FollowGuildCalls(exchange);
    const auto& own = exchange.player.Of<OwnGuild>();
    auto left = JSONObject::Array();
    for (const auto& [id, time] : own.left)
        left.Add(JSONObject::Object({{"n_guild_id", id}, {"s_date_withdraw", DateText(time)}}));
    exchange.Answer("guild_user_log_withdraw_info", left);
    if (own.id == 0) {
        // The client keeps the streak of the former guild until it is told another.
        exchange.Answer("guild_user_info",
                        JSONObject::Object({{"guild_id", 0}, {"join_state", own.rank}, {"mission_streak", 0}}));
        return;
    }
    AnswerGuildMissions(exchange);
    exchange.Answer("guild_guild_info", GuildBlock(GuildAt(exchange, own.id)));
    exchange.Answer("guild_guild_unit", MembersBlock(exchange, own.id));
}

namespace {

const StandInReply showOwnGuild("QFReqGuildMemberState", AnswerOwnGuild);

void AnswerGuild(StandInExchange& exchange, const KnownGuild& guild) {
    exchange.Answer("guild_guild_info", GuildBlock(guild)).Answer("guild_guild_unit", MembersBlock(exchange, guild.id));
}

const StandInReply showAnyGuild("QFReqOpenGuildManageState", [](StandInExchange& exchange) {
    KnownGuild& guild = GuildAt(exchange, exchange.Number("guild_id", 1, INT32_MAX));
    const Guild* first = People::FindGuild(guild.id);
    if (const int32_t own = exchange.player.Of<OwnGuild>().id; own != 0 && first && first->league == 0)
        guild.league = std::max(GuildAt(exchange, own).league, 1);
    const auto mates = MatesIn(exchange, guild.id);
    exchange.Answer("server_id", mates.empty() ? exchange.server : exchange.ServerOf(*mates.front()));
    AnswerGuild(exchange, guild);
});

const StandInReply searchGuild("QFReqGuildManageSearch", [](StandInExchange& exchange) {
    const KnownGuild* guild = FindGuild(exchange, exchange.Text("guild_name"));
    Require(guild, Code::FAILURE_NOT_EXIST_GUILD_INFO);
    AnswerGuild(exchange, *guild);
});

}  // namespace
}  // namespace gh::StandIn
