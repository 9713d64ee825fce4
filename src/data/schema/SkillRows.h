/*
 * Declares the rows and tables of the skill data: active skills and their steps, awakened skills,
 * targets, summons, and the animation and sound of a skill. A row names its stored members in
 * Fields, which hands a visitor a number, a name and a reference for each, so one list can serve
 * both reading and writing. What Fields leaves out is neither stored nor compared by
 * GhRSCProtocol::Equal. A table derives from MetaInfo, carries the kIncludeTag that marks its
 * kind, and holds its rows in a map by id. Rows refer to one another by plain ids, so a lookup in
 * the other table joins them.
 */
#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "data/schema/EquipmentRows.h"
#include "data/schema/JewelRows.h"
#include "data/schema/MetaInfo.h"
#include "data/schema/Protected.h"
#include "data/schema/RowMap.h"

namespace gh {

// One effect step of an active skill.
struct ActiveSkillPatternInfo {
    // The markers share one int with real target ids, so a row of the target table under 4000,
    // 4001 or 4999 could not be told from a marker. IsLegacyTarget tests for 4000 alone; a caller
    // that cares about the other two has to compare for itself.
    static constexpr int LEGACYTARGET_INDEX = 4000;  // the step reuses the target of the main pattern
    static constexpr int PREVETARGET_INDEX = 4001;
    static constexpr int LEGACYTARGET_OWNER_INDEX = 4999;

    // The constructor below would otherwise suppress the default one, and code that makes a
    // message before filling it, such as AnyMessage::New, needs it.
    ActiveSkillPatternInfo() = default;
    // Sets the plain value and its protected copy from the same argument, so the battle sees the
    // number that was passed. For example (4000, 12, 150, 100) gives value 150 and value_cypher
    // 150, and IsLegacyTarget is true. The members that the client fills keep their defaults.
    ActiveSkillPatternInfo(int32_t target, int32_t pattern, int32_t value, int32_t prob)
        : target(target), pattern(pattern), value(value), value_cypher(value), prob(prob) {}

    int32_t target = 0;   // a key of the target table, or one of the markers above
    int32_t pattern = 0;  // a key of the pattern table
    int32_t value = 0;
    // Only the four-argument constructor ties this to value. A later change to value alone leaves
    // the battle on the old number, so set both.
    int32_t value_cypher = 0;  // the protected copy, which the battle reads
    int32_t prob = 0;

    // Not in the file: the client fills these.
    int32_t damage = 0;
    bool bCri = false;
    int32_t checkTiming = 0;

    // When this is true, target is no key of the target table and must not be looked up there; the
    // target comes from the skill's first step instead.
    bool IsLegacyTarget() const { return target == LEGACYTARGET_INDEX; }
    int32_t Pattern() const { return pattern; }

    // Not const, because a reader assigns through the same references that a writer reads. The
    // numbers tell the fields apart in the data, so a number must not be moved to another member
    // while data written under it is still in use.
    void Fields(auto& f) {
        f(1, "target", target);
        f(2, "pattern", pattern);
        f(3, "value", value);
        // The wrapper gives the visitor a type of its own to act on. Without it the field would be
        // handled as a plain int like the one above.
        f(4, "value_cypher", Protected{value_cypher});
        f(5, "prob", prob);
    }
};

// A skill that a hero casts in its turn.
struct ActiveSkill {
    int32_t active_skill_rsc_id = 0;
    int32_t effect_rsc_id = 0;
    int32_t icon_id = 0;
    int32_t cooltime = 0;
    int32_t count = 0;
    // The order matters: moving another step to the front changes the main pattern, and with it
    // the target of the steps marked LEGACYTARGET_INDEX.
    std::vector<ActiveSkillPatternInfo> activeSkillPatternInfo;  // the first is the main pattern
    int32_t buff1_rsc_id = 0;
    int32_t buff1_prob = 0;
    int32_t cooltime_default = 0;
    int32_t ui_target_id = 0;
    int32_t init_coolval = 0;
    int32_t buff2_rsc_id = 0;
    int32_t buff2_prob = 0;
    // These arrive as fields of their own, not computed from the plain members. Code that changes
    // cooltime after loading has to change cooltime_cypher as well, or the battle will not notice.
    int32_t cooltime_cypher = 0;  // the battle reads these protected copies
    int32_t buff1_prob_cypher = 0;
    int32_t cooltime_default_cypher = 0;
    int32_t buff2_prob_cypher = 0;
    bool bNormalSkill = false;

