/*
 * Holds the static rows for goals, quest lines and tutorials, with a table for each kind of row. A
 * row lists its stored members in Fields, which hands them one by one to a visitor f with their
 * number and name; a table does the same with its RowMap, so a visitor gets from the table down to
 * the rows. Columns that stand for an enum are kept as plain int32_t and become the enum only in
 * accessors such as QuestType(). Texts that the client fills are members too, but Fields leaves
 * them out.
 */
#pragma once

#include <cstdint>
#include <string>

#include "data/schema/MetaInfo.h"
#include "data/schema/QFGoodsType.h"
#include "data/schema/RowMap.h"

namespace gh {

// A daily, weekly or lasting goal.
struct Achievement {
    // Has no enumerator for 0, while the category field starts at 0. A row whose category was
    // never set therefore casts to a value that matches none of these names.
    enum class CATEGORY { DAILY = 1, WEEKLY = 2, NORMAL = 3 };

    // These numbers are what the type field of a row holds, so they are part of the data format:
    // renumbering an entry would give existing rows another meaning. A row with type 59, for
    // example, is read as COMPLETED_DAILY_ACHIEVEMENT. The names are not stored, so their spelling
    // matters only to the code that uses them.
    enum class PURPOSE_TYPE {
        NORMAL_AREA_CLEAR = 1,
        HARD_AREA_CLEAR = 2,
        HELL_AREA_CLEAR = 3,
        NORMAL_AREA_ALL_CLEAR = 4,
        HARD_AREA_ALL_CLEAR = 5,
        HELL_AREA_ALL_CLEAR = 6,
        SECRET_DUNGEON_PLAY = 7,
        EXPLORE_COMPLETE = 8,
        TREASURE_DUNGEON_CLEAR = 9,
        CHALLENGE_WORLDBOSS = 10,
        JEWEL_DUNGEON_CLEAR = 11,
        EQUIPMENT_DUNGEON_CLEAR = 12,
        PVP_COMPLETE = 13,
        PVP_WIN = 14,
        PVP_LOSE = 15,
        USAGE_ENERGY = 16,
        USAGE_BATTLE_POINT = 17,
        BATTLE_WITH_FRIEND_HERO = 18,
        GOT_BONUS_MONSTER = 19,
        GOT_MONSTER_AT_SECRET_DUNGEON = 20,
        EARNING_DROP_JEWEL_FOR_BATTLE = 21,
        EARNING_DROP_EQUIPMENT_FOR_BATTLE = 22,
        EARNING_4STAR_HERO = 23,
        EARNING_5STAR_HERO = 24,
        EARNING_6STAR_HERO = 25,
        EARNING_7STAR_HERO = 26,
        COLLECT_FIRE_HERO = 27,
        COLLECT_WATER_HERO = 28,
        COLLECT_WOOD_HERO = 29,
        COLLECT_LIGHT_HERO = 30,
        COLLECT_DARK_HERO = 31,
        ACHIEVE_HERO_MASTER_LEVEL = 32,
        UNIT_COMBINE_COMPLETE = 33,
        UNIT_POWERUP_COMPLETE = 34,
        EQUIPMENT_POWERUP_COMPLETE = 35,
        WEAPON_POWERUP_LEVEL5 = 36,
        WEAPON_POWERUP_LEVEL10 = 37,
        WEAPON_POWERUP_LEVEL15 = 38,
        ARMOR_POWERUP_LEVEL5 = 39,
        ARMOR_POWERUP_LEVEL10 = 40,
        ARMOR_POWERUP_LEVEL15 = 41,
        ACCESSORY_POWERUP_LEVEL5 = 42,
        ACCESSORY_POWERUP_LEVEL10 = 43,
        ACCESSORY_POWERUP_LEVEL15 = 44,
        RED_JEWEL_POWERUP_LEVEL4 = 45,
        RED_JEWEL_POWERUP_LEVEL7 = 46,
        GREEN_JEWEL_POWERUP_LEVEL4 = 47,
        GREEN_JEWEL_POWERUP_LEVEL7 = 48,
        BLUE_JEWEL_POWERUP_LEVEL4 = 49,
        BLUE_JEWEL_POWERUP_LEVEL7 = 50,
        USAGE_GOLD = 51,
        UNIT_GOTCHA_BY_FRIEND = 52,
        UNIT_GOTCHA_BY_CASH = 53,
        BUY_HERO_AT_BLACKMARKET = 54,
        BUY_EQUIPMENT_AT_BLACKMARKET = 55,
        BUY_JEWEL_AT_BLACKMARKET = 56,
        MAX_RELATIONSHIP_FOR_BLACKMARKET = 57,
        CHANGE_GOODSLIST_FOR_BLACKMARKET = 58,
        COMPLETED_DAILY_ACHIEVEMENT = 59,
        COMPLETED_WEEKLY_ACHIEVEMENT = 60,
        DUNGEON_CLEAR_WITH_FULLHP = 61,
        ACHIEVE_ACHIEVEMNTPOINT = 62,
        ACHIEVE_USER_LEVEL = 63,
        JEWEL_POWERUP = 64,
        TREASURE_DUNGEON_HARD_CLEAR = 65,
        GET_LEGEND_EQUIPMENT_COUNT = 66,
        GET_LEGEND_JEWEL_COUNT = 67,
        BELEGEND_RESET_COUNT = 68,
        DEFENSE_POINT_AT_GUILDBATTLE = 69,
        MAX_ARTIFACT_COUNT = 70,
        EQUIPMENT_DUNGEON_FIRST_CLEAR = 71,
        JEWEL_DUNGEON_WAVE_FIRST_CLEAR = 72,
        WORLDBOSS_MON_WAVE_FIRST_CLEAR = 73,
        WORLDBOSS_TUE_WAVE_FIRST_CLEAR = 74,
        WORLDBOSS_WED_WAVE_FIRST_CELAR = 75,
        WORLDBOSS_THU_WAVE_FIRST_CLEAR = 76,
        WORLDBOSS_FRI_WAVE_FIRST_CLEAR = 77,
        NORMAL_AREA_ALL_PERFECT_CLEAR = 78,
        HARD_AREA_ALL_PERFECT_CLEAR = 79,
        HELL_AREA_ALL_PERFECT_CLEAR = 80,
        PET_DUNGEON_CLEAR = 81,
        COLLECT_PET = 82,
        COLLECT_PET_TICKET = 83,
        USAGE_PET_POINT = 84,
        ACHIEVE_PET_LEVEL_GOD = 85,
        ACHIEVE_PET_LEVEL_LEGEND = 86,
        ACHIEVE_PET_LEVEL_RARE = 87,
        ACHIEVE_PET_LEVEL_HIGH = 88,
        GET_REWARD_PVP_TOP_ONE = 89,
        GET_REWARD_PVP_IN_THE_TOP_TEN = 90,
        GET_REWARD_PVP_IN_THE_TOP_FIFTY = 91,
        GET_REWARD_PVP_IN_THE_TOP_HUNDRED = 92,
        GET_REWARD_WORLDBOSS_TOP_ONE = 93,
        GET_REWARD_WORLDBOSS_IN_THE_TOP_TEN = 94,
        GET_REWARD_WORLDBOSS_IN_THE_TOP_FIFTY = 95,
        GET_REWARD_WORLDBOSS_IN_THE_TOP_HUNDRED = 96,
        GET_REWARD_GUILDBATTLE_PLATINUM_MAJOR = 97,
        GET_REWARD_GUILDBATTLE_PLATINUM_MINOR = 98,
        SKYCASTLE_ALL_CLEAR = 99,
        USAGE_MYTHOLOGY_EQUIPMENT_FARMING = 100,
        GET_GOD_EQUIPMENT_COUNT = 101,
        JEWEL_COMBINE = 102,
        JEWEL_ALCHEMY = 103,
        GET_RUNE_RARITY = 104,
        GET_RUNE_LEGEND = 105,
        GET_RUNE_GOD = 106,
        BATTLE_START_RUNE = 107,
        TREASURE_DUNGEON_HELL_CLEAR = 108,
        TREASURE_DUNGEON_HELL_ALL_CLEAR = 109,
        EVENT_DUNGEON_GOLD_CLEAR = 110,
        EVENT_DUNGEON_POWERUPSTONE_CLEAR = 111,
        EVENT_DUNGEON_BLESSED_CLEAR = 112,
        SUMMON_UNIT = 113,
        ADVANCE_DUNGEON_ENTERANCE = 114,
        SUMMON_ADVANCE_UNIT = 115,
        CARD_MAKE = 116,
        WORLDRAID_WAVE_FIRST_CLEAR = 117,
        WORLDRAID_REWARD_GROUP_BY_3 = 118,
        WORLDRAID_4_WAVE = 119,
        WORLDRAID_RANK_BY_TOP3 = 120,
        EQUIPMENT_TRANSCEND = 121,
    };

