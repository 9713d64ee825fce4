#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "data/schema/MetaInfo.h"
#include "data/schema/RowMap.h"

namespace gh {

enum class DUNGEON_CATEGORY {
    NONE = -1,
    NORMAL = 0,
    TOWER_OF_TREASURE = 1,
    PVP = 2,
    SECRET = 3,
    WORLD_BOSS = 4,
    EQUIPMENT = 5,
    JEWEL = 6,
    SPECIAL = 7,
    SKY_CASTLE = 8,
    GUILD = 9,
    VIRTUAL_PVP = 10,
    VIRTUAL_GUILD = 11,
    PET = 12,
    GOD_EQUIPMENT = 13,
    RUNE = 14,
    EVENT = 15,
    ADVANCE = 16,
    WORLD_RAID = 17,
    MAX_COUNT = 18,
};

// An item that a stage can drop.
struct DungeonItem {
    int32_t rsc_id = 0;
    int32_t qty = 0;

    void Fields(auto& f) {
        f(1, "rsc_id", rsc_id);
        f(2, "qty", qty);
    }
};

// One battle of a dungeon, with the player's progress on it.
struct Stage {
    int32_t dungeon_id = 0;
    int32_t stage_id = 0;
    int32_t background = 0;
    int32_t type = 0;  // a DUNGEON_CATEGORY
    int32_t lv = 0;
    int32_t share = 0;
    int32_t dungeon_clear = 0;        // not 0 on the stage that clears the whole dungeon
    int32_t need_clear_stage_id = 0;  // 0 for none
    int32_t wave_cnt = 0;
    int32_t cost = 0;
    int32_t restriction = 0;  // a key of the stage_restriction table
    int32_t global_cooltime = 0;
    int32_t index_day = 0;
    std::vector<DungeonItem> dungeonItemList;
    int32_t boss = 0;               // the boss's hero id
    std::vector<int32_t> waveList;  // keys of the wave_detail table, in order

    // Not in the file: the client fills these.
    std::string field_name;
    bool ClearStage = false;
    bool ClearNeedStage = false;  // the prerequisite is met
    bool Opened = false;
    bool NewStage = false;
    int32_t ClearStar = 0;  // the best number of stars won

    DUNGEON_CATEGORY DungeonCategory() const { return static_cast<DUNGEON_CATEGORY>(type); }
    bool DungeonClearStage() const { return dungeon_clear != 0; }
    void SetStageClear(int32_t clear_star);  // Also with fewer stars than before.
    void InitializeState();                  // Forgets the player's progress.

    void Fields(auto& f) {
        f(1, "dungeon_id", dungeon_id);
        f(2, "stage_id", stage_id);
        f(3, "background", background);
        f(4, "type", type);
        f(5, "lv", lv);
        f(6, "share", share);
        f(7, "dungeon_clear", dungeon_clear);
        f(8, "need_clear_stage_id", need_clear_stage_id);
        f(9, "wave_cnt", wave_cnt);
        f(10, "cost", cost);
        f(13, "restriction", restriction);
        f(14, "global_cooltime", global_cooltime);
        f(15, "index_day", index_day);
        f(16, "dungeonItemList", dungeonItemList);
        f(17, "boss", boss);
        f(18, "waveList", waveList);
    }
};

// A group of stages.
struct Dungeon {
    using DUNGEON_CATEGORY = gh::DUNGEON_CATEGORY;

    int32_t dungeon_id = 0;
    int32_t type = 0;  // a DUNGEON_CATEGORY
    std::vector<Stage> list;

    // Not in the file: the client fills these.
    std::string field_name;
    bool Rewarded = false;  // the clear reward has been received
    bool Cleared = false;

    DUNGEON_CATEGORY DungeonCategory() const { return static_cast<DUNGEON_CATEGORY>(type); }
    bool Opened() const;        // Any of its stages is.
    bool ClearDungeon() const;  // All of its stages are cleared.

