/*
 * Refreshes the village's mark for waiting secret dungeons and, if the world map popup is open,
 * the button there.
 */
#include "features/secret/SecretDungeonMarks.h"

#include "app/Game.h"
#include "features/stages/screens/buttons/UISecretDungeon.h"
#include "lobby/VillageNotificationMarkCenter.h"
#include "lobby/VillageRules.h"

namespace gh {

void SecretDungeonMarks::Renew() {
    // Outside the play state nothing is touched.
    if (Game::GameState != Game::PLAY_STATE) return;
    VillageNotificationMarkCenter::Instance().SetMarkByType(
        VillageNotificationMarkCenter::NotificationType::SecretDungeon, VillageRules::WaitingSecretDungeons());
    if (!Game::IsStackedSubGameState(Game::WORLD_MAP_UI_POPUP_STATE)) return;
    // The button may not exist even while the popup is stacked.
    if (auto* button = UIDungeon::Of<UISecretDungeon>(DUNGEON_CATEGORY::SECRET)) button->UpdateAssetKey();
}

}  // namespace gh