    // Not in the file: the client fills these.
    std::string field_comment;
    // Two skills that differ only in this text are equal to GhRSCProtocol::Equal, since it
    // compares the written bytes.
    std::string field_name;
    // Stays false for a skill read from the file, and is lost when a skill is written and read
    // back.
    bool bMadeByAwaken = false;  // built by the battle from an awakened skill

    // These raise an ArgumentError for a step that the skill does not have.
    ActiveSkillPatternInfo& MainSPI();
    // For callers that hold the skill as const; it raises the same error on a skill with no steps.
    const ActiveSkillPatternInfo& MainSPI() const;
    int32_t GetTargetPatterrnIDByPatternIndex(int32_t index) const;

    // The four protected copies have the numbers 14 to 17, away from their plain partners 4, 8, 9
    // and 13. The steps go out as one field, number 6, and the visitor is given the whole vector.
    void Fields(auto& f) {
        f(1, "active_skill_rsc_id", active_skill_rsc_id);
        f(2, "effect_rsc_id", effect_rsc_id);
        f(3, "icon_id", icon_id);
        f(4, "cooltime", cooltime);
        f(5, "count", count);
        f(6, "activeSkillPatternInfo", activeSkillPatternInfo);
        f(7, "buff1_rsc_id", buff1_rsc_id);
        f(8, "buff1_prob", buff1_prob);
        f(9, "cooltime_default", cooltime_default);
        f(10, "ui_target_id", ui_target_id);
        f(11, "init_coolval", init_coolval);
        f(12, "buff2_rsc_id", buff2_rsc_id);
        f(13, "buff2_prob", buff2_prob);
        f(14, "cooltime_cypher", Protected{cooltime_cypher});
        f(15, "buff1_prob_cypher", Protected{buff1_prob_cypher});
        f(16, "cooltime_default_cypher", Protected{cooltime_default_cypher});
        f(17, "buff2_prob_cypher", Protected{buff2_prob_cypher});
        f(18, "bNormalSkill", bNormalSkill);
    }
};

// Being a MetaInfo, the table can sit in a Table slot of the root, and GhRSCProtocol::GetKeyImpl
// answers kMetaInfoKey for it instead of its own position.
struct ActiveSkillProtocol : MetaInfo {
    // Read through kIncludeTagOf, which accepts only tags above 0. Two tables with the same tag
    // could not be told apart inside a MetaInfo.
    static constexpr int kIncludeTag = 1017;

    RowMap<int32_t, ActiveSkill> dic;

    void Fields(auto& f) { f(1, "dic", dic); }
};

// A jewel that an awakened skill needs before it opens.
struct AwakeningJewelCondition {
    // Held as the enum itself, unlike the ranges and equipment types below, which are held as ints
    // and cast by an accessor.
    Jewel::JEWEL_SHAPE shape = Jewel::JEWEL_SHAPE::NONE;

    void Fields(auto& f) { f(1, "shape", shape); }
};

// A passive or triggered skill.
struct AwakenedSkill {
    // The numbers are those stored in range, so renumbering or reordering the names changes the
    // meaning of existing rows.
    enum class RANGE_TYPE {
        UNIT = 0,
        WHOLE = 1,
        WHOLE_OPPONENT = 2,
        FIRE_ATTRIBUTE = 3,
        WATER_ATTRIBUTE = 4,
        WOOD_ATTRIBUTE = 5,
        DARK_ATTRIBUTE = 6,
        LIGHT_ATTRIBUTE = 7,
    };

