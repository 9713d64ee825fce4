#pragma once

#include "data/schema/HeroRows.h"
#include "data/schema/SkillRows.h"

// The awakened skills that a squad hands to its units before it fights. These only fill the units' lists; the set-up
// of the awakened skills puts them in force.
namespace gh {

class BattleSquad;
class QFUnitInstance;

// A team skill goes to its owner's squad mates: to all, or to those of one attribute.
class TeamBuffControl {
public:
    static void Set(const BattleSquad& squad);
    static void Clear(const BattleSquad& squad);
    static bool IsCheckRange(AwakenedSkill::RANGE_TYPE range, Unit::AttributeType attribute);
};

// Whoever has healing by turns gets the skill that does it.
class CommonBuffControl {
public:
    enum CommonBuffAwakenedSkill { TURN_HEAL = 3414393 };

    static void Set(const BattleSquad& squad);
    static void Clear(const BattleSquad& squad);
    static void InsertBuff(QFUnitInstance& hero);
};

// The relation skill of the squad's pet.
class PetBuffControl {
public:
    static void Set(const BattleSquad& squad);  // Unless it is aimed at the opponents.
    static void Clear(const BattleSquad& squad);
    static bool AddOpponentBuff(const BattleSquad& squad);  // Whether it is.
};

}  // namespace gh
