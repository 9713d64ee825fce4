#include "standin/rules/Guild.h"

#include <algorithm>
#include <ranges>

#include "data/schema/GeneralRows.h"
#include "data/schema/GuildRows.h"
#include "engine/text/Strings.h"
#include "standin/StandInAccounts.h"
#include "standin/player/ServerClock.h"
#include "standin/rules/Arena.h"

namespace gh::StandIn {
namespace {

// With those of its people whom the player meets.
KnownGuild AsFirstMet(const Guild& guild, const std::vector<const Person*>& people, int64_t now) {
    KnownGuild met{.id = guild.id,
                   .name = std::string(guild.name),
                   .introduction = std::string(guild.introduction),
                   .notice = std::string(guild.notice),
                   .experience = guild.experience,
                   .mark = guild.mark,
                   .league = guild.league,
                   .join_type = guild.join_type};
    for (const Person* person : people) {
        const bool isLeader = guild.leader == person->player.nickname;
        met.mates.push_back({.id = person->player.user_id,
                             .rank = isLeader ? GuildRank::LEADER : GuildRank::JUNIOR,
                             .joined = now - person->Figure("days in the guild", 20, 400) * kGuildDay});
    }
    return met;
}

}  // namespace

void FollowGuild(StandInExchange& exchange) {
    Player& player = exchange.player;
    auto& own = player.Of<OwnGuild>();
    if (own.id == 0) AwaitAnswers(player);
    if (own.id == 0) return;
    GuildLife& life = own.Life();
    const int64_t hour = player.now - player.now % kGuildHour;
    if (life.seen == 0) life.seen = hour;
    AdmitMates(exchange);
    FollowMissions(exchange);
    FollowBattles(exchange);
    life.seen = hour;
}

GuildLife& RequireGuild(StandInExchange& exchange) {
    FollowGuild(exchange);
    auto& own = exchange.player.Of<OwnGuild>();
    Require(own.id != 0, Code::FAILURE_GUILD_NOT_GUILD_MEMBER);
    return own.Life();
}

// --- The guilds that there are

KnownGuild& GuildAt(StandInExchange& exchange, int32_t id) {
    auto& own = exchange.player.Of<OwnGuild>();
    const Guild* first = People::FindGuild(id);
    KnownGuild* guild = own.known.Find(id);
    if (!guild) {
        Require(first, Code::FAILURE_NOT_EXIST_GUILD_INFO);
        guild = &own.known.emplace_back(AsFirstMet(*first, exchange.people.MembersOf(first), exchange.player.created));
        for (GuildMate& mate : guild->mates) {
            if (own.id == id && own.rank == mate.rank) mate.rank = GuildRank::SENIOR;
        }
    }
    if (first && own.id != 0 && own.id != id && IsRival(*first)) guild->league = GuildAt(exchange, own.id).league;
    return *guild;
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

KnownGuild GuildOf(const Person& person) {
    return person.guild ? AsFirstMet(*person.guild, {&person}, 0) : KnownGuild();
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
    constexpr int64_t kAway = 8 * kGuildDay;  // Before the player came.
    const KnownGuild guild = GuildOf(player, person);
    int64_t last = person.isAway ? player.created - kAway : person.LastLogin(player.now, guild.id != 0);
    const auto note = [&](int64_t who, int64_t when) {
        if (who == person.player.user_id) last = std::max(last, when);
    };
    for (const GuildMate& mate : guild.mates) note(mate.id, mate.joined);
    for (const ArenaAttack& attack : player.Of<Arena>().attacks) note(attack.attacker, attack.time);
    if (auto& own = player.Of<OwnGuild>(); own.id != 0) {
        for (const auto& [id, sent] : own.Life().applicants) note(id, sent);
        for (const GuildPost& post : own.Life().posts) note(post.writer, post.written);
        for (const GuildBattleDay& today : own.Life().battles.days | std::views::take(1)) {
            for (const GuildAttack& attack : AttackMap(player, today).attacks) note(attack.attacker, attack.time);
            for (const GuildAttack& attack : DefenceMap(player, today).attacks) note(attack.attacker, attack.time);
        }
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
    FollowGuild(exchange);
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
    const KnownGuild& guild = GuildAt(exchange, exchange.Number("guild_id", 1, INT32_MAX));
    const Guild* first = People::FindGuild(guild.id);
    exchange.Answer("server_id", first ? exchange.ServerOf(*first) : exchange.server);
    AnswerGuild(exchange, guild);
});

const StandInReply searchGuild("QFReqGuildManageSearch", [](StandInExchange& exchange) {
    const KnownGuild* guild = FindGuild(exchange, exchange.Text("guild_name"));
    Require(guild, Code::FAILURE_NOT_EXIST_GUILD_INFO);
    AnswerGuild(exchange, *guild);
});

}  // namespace
}  // namespace gh::StandIn