    int32_t achievement_id = 0;
    int32_t category = 0;  // a CATEGORY
    int32_t type = 0;      // a PURPOSE_TYPE
    int32_t initial_state = 0;
    int32_t next_id = 0;
    int32_t next_state = 0;
    int32_t count = 0;
    int32_t point = 0;
    int32_t reward_type = 0;
    int32_t reward_amount = 0;
    int32_t imgid = 0;
    int32_t show_level = 0;
    int32_t ramify_bit = 0;
    int32_t list_index = 0;
    int32_t reward_rsc_id = 0;

    // Not in the file: the client fills these.
    std::string achievement_name;
    std::string achievement_detail;

    // The cast checks nothing. The enum has int as its underlying type, so a number that is not
    // listed keeps its value and simply equals no enumerator; a switch over the result needs a
    // branch for that case.
    CATEGORY Category() const { return static_cast<CATEGORY>(category); }
    // Unchecked like Category(): type 121 gives EQUIPMENT_TRANSCEND, while 122 gives a value
    // without a name.
    PURPOSE_TYPE PurposeType() const { return static_cast<PURPOSE_TYPE>(type); }

    // The members are passed as lvalues, so f can fill them as well as read them. The number and
    // the name have to stay with their member: swapping two members but not their numbers would
    // still compile, since they are all int32_t, and would mix up the two columns.
    void Fields(auto& f) {
        f(1, "achievement_id", achievement_id);
        f(2, "category", category);
        f(3, "type", type);
        f(4, "initial_state", initial_state);
        f(5, "next_id", next_id);
        f(6, "next_state", next_state);
        f(7, "count", count);
        f(8, "point", point);
        f(9, "reward_type", reward_type);
        f(10, "reward_amount", reward_amount);
        f(11, "imgid", imgid);
        f(12, "show_level", show_level);
        f(13, "ramify_bit", ramify_bit);
        f(14, "list_index", list_index);
        f(15, "reward_rsc_id", reward_rsc_id);
    }
};

struct AchievementProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1025;

