#include "battle/buffs/ContinuousBuffSys.h"

#include <algorithm>

#include "battle/buffs/BuffInstance.h"
#include "battle/buffs/BuffSys.h"
#include "battle/buffs/BuffTraits.h"
#include "battle/loop/BattleQueries.h"
#include "battle/presentation/QFBattleDamage.h"
#include "battle/squads/BattleSquadSlot.h"

namespace gh {
namespace {

bool IsDue(const BuffInstance& buff) {
    const bool actsByTurns = BuffSys::IsContinuousBuff(buff.Row()) || BuffSys::IsContinuousBuffStyleBuff(buff.Row());
    return actsByTurns && buff.buffCycle.State == BuffCycle::CYCLE_STATE::FINISH;
}

// Answers whether it has acted. An earlier buff of the turn may have removed it.
bool ActOn(BattleSquadSlot* holder, BuffInstance& buff) {
    if (!holder || holder->STATUS() != BattleSquadSlot::STATUS_TYPE::ALIVE || !holder->buffDish.Holds(buff)) {
        return false;
    }
    holder->buffDish.Fire(buff);
    const int32_t pattern = PatternOf(buff);
    if (pattern == SkillPatternInfo::TIME_BOMB || pattern == SkillPatternInfo::RUNE_BOSS_LAST_ATTACK) {
        holder->effects.StopBuffCondition(buff.Row());
    }
    return true;
}

}  // namespace

void ContinuousBuffSys::Reset() {
    state = STATE::STOP;
    Clear();
}

void ContinuousBuffSys::Finish() {
    state = STATE::FINISH;
    Clear();
}

void ContinuousBuffSys::Clear() {
    unit_id = 0;
    buffQ.clear();
}

BattleSquadSlot* ContinuousBuffSys::Slot() const {
    return BattleQueries::SearchSlotOnBattlefield(unit_id);
}

void ContinuousBuffSys::Init() {
    buffQ.reserve(BuffDish::BUFF_ICON_LIMITED);
    Finish();
}

void ContinuousBuffSys::SetContinuousBuff(BattleSquadSlot& slot) {
    Clear();
    if (slot.IsExistLivingUnit()) {
        for (const auto& buff : slot.buffDish.buffs) {
            if (IsDue(*buff)) buffQ.push_back(buff);
        }
    }
    if (!buffQ.empty()) unit_id = slot.unit_id;
    state = buffQ.empty() ? STATE::FINISH : STATE::GO;
}

// The death of a star comes last, because it takes the other buffs with it.
void ContinuousBuffSys::AffectContinuousBuff() {
    state = STATE::PLAYING;
    auto due = buffQ;
    buffQ.clear();
    std::ranges::stable_partition(due,
                                  [](const auto& buff) { return PatternOf(*buff) != SkillPatternInfo::DEATH_OF_STAR; });

    BattleSquadSlot* holder = Slot();
    bool hasActed = false;
    for (const auto& buff : due) {
        hasActed |= ActOn(holder, *buff);
        buff->buffCycle.Reset();
        buff->buffCycle.Go();
    }
    if (hasActed) holder->PlayNumbers();
}

bool ContinuousBuffSys::IsFinishAffect() const {
    const BattleSquadSlot* holder = Slot();
    const QFBattleDamage* display = holder ? holder->BattleDamage() : nullptr;
    return !display || !display->IsStarted();
}

}  // namespace gh
