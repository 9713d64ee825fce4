#pragma once

#include <cstdint>
#include <vector>

#include "data/schema/MetaInfo.h"
#include "data/schema/RowMap.h"

namespace gh {

struct SecretDungeonUnit {
    int32_t id = 0;
    int32_t unit_quality = 0;
    int32_t purpose = 0;
    int32_t dungeon_cooltime = 0;
    int32_t dungeon_hp = 0;

    void Fields(auto& f) {
        f(1, "id", id);
        f(2, "unit_quality", unit_quality);
        f(3, "purpose", purpose);
        f(4, "dungeon_cooltime", dungeon_cooltime);
        f(5, "dungeon_hp", dungeon_hp);
    }
};

struct SecretDungeonUnitProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1125;

    RowMap<int32_t, SecretDungeonUnit> tDic;

    void Fields(auto& f) { f(1, "tDic", tDic); }
};

struct SecretDungeonTurn {
    int32_t id = 0;
    int32_t unit_quality = 0;
    int32_t purpose = 0;
    int32_t turn = 0;
    int32_t goods_type = 0;
    int32_t rsc_id = 0;
    int32_t goods_amount = 0;
    int32_t secret_dungeon_weight = 0;

    void Fields(auto& f) {
        f(1, "id", id);
        f(2, "unit_quality", unit_quality);
        f(3, "purpose", purpose);
        f(4, "turn", turn);
        f(5, "goods_type", goods_type);
        f(6, "rsc_id", rsc_id);
        f(7, "goods_amount", goods_amount);
        f(8, "secret_dungeon_weight", secret_dungeon_weight);
    }
};

struct SecretDungeonTurnProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1126;

    RowMap<int32_t, SecretDungeonTurn> tDic;

    void Fields(auto& f) { f(1, "tDic", tDic); }
};

struct SecretDungeonStatPower {
    int32_t id = 0;
    int32_t class_index = 0;
    int32_t stat_type = 0;
    int32_t stat_base = 0;
    int32_t stat_power = 0;

    void Fields(auto& f) {
        f(1, "id", id);
        f(2, "class_index", class_index);
        f(3, "stat_type", stat_type);
        f(4, "stat_base", stat_base);
        f(5, "stat_power", stat_power);
    }
};

struct SecretDungeonStatPowerProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1127;

    RowMap<int32_t, SecretDungeonStatPower> tDic;

    void Fields(auto& f) { f(1, "tDic", tDic); }
};

struct SecretDungeonWeightPower {
    int32_t weight_index = 0;
    int32_t weight_power = 0;

    void Fields(auto& f) {
        f(1, "weight_index", weight_index);
        f(2, "weight_power", weight_power);
    }
};

struct SecretDungeonWeightPowerProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1128;

    std::vector<SecretDungeonWeightPower> list;

    void Fields(auto& f) { f(1, "list", list); }
};

struct SecretDungeonReward {
    int32_t id = 0;
    int32_t unit_quality = 0;
    int32_t purpose = 0;
    int32_t reward_1_type = 0;
    int32_t reward_1_amount = 0;
    int32_t reward_1_rank_limit = 0;
    int32_t reward_2_type = 0;
    int32_t reward_2_rsc_id = 0;
    int32_t reward_2_amount = 0;
    int32_t clear_reward_type = 0;
    int32_t clear_reward_amount = 0;
    int32_t fail_reward_type = 0;
    int32_t fail_reward_amount = 0;

    void Fields(auto& f) {
        f(1, "id", id);
        f(2, "unit_quality", unit_quality);
        f(3, "purpose", purpose);
        f(4, "reward_1_type", reward_1_type);
        f(5, "reward_1_amount", reward_1_amount);
        f(6, "reward_1_rank_limit", reward_1_rank_limit);
        f(7, "reward_2_type", reward_2_type);
        f(8, "reward_2_rsc_id", reward_2_rsc_id);
        f(9, "reward_2_amount", reward_2_amount);
        f(10, "clear_reward_type", clear_reward_type);
        f(11, "clear_reward_amount", clear_reward_amount);
        f(12, "fail_reward_type", fail_reward_type);
        f(13, "fail_reward_amount", fail_reward_amount);
    }
};

struct SecretDungeonRewardProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1129;

    RowMap<int32_t, SecretDungeonReward> tDic;

    void Fields(auto& f) { f(1, "tDic", tDic); }
};

struct SecretDungeonGoodsReward {
    int32_t id = 0;
    int32_t unit_quality = 0;
    int32_t purpose = 0;
    int32_t goods_reward_type = 0;
    int32_t goods_reward_rsc_id = 0;
    int32_t goods_reward_base = 0;
    int32_t goods_reward_amount = 0;

