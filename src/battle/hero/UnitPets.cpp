#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "battle/loop/Battle.h"
#include "battle/setup/BattleEnemy.h"
#include "features/heroes/UnitManager.h"
#include "features/parties/Party.h"
#include "features/pets/QFPetInstance.h"
#include "features/pets/QFPetManager.h"
#include "player/UserStat.h"

namespace gh {
namespace {

using PetOption = StatUtil::STAT_OPTION_TYPE;
using PetClass = QFPetEnum::PET_CLASS;
using PetElement = QFPetEnum::PET_ATTRIBUTE;

bool BelongsToPlayer(const QFUnitInstance& hero) {
    return hero.MyUnit() || (hero.id > 0 && UnitManager::IsExist(hero.id, UserStat::MyStat().Userid));
}

bool IsLentByFriend(const QFUnitInstance& hero) {
    const Battle* battle = Game::GameState == Game::BATTLE_STATE ? Battle::Instance() : nullptr;
    return battle && battle->BattleParty().friend_unitid == hero.id;
}

bool HasElement(const Unit& row) {
    return row.Attribute() >= Unit::AttributeType::FIRE && row.Attribute() <= Unit::AttributeType::DARK;
}

// The classes of the pets that serve a hero's class.
std::span<const PetClass> PetClassesFor(Unit::ClassType heroClass) {
    using enum PetClass;
    static constexpr PetClass kDefender[] = {ALL, DEFENCE, DEFENCE_SUPPORT, DEFENCE_ATTACK};
    static constexpr PetClass kAttacker[] = {ALL, ATTACK, ATTACK_SUPPROT, DEFENCE_ATTACK};
    static constexpr PetClass kSupporter[] = {ALL, SUPPORT, DEFENCE_SUPPORT, ATTACK_SUPPROT};
    static constexpr PetClass kClassless[] = {ALL, NONE};
    switch (heroClass) {
        case Unit::ClassType::DEFENDER: return kDefender;
        case Unit::ClassType::ATTACKER: return kAttacker;
        case Unit::ClassType::SUPPORTER: return kSupporter;
    }
    return kClassless;
}

// The option that raises the stat for heroes of this one's element only, or NONE.
PetOption ElementOptionOf(const QFUnitInstance& hero, PetOption stat) {
    if (stat != PetOption::ATTACK_PLUS || !HasElement(hero.Row())) return PetOption::NONE;
    return static_cast<PetOption>(static_cast<int32_t>(PetOption::FIRE_ATTACK_PLUS) + hero.Row().attribute - 1);
}

}  // namespace

const QFPetDB& QFUnitInstance::GetOwnPetDB() const {
    const QFPetManager& pets = Game::petManager();
    return BelongsToPlayer(*this) || IsLentByFriend(*this) ? pets.MyPetDB : pets.EnemyPetDB;
}

float QFUnitInstance::GetOwnPetAbilityPlus(StatUtil::STAT_OPTION_TYPE type) const {
    const Unit& row = Row();
    const auto element = static_cast<PetElement>(HasElement(row) ? row.attribute : 0);
    return static_cast<float>(GetOwnPetDB().SumOfAbilities(element, PetClassesFor(row.CLASS()), type));
}

float QFUnitInstance::GetOwnPetAbilityPer(int32_t baseValue, StatUtil::STAT_OPTION_TYPE type) const {
    const float percent = GetOwnPetAbilityPlus(type);
    return percent > 0 ? StatUtil::PercentOf(baseValue, percent) : 0;
}

const QFPetInstance* QFUnitInstance::GetPetPartyInfo() const {
    const Battle* battle = Battle::Instance();
    if (!battle) return nullptr;
    const QFPetManager& pets = Game::petManager();
    if (BelongsToPlayer(*this)) return pets.MyPetDB.GetQFPetInstanceById(battle->BattleParty().pet_id).get();
    return pets.EnemyPetDB.GetQFPetInstanceById(battle->CurrentBattleEnemy().pet_id).get();
}

float QFUnitInstance::GetPetPartyPlusValue(const QFPetInstance* pet, StatUtil::STAT_OPTION_TYPE type) {
    return pet ? pet->GetPetPartySkillValueByType(type) : 0;
}

float QFUnitInstance::GetPetPartyPerValue(const QFPetInstance* pet, int32_t baseValue,
                                          StatUtil::STAT_OPTION_TYPE type) {
    return StatUtil::PercentOf(baseValue, GetPetPartyPlusValue(pet, type));
}

float QFUnitInstance::GetPetOwn(StatUtil::STAT_OPTION_TYPE stat) const {
    float sum = GetOwnPetAbilityPlus(stat);
    if (const PetOption percent = StatUtil::PercentOptionOf(stat); percent != PetOption::NONE) {
        sum += GetOwnPetAbilityPer(StatUtil::BaseValueOf(*this, percent), percent);
    }
    if (const PetOption element = ElementOptionOf(*this, stat); element != PetOption::NONE)
        sum += GetOwnPetAbilityPlus(element);
    return sum;
}

float QFUnitInstance::GetPetParty(StatUtil::STAT_OPTION_TYPE stat) const {
    const QFPetInstance* pet = Game::GameState == Game::BATTLE_STATE ? GetPetPartyInfo() : nullptr;
    if (!pet) return 0;
    float sum = GetPetPartyPlusValue(pet, stat);
    if (const PetOption percent = StatUtil::PercentOptionOf(stat); percent != PetOption::NONE) {
        sum += GetPetPartyPerValue(pet, StatUtil::BaseValueOf(*this, percent), percent);
    }
    if (const PetOption element = ElementOptionOf(*this, stat); element != PetOption::NONE)
        sum += GetPetPartyPlusValue(pet, element);
    return sum;
}

}  // namespace gh
