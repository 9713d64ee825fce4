/*
 * Derives steady numbers from a person's name and writes people, players and guilds as JSON.
 * FigureOf hashes the name and a question into a range, and LastLogin builds on it, so no figure
 * has to be stored. PersonBlock extends PlayerBlock with ladder grade, raids won and, for a guild
 * member, GuildBlock.
 */
#include "standin/people/Person.h"

#include "standin/people/Ladder.h"
#include "standin/player/Blocks.h"
#include "standin/player/ServerClock.h"

namespace gh::StandIn {
namespace {

// FNV-1a steps over the bytes, then the 32-bit finalizer of MurmurHash3, which spreads small
// differences into the high bits that FigureOf depends on. Any change here gives everybody other
// figures.
uint32_t Mixed(std::string_view text, uint32_t before) {
    for (const char letter : text) before = (before ^ static_cast<uint8_t>(letter)) * 16777619u;
    before = (before ^ before >> 16) * 0x85ebca6bu;
    before = (before ^ before >> 13) * 0xc2b2ae35u;
    return before ^ before >> 16;
}

}  // namespace

// Some come every few hours, others once a week. Guilds live by members who come every day.
int64_t Person::LastLogin(int64_t now, bool isInGuild) const {
    if (ChatChannel() > 0) return now;
    const int32_t rhythm = Figure("seconds between logins", 10'000, isInGuild ? 80'000 : 600'000);
    // Goes back to the latest login of a repeating pattern: with now 1,000,000, rhythm 50,000 and
    // first login 20,000 the remainder is 20,000, so the answer stays 980,000 until now reaches
    // 1,030,000.
    return now - (now + Figure("first login", 0, rhythm)) % rhythm;
}

int32_t Person::FigureOf(std::string_view name, std::string_view question, int32_t least, int32_t most) {
    const uint64_t mixed = Mixed(question, Mixed(name, 0));
    // Scales the hash to the range, both ends included: 0x80000000 for -2 to 3 gives half of 6, so
    // -2 + 3 = 1. The product needs 64 bits, and most must not be below least.
    return least + static_cast<int32_t>(mixed * (static_cast<uint64_t>(most - least) + 1) >> 32);
}

JSONObject PlayerBlock(const Player& player, int64_t platformId, int64_t lastLogin) {
    const OwnedHero& hero = player.heroes.At(player.representative);
    auto block = JSONObject::Object({{"user_id", player.user_id},
                                     {"platform_uid", platformId},
                                     {"nickname", player.nickname},
                                     {"level", player.Level()},
                                     {"last_login", DateText(lastLogin)},
                                     {"boss_unit", Block(player, hero)}});
    if (hero.costume != 0) block.AddField("boss_unit_costume", Block(player, player.costumes.At(hero.costume)));
    return block;
}

JSONObject PersonBlock(const Person& person, int64_t now) {
    JSONObject block = PlayerBlock(person.player, person.PlatformId(), person.LastLogin(now, person.guild));
    block.AddField("group", Ladder::GradeAt(person.player.tables, person.arena_place));
    block.AddField("raid_winner", person.RaidsWon());
    if (person.guild) block.AddField("guild_guild_info", GuildBlock(*person.guild));
    return block;
}

JSONObject GuildBlock(const Guild& guild) {
    return JSONObject::Object({{"guild_id", guild.id},
                               {"guild_name", guild.name},
                               {"guild_introduce", guild.introduction},
                               {"guild_experience", guild.experience},
                               {"guild_mark", guild.mark},
                               {"user_join_type", guild.join_type},
                               {"league", guild.league}});
}

}  // namespace gh::StandIn