    // Lookups go by the key of the map entry, not by the achievement_id inside the row.
    // ContainsKey is true even for a key that came without a row, whereas Find returns null for
    // it, so test the pointer from Find when the row itself is needed.
    RowMap<int32_t, Achievement> dic;

    void Fields(auto& f) { f(1, "dic", dic); }
};

// A step of one of the beginners' quest lines.
struct BeginnerQuest {
    // Starts at 0, unlike Achievement::CATEGORY, so a row whose category was never set reads as
    // GuideQuest and cannot be told from a row that really belongs there.
    enum class CATEGORY {
        GuideQuest = 0,
        HeroGrowing = 1,
        JewelDungeon = 2,
        EquipmentDungeon = 3,
        SupportBeginner = 4
    };

    // The values go up in steps of ten, and their thousands match the numbers of CATEGORY: 2090 /
    // 1000 is 2, JewelDungeon, and 3010 / 1000 is 3, EquipmentDungeon. Nothing here derives one
    // from the other, as category and quest_type are separate fields, so a new value should keep
    // the pattern and its row must still carry its own category.
    enum class QUEST_TYPE {
        GOT_FERMATA = 1010,
        POWERUP_FERMATA_5STAR_PLUS5 = 1020,
        AWAKENSKILL_OPEN_FERMATA = 1030,
        NORMAL7_1_CLEAR_WITH_FERMATA_SKILL = 1040,
        GOT_FALCON = 1050,
        HARD_DUNGEON_50_CLEAR = 1060,
        AWAKENSKILL_OPEN_FALCON = 1070,
        ADVANCESKILL_FALCON = 1080,
        EVOLVE_TART_6STAR = 1090,
        AWAKENSKILL_OPEN_TART = 1100,
        ADVANCESKILL_TART = 1110,
        HARD5_3_CLEAR_WITH_TART_SKILL = 1120,
        HELL6_1_CLEAR_WITH_TART_SKILL = 1130,
        HERO_GROWING_COMPLETE = 1140,
        JEWELDUNGEON_1FLOOR_CLEAR = 2010,
        JEWELDUNGEON_2FLOOR_CLEAR = 2020,
        VICTOR_USE_SKILL_JEWELDUNGEON_3FLOOR = 2030,
        EQUIPMENT_3_POWERUP = 2040,
        JEWELDUNGEON_3FLOOR_CLEAR = 2050,
        CREATE_5LV_JEWEL = 2060,
        JEWELDUNGEON_4FLOOR_CLEAR = 2070,
        JEWELDUNGEON_6FLOOR_CLEAR = 2080,
        JEWELDUNGEON_COMPLETE = 2090,
        EQUIPDUNGEON_1FLOOR_CLEAR = 3010,
        EQUIPDUNGEON_2FLOOR_CLEAR = 3020,
        LAVAGT_USE_SKILL_EQUIPDUNGEON_3FLOOR = 3030,
        AWAKENSKILL_OPEN_LAVAGT = 3040,
        EQUIPDUNGEON_3FLOOR_CLEAR = 3050,
        EVOLVE_LAVAGT_5STAR = 3060,
        EQUIPDUNGEON_4FLOOR_CLEAR = 3070,
        EQUIPDUNGEON_6FLOOR_CLEAR = 3080,
        EQUIPDUNGEON_COMPLETE = 3090,
    };

