/*
 * Draws a replacement for each active skill found among the enemies of the current battle's waves,
 * then writes the replacements into the unit rows. Init does this in two passes over the same
 * enemies, with activeSkillSet carrying the draws from the first to the second.
 */
#include "features/worldboss/WorldBossActiveSkillSet.h"

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "battle/setup/BattleEnemy.h"
#include "battle/setup/BattleInfo.h"
#include "data/schema/GhRSC.h"
#include "data/schema/SkillRows.h"
#include "engine/base/Random.h"

namespace gh {
namespace {

void ForEachEnemy(const auto& visit) {
    for (const BattleEnemy& wave : BattleInfo::StageWaves()) {
        for (const BattleEnemyUnitInfo* place : wave.battleEnemyUnitInfoList) {
            if (place && place->Unit()) visit(place->Unit()->Row());
        }
    }
}

}  // namespace

void WorldBossActiveSkillSet::Init() {
    activeSkillSet.clear();
    ForEachEnemy([this](const Unit& enemy) {
        for (const int32_t skill : enemy.active_skill_id_list) Draw(skill);
    });
    // The visitor gets a const row, so the one to change is looked up again by its id. An enemy
    // who stands in several places is just rewritten with the same skills.
    ForEachEnemy([this](const Unit& enemy) { ChangeActiveSkill(*Game::RSC().unit->dic.Find(enemy.unit_rsc_id)); });
}

void WorldBossActiveSkillSet::Draw(int32_t skillId) {
    const ActiveSkillSet* row = Game::RSC().active_skill_set->dic.Find(skillId);
    // A skill drawn before keeps its first result, which is what makes all its owners agree. One
    // without a row gets no entry, and ChangeActiveSkill then adds nothing for it.
    if (!row || activeSkillSet.contains(skillId)) return;
    // An id of 0 means that there is no second alternative: with 11 and 0 the result is 11,
    // whatever the draw.
    const bool isSecond = Random::Int(0, 2) == 1 && row->active_skill2_rsc_id != 0;
    activeSkillSet[skillId] = isSecond ? row->active_skill2_rsc_id : row->active_skill1_rsc_id;
}

void WorldBossActiveSkillSet::ChangeActiveSkill(Unit& enemy) const {
    // The rows outlive this call, so the skills of an earlier draw must go before new ones are
    // added.
    enemy.ClearVariableActiveSkill();
    for (const int32_t skill : enemy.active_skill_id_list) {
        if (const auto other = activeSkillSet.find(skill); other != activeSkillSet.end())
            enemy.AddVariableActiveSkill(other->second);
    }
}

}  // namespace gh
