/*
 * Defines the base of chat messages and the plain records that they carry about players, guilds,
 * heroes and gear. A message is built by filling its records and calling GetBytesWithType, which
 * puts the type before the JSON body. Each record lists its members in a Fields template, which
 * hands a visitor the key and the member together. On arrival, ReceiveChat or ReceiveGuildChat is
 * the hook through which a kind acts. The records hold values, not pointers, so copying one copies
 * all that it tells.
 */
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "engine/codes/Bytes.h"
#include "features/chat/ChatType.h"
#include "features/guild/GuildState.h"

namespace gh {

// Forward declarations are enough here, since these classes appear just as references or as the
// return type of a declared function.
class JSONObject;
class MyGuildInfo;
class User;

// A chat message, and the records that its kinds share. A kind derives from ChatMessage (ChatMessage.h).
struct CommonChat {
    static constexpr int COMPRESSION_SIZE = 900;  // A body with more UTF-16 units travels compressed.

    // Travels twice: as a number before the body, and inside the JSON through Fields.
    ChatType chat_type{};

    virtual ~CommonChat() = default;
    // Both hooks do nothing by default, so a kind that overrides neither is received without
    // effect.
    virtual void ReceiveChat() {}       // It has come on its own channel.
    virtual void ReceiveGuildChat() {}  // A member of the guild has passed it on.

    // The override point for what a message says. GetJson and GetBytesWithType are not virtual and
    // both build on it.
    virtual JSONObject Body() const;
    std::string GetJson() const;
    Bytes GetBytesWithType() const;  // As the chat server carries it.

    // A kind that declares its own Fields hides this one, so chat_type has to be passed on from
    // there if it is to stay in the JSON.
    void Fields(auto&& f) { f("chat_type", chat_type); }

    // --- What messages tell. Whatever comes from another client must pass FromPeer before it is shown or used.

    // A hero, as far as another player needs to know it to show it.
    struct UnitData {
        // The id of the hero itself, in 64 bits; unit_rsc_id instead points to its entry in the
        // static data. FromPeer::Hero turns down a hero whose unit_rsc_id is not found there.
        int64_t id = 0;
        int32_t unit_rsc_id = 0;
        int32_t unit_lv = 0;
        int32_t unit_powerup_lv = 0;
        int32_t unit_quality_now = 0;
        int32_t unit_bless = 0;
        // At most unit_bless: FromPeer::Hero limits that count first and then uses it as the bound
        // for this one.
        int32_t unit_bless_active = 0;
        bool unit_isadvanced = false;
        int32_t unit_breakout_cnt = 0;
        // Kept between unit_lv and the game's highest level, so that a hero is not shown above its
        // own maximum.
        int32_t unit_max_lv = 0;
        int32_t costume_rsc_id = 0;
        // Both enhancement values are brought into 0 to 100 when they come from a peer.
        int32_t unit_enhanced_skill1 = 0;
        int32_t unit_enhanced_skill2 = 0;
        // 0 passes as no skill; any other value must be known to ActiveSkillSys, or the hero is
        // refused.
        int32_t skill_rsc_id = 0;

        // Compares all members, so two states of one hero, say before and after a level gained,
        // are unequal although the id is the same.
        bool operator==(const UnitData&) const = default;
        // The keys are the names in the JSON. A member missing from this list would not travel,
        // and a renamed key would no longer match what other clients send.
        void Fields(auto&& f) {
            f("id", id), f("unit_rsc_id", unit_rsc_id), f("unit_lv", unit_lv), f("unit_powerup_lv", unit_powerup_lv);
            f("unit_quality_now", unit_quality_now), f("unit_bless", unit_bless);
            f("unit_bless_active", unit_bless_active), f("unit_isadvanced", unit_isadvanced);
            f("unit_breakout_cnt", unit_breakout_cnt), f("unit_max_lv", unit_max_lv);
            f("costume_rsc_id", costume_rsc_id), f("unit_enhanced_skill1", unit_enhanced_skill1);
            f("unit_enhanced_skill2", unit_enhanced_skill2), f("skill_rsc_id", skill_rsc_id);
        }
    };

    struct PetData {
        int32_t pet_rsc_id = 0, pet_lv = 0, pet_exp = 0;