    int32_t quest_id = 0;
    int32_t next_id = 0;
    int32_t category = 0;    // a CATEGORY
    int32_t quest_type = 0;  // a QUEST_TYPE
    int32_t initial_state = 0;
    int32_t count = 0;
    int32_t img_id = 0;
    // The row has two reward slots of the same shape: type, id and amount. The types are numbers
    // of QFGoodsType::Type, which RewardType1() and RewardType2() cast.
    int32_t reward_type_1 = 0;
    int32_t reward_id_1 = 0;
    int32_t reward_amount_1 = 0;
    int32_t reward_type_2 = 0;
    int32_t reward_id_2 = 0;
    int32_t reward_amount_2 = 0;
    // The condition fields are bare numbers that no method of this struct interprets. They stay 0
    // until a visitor writes them.
    int32_t condition_unit_rsc_id_1 = 0;
    int32_t condition_unit_rsc_id_2 = 0;
    int32_t condition_active_skill_rsc_id = 0;
    int32_t condition_awaken_skill_rsc_id = 0;
    int32_t condition_value = 0;

    // Not in the file: the client fills these.
    std::string quest_name;
    std::string quest_detail;

    CATEGORY Category() const { return static_cast<CATEGORY>(category); }
    // Unchecked, and the values have gaps: 1010 is GOT_FERMATA and 1020 is the next name, so 1015
    // would pass through as a value without an enumerator. Do not use the result as an array
    // index.
    QUEST_TYPE QuestType() const { return static_cast<QUEST_TYPE>(quest_type); }
    QFGoodsType::Type RewardType1() const { return static_cast<QFGoodsType::Type>(reward_type_1); }
    QFGoodsType::Type RewardType2() const { return static_cast<QFGoodsType::Type>(reward_type_2); }

