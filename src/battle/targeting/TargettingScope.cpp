/*
 * Keeps one marker object and one noted bit for each place of both squads. Init fetches the
 * markers, the targeting notes places unless blocked, and TurnOn and TurnOff play or stop the
 * effects of the noted ones.
 */
#include "battle/targeting/TargettingScope.h"

#include "battle/squads/BattleSquad.h"
#include "core/UtilEffect.h"
#include "engine/scene/GameObject.h"

namespace gh {
namespace {

size_t MarkerOf(const BattleSquadSlot& slot) {
    const int place = slot.GetSlotCampBoardIndex();
    // With nine places to a squad, enemy place 4 gives marker 13. A -1 on that side would
    // otherwise give 8, a place of the heroes.
    if (place < 0) throw ArgumentError("A slot outside its squad has no marker");
    return place + (slot.IsHeroSide() ? 0 : BattleSquad::BATTLE_SQUAD_TOTAL);
}

}  // namespace

void TargettingScope::Init(BattleSquad& heroSquad, BattleSquad& enemySquad) {
    noted_.reset();
    for (size_t marker = 0; marker < kPlaces; ++marker) {
        const BattleSquad& squad = marker < BattleSquad::BATTLE_SQUAD_TOTAL ? heroSquad : enemySquad;
        markers_[marker] = Ref(squad.GetCamp(marker % BattleSquad::BATTLE_SQUAD_TOTAL))->Get("Target_Effect");
    }
}

void TargettingScope::Clear() {
    // Has to come before the reset, since it stops only the noted markers.
    TurnOff();
    bBlock = false;
    noted_.reset();
}

void TargettingScope::AddTargetScope(const BattleSquadSlot& slot) {
    if (!bBlock) noted_.set(MarkerOf(slot));
}

bool TargettingScope::IsNoted(const BattleSquadSlot& slot) const {
    return noted_[MarkerOf(slot)];
}

void TargettingScope::TurnOn(bool bPositiveValue) {
    for (size_t marker = 0; marker < kPlaces; ++marker) {
        if (noted_[marker]) Util::PlayTargetScopeEF(*markers_[marker], bPositiveValue);
    }
}

// It is also asked while the scene is taken down.
void TargettingScope::TurnOff() {
    for (size_t marker = 0; marker < kPlaces; ++marker) {
        // A marker may be gone by then, so it is tested before use.
        if (noted_[marker] && markers_[marker]) Util::StopTargetScopeEF(*markers_[marker]);
    }
}

}  // namespace gh
