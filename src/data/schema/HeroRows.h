/*
 * Declares the static tables for units, their fragments, preset units, legendary effects,
 * recommendation filters and party limits. Unit is the centre: it keeps enum values as raw
 * integers, as the data does, and its small methods cast them or compare them with the named
 * constants. Tables are maps from an id to a row, and a visitor passes from a table's Fields to
 * those of its rows. Most stats of Unit go to the visitor wrapped in Protected, while ids and
 * lists go plain. Some members are not loaded at all and are filled in by the client, one of them
 * during battles.
 */
#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "data/schema/MetaInfo.h"
#include "data/schema/Protected.h"
#include "data/schema/RowMap.h"

namespace gh {

// A kind of hero, enemy, boss or summoned creature.
struct Unit {
    // The numbers must match those in the data, because Attribute() casts the stored integer
    // straight to this type.
    enum class AttributeType {
        NONE = 0,
        FIRE = 1,
        WATER = 2,
        WOOD = 3,
        LIGHT = 4,
        DARK = 5,
    };

    // There is no enumerator for 0, yet class_index starts at 0, so CLASS() on an unfilled row
    // gives a value that equals none of these. A switch over it needs a default branch.
    enum class ClassType { DEFENDER = 1, ATTACKER = 2, SUPPORTER = 3 };

    // Values run from 0 to 17 and go on at 99, so they suit neither a dense array nor a loop that
    // expects each number to have a name. MAX is one above the highest kind, 106, and is not a
    // count of the kinds.
    enum class PurposeType {
        NONE = 0,
        HERO_NORMAL = 1,
        HERO_LEGEND = 2,
        ENEMY_NORMAL = 3,
        ENEMY_LEGEND = 4,
        WORLDBOSS = 5,
        SUMMON = 6,
        ETC = 7,
        HERO_TUTORIAL = 8,
        SCARECROW = 9,
        TRANSCEND_MONSTER = 10,
        ADVANCED_MONSTER = 11,
        TRANSCEND_LEGEND_MONSTER = 12,
        HERO_GOD = 13,
        ENEMY_GOD = 14,
        STRENGTHEN_MONSTER = 15,
        ENHANCE_MONSTER = 16,
        EVOLUTION_MONSTER = 17,
        RUNE_BOSS = 99,
        PET_BOSS = 100,
        TOWER_HELL_BOSS = 101,
        MYTH_EQUIPMENT_BOSS = 102,
        ADVANCE_BOSS = 103,
        DOPPELGANGER = 104,
        WORLD_RAID_BOSS_MAIN = 105,
        WORLD_RAID_BOSS_SUB = 106,
        MAX = 107,
    };

    enum class AdvancedSkillType { NONE = 0, ACTIVE = 1, AWAKEN = 2 };

    enum class UnitState { NONE = 0, BATTLE = 1, EXPLORE = 2 };

    // The skill lists are vectors and are not held to this length here. Their real size comes from
    // GetActiveSkillCount() and GetAwakenedSkillCount().
    static constexpr int active_skill_max = 5;
    static constexpr int awakened_skill_max = 5;

    // The stats that no hero has by nature.
    static constexpr float counter = 0;
    // These are static constants shared by all units and have no tag in Fields. To give one unit
    // its own value, the stat would have to become an ordinary member with a new tag.
    static constexpr float cure_increase_rate = 0;
    static constexpr float bonus_atk_rate = 0;
    static constexpr float bonus_atk_rate_one = 0;
    static constexpr float activeskill_value_rate = 0;
    static constexpr float activeskill_cooltime_rate = 0;
    static constexpr float reduce_weak_duration_rate = 0;
    static constexpr float reduce_cont_duration_rate = 0;
    static constexpr float reduce_groggy_duration_rate = 0;
    static constexpr float reduce_whole_duration_rate = 0;
    static constexpr float damage_block_by_hp_rate = 0;
    static constexpr float damage_reflect_rate = 0;