    // The first reward slot takes the numbers 8 to 10 and the second 11 to 13. The two texts have
    // no number, so a visitor never touches them, and a row that is only filled through f keeps
    // them empty.
    void Fields(auto& f) {
        f(1, "quest_id", quest_id);
        f(2, "next_id", next_id);
        f(3, "category", category);
        f(4, "quest_type", quest_type);
        f(5, "initial_state", initial_state);
        f(6, "count", count);
        f(7, "img_id", img_id);
        f(8, "reward_type_1", reward_type_1);
        f(9, "reward_id_1", reward_id_1);
        f(10, "reward_amount_1", reward_amount_1);
        f(11, "reward_type_2", reward_type_2);
        f(12, "reward_id_2", reward_id_2);
        f(13, "reward_amount_2", reward_amount_2);
        f(14, "condition_unit_rsc_id_1", condition_unit_rsc_id_1);
        f(15, "condition_unit_rsc_id_2", condition_unit_rsc_id_2);
        f(16, "condition_active_skill_rsc_id", condition_active_skill_rsc_id);
        f(17, "condition_awaken_skill_rsc_id", condition_awaken_skill_rsc_id);
        f(18, "condition_value", condition_value);
    }
};

struct BeginnerQuestProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1096;

    // Copying this map copies the rows into new nodes, so a pointer found in one map does not
    // point into its copy. Moving the map hands over the blocks that own the rows, and the rows
    // keep their addresses.
    RowMap<int32_t, BeginnerQuest> dic;

    void Fields(auto& f) { f(1, "dic", dic); }
};

// A step of the quest line that guides through the game.
struct GuideQuest {
    // Numbered on its own, apart from the other goal enums: PVP_COMPLETE is 15 here but 13 in
    // Achievement::PURPOSE_TYPE. A number from a row must be cast with the enum of that row's
    // struct, or it silently turns into another goal.
    enum class QUEST_TYPE {
        DUNGEON_1_CLEAR = 1,
        REWARD_BEGINNER_PACK_LEVEL3 = 2,
        EQUIPMENT_POWERUP = 3,
        CHANGE_REPRESENT_UNIT = 4,
        DUNGEON_2_CLEAR = 5,
        SEND_FRIEND_REQUEST = 6,
        UNIT_POWERUP = 7,
        BATTLE_WITH_FRIEND = 8,
        USE_CORE_QUBE = 9,
        DUNGEON_3_CLEAR = 10,
        OPEN_UNIT_SKILL_WITH_JEWEL = 11,
        TREASURE_TOWER_10FLOOR_CLEAR = 12,
        DUNGEON_4_CLEAR = 13,
        SET_PARTY_FOR_ARENA_DEFENCE = 14,
        PVP_COMPLETE = 15,
        DUNGEON_5_CLEAR = 16,
        USAGE_GOLD_AT_BLACKMARKET = 17,
        GOT_LEVEL2_JEWEL_AT_JEWEL_DUNGEON = 18,
        GOT_LEVEL4_JEWEL_AT_JEWEL_POWERUP = 19,
        DUNGEON_6_CLEAR = 20,
        REWARD_FOR_UNIT_MASTER = 21,
        UNIT_EVOLUTION = 22,
        DUNGEON_7_CLEAR = 23,
        GOT_LEVEL2_EQUIPMENT_AT_EQUIP_DUNGEON = 24,
        BOSSRAID_COMPLETE = 25,
        NORMAL_AREA_PERFECT_CLEAR = 26,
        EVOLUTION_FOR_6STAR_UNIT = 27,
        JOIN_GUILD = 28,
        UNIT_SKILL_POWERUP = 29,
        UNIT_TRANSCEND = 30,
        REWARD_ADDTIONAL_BONUS_IN_PROGRESS_1 = 31,
        REWARD_ADDTIONAL_BONUS_IN_PROGRESS_2 = 32,
        REWARD_ADDTIONAL_BONUS_IN_PROGRESS_MAX = 33,
        DUNGEON_1_4_CLEAR = 34,
        SUMMON_AT_STORE_HOUSE = 35,
        DUNGEON_2_1_CLEAR = 36,
        DUNGEON_3_1_CLEAR = 37,
        DUNGEON_4_1_CLEAR = 38,
        DUNGEON_5_1_CLEAR = 39,
        DUNGEON_6_1_CLEAR = 40,
        DUNGEON_7_1_CLEAR = 41,
        GUIDE_QUEST_COMPLETE = 42,
    };

