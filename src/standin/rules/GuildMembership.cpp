// Founding, joining, leading and leaving a guild.

#include <algorithm>
#include <utility>

#include "data/schema/GeneralRows.h"
#include "engine/text/Strings.h"
#include "standin/player/ServerClock.h"
#include "standin/rules/Guild.h"
#include "standin/rules/GuildBattle.h"
#include "standin/rules/GuildBoard.h"
#include "standin/rules/GuildMissions.h"

namespace gh::StandIn {
namespace {

using JoinType = GuildState::GUILD_JOIN_TYPE;

constexpr int64_t kHour = 3600, kFortnight = 14 * 24 * kHour;

// What a guild has done and written when the player leaves it, and what waits there should they return.
struct FormerGuild {
    int32_t id = 0;
    GuildMissions missions;
    GuildBoard board;
    GuildBattles battles;

    void Fields(auto&& f) { f("id", id), f("missions", missions), f("board", board), f("battles", battles); }
};

struct FormerGuilds {
    static constexpr std::string_view kName = "former guilds";

    Belongings<FormerGuild> left;

    void Fields(auto&& f) { f("left", left); }
};

void LeaveRecords(Player& player) {
    auto& own = player.Of<OwnGuild>();
    if (!own.known.Find(own.id)) return;
    player.Of<FormerGuilds>().left.push_back(
        {own.id, player.Of<GuildMissions>(), player.Of<GuildBoard>(), player.Of<GuildBattles>()});
}

void FindRecords(Player& player, int32_t guildId) {
    auto& left = player.Of<FormerGuilds>().left;
    const FormerGuild* known = left.Find(guildId);
    const FormerGuild found = known ? *known : FormerGuild();
    left.remove_if([=](const FormerGuild& guild) { return guild.id == guildId; });
    player.Of<GuildMissions>() = found.missions;
    player.Of<GuildBoard>() = found.board;
    player.Of<GuildBattles>() = found.battles;
}

void EnterGuild(StandInExchange& exchange, int32_t guildId, GuildRank rank) {
    Player& player = exchange.player;
    auto& own = player.Of<OwnGuild>();
    LeaveRecords(player);
    own.id = guildId;
    own.rank = rank;
    own.joined = player.now;
    own.led = rank == GuildRank::LEADER ? player.now : 0;
    own.asked.clear();
    own.applicants.clear();
    own.invited.clear();
    own.put_out.clear();
    own.taken_by = 0;
    FindRecords(player, guildId);
    FollowGuildBattle(exchange);
}

bool IsFull(const Player& player, const KnownGuild& guild, int32_t others) {
    return std::ssize(guild.mates) + others >= player.tables.general->guild_limit_user;
}

void Admit(StandInExchange& exchange, KnownGuild& guild, int64_t id, int64_t joined) {
    auto& own = exchange.player.Of<OwnGuild>();
    const auto isTheirs = [id](const auto& call) { return call.id == id; };
    own.applicants.remove_if(isTheirs);
    own.invited.remove_if(isTheirs);
    guild.mates.push_back({.id = id, .joined = joined});
}

void RequireReturn(const StandInExchange& exchange, int32_t guildId, int32_t code) {
    const auto& left = exchange.player.Of<OwnGuild>().left;
    const auto last = left.find(guildId);
    const int64_t wait = exchange.tables.general->guild_rejoin_limit_time;
    Require(last == left.end() || last->second + wait <= exchange.player.now, code);
}

KnownGuild& RequireRank(StandInExchange& exchange, GuildRank rank, int32_t code) {
    const OwnGuild& own = RequireGuild(exchange.player);
    Require(own.rank >= rank, code);
    return GuildAt(exchange, own.id);
}

KnownGuild& RequireLeader(StandInExchange& exchange) {
    return RequireRank(exchange, GuildRank::LEADER, Code::FAILURE_GUILD_NOT_GUILD_LEADER);
}

KnownGuild& RequireManager(StandInExchange& exchange) {
    return RequireRank(exchange, GuildRank::SENIOR, Code::FAILURE_GUILD_NOT_GUILD_SENIOR);
}

JoinType JoinTypeOf(const StandInExchange& exchange, int32_t code) {
    const int64_t type = exchange.reqdata["guild_join_type"].Int64();
    Require(type >= 0 && type < static_cast<int64_t>(JoinType::MAX), code);
    return JoinType{static_cast<int32_t>(type)};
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
    const KnownGuild& guild = own.known.emplace_back(
        KnownGuild{.id = static_cast<int32_t>(player.NewId()),
                   .name = name,
                   .introduction = exchange.Text("guild_introduce"),
                   .notice = exchange.Text("guild_notice"),
                   .mark = exchange.Number("guild_mark", 0, INT32_MAX),
                   .league = 1,
                   .join_type = JoinTypeOf(exchange, Code::FAILURE_GUILD_CREATE_ERROR_NOT_EXIST_JOIN_TYPE)});
    EnterGuild(exchange, guild.id, GuildRank::LEADER);
    AnswerOwnGuild(exchange);
    exchange.AnswerGoods();
});

const StandInReply disbandGuild("QFReqGuildManageDelete", [](StandInExchange& exchange) {
    const KnownGuild& guild = RequireLeader(exchange);
    Require(guild.mates.empty(), Code::FAILURE_GUILD_DELETE_ERROR_NOT_EMPTY);
    exchange.player.Of<OwnGuild>().known.remove_if([id = guild.id](const KnownGuild& known) { return known.id == id; });
    EnterGuild(exchange, 0, GuildRank::NONE);
});

// --- Joining and leaving it

// A guild that takes everybody, or everybody of that level, does so at once while it has room. Any other thinks it
// over.
const StandInReply askGuild("QFReqGuildRequestUserSend", [](StandInExchange& exchange) {
    Player& player = exchange.player;
    auto& own = player.Of<OwnGuild>();
    const KnownGuild& guild = GuildAt(exchange, exchange.Number("guild_id", 1, INT32_MAX));
    Require(own.id == 0, Code::FAILURE_GUILD_ALREADY_GUILD_MEMBER);
    Require(!own.asked.Find(guild.id), Code::FAILURE_GUILD_ALREADY_EXIST_JOIN_REQUEST);
    RequireReturn(exchange, guild.id, Code::FAILURE_GUILD_REJOIN_LIMITED_SEND);
    const bool isOpen = GuildState::IsOpenTo(guild.join_type, player.Level()),
               joins = isOpen && !IsFull(exchange.player, guild, 0);
    exchange.Answer("platform_id_list", *exchange.reqdata["platform_id_list"]);
    exchange.Answer("join_auto_sucess", isOpen).Answer("join_send_request", !joins);
    if (joins) {
        EnterGuild(exchange, guild.id, GuildRank::JUNIOR);
        exchange.Answer("guild_id", guild.id);
    } else {
        own.asked.push_back({.id = guild.id, .sent = player.now});
        own.heard_of = 0;
    }
});

const StandInReply listInvitations("QFReqGuildRequestUserRecvList", [](StandInExchange& exchange) {
    auto list = JSONObject::Array();
    for (const auto& invitation : exchange.player.Of<OwnGuild>().invitations) {
        const KnownGuild& guild = GuildAt(exchange, static_cast<int32_t>(invitation.id));
        list.Add(JSONObject::Object(
            {{"guild_guild_info", GuildBlock(guild)}, {"guild_request_time", DateText(invitation.sent)}}));
    }
    exchange.Answer("user_request_recv_list", list);
});

const StandInReply followInvitation("QFReqGuildRequestUserAccept", [](StandInExchange& exchange) {
    auto& own = exchange.player.Of<OwnGuild>();
    const KnownGuild& guild = GuildAt(exchange, exchange.Number("guild_id", 1, INT32_MAX));
    Require(own.id == 0, Code::FAILURE_GUILD_ALREADY_GUILD_MEMBER);
    own.invitations.At(guild.id);
    Require(!IsFull(exchange.player, guild, 0), Code::FAILURE_GUILD_ALREADY_MAX_MEMBER_COUNT);
    RequireReturn(exchange, guild.id, Code::FAILURE_GUILD_REJOIN_LIMITED_ACCEPT);
    own.invitations.remove_if([id = guild.id](const auto& invitation) { return invitation.id == id; });
    EnterGuild(exchange, guild.id, GuildRank::JUNIOR);
    exchange.Answer("guild_id", guild.id);
});

const StandInReply recommendGuilds("QFReqGuildRecommendList", [](StandInExchange& exchange) {
    const auto& asked = exchange.player.Of<OwnGuild>().asked;
    auto list = JSONObject::Array();
    for (const Guild& guild : People::Guilds()) {
        if (!guild.IsAbroad() && !asked.Find(guild.id) && list.Count() < exchange.tables.general->guild_recommend)
            list.Add(JSONObject::Object({{"guild_guild_info", GuildBlock(GuildAt(exchange, guild.id))}}));
    }
    exchange.Answer("recommend_guild_list", list);
});

const StandInReply leaveGuild("QFReqGuildMemberWithdraw", [](StandInExchange& exchange) {
    Player& player = exchange.player;
    const GeneralProtocol& general = *exchange.tables.general;
    OwnGuild& own = RequireGuild(player);
    Require(own.rank != GuildRank::LEADER, Code::FAILURE_GUILD_NOT_WITHDRAW_LEADER_MEMBER);
    if (player.Level() > general.guild_leave_free_user_level) player.Spend({GUILD_POINT, general.guild_leave_cost});
    own.left[own.id] = player.now;
    EnterGuild(exchange, 0, GuildRank::NONE);
    exchange.AnswerGoods();
});

// --- Applicants

const StandInReply listApplicants("QFReqGuildRequestGuildRecvList", [](StandInExchange& exchange) {
    RequireManager(exchange);
    FollowGuildCalls(exchange);
    auto list = JSONObject::Array();
    for (const auto& applicant : exchange.player.Of<OwnGuild>().applicants) {
        JSONObject block = PersonBlock(exchange.player, exchange.people.At(applicant.id));
        block.AddField("request_time", DateText(applicant.sent));
        block.AddField("guild_battle_party_ok", HasGuildDefence(exchange, applicant.id) ? 1 : 0);
        list.Add(std::move(block));
    }
    exchange.Answer("guild_request_recv_list", list);
});

void ForgetApplicant(OwnGuild& own, int64_t applicantId) {
    own.applicants.remove_if([=](const auto& applicant) { return applicant.id == applicantId; });
}

const StandInReply acceptApplicant("QFReqGuildRequestGuildAccept", [](StandInExchange& exchange) {
    KnownGuild& guild = RequireManager(exchange);
    const int64_t id = exchange.Id("select_user_id");
    Require(!IsFull(exchange.player, guild, 1), Code::FAILURE_GUILD_ALREADY_MAX_MEMBER_COUNT);
    exchange.player.Of<OwnGuild>().applicants.At(id);
    Admit(exchange, guild, id, exchange.player.now);
    exchange.Answer("select_user_id", id).Answer("select_platform_id", exchange.people.At(id).PlatformId());
});

const StandInReply inviteStranger("QFReqGuildRequestGuildSend", [](StandInExchange& exchange) {
    RequireManager(exchange);
    const int64_t id = exchange.Id("recv_user_id");
    auto& invited = exchange.player.Of<OwnGuild>().invited;
    const JSONObject stranger = PersonBlock(exchange.player, exchange.people.At(id));
    Require(stranger["guild_guild_info"]["guild_id"].Int32() == 0, Code::FAILURE_GUILD_ALREADY_JOIN_STATE_MEMBER);
    Require(!invited.Find(id), Code::FAILURE_GUILD_ALREADY_EXIST_JOIN_REQUEST);
    invited.push_back({.id = id, .sent = exchange.player.now});
    exchange.Answer("recv_platform_id", exchange.Id("recv_platform_id"));
});

const StandInReply refuseApplicants("QFReqGuildRequestGuildDelete", [](StandInExchange& exchange) {
    RequireManager(exchange);
    for (const int64_t id : exchange.Ids("delete_user_id_list")) ForgetApplicant(exchange.player.Of<OwnGuild>(), id);
});

// --- Leading it

void PromoteMate(const StandInExchange& exchange, const KnownGuild& guild, GuildMate& mate) {
    const auto seniors = std::ranges::count(guild.mates, GuildRank::SENIOR, &GuildMate::rank);
    Require(mate.rank == GuildRank::JUNIOR, Code::FAILURE_GUILD_ALREADY_SENIOR_MEMBER);
    Require(seniors < exchange.tables.general->guild_limit_senior, Code::FAILURE_GUILD_ALREADY_MAX_SENIOR_COUNT);
    mate.rank = GuildRank::SENIOR;
}

void ExpelMate(StandInExchange& exchange, KnownGuild& guild, int64_t mateId) {
    auto& own = exchange.player.Of<OwnGuild>();
    const int64_t today = DayOf(exchange.player.now);
    if (std::exchange(own.expelled_on, today) != today) own.expelled = 0;
    Require(own.expelled++ < exchange.tables.general->guild_limit_user_dismiss,
            Code::FAILURE_GUILD_ALREADY_MAX_EXILE_COUNT);
    own.put_out[mateId] = exchange.player.now;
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
        case MEMBER_TAKE: ExpelMate(exchange, guild, mate.id); break;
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
    OwnGuild& own = RequireGuild(exchange.player);
    GuildMate& leader = GuildAt(exchange, own.id).mates.At(exchange.Id("leader_user_id"));
    const int64_t away = exchange.player.now - LastSeen(exchange.player, exchange.people.At(leader.id));
    Require(leader.rank == GuildRank::LEADER, Code::FAILURE_GUILD_NOT_GUILD_LEADER);
    Require(away >= exchange.tables.general->guild_master_reset_condition,
            Code::FAILURE_GUILD_NOT_DISMISS_LEADER_MEMBER);
    leader.rank = GuildRank::JUNIOR;
    own.rank = GuildRank::LEADER;
    own.led = exchange.player.now;
    exchange.Answer("guild_guild_unit", MembersBlock(exchange, own.id));
});