    int32_t unit_rsc_id = 0;
    int32_t img_id = 0;
    int32_t quality = 0;      // star grade
    int32_t attribute = 0;    // an AttributeType
    int32_t class_index = 0;  // a ClassType
    int32_t purpose = 0;      // a PurposeType
    int32_t exp_table_id = 0;
    // The growth values are float while the level 1 values are integers, so a growth of 2.5 keeps
    // its fraction. Any rounding is left to the code that combines them.
    float atk_per_lv = 0;
    float hp_per_lv = 0;
    float def_per_lv = 0;
    int32_t atk_lv1 = 0;
    int32_t hp_lv1 = 0;
    int32_t def_lv1 = 0;
    int32_t speed = 0;
    float critical = 0;
    int32_t normal_skill = 0;
    std::vector<int32_t> active_skill_id_list;
    std::vector<int32_t> awakened_skill_id_list;
    float penetrate = 0;
    float dodge = 0;
    float heal_increase_rate = 0;
    float critical_bonus = 0;
    float hit = 0;
    float reduce_critical = 0;
    float reduce_critical_bonus = 0;
    float attribute_res = 0;
    float attribute_up = 0;
    int32_t advanced_skill_type = 0;   // an AdvancedSkillType
    // Because slots count from 1, a value of 2 means element 1 of a zero-based list, and the
    // default 0 names no slot. Check for 0 before subtracting 1.
    int32_t advanced_skill_index = 0;  // the slot that it replaces, from 1
    int32_t advanced_skill_id = 0;
    float crihit_resistance = 0;
    float cdmg_reduction_rate = 0;
    float attribute_intension = 0;
    float healing_over_turn = 0;
    float penetration_resistance = 0;
    float counterattack_chance = 0;
    float debuff_resistance = 0;
    int32_t costume_rsc_id = 0;
    int32_t event_rarity = 0;
    // Kept apart from awakened_skill_id_list, so GetAwakenedSkillCount() does not include these
    // skills.
    std::vector<int32_t> hidden_awakened_skill_id_list;
    bool advances = false;

    // Not in the file: the client fills these.
    std::vector<int32_t> awakened_extend_skill_id_list;
    std::string field_name;
    // This is battle state stored in the row itself, so code that shares the same Unit object sees
    // the same choices. It has no tag in Fields and is not saved with the row.
    std::vector<int32_t> variable_active_skill_id_list;  // the replacements that a world boss battle has chosen

    // The cast does no range check: a stored 9 gives an AttributeType that matches no enumerator,
    // not NONE. The same holds for the two casts below.
    AttributeType Attribute() const { return static_cast<AttributeType>(attribute); }
    PurposeType Purpose() const { return static_cast<PurposeType>(purpose); }
    ClassType CLASS() const { return static_cast<ClassType>(class_index); }
    // 1 when this one's attribute has the advantage over the other's, -1 when it has the disadvantage, else 0.
    int32_t CompareAttribute(const Unit& unit_rsc) const;

    // Matches WORLDBOSS (5) alone. The world raid bosses, 105 and 106, have their own tests below
    // and give false here.
    bool IsWorldBoss() const { return Purpose() == PurposeType::WORLDBOSS; }
    bool IsRuneBoss() const { return Purpose() == PurposeType::RUNE_BOSS; }
    bool IsPetBoss() const { return Purpose() == PurposeType::PET_BOSS; }
    bool IsTowerHellBoss() const { return Purpose() == PurposeType::TOWER_HELL_BOSS; }
    bool IsMyEquipmenBoss() const { return Purpose() == PurposeType::MYTH_EQUIPMENT_BOSS; }
    bool IsAdvanceBoss() const { return Purpose() == PurposeType::ADVANCE_BOSS; }
    bool IsWorldRaidBossMain() const { return Purpose() == PurposeType::WORLD_RAID_BOSS_MAIN; }
    // True for both raid kinds, main (105) and sub (106). Use IsWorldRaidBossMain() where the two
    // must be told apart.
    bool IsWorldRaidBoss() const { return IsWorldRaidBossMain() || Purpose() == PurposeType::WORLD_RAID_BOSS_SUB; }

    // Returns the raw integer, unlike Attribute() or Purpose(), so comparing it with an
    // AdvancedSkillType needs a cast.
    int32_t GetAdvancedSkillType() const { return advanced_skill_type; }
    int32_t GetAdvancedSkillId() const { return advanced_skill_id; }
    // Counts the skills loaded from the data; replacements in variable_active_skill_id_list do not
    // change the result. The size is cast so that callers can compare it with signed indexes
    // without mixing signs.
    int32_t GetActiveSkillCount() const { return static_cast<int32_t>(active_skill_id_list.size()); }
    int32_t GetAwakenedSkillCount() const { return static_cast<int32_t>(awakened_skill_id_list.size()); }
    // Call this before filling the list for a new choice. AddVariableActiveSkill() appends to what
    // is there, so without the clearing the earlier ids would stay in front of the new ones.
    void ClearVariableActiveSkill() { variable_active_skill_id_list.clear(); }
    // Keeps the order of the calls and does not look for duplicates: adding 7 twice leaves two
    // entries.
    void AddVariableActiveSkill(int32_t skill_id) { variable_active_skill_id_list.push_back(skill_id); }

