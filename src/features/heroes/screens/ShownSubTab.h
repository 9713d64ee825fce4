#pragma once

#include "app/Game.h"
#include "features/heroes/screens/HeroManageTabPanel.h"
#include "features/heroes/screens/HeroPubUIPopupState.h"

namespace gh {

// The sub-tab of this class, while the hero hall is open and shows it; otherwise none.
template <class Tab>
Tab* ShownSubTab() {
    if (!Game::IsStackedSubGameState(HeroPubUIPopupState::kId)) return nullptr;
    const auto* heroTab = dynamic_cast<HeroManageTabPanel*>(Game::Popup<HeroPubUIPopupState>().CurrentTabPanel());
    return heroTab ? dynamic_cast<Tab*>(heroTab->CurrentSubTabPanel()) : nullptr;
}

}  // namespace gh