    int32_t awakened_skill_rsc_id = 0;
    int32_t icon_id = 0;
    int32_t condition_lv = 0;
    std::vector<AwakeningJewelCondition> awakeningJewelCondition;
    int32_t check_timing = 0;
    int32_t check_value = 0;
    int32_t check_pattern = 0;
    int32_t apply_target = 0;
    int32_t apply_value = 0;
    int32_t apply_pattern = 0;
    int32_t buff_rsc_id = 0;
    int32_t buff_prob = 0;
    int32_t condition_equip = 0;  // an Equipment::EQUIPMENT_TYPE
    int32_t range = 0;            // a RANGE_TYPE
    int32_t checkval_upgrade = 0;
    int32_t applyval_upgrade = 0;
    int32_t unique_number = 0;
    // As with active skills, a change to a plain value does not reach its copy. check_value2 has
    // its own copy in check_value_cypher2.
    int32_t check_value_cypher = 0;  // the battle reads the protected copies
    int32_t apply_value_cypher = 0;
    int32_t buff_prob_cypher = 0;
    int32_t check_value2 = 0;
    int32_t check_value_cypher2 = 0;
    int32_t awakend_skill_max_count = 0;

    // Not in the file: the client fills these.
    std::string field_name;
    std::string field_comment;

    int32_t ApplyPattern() const { return apply_pattern; }
    // A float holds whole numbers exactly only up to 16777216, so 16777217 would come back as
    // 16777216. Smaller values convert without loss.
    float ApplyValueCypher() const { return static_cast<float>(apply_value_cypher); }
    // The cast checks nothing: a number that the enum does not name passes through, so a switch on
    // the result needs a default.
    Equipment::EQUIPMENT_TYPE Condition_Equipment() const {
        return static_cast<Equipment::EQUIPMENT_TYPE>(condition_equip);
    }
    // A range of 3 gives FIRE_ATTRIBUTE. A number outside 0 to 7 is still a valid value of the
    // enum, but equals none of its names.
    RANGE_TYPE Range() const { return static_cast<RANGE_TYPE>(range); }
    // Only exactly 1 counts as yes; 0, 2 or a negative number all answer false.
    bool IsUpgradeCheckVal() const { return checkval_upgrade == 1; }
    bool IsUpgradeApplyVal() const { return applyval_upgrade == 1; }
    int32_t UniqueNumber() const { return unique_number; }

    // Numbers 18, 19, 20 and 22 are the protected copies of the fields 6, 9, 12 and 21. The
    // client's two strings have no number and so stay out of the data.
    void Fields(auto& f) {
        f(1, "awakened_skill_rsc_id", awakened_skill_rsc_id);
        f(2, "icon_id", icon_id);
        f(3, "condition_lv", condition_lv);
        f(4, "awakeningJewelCondition", awakeningJewelCondition);
        f(5, "check_timing", check_timing);
        f(6, "check_value", check_value);
        f(7, "check_pattern", check_pattern);
        f(8, "apply_target", apply_target);
        f(9, "apply_value", apply_value);
        f(10, "apply_pattern", apply_pattern);
        f(11, "buff_rsc_id", buff_rsc_id);
        f(12, "buff_prob", buff_prob);
        f(13, "condition_equip", condition_equip);
        f(14, "range", range);
        f(15, "checkval_upgrade", checkval_upgrade);
        f(16, "applyval_upgrade", applyval_upgrade);
        f(17, "unique_number", unique_number);
        f(18, "check_value_cypher", Protected{check_value_cypher});
        f(19, "apply_value_cypher", Protected{apply_value_cypher});
        f(20, "buff_prob_cypher", Protected{buff_prob_cypher});
        f(21, "check_value2", check_value2);
        f(22, "check_value_cypher2", Protected{check_value_cypher2});
        f(23, "awakend_skill_max_count", awakend_skill_max_count);
    }
};

// One row for each key. Its rows are listed in AllTypes twice over, as AwakenedSkill and as the
// map entry that pairs a key with one.
struct AwakenedSkillProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1002;

    RowMap<int32_t, AwakenedSkill> dic;

    void Fields(auto& f) { f(1, "dic", dic); }
};

// What enhancement adds to an active skill.
struct EnhancedActiveSkill {
    int32_t active_skill_rsc_id = 0;
    int32_t skill_order = 0;
    int32_t count = 0;
    // The steps are laid out flat with the suffixes 1 and 2, not in a vector as in ActiveSkill, so
    // a row can describe two at most. There are no protected copies here.
    int32_t target1 = 0;
    int32_t pattern1 = 0;
    int32_t value1 = 0;
    int32_t buff1_rsc_id = 0;
    int32_t buff1_prob = 0;
    int32_t target2 = 0;
    int32_t pattern2 = 0;
    int32_t value2 = 0;
    int32_t buff2_rsc_id = 0;
    int32_t buff2_prob = 0;