        void Fields(auto&& f) { f("pet_rsc_id", pet_rsc_id), f("pet_lv", pet_lv), f("pet_exp", pet_exp); }
    };

    // The sender's representative hero.
    struct BossUnit {
        // CommonChat::UserData::SetPlayer fills this record by position, so the order of the
        // members matters. FromPeer::Sender empties the whole record when this id is unknown.
        int32_t unit_rsc_id = 0;
        int64_t unit_id = 0;  // 0 for none.
        // awaken is a number here but comes from the flag isAdvanced, so SetData and SetPlayer
        // store 0 or 1.
        int32_t powerup_lv = 0, quality_now = 0, level_now = 0, awaken = 0;
        int32_t bless = 0, bless_active = 0;
        int32_t costume_rsc_id = 0;

        void Fields(auto&& f) {
            f("unit_rsc_id", unit_rsc_id), f("unit_id", unit_id), f("powerup_lv", powerup_lv);
            f("quality_now", quality_now), f("level_now", level_now), f("awaken", awaken), f("bless", bless);
            f("bless_active", bless_active), f("costume_rsc_id", costume_rsc_id);
        }
    };

    // The sender's guild.
    struct GuildInfo {
        // UserData carries this record, but SetData and SetPlayer leave it at its defaults and
        // FromPeer::Sender clears it on arrival.
        int32_t guild_id = 0;
        std::string guild_name, guild_introduce, guild_notice;
        int32_t guild_experience = 0, guild_mark = 0;
        GuildState::GUILD_JOIN_TYPE user_join_type = GuildState::GUILD_JOIN_TYPE::NONE;  // NONE: no guild is told.
        int32_t league = 0;

        void Fields(auto&& f) {
            f("guild_id", guild_id), f("guild_name", guild_name), f("guild_introduce", guild_introduce);
            f("guild_notice", guild_notice), f("guild_experience", guild_experience), f("guild_mark", guild_mark);
            f("user_join_type", user_join_type), f("league", league);
        }
    };

    // The same guild as a touched line shows it.
    struct GuildUserData {
        // With NONE, FromPeer::Sender ignores the rest of the record. The order of the members
        // matters, because SetData and Sender fill them by position.
        GuildState::GUILD_JOIN_STATE join_state = GuildState::GUILD_JOIN_STATE::NONE;
        // Brought to at least 1 for a sender with a guild, so the default 0 does not reach a line.
        int32_t guild_level = 0;
        std::string guild_name;
        int32_t guild_mark = 0, guild_league = 0;

        void SetData(MyGuildInfo& myGuild);
        void Fields(auto&& f) {
            f("join_state", join_state), f("guild_level", guild_level), f("guild_name", guild_name);
            f("guild_mark", guild_mark), f("guild_league", guild_league);
        }
    };

    // The sender of a line.
    struct UserData {
        // 0 means no sender: FromPeer::Sender then returns null, as it does for a nickname that is
        // empty after cleaning.
        int64_t user_id = 0;
        int32_t level = 0;
        int64_t platform_uid = 0;
        std::string nickname;
        std::string last_login, last_login_check, last_help;  // Dates.
        // The groups hold RankerInfo's arena grades as numbers. A grade from a peer is limited to
        // the range from 0 to Bronze.
        int32_t group = 0, prev_group = 0, rank = 0, prev_rank = 0, raid_winner = 0;
        GuildInfo guild_guild_info;
        // SetPlayer fills id and avatar_url; SetData leaves all three empty.
        std::string id, facebook_uid, avatar_url;
        BossUnit boss_unit;

        void SetData(const User& user);
        void SetPlayer();  // The player of this client, as the sender of a line.
        void Fields(auto&& f) {
            f("user_id", user_id), f("level", level), f("platform_uid", platform_uid), f("nickname", nickname);
            f("last_login", last_login), f("last_login_check", last_login_check), f("last_help", last_help);
            f("group", group), f("prev_group", prev_group), f("rank", rank), f("prev_rank", prev_rank);
            f("raid_winner", raid_winner), f("guild_guild_info", guild_guild_info), f("id", id);
            f("facebook_uid", facebook_uid), f("avatar_url", avatar_url), f("boss_unit", boss_unit);
        }
    };

    // --- Gear, in the same way