    // A new loaded member goes at the end with tag 42, since 1 to 41 are in use. A member left out
    // here is neither read nor written, and no compile error tells of it.
    void Fields(auto& f) {
        f(1, "unit_rsc_id", unit_rsc_id);
        f(2, "img_id", img_id);
        f(3, "quality", quality);
        f(4, "attribute", attribute);
        f(5, "class_index", class_index);
        f(6, "purpose", purpose);
        f(7, "exp_table_id", exp_table_id);
        // Protected wraps the member for this call; the member itself stays a plain float, so the
        // rest of the code uses it directly. The visitor sees a different type than for an
        // unwrapped field, so adding or dropping the wrapper changes how the value is handled and
        // must agree with the data.
        f(8, "atk_per_lv", Protected{atk_per_lv});
        f(9, "hp_per_lv", Protected{hp_per_lv});
        f(10, "def_per_lv", Protected{def_per_lv});
        f(11, "atk_lv1", Protected{atk_lv1});
        f(12, "hp_lv1", Protected{hp_lv1});
        f(13, "def_lv1", Protected{def_lv1});
        f(14, "speed", Protected{speed});
        f(15, "critical", Protected{critical});
        f(16, "normal_skill", normal_skill);
        f(17, "active_skill_id_list", active_skill_id_list);
        f(18, "awakened_skill_id_list", awakened_skill_id_list);
        f(19, "penetrate", Protected{penetrate});
        f(20, "dodge", Protected{dodge});
        f(21, "heal_increase_rate", Protected{heal_increase_rate});
        f(22, "critical_bonus", Protected{critical_bonus});
        f(23, "hit", Protected{hit});
        f(24, "reduce_critical", Protected{reduce_critical});
        f(25, "reduce_critical_bonus", Protected{reduce_critical_bonus});
        f(26, "attribute_res", Protected{attribute_res});
        f(27, "attribute_up", Protected{attribute_up});
        // The three advanced skill values are wrapped although they are integers, whereas
        // normal_skill and the skill lists above are passed plain. The member's type therefore
        // does not tell whether it needs the wrapper.
        f(28, "advanced_skill_type", Protected{advanced_skill_type});
        f(29, "advanced_skill_index", Protected{advanced_skill_index});
        f(30, "advanced_skill_id", Protected{advanced_skill_id});
        f(31, "crihit_resistance", Protected{crihit_resistance});
        f(32, "cdmg_reduction_rate", Protected{cdmg_reduction_rate});
        f(33, "attribute_intension", Protected{attribute_intension});
        f(34, "healing_over_turn", Protected{healing_over_turn});
        f(35, "penetration_resistance", Protected{penetration_resistance});
        f(36, "counterattack_chance", Protected{counterattack_chance});
        f(37, "debuff_resistance", Protected{debuff_resistance});
        f(38, "costume_rsc_id", costume_rsc_id);
        f(39, "event_rarity", event_rarity);
        f(40, "hidden_awakened_skill_id_list", hidden_awakened_skill_id_list);
        f(41, "advances", advances);
    }
};

struct UnitProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1018;

    RowMap<int32_t, Unit> dic;

    // The version inherited from MetaInfo is not listed, because it is stored beside the table's
    // own fields and not among them.
    void Fields(auto& f) { f(1, "dic", dic); }
};

// A hero that is handed out with a set grade, level and growth.
struct FixedUnitInfo {
    // The preset's own id is 64 bits wide and matches the key type of tDic below, while
    // unit_rsc_id has 32 bits like the keys of UnitProtocol. Storing a preset id in an int32_t
    // could cut it off.
    int64_t fixed_unit_id = 0;
    int32_t unit_rsc_id = 0;
    int32_t quality = 0;
    int32_t breakout = 0;
    int32_t lv = 0;
    int32_t powerup_lv = 0;
    // A yes or no flag, unlike the advanced_skill_type, advanced_skill_index and advanced_skill_id
    // of Unit, which describe the skill itself.
    bool advanced_skill = false;
    int32_t bless = 0;