    // Not in the file: the client fills these.
    std::string field_comment;
    std::string field_summary;

    // The count runs through the first step and its buff, 4 to 8, and then the second, 9 to 13, in
    // the same inner order.
    void Fields(auto& f) {
        f(1, "active_skill_rsc_id", active_skill_rsc_id);
        f(2, "skill_order", skill_order);
        f(3, "count", count);
        f(4, "target1", target1);
        f(5, "pattern1", pattern1);
        f(6, "value1", value1);
        f(7, "buff1_rsc_id", buff1_rsc_id);
        f(8, "buff1_prob", buff1_prob);
        f(9, "target2", target2);
        f(10, "pattern2", pattern2);
        f(11, "value2", value2);
        f(12, "buff2_rsc_id", buff2_rsc_id);
        f(13, "buff2_prob", buff2_prob);
    }
};

struct EnhancedActiveSkillProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1108;

    RowMap<int32_t, EnhancedActiveSkill> dic;

    void Fields(auto& f) { f(1, "dic", dic); }
};

// The two skills that may replace a world boss's skill. The file holds only the key.
struct ActiveSkillSet {
    // Not in the file: the client fills these.
    int32_t active_skill_set_rsc_id = 0;
    // Both ids are 0 after reading and mean nothing until the client has set them.
    int32_t active_skill1_rsc_id = 0;
    int32_t active_skill2_rsc_id = 0;

    // Empty but needed: a type that is no MetaInfo counts as a StaticDataMessage only if it has
    // Fields. The row adds nothing to the data, so the map key is all that a read brings back.
    void Fields(auto&) {}
};

struct ActiveSkillSetProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1089;

    RowMap<int32_t, ActiveSkillSet> dic;  // by active skill id

    void Fields(auto& f) { f(1, "dic", dic); }
};

// A way of choosing a skill's targets.
struct Target {
    int32_t target_rsc_id = 0;
    int32_t count_max = 0;
    int32_t skilldesc_ui_id = 0;

    // The three numbers follow the order of declaration; the visitor gets them in the order of the
    // calls.
    void Fields(auto& f) {
        f(1, "target_rsc_id", target_rsc_id);
        f(2, "count_max", count_max);
        f(3, "skilldesc_ui_id", skilldesc_ui_id);
    }
};

struct TargetProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1034;

    RowMap<int32_t, Target> dic;

    void Fields(auto& f) { f(1, "dic", dic); }
};

// A creature that a skill calls into the battle.
struct SummonItem {
    int32_t summon_rsc_id = 0;
    int32_t unit_id = 0;
    int32_t level_type = 0;
    int32_t level_value = 0;
    int32_t summon_number = 0;
    int32_t dependency = 0;
    int32_t location_Type = 0;
    // A list of plain numbers, empty when the data gives none.
    std::vector<int32_t> positions;

    void Fields(auto& f) {
        f(1, "summon_rsc_id", summon_rsc_id);
        f(2, "unit_id", unit_id);
        f(3, "level_type", level_type);
        f(4, "level_value", level_value);
        f(5, "summon_number", summon_number);
        f(6, "dependency", dependency);
        f(7, "location_Type", location_Type);
        f(8, "positions", positions);
    }
};

struct SummonProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1030;

    // A key leads to a list of items, so one summon id can bring in several different creatures.
    RowMap<int32_t, std::vector<SummonItem>> tDic;

    void Fields(auto& f) { f(1, "tDic", tDic); }
};

// How a skill is animated.
struct SkillEffect {
    // The values start at 1, so the default move_type of 0 matches none of them. A row that lacks
    // the field must be handled apart from NO_MOVE, which is 2.
    enum class MOVE_TYPE {
        MOVE = 1,
        NO_MOVE = 2,
        MOVE_ZEROZONE_OUR_ROW_SAME = 3,
        MOVE_ZEROZONE_OUR_COL_CENTER = 4,
        MOVE_ZEROZONE_OPPONENT_ROW_SAME = 5,
        MOVE_ZEROZONE_OPPONENT_COL_CENTER = 6,
        MOVE_OPPONENT_CENTER = 7,
        MOVE_OPPONENT_COL_CENTER = 8,
        MOVE_CENTER = 9,
        MOVE_ZEROZONE_OUR_BETWEEN_THE_ROWS = 10,
        MOVE_ZEROZONE_OPPONENT_BETWEEN_THE_ROWS = 11,
    };