    void Fields(auto& f) {
        f(1, "id", id);
        f(2, "unit_quality", unit_quality);
        f(3, "purpose", purpose);
        f(4, "goods_reward_type", goods_reward_type);
        f(5, "goods_reward_rsc_id", goods_reward_rsc_id);
        f(6, "goods_reward_base", goods_reward_base);
        f(7, "goods_reward_amount", goods_reward_amount);
    }
};

struct SecretDungeonGoodsRewardProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1130;

    RowMap<int32_t, SecretDungeonGoodsReward> tDic;

    void Fields(auto& f) { f(1, "tDic", tDic); }
};

struct SecretDungeonMissionUnit {
    int32_t id = 0;
    int32_t unit_quality = 0;
    int32_t purpose = 0;
    int32_t mission_unit_weight = 0;
    int32_t type = 0;

    void Fields(auto& f) {
        f(1, "id", id);
        f(2, "unit_quality", unit_quality);
        f(3, "purpose", purpose);
        f(4, "mission_unit_weight", mission_unit_weight);
        f(5, "type", type);
    }
};

struct SecretDungeonMissionUnitProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1131;

    RowMap<int32_t, SecretDungeonMissionUnit> tDic;

    void Fields(auto& f) { f(1, "tDic", tDic); }
};

struct SecretDungeonTurnLevel {
    int32_t level = 0;
    int32_t ratio = 0;

    void Fields(auto& f) {
        f(1, "level", level);
        f(2, "ratio", ratio);
    }
};

struct SecretDungeonTurnLevelProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1141;

    RowMap<int32_t, SecretDungeonTurnLevel> tDic;

    void Fields(auto& f) { f(1, "tDic", tDic); }
};

struct SecretDungeonEventTurn {
    int32_t id = 0;
    int32_t unit_list_id = 0;
    int32_t turn = 0;
    int32_t goods_type = 0;
    int32_t rsc_id = 0;
    int32_t goods_amount = 0;
    int32_t secret_dungeon_weight = 0;
    int32_t turn_reward_id = 0;
    int32_t reward_amount = 0;

    void Fields(auto& f) {
        f(1, "id", id);
        f(2, "unit_list_id", unit_list_id);
        f(3, "turn", turn);
        f(4, "goods_type", goods_type);
        f(5, "rsc_id", rsc_id);
        f(6, "goods_amount", goods_amount);
        f(7, "secret_dungeon_weight", secret_dungeon_weight);
        f(8, "turn_reward_id", turn_reward_id);
        f(9, "reward_amount", reward_amount);
    }
};

struct SecretDungeonEventTurnProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1145;

    RowMap<int32_t, SecretDungeonEventTurn> tDic;

    void Fields(auto& f) { f(1, "tDic", tDic); }
};

struct SecretDungeonEventRank {
    int32_t id = 0;
    int32_t unit_list_id = 0;
    int32_t rank_condition = 0;
    int32_t rank_min = 0;
    int32_t rank_max = 0;
    int32_t clear_reward_rsc_id = 0;
    int32_t clear_reward_amount = 0;
    int32_t fail_reward_rsc_id = 0;
    int32_t fail_reward_amount = 0;

    void Fields(auto& f) {
        f(1, "id", id);
        f(2, "unit_list_id", unit_list_id);
        f(3, "rank_condition", rank_condition);
        f(4, "rank_min", rank_min);
        f(5, "rank_max", rank_max);
        f(6, "clear_reward_rsc_id", clear_reward_rsc_id);
        f(7, "clear_reward_amount", clear_reward_amount);
        f(8, "fail_reward_rsc_id", fail_reward_rsc_id);
        f(9, "fail_reward_amount", fail_reward_amount);
    }
};

struct SecretDungeonEventRankProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1146;

    RowMap<int32_t, SecretDungeonEventRank> tDic;

    void Fields(auto& f) { f(1, "tDic", tDic); }
};

struct SecretDungeonEventReward {
    int32_t id = 0;
    int32_t index = 0;
    int32_t reward_type = 0;
    int32_t reward_rsc_id = 0;
    int32_t reward_amount = 0;
    int32_t reward_rate = 0;

    void Fields(auto& f) {
        f(1, "id", id);
        f(2, "index", index);
        f(3, "reward_type", reward_type);
        f(4, "reward_rsc_id", reward_rsc_id);
        f(5, "reward_amount", reward_amount);
        f(6, "reward_rate", reward_rate);
    }
};

struct SecretDungeonEventRewardProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1147;

    std::vector<SecretDungeonEventReward> list;

    std::vector<const SecretDungeonEventReward*> GetRewardListByID(int32_t reward_id) const;

    void Fields(auto& f) { f(1, "list", list); }
};

}  // namespace gh
