/*
 * Shows the enemies of a wave as icons in numbered places. Show empties places 1 to 9 first, then
 * ShowEnemy fills the one named by each enemy's pos, so an empty span just clears them. A tap goes
 * to OnUnitInfo, which picks the popup.
 */
#include "features/parties/EnemyIcons.h"

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "data/schema/DungeonRows.h"
#include "engine/controls/Button.h"
#include "features/heroes/UnitIcon.h"
#include "features/heroes/screens/UnitInfoPopupState.h"
#include "features/parties/SimplePartySlot.h"
#include "features/tower/screens/UnitBossInfoPopupState.h"

namespace gh {

namespace {
const TemplateComponent<EnemyIcons> registered("EnemyIcons");
}

void EnemyIcons::Show(std::span<const WaveUnit> enemies) {
    for (int32_t position = 1; position <= 9; ++position) {
        const std::string place = std::to_string(position);
        Get<UnitIcon>(place).ReleaseObject();
        Get<UnitIcon>(place).Clear();
        // Otherwise a place left empty by the new wave would still open the old enemy.
        Get<Button>(place).onInput.Clear();
    }
    for (const WaveUnit& enemy : enemies) ShowEnemy(enemy);
}

void EnemyIcons::ShowEnemy(const WaveUnit& enemy) {
    const std::string place = std::to_string(enemy.pos);
    const auto hero = SimplePartySlot::Of(enemy).GetUnitInfo();
    // An enemy without a hero, or whose pos has no place on the object, is skipped.
    if (!hero || !Object().FindOptional(place)) return;
    auto& icon = Get<UnitIcon>(place);
    const Vector2 size = Get<Button>(place).Size();
    icon.SetUnit(hero);
    icon.MarkUnitLv(false);
    icon.MarkCard(false);
    icon.SetSize(size.x, size.y);
    icon.SetInverse(true);
    // The handler shares ownership of the hero, so a tap works after the WaveUnit is gone.
    BindTap(place, [hero] { OnUnitInfo(hero); });
}

void EnemyIcons::OnUnitInfo(const std::shared_ptr<QFUnitInstance>& enemy) {
    const bool isBoss = Game::IsStackedSubGameState(Game::TOWER_OF_TREASURE_UI_POPUP_STATE) &&
                        enemy->AwakenedSkillCount() > UnitBossInfoPopupState::awakendSkillCount;
    isBoss ? UnitBossInfoPopupState::OnOpen(enemy)
           : UnitInfoPopupState::OpenPopupAwakenOpen(enemy, PopupState::PopupPosition::LEFT);
}

}  // namespace gh
