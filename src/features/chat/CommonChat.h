#pragma once

#include <cstdint>
#include <string>

#include <vector>
#include "features/guild/GuildState.h"

namespace gh {

// What the kinds of chat messages share.
struct CommonChat {
    // A hero, as far as another player needs to know it to show it.
    struct UnitData {
        int64_t id = 0;
        int32_t unit_rsc_id = 0;
        int32_t unit_lv = 0;
        int32_t unit_powerup_lv = 0;
        int32_t unit_quality_now = 0;
        int32_t unit_bless = 0;
        int32_t unit_bless_active = 0;
        bool unit_isadvanced = false;
        int32_t unit_breakout_cnt = 0;
        int32_t unit_max_lv = 0;
        int32_t costume_rsc_id = 0;
        int32_t unit_enhanced_skill1 = 0;
        int32_t unit_enhanced_skill2 = 0;
        int32_t skill_rsc_id = 0;

        bool operator==(const UnitData&) const = default;
    };

    struct PetData {
        int32_t pet_rsc_id = 0, pet_lv = 0, pet_exp = 0;
    };

    // The sender's representative hero.
    struct BossUnit {
        int32_t unit_rsc_id = 0;
        int64_t unit_id = 0;  // 0 for none.
        int32_t powerup_lv = 0, quality_now = 0, level_now = 0, awaken = 0;
        int32_t bless = 0, bless_active = 0;
        int32_t costume_rsc_id = 0;
    };

    // The sender's guild.
    struct GuildInfo {
        int32_t guild_id = 0;
        std::string guild_name, guild_introduce, guild_notice;
        int32_t guild_experience = 0, guild_mark = 0;
        GuildState::GUILD_JOIN_TYPE user_join_type = GuildState::GUILD_JOIN_TYPE::NONE;  // NONE: no guild is told.
        int32_t league = 0;
    };

    // The sender of a line.
    struct UserData {
        int64_t user_id = 0;
        int32_t level = 0;
        int64_t platform_uid = 0;
        std::string nickname;
        std::string last_login, last_login_check, last_help;  // Dates.
        int32_t group = 0, prev_group = 0, rank = 0, prev_rank = 0, raid_winner = 0;
        GuildInfo guild_guild_info;
        std::string id, facebook_uid, avatar_url;
        BossUnit boss_unit;
    };

    // --- Gear, in the same way

    struct EquipmentOption {
        int32_t t = 0;  // Type.
        float v = 0;    // Value.
        int32_t a = 0;  // Attribute.
    };

    struct EquipmentSocket {
        int32_t state = 0, shape = 0;
        int64_t id = 0;
    };

    struct EquipmentData {
        int64_t id = 0;
        int32_t rsc = 0, lv = 0, trans_cnt = 0, _lock = 0;
        EquipmentOption _base, op1, op2, eop1, eop2, eop3, top1, top2;
        int32_t socket_c = 0;
        EquipmentSocket so1, so2, so3, so4;

        void Clear() { *this = {}; }
    };

    struct JewelData {
        int64_t id = 0;
        int32_t rsc = 0;
        uint8_t lv = 0;
        int32_t skill = 0;
        EquipmentOption op1;
    };

    struct RuneData {
        int64_t id = 0;
        int32_t rsc_id = 0, quality = 0, powerup_lv = 0;
        int32_t blessing_id = 0, blessing_lv = 0, curse_id = 0, curse_lv = 0;
    };

    struct CardData {
        int64_t id = 0;
        int32_t rsc_id = 0, rarity = 0, unit_rsc_id = 0, skill_rsc_id = 0, stat_rarity = 0;
        std::vector<EquipmentOption> stat_list;
    };
};

}  // namespace gh