    int32_t id = 0;
    int32_t next_id = 0;
    // A plain number without an enum or an accessor in this struct. Nothing here ties it to the
    // CATEGORY of Achievement or of BeginnerQuest, whose numbers differ from each other as well.
    int32_t category = 0;
    int32_t type = 0;  // a QUEST_TYPE
    int32_t initial_state = 0;
    int32_t count = 0;
    int32_t reward_type = 0;
    int32_t reward_id = 0;
    int32_t reward_amount = 0;
    int32_t ramify_bit = 0;

    // Not in the file: the client fills it.
    std::string quest_name;

    // The field is called type here, not quest_type as in BeginnerQuest. It starts at 0, which is
    // no QUEST_TYPE, so an unset row matches no enumerator.
    QUEST_TYPE QuestType() const { return static_cast<QUEST_TYPE>(type); }
    QFGoodsType::Type RewardType() const { return static_cast<QFGoodsType::Type>(reward_type); }

    // quest_name is the one member without a number here, so it has to be filled separately after
    // the row is read.
    void Fields(auto& f) {
        f(1, "id", id);
        f(2, "next_id", next_id);
        f(3, "category", category);
        f(4, "type", type);
        f(5, "initial_state", initial_state);
        f(6, "count", count);
        f(7, "reward_type", reward_type);
        f(8, "reward_id", reward_id);
        f(9, "reward_amount", reward_amount);
        f(10, "ramify_bit", ramify_bit);
    }
};

struct GuideQuestProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1073;

    // Count() includes keys that came without a row, but a loop over the map skips them. With
    // three keys of which one is bare, Count() is 3 and the loop visits two rows, so do not size
    // or index anything by assuming that the two agree.
    RowMap<int32_t, GuideQuest> dic;

    void Fields(auto& f) { f(1, "dic", dic); }
};

// A tutorial and what it hands out.
struct Tutorial {
    int32_t tutorial_id = 0;
    int32_t next_id = 0;
    // Unlike the reward types of the quest rows, this number has no accessor that turns it into an
    // enum, so a caller has to interpret it.
    int32_t provision_type = 0;
    int32_t provision_id = 0;
    int32_t provision_quantity = 0;
    int32_t start_level = 0;
    int32_t provision_quality = 0;
    int32_t provision_level = 0;
    int32_t provision_powerup_level = 0;
    int32_t ramify_bit = 0;

    // The numbers follow the order of the members, not their topic: start_level has number 6 and
    // stands between provision_quantity and provision_quality. Moving it out of the group is
    // harmless only if it keeps its number.
    void Fields(auto& f) {
        f(1, "tutorial_id", tutorial_id);
        f(2, "next_id", next_id);
        f(3, "provision_type", provision_type);
        f(4, "provision_id", provision_id);
        f(5, "provision_quantity", provision_quantity);
        f(6, "start_level", start_level);
        f(7, "provision_quality", provision_quality);
        f(8, "provision_level", provision_level);
        f(9, "provision_powerup_level", provision_powerup_level);
        f(10, "ramify_bit", ramify_bit);
    }
};

struct TutorialProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1026;

    // Rows keep the order in which they were added. Adding a key a second time throws
    // ArgumentError; only Set replaces a row, and it does so in place, so the row keeps its
    // position and its address.
    RowMap<int32_t, Tutorial> dic;

    void Fields(auto& f) { f(1, "dic", dic); }
};

}  // namespace gh
