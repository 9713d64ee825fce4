/*
 * Decides by bit sets whether a hero of some purpose may be used for an action, and builds the
 * text key that explains a refusal. Each purpose becomes one bit, and each action has a row
 * holding the set it accepts and the set that has refusal keys of its own. The public methods
 * fetch that row by the action's number and test the purpose's bit against one of the two sets.
 * The table is constant, so the calls share no changing state and may come in any order.
 */
#include "battle/hero/UnitPurposeTable.h"

#include <cstdint>
#include <iterator>

namespace gh {

namespace {

// A set of purposes, one bit each. The bosses' numbers lie beyond it: no action accepts them.
using Purposes = uint32_t;

// A number of 32 or more gives the empty set, because shifting a 32-bit value that far is
// undefined. A negative number turns into a huge unsigned one and ends up there too. Number 1
// gives the bit value 2, number 13 gives 8192.
constexpr Purposes Only(Unit::PurposeType purpose) {
    const auto number = static_cast<uint32_t>(purpose);
    return number < 32 ? Purposes{1} << number : 0;
}

constexpr Purposes kNobody = 0;
constexpr Purposes kNormal = Only(Unit::PurposeType::HERO_NORMAL);
constexpr Purposes kHeroes = kNormal | Only(Unit::PurposeType::HERO_LEGEND) | Only(Unit::PurposeType::HERO_GOD);

// The monsters are there to be used up when heroes grow.
constexpr Purposes kTranscend = Only(Unit::PurposeType::TRANSCEND_MONSTER);
constexpr Purposes kTranscendLegend = Only(Unit::PurposeType::TRANSCEND_LEGEND_MONSTER);
constexpr Purposes kAdvanced = Only(Unit::PurposeType::ADVANCED_MONSTER);
constexpr Purposes kStrengthen = Only(Unit::PurposeType::STRENGTHEN_MONSTER);
constexpr Purposes kEvolution = Only(Unit::PurposeType::EVOLUTION_MONSTER);
// The only set here that holds ENHANCE_MONSTER, so an action must name all monsters to accept that
// one.
constexpr Purposes kMonsters =
    kTranscend | kTranscendLegend | kAdvanced | kStrengthen | kEvolution | Only(Unit::PurposeType::ENHANCE_MONSTER);
constexpr Purposes kFighters = kHeroes | kStrengthen;

struct PurposeRule {
    std::string_view name;
    // Left out of a row, both sets are empty: such an action refuses every purpose and answers
    // with its default key.
    Purposes accepted = kNobody;
    Purposes withOwnKey = kNobody;  // When they are refused.
    // Takes the row's name unless the row gives another, so it must be declared after name, which
    // is initialised first.
    std::string_view nameInDefaultKey = name;
};

// In the order of UnitAction.
constexpr PurposeRule kPurposeRules[] = {
    {"INVEN", kHeroes | kMonsters},
    {"LOCK", kHeroes | kMonsters},
    {"REPRESENT", kFighters, kTranscend | kAdvanced | kTranscendLegend},
    {"PARTY", kFighters, kMonsters},
    {"EQUIP_ITEM", kHeroes},
    {"UNIT_SELL", kNormal | kStrengthen, kHeroes | kMonsters},
    {"POWERUP_TARGET", kHeroes, kMonsters, "EQUIP_POWERUP_TARGET"},
    {"POWERUP_MATERIAL", kNormal | kStrengthen, kHeroes | kMonsters},
    {"FIXED_MIX_TARGET", kHeroes, kMonsters},
    {"FIXED_MIX_MATERIAL", kNormal | kEvolution, kHeroes | kMonsters},
    {"RANDOM_MIX_TARGET", kNormal, kHeroes | kMonsters},
    {"RANDOM_MIX_MATERIAL", kNormal, kHeroes | kMonsters},
    {"TRANSCEND_TARGET", kHeroes, kMonsters},
    {"TRANSCEND_MATERIAL", kHeroes | kTranscend | kTranscendLegend, kMonsters},
    {"SKILL_POWERUP_TARGET", kHeroes, kMonsters},
    {"SKILL_POWERUP_MATERIAL", kNormal | kAdvanced, kHeroes | kMonsters},
    {"SKILL_POWERUP_CANCEL_TARGET", kHeroes, kMonsters},
    {"SKILL_POWERUP_CANCEL_MATERIAL", kNormal, kHeroes | kMonsters},
    {"SKILL_ENHANCE_TARGET", kNobody, kMonsters},  // Its skills decide, not its purpose.
    {"EXPLORE", kFighters, kMonsters},
    {"COLLECTION", kHeroes},
    {"SEAL_TARGET", kHeroes, kMonsters},
    {"ENHANCE_MATERIAL"},
    {"RUNE_SPACE_OPEN"},
    {"ADVANCES_UNIT_SELECT"},
};
// Catches a row that is missing or left over, but not two rows that have changed places: a new
// action needs its row at the same position as in the enum.
static_assert(std::size(kPurposeRules) == static_cast<size_t>(UnitAction::ADVANCES_UNIT_SELECT) + 1);

// The action serves directly as the index, so it must be one of the enumerators that the table
// covers.
const PurposeRule& RuleOfAction(UnitAction action) {
    return kPurposeRules[static_cast<size_t>(action)];
}

std::string NameOfPurpose(Unit::PurposeType purpose) {
    // The position in the list is the purpose's number, from NONE at 0 to EVOLUTION_MONSTER at 17.
    // A name put in the middle would shift all that follow and thereby their text keys.
    constexpr std::string_view kFromNone[] = {"NONE",
                                              "HERO_NORMAL",
                                              "HERO_LEGEND",
                                              "ENEMY_NORMAL",
                                              "ENEMY_LEGEND",
                                              "WORLDBOSS",
                                              "SUMMON",
                                              "ETC",
                                              "HERO_TUTORIAL",
                                              "SCARECROW",
                                              "TRANSCEND_MONSTER",
                                              "ADVANCED_MONSTER",
                                              "TRANSCEND_LEGEND_MONSTER",
                                              "HERO_GOD",
                                              "ENEMY_GOD",
                                              "STRENGTHEN_MONSTER",
                                              "ENHANCE_MONSTER",
                                              "EVOLUTION_MONSTER"};
    constexpr std::string_view kFromRuneBoss[] = {
        "RUNE_BOSS",    "PET_BOSS",     "TOWER_HELL_BOSS",      "MYTH_EQUIPMENT_BOSS",
        "ADVANCE_BOSS", "DOPPELGANGER", "WORLD_RAID_BOSS_MAIN", "WORLD_RAID_BOSS_SUB",
        "MAX"};
    const auto number = static_cast<size_t>(purpose);
    // For a purpose below RUNE_BOSS this unsigned subtraction wraps round to a huge number, so the
    // second range check fails as it should.
    const auto bossNumber = number - static_cast<size_t>(Unit::PurposeType::RUNE_BOSS);
    if (number < std::size(kFromNone)) return std::string(kFromNone[number]);
    if (bossNumber < std::size(kFromRuneBoss)) return std::string(kFromRuneBoss[bossNumber]);
    // A number in neither list is spelled in digits, so that a key can still be built.
    return std::to_string(static_cast<int32_t>(purpose));
}

}  // namespace

bool UnitPurposeTable::Accepts(UnitAction action, Unit::PurposeType purpose) {
    return (RuleOfAction(action).accepted & Only(purpose)) != 0;
}

// Doesn't ask whether the purpose is accepted. The two sets may overlap, as in UNIT_SELL, where
// HERO_NORMAL is in both, so the key only makes sense after Accepts has said no.
std::string UnitPurposeTable::RefusalKey(UnitAction action, Unit::PurposeType purpose) {
    return (RuleOfAction(action).withOwnKey & Only(purpose)) != 0 ? OwnKey(action, purpose) : DefaultKey(action);
}

// An EVOLUTION_MONSTER refused for PARTY gives Common_CannotUnit_EVOLUTION_MONSTER_PARTY. The key
// is built for any pair, even one whose row doesn't list the purpose.
std::string UnitPurposeTable::OwnKey(UnitAction action, Unit::PurposeType purpose) {
    return "Common_CannotUnit_" + NameOfPurpose(purpose) + "_" + std::string(NameOf(action));
}

// POWERUP_TARGET is the one action whose default key is spelled differently, with
// EQUIP_POWERUP_TARGET at its end.
std::string UnitPurposeTable::DefaultKey(UnitAction action) {
    return "Common_CannotUnit_DEFAULT_" + std::string(RuleOfAction(action).nameInDefaultKey);
}

std::string_view UnitPurposeTable::NameOf(UnitAction action) {
    return RuleOfAction(action).name;
}

}  // namespace gh