    // This too starts at 1, so an unset application_type is neither NO_SCOPE nor SCOPE.
    enum class SCOPE_TYPE { NO_SCOPE = 1, SCOPE = 2 };

    int32_t skill_effect_id = 0;
    int32_t move_type = 0;         // a MOVE_TYPE
    int32_t application_type = 0;  // a SCOPE_TYPE
    // Optional, so that an absent name can be told from an empty one. Test it before use.
    std::optional<std::string> animation;
    float attack_delay = 0;
    int32_t attack_effect_id = 0;
    float bolt_delay = 0;
    int32_t bolt_effect_id = 0;
    float main_delay = 0;
    int32_t main_effect_id = 0;
    float target_delay = 0;
    int32_t target_effect_id = 0;
    int32_t main_type = 0;
    int32_t ani_repeat = 0;
    int32_t ani_timing = 0;  // the jump timing; 0 or less runs to the target without a jump
    int32_t bolt_count = 0;
    float bolt_duration = 0;
    float bolt_multiple_delay = 0;

    // An unchecked cast: 9 gives MOVE_CENTER, while 0 or 12 gives a value with no name.
    MOVE_TYPE MOVE() const { return static_cast<MOVE_TYPE>(move_type); }
    SCOPE_TYPE SCOPE() const { return static_cast<SCOPE_TYPE>(application_type); }
    // Returns the raw number, so the caller has to test for more than 0 before it plays a jump.
    int32_t JUMP() const { return ani_timing; }
    // An effect id of 0 means that there is no bolt, so the bolt's delay, count and duration
    // matter only when this is true.
    bool IsBolt() const { return bolt_effect_id != 0; }
    bool IsMain() const { return main_effect_id != 0; }

    void Fields(auto& f) {
        f(1, "skill_effect_id", skill_effect_id);
        f(2, "move_type", move_type);
        f(3, "application_type", application_type);
        f(4, "animation", animation);
        f(5, "attack_delay", attack_delay);
        f(6, "attack_effect_id", attack_effect_id);
        f(7, "bolt_delay", bolt_delay);
        f(8, "bolt_effect_id", bolt_effect_id);
        f(9, "main_delay", main_delay);
        f(10, "main_effect_id", main_effect_id);
        f(11, "target_delay", target_delay);
        f(12, "target_effect_id", target_effect_id);
        f(13, "main_type", main_type);
        f(14, "ani_repeat", ani_repeat);
        f(15, "ani_timing", ani_timing);
        f(16, "bolt_count", bolt_count);
        f(17, "bolt_duration", bolt_duration);
        f(18, "bolt_multiple_delay", bolt_multiple_delay);
    }
};

struct SkillEffectProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1024;

    RowMap<int32_t, SkillEffect> dic;

    void Fields(auto& f) { f(1, "dic", dic); }
};

// A sound that plays during a skill's animation.
struct SkillEffectSound {
    int32_t skill_effect_rsc_id = 0;
    // Both strings may be absent, and a sound without a clip name has nothing to look up.
    std::optional<std::string> effect_type;
    std::optional<std::string> clip_rsc_name;
    float volume = 0;
    float pitch = 0;
    float start_time = 0;

    void Fields(auto& f) {
        f(1, "skill_effect_rsc_id", skill_effect_rsc_id);
        f(2, "effect_type", effect_type);
        f(3, "clip_rsc_name", clip_rsc_name);
        f(4, "volume", volume);
        f(5, "pitch", pitch);
        f(6, "start_time", start_time);
    }
};

// Holds sounds in two forms, a flat list and lists grouped by key. They are separate fields, and
// nothing here keeps them in step, so code that changes one after loading must change the other
// too.
struct SkillEffectSoundProtocol : MetaInfo {
    static constexpr int kIncludeTag = 1032;

    std::vector<SkillEffectSound> tList;
    RowMap<int32_t, std::vector<SkillEffectSound>> tDic;

    void Fields(auto& f) {
        f(1, "tList", tList);
        f(2, "tDic", tDic);
    }
};

}  // namespace gh
