#include "battle/squads/Battlefield.h"

#include "app/Game.h"
#include "battle/loop/Battle.h"
#include "battle/loop/BattleQueries.h"
#include "battle/preview/SkillPreviewPopupState.h"
#include "battle/squads/Required.h"

namespace gh::Battlefield {
namespace {

SkillPreviewPopupState& Preview() {
    return Game::Popup<SkillPreviewPopupState>();
}

}  // namespace

Battle& Running() {
    return Required(Battle::Instance(), "The battle");
}

bool IsIn(DUNGEON_CATEGORY category) {
    return Battle::Category() == category;
}

bool IsFirstWave() {
    const Battle* battle = Battle::Instance();
    return battle && battle->IsFirstWave();
}

SquadUse CurrentUse() {
    return Game::IsStackedSubGameState(SkillPreviewPopupState::kId) ? SquadUse::FOR_PREVIEW : SquadUse::FOR_BATTLE;
}

BattleSquad* Squad(SquadUse use, SquadSide side) {
    const bool heroes = side == SquadSide::HERO;
    if (use == SquadUse::FOR_PREVIEW) return heroes ? &Preview().HeroSquad() : &Preview().EnemySquad();
    Battle* battle = Battle::Instance();
    if (!battle) return nullptr;
    return heroes ? &battle->heroSquad : &battle->enemySquad;
}

QFUnitInstance* Unit(SquadUse use, int64_t unitId) {
    if (unitId == 0) return nullptr;
    if (use == SquadUse::FOR_PREVIEW) return Preview().GetPreviewUnit(unitId);
    Battle* battle = Battle::Instance();
    return battle ? battle->queries.GetBattleUnit(unitId) : nullptr;
}

BattleBundle& Bundle(SquadUse use) {
    return use == SquadUse::FOR_PREVIEW ? Preview().Bundle() : Running().bundle;
}

GameObject& PreviewRoot() {
    return *Preview().popupRootObject;
}

}  // namespace gh::Battlefield
