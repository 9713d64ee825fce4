// Founding, joining, leading and leaving a guild.

#include <algorithm>
#include <utility>

#include "data/schema/GeneralRows.h"
#include "engine/text/Strings.h"
#include "standin/rules/Guild.h"

namespace gh::StandIn {
namespace {

using JoinType = GuildState::GUILD_JOIN_TYPE;

void EnterGuild(Player& player, int32_t guildId, GuildRank rank) {
    auto& own = player.Of<OwnGuild>();
    own.id = guildId;
    own.rank = rank;
    own.joined = player.now;
    own.is_news = false;
    own.asked.clear();
}

bool HasRoom(Player& player, const KnownGuild& guild) {
    const auto members = std::ssize(guild.mates) + (player.Of<OwnGuild>().id == guild.id ? 1 : 0);
    return members < player.tables.general->guild_limit_user;
}

bool TakesAtOnce(Player& player, const KnownGuild& guild) {
    return GuildState::IsOpenTo(guild.join_type, player.Level()) && HasRoom(player, guild);
}

// Whoever has left a guild, or was expelled, may not come back at once.
int64_t ReturnsFrom(const Player& player, const GuildDates& left, int64_t id) {
    const auto last = left.find(id);
    return last == left.end() ? 0 : last->second + player.tables.general->guild_rejoin_limit_time;
}

void RequireReturn(Player& player, int32_t guildId, int32_t code) {
    Require(ReturnsFrom(player, player.Of<OwnGuild>().left, guildId) <= player.now, code);
}

KnownGuild& RequireRank(StandInExchange& exchange, GuildRank rank, int32_t code) {
    KnownGuild& guild = RequireGuild(exchange);
    Require(exchange.player.Of<OwnGuild>().rank >= rank, code);
    return guild;
}

KnownGuild& RequireLeader(StandInExchange& exchange) {
    return RequireRank(exchange, GuildRank::LEADER, Code::FAILURE_GUILD_NOT_GUILD_LEADER);
}

KnownGuild& RequireManager(StandInExchange& exchange) {
    return RequireRank(exchange, GuildRank::SENIOR, Code::FAILURE_GUILD_NOT_GUILD_SENIOR);
}

void ReadSettings(const StandInExchange& exchange, KnownGuild& guild, int32_t wrongJoinType) {
    const int64_t joinType = exchange.reqdata["guild_join_type"].Int64();
    Require(joinType >= 0 && joinType < static_cast<int64_t>(JoinType::MAX), wrongJoinType);
    guild.join_type = JoinType{static_cast<int32_t>(joinType)};
    guild.introduction = exchange.Text("guild_introduce");
    guild.notice = exchange.Text("guild_notice");
    guild.mark = exchange.Number("guild_mark", 0, INT32_MAX);
}

// --- Founding and ending it

const StandInReply foundGuild("QFReqGuildManageCreate", [](StandInExchange& exchange) {
    Player& player = exchange.player;
    auto& own = player.Of<OwnGuild>();
    const std::string& name = exchange.Text("guild_name");
    Require(own.id == 0, Code::FAILURE_GUILD_CREATE_ERROR_ALREADY_GUILD_MEMBER);
    Require(!name.empty(), Code::FAILURE_GUILD_CREATE_ERROR_GUILD_NAME_EMPTY);
    const KnownGuild* nearest = FindGuild(exchange, name);
    Require(!nearest || !Strings::EqualsIgnoreCase(nearest->name, name),
            Code::FAILURE_GUILD_CREATE_ERROR_GUILD_NAME_ALREADY_EXIST);
    player.Spend({HONORS_POINT, exchange.tables.general->guild_create_cost});
    const auto id = static_cast<int32_t>(player.NewId());
    KnownGuild& guild = own.known[id];
    guild.id = id;
    guild.name = name;
    guild.league = 1;
    ReadSettings(exchange, guild, Code::FAILURE_GUILD_CREATE_ERROR_NOT_EXIST_JOIN_TYPE);
    EnterGuild(player, guild.id, GuildRank::LEADER);
    AnswerOwnGuild(exchange);
    exchange.AnswerGoods();
});

const StandInReply disbandGuild("QFReqGuildManageDelete", [](StandInExchange& exchange) {
    const KnownGuild& guild = RequireLeader(exchange);
    Require(guild.mates.empty(), Code::FAILURE_GUILD_DELETE_ERROR_NOT_EMPTY);
    exchange.player.Of<OwnGuild>().known.erase(guild.id);
    EnterGuild(exchange.player, 0, GuildRank::NONE);
});

// --- Joining and leaving it

// A guild that takes everybody, or everybody of that level, does so at once while it has room. Any other thinks it
// over.
const StandInReply askGuild("QFReqGuildRequestUserSend", [](StandInExchange& exchange) {
    Player& player = exchange.player;
    auto& own = player.Of<OwnGuild>();
    const KnownGuild& guild = GuildAt(exchange, exchange.Number("guild_id", 1, INT32_MAX));
    Require(own.id == 0, Code::FAILURE_GUILD_ALREADY_GUILD_MEMBER);
    Require(!own.asked.contains(guild.id), Code::FAILURE_GUILD_ALREADY_EXIST_JOIN_REQUEST);
    RequireReturn(player, guild.id, Code::FAILURE_GUILD_REJOIN_LIMITED_SEND);
    const bool isOpen = GuildState::IsOpenTo(guild.join_type, player.Level()), joins = TakesAtOnce(player, guild);
    exchange.Answer("platform_id_list", *exchange.reqdata["platform_id_list"]);
    exchange.Answer("join_auto_sucess", isOpen).Answer("join_send_request", !joins);
    if (joins) {
        EnterGuild(player, guild.id, GuildRank::JUNIOR);
        exchange.Answer("guild_id", guild.id);
    } else {
        const int32_t hours = Person::FigureOf(guild.name, "hours until a request is read", 1, 20);
        own.asked[guild.id] = player.now + hours * kHour;
    }
});

const StandInReply listInvitations("QFReqGuildRequestUserRecvList", [](StandInExchange& exchange) {
    auto list = JSONObject::Array();
    for (const auto& [guild, sent] : exchange.player.Of<OwnGuild>().invitations) {
        list.Add(JSONObject::Object({{"guild_guild_info", GuildBlock(GuildAt(exchange, static_cast<int32_t>(guild)))},
                                     {"guild_request_time", DateText(sent)}}));
    }
    exchange.Answer("user_request_recv_list", list);
});

const StandInReply followInvitation("QFReqGuildRequestUserAccept", [](StandInExchange& exchange) {
    Player& player = exchange.player;
    auto& own = player.Of<OwnGuild>();
    const KnownGuild& guild = GuildAt(exchange, exchange.Number("guild_id", 1, INT32_MAX));
    Require(own.id == 0, Code::FAILURE_GUILD_ALREADY_GUILD_MEMBER);
    Require(own.invitations.erase(guild.id) > 0, Code::FAILURE_NOT_EXIST_GUILD_REQUEST_USER_RECV);
    Require(HasRoom(player, guild), Code::FAILURE_GUILD_ALREADY_MAX_MEMBER_COUNT);
    RequireReturn(player, guild.id, Code::FAILURE_GUILD_REJOIN_LIMITED_ACCEPT);
    EnterGuild(player, guild.id, GuildRank::JUNIOR);
    exchange.Answer("guild_id", guild.id);
});

// Those first that take the player at once.
const StandInReply recommendGuilds("QFReqGuildRecommendList", [](StandInExchange& exchange) {
    const auto& asked = exchange.player.Of<OwnGuild>().asked;
    auto list = JSONObject::Array();
    for (const bool takesPlayer : {true, false}) {
        for (const Guild& each : People::Guilds()) {
            const KnownGuild& guild = GuildAt(exchange, each.id);
            if (!each.IsAbroad() && !asked.contains(guild.id) && TakesAtOnce(exchange.player, guild) == takesPlayer &&
                list.Count() < exchange.tables.general->guild_recommend)
                list.Add(JSONObject::Object({{"guild_guild_info", GuildBlock(guild)}}));
        }
    }
    exchange.Answer("recommend_guild_list", list);
});

const StandInReply leaveGuild("QFReqGuildMemberWithdraw", [](StandInExchange& exchange) {
    Player& player = exchange.player;
    const GeneralProtocol& general = *exchange.tables.general;
    auto& own = player.Of<OwnGuild>();
    Require(own.id != 0, Code::FAILURE_GUILD_NOT_GUILD_MEMBER);
    Require(own.rank != GuildRank::LEADER, Code::FAILURE_GUILD_NOT_WITHDRAW_LEADER_MEMBER);
    if (player.Level() > general.guild_leave_free_user_level) player.Spend({GUILD_POINT, general.guild_leave_cost});
    own.left[own.id] = player.now;
    EnterGuild(player, 0, GuildRank::NONE);
    exchange.AnswerGoods();
});

// --- Applicants

const StandInReply listApplicants("QFReqGuildRequestGuildRecvList", [](StandInExchange& exchange) {
    auto list = JSONObject::Array();
    for (const auto& [id, sent] : RequireManager(exchange).applicants) {
        JSONObject block = PersonBlock(exchange.player, exchange.people.At(id));
        block.AddField("request_time", DateText(sent));
        block.AddField("guild_battle_party_ok", HasGuildDefence(exchange, id) ? 1 : 0);
        list.Add(std::move(block));
    }
    exchange.Answer("guild_request_recv_list", list);
});

void Admit(KnownGuild& guild, int64_t id, int64_t joined) {
    guild.applicants.erase(id);
    guild.invited.erase(id);
    guild.mates.push_back({.id = id, .joined = joined});
}

const StandInReply acceptApplicant("QFReqGuildRequestGuildAccept", [](StandInExchange& exchange) {
    KnownGuild& guild = RequireManager(exchange);
    const int64_t id = exchange.Id("select_user_id");
    Require(HasRoom(exchange.player, guild), Code::FAILURE_GUILD_ALREADY_MAX_MEMBER_COUNT);
    Require(guild.applicants.contains(id), Code::FAILURE_NOT_EXIST_GUILD_USER);
    Admit(guild, id, exchange.player.now);
    exchange.Answer("select_user_id", id).Answer("select_platform_id", exchange.people.At(id).PlatformId());
});

const StandInReply inviteStranger("QFReqGuildRequestGuildSend", [](StandInExchange& exchange) {
    Player& player = exchange.player;
    KnownGuild& guild = RequireManager(exchange);
    const Person& person = exchange.people.At(exchange.Id("recv_user_id"));
    const int64_t id = person.player.user_id;
    Require(GuildOf(player, person).id == 0, Code::FAILURE_GUILD_ALREADY_JOIN_STATE_MEMBER);
    Require(!guild.invited.contains(id), Code::FAILURE_GUILD_ALREADY_EXIST_JOIN_REQUEST);
    const int64_t reads = player.now + person.Figure("hours until an invitation is read", 1, 20) * kHour;
    guild.invited[id] = std::max(reads, ReturnsFrom(player, guild.expelled, id));
    exchange.Answer("recv_platform_id", exchange.Id("recv_platform_id"));
});

const StandInReply refuseApplicants("QFReqGuildRequestGuildDelete", [](StandInExchange& exchange) {
    KnownGuild& guild = RequireManager(exchange);
    for (const int64_t id : exchange.Ids("delete_user_id_list")) guild.applicants.erase(id);
});

// --- Leading it

void PromoteMate(const StandInExchange& exchange, const KnownGuild& guild, GuildMate& mate) {
    const auto seniors = std::ranges::count(guild.mates, GuildRank::SENIOR, &GuildMate::rank);
    Require(mate.rank == GuildRank::JUNIOR, Code::FAILURE_GUILD_ALREADY_SENIOR_MEMBER);
    Require(seniors < exchange.tables.general->guild_limit_senior, Code::FAILURE_GUILD_ALREADY_MAX_SENIOR_COUNT);
    mate.rank = GuildRank::SENIOR;
}

void ExpelMate(const Player& player, KnownGuild& guild, int64_t mateId) {
    const auto today = std::ranges::count_if(
        guild.expelled, [&](const auto& entry) { return DayOf(entry.second) == DayOf(player.now); });
    Require(today < player.tables.general->guild_limit_user_dismiss, Code::FAILURE_GUILD_ALREADY_MAX_EXILE_COUNT);
    guild.expelled[mateId] = player.now;
    guild.mates.remove_if([=](const GuildMate& mate) { return mate.id == mateId; });
}

const StandInReply manageMember("QFReqGuildManageMember", [](StandInExchange& exchange) {
    using enum GuildState::GUILD_MANAGE_TYPE;
    KnownGuild& guild = RequireLeader(exchange);
    GuildMate& mate = guild.mates.At(exchange.Id("select_user_id"));
    const int32_t type = exchange.Number("manage_type", 1, 4);
    exchange.Answer("manage_type", type).Answer("select_user_id", mate.id);
    exchange.Answer("select_platform_id", exchange.people.At(mate.id).PlatformId());
    switch (GuildState::GUILD_MANAGE_TYPE{type}) {
        case SENIOR_GIVE: PromoteMate(exchange, guild, mate); break;
        case MEMBER_TAKE: ExpelMate(exchange.player, guild, mate.id); break;
        case SENIOR_TAKE:
            Require(mate.rank == GuildRank::SENIOR, Code::FAILURE_GUILD_NOT_GUILD_SENIOR);
            mate.rank = GuildRank::JUNIOR;
            break;
        default: mate.rank = GuildRank::LEADER; exchange.player.Of<OwnGuild>().rank = GuildRank::JUNIOR;
    }
    exchange.AnswerGoods();
});

// Whoever asks for the place of a leader who has long been away gets it.
const StandInReply takeOverGuild("QFReqGuildMemberDelegate", [](StandInExchange& exchange) {
    KnownGuild& guild = RequireGuild(exchange);
    GuildMate& leader = guild.mates.At(exchange.Id("leader_user_id"));
    const int64_t away = exchange.player.now - LastSeen(exchange.player, exchange.people.At(leader.id));
    Require(leader.rank == GuildRank::LEADER, Code::FAILURE_GUILD_NOT_GUILD_LEADER);
    Require(away >= exchange.tables.general->guild_master_reset_condition,
            Code::FAILURE_GUILD_NOT_DISMISS_LEADER_MEMBER);
    leader.rank = GuildRank::JUNIOR;
    exchange.player.Of<OwnGuild>().rank = GuildRank::LEADER;
    exchange.Answer("guild_guild_unit", MembersBlock(exchange, guild));
});

const StandInReply changeGuildSettings("QFReqGuildManageModify", [](StandInExchange& exchange) {
    KnownGuild& guild = RequireLeader(exchange);
    ReadSettings(exchange, guild, Code::FAILURE_GUILD_WRONG_MODIFY_TYPE);
    exchange.Answer("modify_type", exchange.Number("modify_type", 1, 5)).Answer("guild_notice", guild.notice);
    exchange.Answer("guild_guild_info", GuildBlock(guild));
});

}  // namespace

// --- What others decide meanwhile

void AwaitAnswers(Player& player) {
    auto& own = player.Of<OwnGuild>();
    const auto agrees = std::ranges::find_if(own.asked, [&](const auto& request) {
        const auto& [guild, answers] = request;
        return answers <= player.now && HasRoom(player, own.known[guild]);
    });
    if (agrees == own.asked.end()) return;
    EnterGuild(player, agrees->first, GuildRank::JUNIOR);
    own.is_news = true;
}

bool HearOfGuild(Player& player) {
    auto& own = player.Of<OwnGuild>();
    if (own.id == 0) AwaitAnswers(player);
    return std::exchange(own.is_news, false);
}

// Whoever the player has invited comes as soon as there is room. Whoever has no guild looks around every few days, and
// finds the one that the player leads.
void AdmitMates(StandInExchange& exchange, KnownGuild& guild) {
    constexpr int32_t kRound = 100;  // Hours.
    Player& player = exchange.player;
    for (const auto& [id, comes] : GuildDates(guild.invited)) {
        if (comes <= player.now && HasRoom(player, guild)) Admit(guild, id, comes);
    }
    if (player.Of<OwnGuild>().rank != GuildRank::LEADER) return;
    for (const Person* person : exchange.people.WithoutGuild()) {
        const int64_t id = person->player.user_id;
        const int64_t first = person->Figure("hours until a guild is looked for", 0, kRound - 1) * kHour;
        const int64_t comes = player.now - (player.now - first) % (kRound * kHour);
        if (comes <= guild.seen || comes < ReturnsFrom(player, guild.expelled, id)) continue;
        if (GuildOf(player, *person).id != 0) continue;
        if (GuildState::IsOpenTo(guild.join_type, person->player.Level()) && HasRoom(player, guild))
            Admit(guild, id, comes);
        else
            guild.applicants.emplace(id, comes);
    }
}

}  // namespace gh::StandIn
