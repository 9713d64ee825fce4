/*
 * Opens the information popup for a boss by building a temporary hero from his unit id, the form
 * in which the popup takes its subject.
 */
#include "features/worldboss/screens/BossRaidInfoUIPopupState.h"

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "features/worldboss/BossRaidItem.h"

namespace gh {
namespace {

const PopupClass<BossRaidInfoUIPopupState> registered("Popup_BossInfoUI");

}  // namespace

void BossRaidInfoUIPopupState::OnOpen(const BossRaidItem& boss) {
    const auto hero = std::make_shared<QFUnitInstance>();
    hero->SetRSC_ID(boss.RSC_ID());
    // An id without a unit row opens nothing.
    if (hero->RSC()) Game::Push<BossRaidInfoUIPopupState>({hero});
}

}  // namespace gh