const StandInReply changeGuildSettings("QFReqGuildManageModify", [](StandInExchange& exchange) {
    KnownGuild& guild = RequireLeader(exchange);
    guild.introduction = exchange.Text("guild_introduce");
    guild.notice = exchange.Text("guild_notice");
    guild.join_type = JoinTypeOf(exchange, Code::FAILURE_GUILD_WRONG_MODIFY_TYPE);
    guild.mark = exchange.Number("guild_mark", 0, INT32_MAX);
    exchange.Answer("modify_type", exchange.Number("modify_type", 1, 5)).Answer("guild_notice", guild.notice);
    exchange.Answer("guild_guild_info", GuildBlock(guild));
});

// The first that has read the player's request and has room, or 0.
int32_t GrantingGuild(Player& player) {
    const auto& own = player.Of<OwnGuild>();
    for (const auto& [id, sent] : own.asked) {
        const KnownGuild& guild = own.known.At(id);
        const int64_t read = sent + Person::FigureOf(guild.name, "hours until a request is read", 1, 20) * kHour;
        if (read <= player.now && !IsFull(player, guild, 0)) return guild.id;
    }
    return 0;
}

void FollowRequests(StandInExchange& exchange) {
    const int32_t guild = GrantingGuild(exchange.player);
    if (guild == 0) return;
    EnterGuild(exchange, guild, GuildRank::JUNIOR);
    exchange.player.Of<OwnGuild>().taken_by = guild;
}

