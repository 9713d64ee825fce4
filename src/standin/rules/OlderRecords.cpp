#include "standin/rules/OlderRecords.h"

#include <algorithm>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "standin/player/PlayerRecord.h"
#include "standin/rules/Guild.h"

namespace gh::StandIn {
namespace {

// --- Until December 2026, what only members see of the player's guild stood in records beside "guild"

// Whoever was asked has answered by now.
GuildDates DatesOf(JSONRef calls) {
    GuildDates dates;
    for (const JSONRef call : calls) dates[call["id"].Int64()] = call["sent"].Int64();
    return dates;
}

KnownGuild KnownOf(JSONObject guild) {
    constexpr std::pair<std::string_view, std::string_view> kNames[] = {{"id", "guild_id"},
                                                                        {"name", "guild_name"},
                                                                        {"introduction", "guild_introduce"},
                                                                        {"notice", "guild_notice"},
                                                                        {"experience", "guild_experience"},
                                                                        {"mark", "guild_mark"},
                                                                        {"join_type", "user_join_type"}};
    for (const auto& [old, present] : kNames) guild.AddField(present, JSONObject(*guild[old]));
    return FromJSON<KnownGuild>(guild);
}

// What the others do follows from the day, so of the attacks only the player's are kept.
void CompleteDay(GuildBattleDay& day, JSONRef battles, int64_t player, const GhRSC& tables) {
    ReadJSON(battles["defenders"], day.defenders);
    if (!day.IsFought()) return;
    auto opponents = People(tables).MembersOf(People::FindGuild(kGuildOpponent));
    std::ranges::stable_sort(opponents, {}, [](const Person* person) { return person->player.Level(); });
    for (const Person* person : opponents) day.opponents.push_back(person->player.user_id);
    day.seen = StartOfGuildDay(day.day);
    for (const JSONRef attack : battles["attacks"]) {
        if (attack["day"].Int64() != day.day) continue;
        day.seen = attack["time"].Int64();
        if (attack["attacker"].Int64() == player) day.attacks.push_back(FromJSON<GuildAttack>(attack));
    }
}

void ReadInside(KnownGuild& guild, JSONRef missions, JSONRef board, JSONRef battles, int64_t player,
                const GhRSC& tables) {
    ReadJSON(missions, guild.missions);
    guild.missions.finished = missions["finished"].Int64() != 0;
    ReadJSON(board["posts"], guild.posts);
    ReadJSON(battles, guild.battles);
    if (battles["day"].Int64() == 0) return;
    auto& days = guild.battles.days;
    days.insert(days.begin(), {.day = battles["day"].Int64(), .league = std::max(guild.league, 1)});
    for (GuildBattleDay& day : days) CompleteDay(day, battles, player, tables);
}

void ReadInsides(OwnGuild& own, PlayerRecord& record, JSONRef old, const GhRSC& tables) {
    const auto take = [&](const std::string& name) {
        const auto found = record.features.extract(name);
        return found ? found.mapped().Get() : JSONObject();
    };
    own.asked = DatesOf(old["asked"]);
    own.invitations = DatesOf(old["invitations"]);
    const JSONObject missions = take("guild missions"), board = take("guild board"), battles = take("guild battle"),
                     former = take("former guilds");
    for (const JSONRef guild : former["left"]) {
        ReadInside(own.known[guild["id"].Int32()], guild["missions"], guild["board"], guild["battles"], record.user_id,
                   tables);
    }
    if (own.id == 0) return;
    KnownGuild& guild = own.known[own.id];
    ReadInside(guild, missions, board, battles, record.user_id, tables);
    guild.applicants = DatesOf(old["applicants"]);
    guild.invited = DatesOf(old["invited"]);
    ReadJSON(old["put_out"], guild.expelled);
}

// For its last hours, the old list stood beside a map with all that only members see.
void ReadOldGuild(PlayerRecord& record, const GhRSC& tables) {
    const JSONObject old = record.features["guild"].Get();
    if (!old["known"]->IsArray()) return;
    auto own = FromJSON<OwnGuild>(old);
    for (const JSONRef guild : old["known"]) own.known[guild["id"].Int32()] = KnownOf(*guild);
    for (auto& [id, guild] : own.known) ReadJSON(old["lives"][std::to_string(id)], guild);
    if (!old.HasField("lives")) ReadInsides(own, record, old, tables);
    record.features["guild"] = SharedTree(ToJSON(own));
}

// --- Until then, the guild's shop kept a number of purchases and the time of the last one

void ReadOldGuildShop(PlayerRecord& record) {
    SharedTree& shop = record.features["guild shop"];
    if (!shop.Get()["of"][0]["count"]) return;
    for (JSONObject& of = *shop.Change().GetField("of"); const std::string& offer : std::vector(of.Keys())) {
        const JSONObject bought = *of[offer];
        of.SetField(offer, std::vector(bought["count"].Int32(), bought["last"].Int64()));
    }
}

}  // namespace

void BringUpToDate(PlayerRecord& record, const GhRSC& tables) {
    ReadOldGuild(record, tables);
    ReadOldGuildShop(record);
}

}  // namespace gh::StandIn