    void Fields(auto& f) {
        f(1, "dungeon_id", dungeon_id);
        f(2, "type", type);
        f(3, "list", list);
    }
};

struct DungeonProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1008;

    RowMap<int32_t, Dungeon> dic;

    void Fields(auto& f) { f(1, "dic", dic); }
};

// Who may enter a stage.
struct StageRestriction {
    int32_t id = 0;
    int32_t quality_min = 0;
    int32_t quality_max = 0;
    int32_t attribute = 0;
    int32_t class_index = 0;
    int32_t user_level_min = 0;
    int32_t user_level_max = 0;

    // Not in the file: the client fills it.
    std::string str_key;

    void Fields(auto& f) {
        f(1, "id", id);
        f(2, "quality_min", quality_min);
        f(3, "quality_max", quality_max);
        f(4, "attribute", attribute);
        f(5, "class_index", class_index);
        f(6, "user_level_min", user_level_min);
        f(7, "user_level_max", user_level_max);
    }
};

struct StageRestrictionProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1136;

    RowMap<int32_t, StageRestriction> tDic;

    void Fields(auto& f) { f(1, "tDic", tDic); }
};

// An enemy of a wave.
struct WaveUnit {
    int32_t pos = 0;
    int32_t rsc_id = 0;  // a key of the unit table
    int32_t lv = 0;
    int32_t size = 0;  // 2 or more marks the boss

    void Fields(auto& f) {
        f(1, "pos", pos);
        f(2, "rsc_id", rsc_id);
        f(3, "lv", lv);
        f(4, "size", size);
    }
};

// One wave of enemies.
struct WaveDetail {
    int32_t wave_id = 0;
    int32_t stage_id = 0;
    int32_t wave_max = 0;
    int32_t wave_num = 0;
    std::vector<WaveUnit> tUnitList;

    void Fields(auto& f) {
        f(1, "wave_id", wave_id);
        f(2, "stage_id", stage_id);
        f(3, "wave_max", wave_max);
        f(4, "wave_num", wave_num);
        f(5, "tUnitList", tUnitList);
    }
};

struct WaveDetailProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1047;

    RowMap<int32_t, WaveDetail> tDic;

    const WaveDetail* GetWaveDetail(int32_t id) const { return tDic.Find(id); }

    void Fields(auto& f) { f(1, "tDic", tDic); }
};

struct EnemyPosition {
    int32_t unit_rsc_id = 0;
    int32_t position = 0;

    void Fields(auto& f) {
        f(1, "unit_rsc_id", unit_rsc_id);
        f(2, "position", position);
    }
};

// Where the enemies of a formation stand.
struct EnemyPositionList {
    std::vector<EnemyPosition> list;

    void Fields(auto& f) { f(1, "list", list); }
};

struct EnemyPositionProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1044;

    RowMap<int32_t, EnemyPositionList> tDic;

    void Fields(auto& f) { f(1, "tDic", tDic); }
};

struct DungeonClearRewardItem {
    int32_t reward_type = 0;
    int32_t reward_amount = 0;
    int32_t reward_rsc_id = 0;
    int32_t reward_powerup = 0;

    void Fields(auto& f) {
        f(1, "reward_type", reward_type);
        f(2, "reward_amount", reward_amount);
        f(3, "reward_rsc_id", reward_rsc_id);
        f(4, "reward_powerup", reward_powerup);
    }
};

// The reward for clearing a whole dungeon.
struct DungeonClearReward {
    std::vector<DungeonClearRewardItem> list;

    void Fields(auto& f) { f(1, "list", list); }
};

struct DungeonClearRewardProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1048;

    RowMap<int32_t, DungeonClearReward> tDic;

    const DungeonClearReward* GetDungeonClearReward(int32_t dungeon_id) const { return tDic.Find(dungeon_id); }

    void Fields(auto& f) { f(1, "tDic", tDic); }
};

}  // namespace gh
