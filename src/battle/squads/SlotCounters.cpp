#include "battle/squads/SlotCounters.h"

#include "battle/loop/Battle.h"
#include "battle/presentation/BattleBundle.h"
#include "battle/presentation/BonusMobCounter.h"
#include "battle/presentation/SkillCounter.h"
#include "battle/setup/BattleEnemy.h"
#include "battle/squads/BattleSquadSlot.h"
#include "battle/squads/Battlefield.h"
#include "data/schema/SkillRows.h"

namespace gh {
namespace {

SkillCounter::TYPE SkillCounterOf(int32_t unitRscId) {
    constexpr int32_t worldboss_summon_fire_id = 90132246, worldboss_summon_wood_id = 90313051;
    constexpr int32_t advance_boss_summon_prism_id_1 = 120574401, advance_boss_summon_prism_id_2 = 121574401,
                      advance_boss_summon_prism_id_3 = 122574401;
    switch (unitRscId) {
        case worldboss_summon_fire_id:
        case advance_boss_summon_prism_id_1:
        case advance_boss_summon_prism_id_2:
        case advance_boss_summon_prism_id_3: return SkillCounter::TYPE::BOMB;
        case worldboss_summon_wood_id: return SkillCounter::TYPE::POTION;
        default: return SkillCounter::TYPE::NONE;
    }
}

// The skill that it is summoned for has the longest way to go.
const ActiveSkill* CountedSkillOf(const BattleSquadSlot& slot) {
    for (int index = 0; index < slot.SkillCount(); ++index) {
        if (slot.SkillAt(index).init_coolval == -1) return &slot.SkillAt(index);
    }
    return nullptr;
}

template <class Counter>
Counter* HangOnBar(GameObject* object, const BattleSquadSlot& slot) {
    if (!object) return nullptr;
    object->SetParent(slot.bar.bsuiObject);
    object->localPosition = {};
    return object->GetComponent<Counter>();
}

}  // namespace

BonusMobCounter* SlotCounters::BMUI() const {
    return bonusCounter_;
}

void SlotCounters::SetBonusMobUI() {
    if (slot_.IsHeroSide() || !slot_.UA() || !slot_.bar.bsuiObject) return;
    const auto* enemy = Battlefield::Running().CurrentBattleEnemy().SearchBattleEnemyUnit_ByUnitID(slot_.unit_id);
    if (!enemy || enemy->bonus_type != BattleEnemyUnitInfo::Bonus_Type::BONUS_MOB || enemy->bonus_num == 0) return;
    if (!bonusCounter_) bonusCounter_ = HangOnBar<BonusMobCounter>(slot_.Bundle().PickBMUI(), slot_);
    if (bonusCounter_) bonusCounter_->InitCounter(enemy->bonus_num);
}

void SlotCounters::UnsetBonusMobUI() {
    if (bonusCounter_) slot_.Bundle().ReturnBMUI(std::exchange(bonusCounter_, nullptr)->Object());
}

void SlotCounters::ReduceBonusMobCount() {
    if (bonusCounter_) bonusCounter_->ReduceCounter();
}

void SlotCounters::SetSkillCounterUI() {
    const SkillCounter::TYPE type = SkillCounterOf(slot_.rsc_id);
    if (slot_.IsHeroSide() || type == SkillCounter::TYPE::NONE || !slot_.bar.bsuiObject) return;
    const ActiveSkill* skill = CountedSkillOf(slot_);
    if (!skill) return;
    if (!skillCounter_) skillCounter_ = HangOnBar<SkillCounter>(slot_.Bundle().PickBCUI(), slot_);
    if (skillCounter_) skillCounter_->Init(*skill, type);
}

void SlotCounters::UnsetSkillCounterUI() {
    if (skillCounter_) slot_.Bundle().ReturnBCUI(std::exchange(skillCounter_, nullptr)->Object());
}

void SlotCounters::SkillCounterUIPass(const ActiveSkill* skill, int32_t remainingTurns) {
    if (skillCounter_) skillCounter_->pass(skill, remainingTurns);
}

void SlotCounters::SkillCounterUIReset() {
    if (skillCounter_) skillCounter_->Reset();
}

}  // namespace gh