    void Fields(auto& f) {
        f(1, "fixed_unit_id", fixed_unit_id);
        f(2, "unit_rsc_id", unit_rsc_id);
        f(3, "quality", quality);
        f(4, "breakout", breakout);
        f(5, "lv", lv);
        f(6, "powerup_lv", powerup_lv);
        f(7, "advanced_skill", advanced_skill);
        f(8, "bless", bless);
    }
};

struct FixedUnitInfoProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1050;

    RowMap<int64_t, FixedUnitInfo> tDic;

    void Fields(auto& f) { f(1, "tDic", tDic); }
};

// The awakened skills that a legendary effect grants.
struct LegendEffect {
    int32_t legend_effect_id = 0;
    std::vector<int32_t> awakenSkillList;

    void Fields(auto& f) {
        f(1, "legend_effect_id", legend_effect_id);
        f(2, "awakenSkillList", awakenSkillList);
    }
};

struct LegendEffectProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1043;

    RowMap<int32_t, LegendEffect> tDic;

    // Gives a read-only pointer from the map's Find; test it for null before reading
    // awakenSkillList.
    const LegendEffect* GetLegendEffect(int32_t id) const { return tDic.Find(id); }

    void Fields(auto& f) { f(1, "tDic", tDic); }
};

// A piece of a hero.
struct UnitFragment {
    int32_t unit_fragment_rsc_id = 0;
    int32_t img_id = 0;

    // Not in the file: the client fills these.
    std::string field_name;
    std::string detail;
    // The player's count lives in a row of static data but has no tag in Fields. A newly loaded
    // row therefore starts at 0, and the client has to set the count again after the table is
    // replaced.
    int32_t quantity = 0;  // how many the player holds

    void Fields(auto& f) {
        f(1, "unit_fragment_rsc_id", unit_fragment_rsc_id);
        f(2, "img_id", img_id);
    }
};

struct UnitFragmentProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1022;

    RowMap<int32_t, UnitFragment> dic;

    void Fields(auto& f) { f(1, "dic", dic); }
};

// A piece of a hero ticket.
struct UnitTicketFragment {
    int32_t unit_ticket_fragment_rsc_id = 0;
    int32_t img_id = 0;

    // Not in the file: the client fills these.
    std::string field_name;
    std::string detail;
    // As in UnitFragment, the count is 0 after loading until the client sets it, and it is not
    // written out.
    int32_t quantity = 0;  // how many the player holds

    void Fields(auto& f) {
        f(1, "unit_ticket_fragment_rsc_id", unit_ticket_fragment_rsc_id);
        f(2, "img_id", img_id);
    }
};

struct UnitTicketFragmentProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1074;

    RowMap<int32_t, UnitTicketFragment> dic;

    void Fields(auto& f) { f(1, "dic", dic); }
};

// The filters of the recommendation list under which a hero appears.
struct RecommandFilter {
    int32_t unit_rsc_id = 0;
    // A filter is one byte, so it holds 0 to 255 and a larger number would wrap: 256 becomes 0.
    // Standard streams print a uint8_t as a character, so convert it to int before showing it as a
    // number.
    uint8_t filter_1 = 0;
    uint8_t filter_2 = 0;
    uint8_t filter_3 = 0;

    void Fields(auto& f) {
        f(1, "unit_rsc_id", unit_rsc_id);
        f(2, "filter_1", filter_1);
        f(3, "filter_2", filter_2);
        f(4, "filter_3", filter_3);
    }
};

struct RecommandFilterProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1090;

    RowMap<int32_t, RecommandFilter> dic;

    void Fields(auto& f) { f(1, "dic", dic); }
};

// What a party may hold.
struct PartySettingCondition {
    int32_t limit_mythology_unit = 0;

    void Fields(auto& f) { f(1, "limit_mythology_unit", limit_mythology_unit); }
};

struct PartySettingConditionProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1165;

    // The row holds just a limit and no separate id, so code that passes a row on should pass the
    // key along if it is needed later.
    RowMap<int32_t, PartySettingCondition> tDic;

    void Fields(auto& f) { f(1, "tDic", tDic); }
};

}  // namespace gh
