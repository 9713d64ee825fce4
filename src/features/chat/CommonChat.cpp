/*
 * Turns chat messages into the bytes that the chat server carries, and fills the records about a
 * sender from the game's own data. GetBytesWithType takes its text from GetJson, which prints
 * whatever the virtual Body returns. The records are filled separately, from a given user or from
 * the player's current state, and a message carries them as part of its body.
 */
#include "features/chat/CommonChat.h"

#include "battle/hero/QFUnitInstance.h"
#include "engine/codes/ByteOrder.h"
#include "engine/codes/Gzip.h"
#include "engine/text/JSONRecord.h"
#include "engine/text/Utf.h"
#include "features/arena/RankData.h"
#include "features/guild/MyGuildInfo.h"
#include "features/heroes/UnitManager.h"
#include "features/social/User.h"
#include "player/PlayerInfo.h"
#include "player/UserStat.h"

namespace gh {
namespace {

// The length of a text as the payload gives it: seven bits a byte, the low ones first.
void AddLength(ByteWriter<std::endian::little>& payload, size_t length) {
    // Each byte but the last has its top bit set, which tells the reader to go on: 300 becomes
    // 0xAC, then 0x02. A length below 128 takes one byte.
    for (; length >= 0x80; length >>= 7) payload.Add(static_cast<uint8_t>(length | 0x80));
    payload.Add(static_cast<uint8_t>(length));
}

}  // namespace

JSONObject CommonChat::Body() const {
    // The static type is CommonChat, so this holds chat_type alone. A kind has to override Body
    // for its own fields to travel.
    return ToJSON(*this);
}

std::string CommonChat::GetJson() const {
    return Body().Print();
}

Bytes CommonChat::GetBytesWithType() const {
    const std::string body = GetJson();
    ByteWriter<std::endian::little> payload;
    payload.Add(static_cast<int32_t>(chat_type));
    // The threshold counts UTF-16 units, while both lengths written below count bytes. The flag
    // byte after the type tells which form follows: 1 with a four-byte length and packed data, 0
    // with a variable length and plain text.
    if (Utf::Length(body) > COMPRESSION_SIZE) {
        const Bytes packed = Gzip::Compress(AsBytes(body));
        payload.Add(uint8_t{1}, static_cast<int32_t>(packed.size())).Add(packed);
    } else {
        payload.Add(uint8_t{0});
        AddLength(payload, body.size());
        payload.Add(AsBytes(body));
    }
    return payload.bytes;
}

// The values go in by position, so their order must match the members of GuildUserData.
void CommonChat::GuildUserData::SetData(MyGuildInfo& myGuild) {
    gh::GuildInfo& guild = myGuild.guildInfo;
    *this = {myGuild.userInfo.JoinState(), guild.Lv(), guild.guild_name, guild.GuildMark(), guild.league};
}

// Clearing first leaves no trace of an earlier sender. What is not set below, such as the bless
// counts, the avatar and the guild, stays at its default.
void CommonChat::UserData::SetData(const User& user) {
    *this = {};
    user_id = user.userid;
    nickname = user.username;
    level = user.user_level;
    platform_uid = user.platform_uid;
    group = static_cast<int32_t>(user.rankerInfo.grade);
    prev_group = static_cast<int32_t>(user.rankerInfo.prev_grade);
    rank = user.rankerInfo.rank;
    prev_rank = user.rankerInfo.prev_rank;
    raid_winner = user.rankerInfo.raid_winner;

    const RepresentInfo& hero = user.representer;
    boss_unit.unit_rsc_id = hero.unit_rsc_id;
    boss_unit.unit_id = hero.unit_id;
    boss_unit.powerup_lv = hero.powerup_lv;
    boss_unit.quality_now = hero.quality_now;
    boss_unit.level_now = hero.lv;
    boss_unit.awaken = hero.isAdvanced;
    boss_unit.costume_rsc_id = hero.costume_rsc_id;
}

void CommonChat::UserData::SetPlayer() {
    *this = {};
    const UserStat& stat = UserStat::MyStat();
    user_id = stat.Userid;
    level = stat.Level();
    platform_uid = PlayerInfo::socialInfo.uid;
    nickname = PlayerInfo::username;
    id = PlayerInfo::socialInfo.id;
    avatar_url = PlayerInfo::socialInfo.avatar_url;

    const RankerInfo& arena = RankData::Instance().arenaMyInfo->rankerInfo;
    group = static_cast<int32_t>(arena.grade);
    prev_group = static_cast<int32_t>(arena.prev_grade);
    rank = arena.rank;
    raid_winner = arena.raid_winner;

    // Without a representative hero, boss_unit keeps unit_id 0, which means none.
    if (const auto hero = UnitManager::GetRepresentUnit()) {
        // Filled by position in the member order of BossUnit; a member added in the middle there
        // would shift the values here.
        boss_unit = {hero->rsc_id,     hero->id,          hero->powerup_lv,         hero->quality_now,   hero->lv,
                     hero->isAdvanced, hero->Bless_Cnt(), hero->Bless_Active_Cnt(), hero->CostumeRscId()};
    }
}

}  // namespace gh