// When somebody may join the player's guild: at any time, but not soon after having been expelled.
int64_t JoinsFrom(const StandInExchange& exchange, int64_t id) {
    const auto& putOut = exchange.player.Of<OwnGuild>().put_out;
    const auto last = putOut.find(id);
    return last == putOut.end() ? 0 : last->second + exchange.tables.general->guild_rejoin_limit_time;
}

}  // namespace

bool HearOfGuild(Player& player) {
    auto& own = player.Of<OwnGuild>();
    const int32_t guild = own.id == 0 ? GrantingGuild(player) : own.taken_by;
    return guild != 0 && std::exchange(own.heard_of, guild) != guild;
}

// A guild takes the player within a day, and whoever the player has invited comes within one, once there is room. A
// guild that the player leads is also found by others, by somebody every few hours, until all have seen it. Whoever is
// still without a guild comes by again each fortnight.
void FollowGuildCalls(StandInExchange& exchange) {
    auto& own = exchange.player.Of<OwnGuild>();
    if (own.id == 0) return FollowRequests(exchange);
    KnownGuild& guild = GuildAt(exchange, own.id);
    const int64_t now = exchange.player.now;
    const auto hasRoom = [&] { return !IsFull(exchange.player, guild, 1); };
    for (const auto& [id, sent] : std::vector(own.invited.begin(), own.invited.end())) {
        const int64_t reads = sent + exchange.people.At(id).Figure("hours until an invitation is read", 1, 20) * kHour;
        const int64_t comes = std::max(reads, JoinsFrom(exchange, id));
        if (comes <= now && hasRoom()) Admit(exchange, guild, id, comes);
    }
    if (own.rank != GuildRank::LEADER) return;
    const int64_t since = own.sought;
    for (const Person* person : exchange.people.WithoutGuild()) {
        const int64_t id = person->player.user_id;
        const int64_t first =
            std::max(own.led, own.joined) + person->Figure("hours until a new guild is found", 5, 100) * kHour;
        const int64_t comes = first + std::max<int64_t>(now - first, 0) / kFortnight * kFortnight;
        if (comes <= since || comes > now || comes < JoinsFrom(exchange, id)) continue;
        own.sought = std::max(own.sought, comes);
        if (GuildOf(exchange.player, *person).id != 0) continue;
        if (GuildState::IsOpenTo(guild.join_type, person->player.Level()) && hasRoom())
            Admit(exchange, guild, id, comes);
        else if (!own.applicants.Find(id))
            own.applicants.push_back({.id = id, .sent = comes});
    }
}

}  // namespace gh::StandIn
