/*
 * Declares the static tables for guild levels, missions, mission conditions, mission levels and
 * the guild shop. Levels are kept as a list and the other tables as maps with an int32_t key, some
 * of them with a lookup method for callers. Loading and saving go from a table's Fields to the
 * Fields of its rows, and what a row does not list there has to be set by the client after
 * loading.
 */
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "data/schema/MetaInfo.h"
#include "data/schema/RowMap.h"

namespace gh {

// The experience that a guild level needs.
struct GuildLevel {
    int32_t guild_level = 0;
    int32_t exp_for_next_level = 0;
    int32_t exp_floor_this_level = 0;

    void Fields(auto& f) {
        f(1, "guild_level", guild_level);
        f(2, "exp_for_next_level", exp_for_next_level);
        f(3, "exp_floor_this_level", exp_floor_this_level);
    }
};

struct GuildLevelProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1062;

    // A list has no lookup by key, so finding a guild level means searching on guild_level rather
    // than trusting the position.
    std::vector<GuildLevel> list;

    void Fields(auto& f) { f(1, "list", list); }
};

// A condition of a guild mission.
struct GuildMissionConditionInfo {
    int32_t condition_id = 0;
    int32_t condition_category = 0;
    int32_t condition_type = 0;
    int32_t condition_action = 0;
    int32_t condition_value = 0;

    void Fields(auto& f) {
        f(1, "condition_id", condition_id);
        f(2, "condition_category", condition_category);
        f(3, "condition_type", condition_type);
        f(4, "condition_action", condition_action);
        f(5, "condition_value", condition_value);
    }
};

struct GuildConditionInfoProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1065;

    RowMap<int32_t, GuildMissionConditionInfo> tDic_condition;

    // Hands on the result of the map's Find for this id. It is a pointer, so test it for null
    // before use, and it is const, so callers cannot change the table through it.
    const GuildMissionConditionInfo* GetCondtionInfo(int32_t condition_id) const {
        return tDic_condition.Find(condition_id);
    }

    void Fields(auto& f) { f(1, "tDic_condition", tDic_condition); }
};

// A guild mission and its rewards.
struct GuildMissionInfo {
    int32_t guild_mission_id = 0;
    int32_t require_count = 0;
    int32_t guild_point_amount = 0;
    int32_t guild_experience = 0;
    int32_t reward_type = 0;
    int32_t reward_rsc_id = 0;
    int32_t reward_amount = 0;
    int32_t mission_type = 0;
    // The conditions are four separate members with tags 9 to 12, not a list. Tags 13 and 14 are
    // already taken by the two _over values, so a fifth condition would have to start at 15.
    int32_t condition_1 = 0;
    int32_t condition_2 = 0;
    int32_t condition_3 = 0;
    int32_t condition_4 = 0;
    int32_t guild_point_amount_over = 0;
    int32_t guild_experience_over = 0;

    // Not in the file: the client fills these.
    std::string title_text;
    // Neither text has a tag in Fields, so a newly read row has both empty until the client sets
    // them, and writing the row leaves them out.
    std::string summary_text;

    void Fields(auto& f) {
        f(1, "guild_mission_id", guild_mission_id);
        f(2, "require_count", require_count);
        f(3, "guild_point_amount", guild_point_amount);
        f(4, "guild_experience", guild_experience);
        f(5, "reward_type", reward_type);
        f(6, "reward_rsc_id", reward_rsc_id);
        f(7, "reward_amount", reward_amount);
        f(8, "mission_type", mission_type);
        f(9, "condition_1", condition_1);
        f(10, "condition_2", condition_2);
        f(11, "condition_3", condition_3);
        f(12, "condition_4", condition_4);
        f(13, "guild_point_amount_over", guild_point_amount_over);
        f(14, "guild_experience_over", guild_experience_over);
    }
};

struct GuildMissionInfoProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1066;

    RowMap<int32_t, GuildMissionInfo> tDic_mission;

    // Searches by the map's key, not by the guild_mission_id inside the row. Nothing here compares
    // the two, so the data has to keep them equal.
    const GuildMissionInfo* GetMissionInfo(int32_t mission_id) const { return tDic_mission.Find(mission_id); }

    void Fields(auto& f) { f(1, "tDic_mission", tDic_mission); }
};

// An offer of the guild's shop.
struct GuildShop {
    int32_t id = 0;
    int32_t open_guild_level = 0;
    int32_t cost_type = 0;
    int32_t cost_amount = 0;
    int32_t goods_type = 0;
    int32_t goods_amount = 0;
    int32_t goods_rsc_id = 0;
    int32_t period_type = 0;
    int32_t purchase_limit = 0;
    int32_t img_id = 0;
    int32_t list_index = 0;

    // Not in the file: the client fills these.
    std::string field_name;
    // Like field_name, this has no tag in Fields, so it does not survive writing a row and reading
    // it back.
    std::string field_detail;

    void Fields(auto& f) {
        f(1, "id", id);
        f(2, "open_guild_level", open_guild_level);
        f(3, "cost_type", cost_type);
        f(4, "cost_amount", cost_amount);
        f(5, "goods_type", goods_type);
        f(6, "goods_amount", goods_amount);
        f(7, "goods_rsc_id", goods_rsc_id);
        f(8, "period_type", period_type);
        f(9, "purchase_limit", purchase_limit);
        f(10, "img_id", img_id);
        f(11, "list_index", list_index);
    }
};

struct GuildShopProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1067;

    RowMap<int32_t, GuildShop> dic;

    void Fields(auto& f) { f(1, "dic", dic); }
};

struct GuildMissionLevelProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1075;

    // The values are bare numbers, not row structs, so there is no inner Fields for this table.
    RowMap<int32_t, int32_t> dic;  // the level of each mission

    // Since 0 also stands for an unknown mission, a stored level of 0 cannot be told from a
    // missing entry by the result alone; a caller that needs the difference must look in dic.
    int32_t GetMissionLevel(int32_t mission_id) const;  // 0 for an unknown mission.

    void Fields(auto& f) { f(1, "dic", dic); }
};

}  // namespace gh