    struct EquipmentOption {
        // The one-letter names are also the JSON keys, so renaming a member together with its key
        // changes the format.
        int32_t t = 0;  // Type.
        float v = 0;    // Value.
        int32_t a = 0;  // Attribute.

        void Fields(auto&& f) { f("t", t), f("v", v), f("a", a); }
    };

    struct EquipmentSocket {
        int32_t state = 0, shape = 0;
        int64_t id = 0;

        void Fields(auto&& f) { f("state", state), f("shape", shape), f("id", id); }
    };

    // The options and sockets are separate members with keys of their own, not lists, so one more
    // slot needs both a new member and a new entry in Fields.
    struct EquipmentData {
        int64_t id = 0;
        int32_t rsc = 0, lv = 0, trans_cnt = 0, _lock = 0;
        EquipmentOption _base, op1, op2, eop1, eop2, eop3, top1, top2;
        int32_t socket_c = 0;
        EquipmentSocket so1, so2, so3, so4;

        // Assigning a fresh value also resets the nested options and sockets, which a list of
        // single assignments could miss.
        void Clear() { *this = {}; }
        void Fields(auto&& f) {
            f("id", id), f("rsc", rsc), f("lv", lv), f("trans_cnt", trans_cnt), f("_lock", _lock), f("_base", _base);
            f("op1", op1), f("op2", op2), f("eop1", eop1), f("eop2", eop2), f("eop3", eop3), f("top1", top1);
            f("top2", top2), f("socket_c", socket_c), f("so1", so1), f("so2", so2), f("so3", so3), f("so4", so4);
        }
    };

    struct JewelData {
        int64_t id = 0;
        int32_t rsc = 0;
        // One byte, so levels above 255 do not fit, unlike the 32-bit levels of the other gear.
        uint8_t lv = 0;
        int32_t skill = 0;
        EquipmentOption op1;

        void Fields(auto&& f) { f("id", id), f("rsc", rsc), f("lv", lv), f("skill", skill), f("op1", op1); }
    };

    struct RuneData {
        int64_t id = 0;
        int32_t rsc_id = 0, quality = 0, powerup_lv = 0;
        // The blessing and the curse are each an id with its level, and the two belong together
        // when copied or changed.
        int32_t blessing_id = 0, blessing_lv = 0, curse_id = 0, curse_lv = 0;

        void Fields(auto&& f) {
            f("id", id), f("rsc_id", rsc_id), f("quality", quality), f("powerup_lv", powerup_lv);
            f("blessing_id", blessing_id), f("blessing_lv", blessing_lv), f("curse_id", curse_id);
            f("curse_lv", curse_lv);
        }
    };

    struct CardData {
        int64_t id = 0;
        int32_t rsc_id = 0, rarity = 0, unit_rsc_id = 0, skill_rsc_id = 0, stat_rarity = 0;
        // Of any length, also empty. Each entry is written with the short keys of EquipmentOption.
        std::vector<EquipmentOption> stat_list;

        void Fields(auto&& f) {
            f("id", id), f("rsc_id", rsc_id), f("rarity", rarity), f("unit_rsc_id", unit_rsc_id);
            f("skill_rsc_id", skill_rsc_id), f("stat_rarity", stat_rarity), f("stat_list", stat_list);
        }
    };

    // --- News of the guild

    struct GuildMissionData {
        std::string user_name;
        int32_t mission_id = 0;
        // Progress comes as text, so it needs parsing before any arithmetic.
        std::string progress;
        int32_t hide_state = 0;

        void Fields(auto&& f) {
            f("user_name", user_name), f("mission_id", mission_id), f("progress", progress);
            f("hide_state", hide_state);
        }
    };

    struct GuildBattleNoti {
        // The id is text here, unlike the numeric mission_id of GuildMissionData.
        std::string message_id;
        int32_t battle_stage_index = 0;
        std::string attacker_name, enemy_name;
        int32_t flag_count = 0, win_noti = 0;
        std::string battle_result;

        void Fields(auto&& f) {
            f("message_id", message_id), f("battle_stage_index", battle_stage_index);
            f("attacker_name", attacker_name), f("enemy_name", enemy_name), f("flag_count", flag_count);
            f("win_noti", win_noti), f("battle_result", battle_result);
        }
    };
};

}  // namespace gh
