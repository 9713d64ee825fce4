/*
 * Turns the places of a wave into units for a battle. A slot stores only numbers, and GetEnemyUnit
 * builds a fresh unit from them on each call, either from the tables or by copying a hero.
 * FillInto does so place by place, dresses those that copy nobody, and writes units, positions and
 * summons into the battle's wave.
 */
#include "cheat/EnemyStage.h"

#include <algorithm>

#include "battle/hero/HeroOfKind.h"
#include "battle/hero/QFUnitInstance.h"
#include "battle/setup/BattleEnemy.h"
#include "battle/squads/SquadTypes.h"
#include "data/GeneralData.h"
#include "features/costumes/CostumeManager.h"
#include "features/heroes/UnitManager.h"
#include "net/replies/BattleEnemies.h"

namespace gh {

// --- A place

void EnemyStage::EnemySlot::SetUnit(const QFUnitInstance& hero) {
    level = hero.lv;
    rsc_id = hero.rsc_id;
    unit_id = hero.id;
}

std::shared_ptr<QFUnitInstance> EnemyStage::EnemySlot::GetEnemyUnit() const {
    if (unit_id > 0) return CopyOfHero();
    if (rsc_id == 0) return nullptr;
    const auto enemy = HeroOfKind(rsc_id, level);
    enemy->max_lv = GeneralData::GetGeneralData().unit_max_lv;
    return enemy;
}

// The gear is the hero's own, and goes on naming the hero as its wearer.
std::shared_ptr<QFUnitInstance> EnemyStage::EnemySlot::CopyOfHero() const {
    // Looked up anew each time, so the enemy follows the hero's growth since SetUnit, and the
    // slot's own level is not used here.
    const auto hero = UnitManager::GetUnit(unit_id, kAnyOwner);
    if (!hero || rsc_id == 0) return nullptr;
    const auto enemy = std::make_shared<QFUnitInstance>();
    enemy->SetRSC_ID(rsc_id);
    enemy->lv = hero->lv;
    enemy->max_lv = hero->max_lv;
    enemy->powerup_lv = hero->powerup_lv;
    enemy->quality_now = hero->quality_now;
    enemy->isAdvanced = hero->isAdvanced;
    enemy->equiped_weapon = hero->equiped_weapon;
    enemy->equiped_armor = hero->equiped_armor;
    enemy->equiped_accessory = hero->equiped_accessory;
    enemy->equiped_card = hero->equiped_card;
    enemy->equipedRuneList = hero->equipedRuneList;
    enemy->legendAwakenSkillList = hero->legendAwakenSkillList;
    enemy->costume = CostumeManager::GetCostumeInstanceByRscId(hero->CostumeRscId());
    enemy->UpdateAwakendSkill();
    return enemy;
}

// --- A wave

int32_t EnemyStage::EnemyWave::MemberCount() const {
    // Counts what is set, not what can be built: a copied hero who is gone still counts until the
    // place's rsc_id is cleared.
    return static_cast<int32_t>(std::ranges::count_if(slots, [](const EnemySlot& slot) { return slot.rsc_id != 0; }));
}

// As in a server's reply, an enemy's id is its place, negated.
void EnemyStage::EnemyWave::FillInto(BattleEnemy& wave) const {
    wave.Clear();
    wave.pet_id = 0;
    std::vector<std::shared_ptr<QFUnitInstance>> enemies;
    for (int32_t position = 1; position <= BattleEnemy::MaxEnemyCount; ++position) {
        const auto enemy = slots[position - 1].GetEnemyUnit();
        if (!enemy) continue;
        // Place 4 is slots[3] and gets the id -4. An empty place leaves a gap; the others do not
        // move up.
        enemy->id = -position;
        if (slots[position - 1].unit_id == 0) Dress(enemy, gear);
        wave.AddUnit(enemy);
        BattleEnemyUnitInfo& place = wave.AddBattleEnemyUnitInfo(enemy->id);
        place.pos = position;
        place.size = static_cast<int32_t>(UnitSize::NORMAL);
        enemies.push_back(enemy);
    }
    // Summons come in a second pass, when all the enemies are already in the wave.
    for (const auto& enemy : enemies) {
        if (enemy->GetSummonUnitCount() > 0) CommonPacket::AddSummonsOf(*enemy, wave);
    }
}

// --- The stage

bool EnemyStage::AddWave() {
    if (waves.size() >= kMostWaves) return false;
    // Growing the vector may move the waves, so pointers to a wave or its slots must be fetched
    // again afterwards.
    waves.emplace_back();
    return true;
}

}  // namespace gh
