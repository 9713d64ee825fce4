#include "standin/rules/Guild.h"

#include "standin/player/ServerClock.h"
#include "standin/rules/GuildMissions.h"

namespace gh::StandIn {

OwnGuild& RequireGuild(Player& player) {
    auto& guild = player.Of<OwnGuild>();
    Require(guild.id != 0, Code::FAILURE_GUILD_NOT_GUILD_MEMBER);
    return guild;
}

std::vector<const Person*> MatesIn(StandInExchange& exchange, int32_t guildId) {
    std::vector<const Person*> mates = exchange.people.All();
    std::erase_if(mates, [guildId](const Person* person) { return !person->guild || person->guild->id != guildId; });
    return mates;
}

namespace {

constexpr int64_t kDay = 86400;

JSONObject GuildBlockOf(StandInExchange& exchange, int32_t id) {
    const auto& own = exchange.player.Of<OwnGuild>();
    const Guild* guild = People::FindGuild(id);
    Require(guild, Code::FAILURE_NOT_EXIST_GUILD_INFO);
    JSONObject block = GuildBlock(*guild);
    if (own.id == id) block.AddField("guild_experience", guild->experience + own.experience);
    return block;
}

// The player and the mates, with what each has done for the missions.
JSONObject MembersBlock(StandInExchange& exchange, int32_t id) {
    using Rank = OwnGuild::Rank;
    Player& player = exchange.player;
    const auto& own = player.Of<OwnGuild>();
    auto members = JSONObject::Array();
    const auto add = [&](JSONObject block, int64_t userId, Rank rank, int64_t joined) {
        block.AddField("join_state", rank);
        block.AddField("join_time", DateText(joined));
        block.AddField("last_join", DateText(player.now));
        if (own.id == id) block.AddField("mission_unit", MissionsDoneBy(exchange, userId));
        members.Add(std::move(block));
    };
    for (const Person* mate : MatesIn(exchange, id)) {
        const int64_t userId = mate->player.user_id;
        const auto rank = own.ranks.find(userId);
        add(PersonBlock(*mate, player.now), userId, rank == own.ranks.end() ? Rank::JUNIOR : rank->second,
            player.created - mate->Figure("days in the guild", 20, 400) * kDay);
    }
    if (own.id == id) add(PlayerBlock(player, 0, player.now), player.user_id, own.rank, own.joined);
    return members;
}

const StandInReply showOwnGuild("QFReqGuildMemberState", [](StandInExchange& exchange) {
    const auto& own = exchange.player.Of<OwnGuild>();
    if (own.id == 0) {
        exchange.Answer("guild_user_info", JSONObject::Object({{"guild_id", 0}, {"join_state", own.rank}}));
        return;
    }
    AnswerGuildMissions(exchange);
    exchange.Answer("guild_guild_info", GuildBlockOf(exchange, own.id));
    exchange.Answer("guild_guild_unit", MembersBlock(exchange, own.id));
});

const StandInReply showAnyGuild("QFReqOpenGuildManageState", [](StandInExchange& exchange) {
    const auto id = exchange.Number("guild_id", 1, INT32_MAX);
    exchange.Answer("server_id", exchange.server).Answer("guild_guild_info", GuildBlockOf(exchange, id));
    exchange.Answer("guild_guild_unit", MembersBlock(exchange, id));
});

}  // namespace
}  // namespace gh::StandIn
