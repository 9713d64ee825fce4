#include "standin/rules/Guild.h"

#include <algorithm>
#include <ranges>

#include "data/schema/GeneralRows.h"
#include "data/schema/GuildRows.h"
#include "engine/text/Strings.h"
#include "standin/StandInAccounts.h"
#include "standin/rules/Arena.h"

namespace gh::StandIn {
namespace {

// With those of its people whom the player meets.
void Meet(KnownGuild& known, const Guild& guild, const std::vector<const Person*>& people, int64_t now) {
    ReadJSON(GuildBlock(guild), known);
    known.notice = guild.notice;
    for (const Person* person : people) {
        const bool isLeader = guild.leader == person->player.nickname;
        known.mates.push_back({.id = person->player.user_id,
                               .rank = isLeader ? GuildRank::LEADER : GuildRank::JUNIOR,
                               .joined = now - person->Figure("days in the guild", 20, 400) * kDay});
    }
}

}  // namespace

void FollowGuild(StandInExchange& exchange) {
    Player& player = exchange.player;
    const auto& own = player.Of<OwnGuild>();
    if (own.id == 0) AwaitAnswers(player);
    if (own.id == 0) return;
    KnownGuild& guild = GuildAt(exchange, own.id);
    const int64_t hour = player.now - player.now % kHour;  // Others do what they do on the full hour.
    if (guild.seen == 0) guild.seen = hour;
    AdmitMates(exchange, guild);
    FollowMissions(exchange, guild);
    FollowBattles(exchange, guild);
    guild.seen = hour;
}

KnownGuild& RequireGuild(StandInExchange& exchange) {
    FollowGuild(exchange);
    const int32_t own = exchange.player.Of<OwnGuild>().id;
    Require(own != 0, Code::FAILURE_GUILD_NOT_GUILD_MEMBER);
    return GuildAt(exchange, own);
}

// --- The guilds that there are

KnownGuild& GuildAt(StandInExchange& exchange, int32_t id) {
    auto& own = exchange.player.Of<OwnGuild>();
    const Guild* first = People::FindGuild(id);
    Require(first || own.known.contains(id), Code::FAILURE_NOT_EXIST_GUILD_INFO);
    KnownGuild& guild = own.known[id];
    if (guild.id == 0) {
        Meet(guild, *first, exchange.people.MembersOf(first), exchange.player.created);
        for (GuildMate& mate : guild.mates) {
            if (own.id == id && own.rank == GuildRank::LEADER && mate.rank == own.rank) mate.rank = GuildRank::SENIOR;
        }
    }
    if (first && own.id != 0 && own.id != id && IsRival(*first)) guild.league = GuildAt(exchange, own.id).league;
    return guild;
}

const KnownGuild* FindGuild(StandInExchange& exchange, std::string_view name) {
    for (const Guild& guild : People::Guilds()) {
        if (!guild.IsAbroad()) GuildAt(exchange, guild.id);
    }
    const std::string wanted = Strings::ToLower(name);
    const KnownGuild* found = nullptr;
    for (const auto& [id, guild] : exchange.player.Of<OwnGuild>().known) {
        const Guild* first = People::FindGuild(id);
        if (first && first->IsAbroad()) continue;
        const bool isNearer = !found || guild.name.size() < found->name.size();
        if (isNearer && Strings::Contains(Strings::ToLower(guild.name), wanted)) found = &guild;
    }
    return found;
}

KnownGuild GuildOf(const Person& person) {
    KnownGuild guild;
    if (person.guild) Meet(guild, *person.guild, {&person}, 0);
    return guild;
}

KnownGuild GuildOf(Player& player, const Person& person) {
    const auto& known = player.Of<OwnGuild>().known;
    for (const KnownGuild& guild : known | std::views::values) {
        if (guild.mates.Find(person.player.user_id)) return guild;
    }
    const auto first = known.find(person.guild ? person.guild->id : 0);
    const bool hasLeft = first != known.end() && first->second.id != 0;
    return hasLeft ? KnownGuild() : GuildOf(person);
}

// --- What is told of a guild

int32_t LevelOf(const GhRSC& tables, const KnownGuild& guild) {
    const auto reached = std::ranges::count_if(tables.guild_level->list, [&](const GuildLevel& level) {
        return level.exp_floor_this_level <= guild.experience;
    });
    return std::clamp(static_cast<int32_t>(reached), 1, tables.general->guild_max_lv);
}

JSONObject GuildBlock(const GuildProfile& guild) {
    return ToJSON(guild);
}

// Whoever has asked to join, joined, written on the board or attacked somebody was there.
int64_t LastSeen(Player& player, const Person& person) {
    constexpr int64_t kAway = 8 * kDay;  // Before the player came.
    const KnownGuild guild = GuildOf(player, person);
    int64_t last = person.isAway ? player.created - kAway : person.LastLogin(player.now, guild.id != 0);
    const auto note = [&](int64_t who, int64_t when) {
        if (who == person.player.user_id) last = std::max(last, when);
    };
    for (const GuildMate& mate : guild.mates) note(mate.id, mate.joined);
    for (const ArenaAttack& attack : player.Of<Arena>().attacks) note(attack.attacker, attack.time);
    const auto& own = player.Of<OwnGuild>();
    if (const auto here = own.known.find(own.id); here != own.known.end()) {
        for (const auto& [id, came] : here->second.applicants) note(id, came);
        for (const GuildPost& post : here->second.posts) note(post.writer, post.written);
        for (const GuildBattleDay& today : here->second.battles.days | std::views::take(1)) {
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
JSONObject MembersBlock(StandInExchange& exchange, const KnownGuild& guild) {
    Player& player = exchange.player;
    const auto& own = player.Of<OwnGuild>();
    const bool isOwn = own.id == guild.id;
    auto members = JSONObject::Array();
    const auto add = [&](JSONObject block, const GuildMate& member, int64_t lastDeed) {
        block.AddField("join_state", member.rank);
        block.AddField("join_time", DateText(member.joined));
        block.AddField("last_join", DateText(lastDeed));
        if (isOwn) {
            block.AddField("mission_unit", MissionsDoneBy(guild, member.id));
            block.AddField("guild_battle_party_ok", HasGuildDefence(exchange, member.id) ? 1 : 0);
        }
        members.Add(std::move(block));
    };
    for (const GuildMate& mate : guild.mates) {
        const Person& person = exchange.people.At(mate.id);
        add(PersonBlock(player, person), mate, person.isAway ? LastSeen(player, person) : player.now);
    }
    if (isOwn)
        add(PlayerBlock(player, exchange.accounts.CurrentPlatformUid(), player.now),
            {.id = player.user_id, .rank = own.rank, .joined = own.joined}, player.now);
    return members;
}

namespace {

void AnswerGuild(StandInExchange& exchange, const KnownGuild& guild) {
    exchange.Answer("guild_guild_info", GuildBlock(guild)).Answer("guild_guild_unit", MembersBlock(exchange, guild));
}

}  // namespace

void AnswerOwnGuild(StandInExchange& exchange) {
    FollowGuild(exchange);
    const auto& own = exchange.player.Of<OwnGuild>();
    auto left = JSONObject::Array();
    for (const auto& [id, time] : own.left)
        left.Add(JSONObject::Object({{"n_guild_id", id}, {"s_date_withdraw", DateText(time)}}));
    exchange.Answer("guild_user_log_withdraw_info", left);
    if (own.id != 0) {
        AnswerGuildMissions(exchange);
        return AnswerGuild(exchange, GuildAt(exchange, own.id));
    }
    // The client keeps the streak of the former guild until it is told another.
    exchange.Answer("guild_user_info",
                    JSONObject::Object({{"guild_id", 0}, {"join_state", own.rank}, {"mission_streak", 0}}));
}

namespace {

const StandInReply showOwnGuild("QFReqGuildMemberState", AnswerOwnGuild);

const StandInReply showAnyGuild("QFReqOpenGuildManageState", [](StandInExchange& exchange) {
    FollowGuild(exchange);
    const KnownGuild& guild = GuildAt(exchange, exchange.Number("guild_id", 1, INT32_MAX));
    const Guild* first = People::FindGuild(guild.id);
    exchange.Answer("server_id", first ? exchange.ServerOf(*first) : exchange.server);
    AnswerGuild(exchange, guild);
});

const StandInReply searchGuild("QFReqGuildManageSearch", [](StandInExchange& exchange) {
    FollowGuild(exchange);
    const KnownGuild* guild = FindGuild(exchange, exchange.Text("guild_name"));
    Require(guild, Code::FAILURE_NOT_EXIST_GUILD_INFO);
    AnswerGuild(exchange, *guild);
});

}  // namespace
}  // namespace gh::StandIn
