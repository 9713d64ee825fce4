#include "features/growth/screens/HeroPowerupTabPanel.h"

#include <utility>

#include "app/Game.h"
#include "features/growth/GrowthSubTab.h"
#include "features/heroes/screens/HeroPubUIPopupState.h"

namespace gh {

void HeroPowerupTabPanel::open() {
    AbstractTabPanel::open();
    const int32_t wish = std::exchange(HeroPubUIPopupState::sub_tab_index, 0);
    UpdateSubTab(wish != 0 ? wish : GrowthSubTab::kPowerUp);
}

void HeroPowerupTabPanel::update() {
    Game::Popup<HeroPubUIPopupState>().UpdateList(selectedSubTabIndex);
}

void HeroPowerupTabPanel::UpdateSubTab(int32_t subTab) {
    if (subTab < GrowthSubTab::kPowerUp || subTab > GrowthSubTab::kSeal) return;
    selectedSubTabIndex = subTab;
    OpenSubTab(subTab);
    update();

    const auto& hall = Game::Popup<HeroPubUIPopupState>();
    hall.UpdateTipText(HeroPubUIPopupState::TAB_PANEL_TYPE::POWERUP_PANEL, subTab);
    hall.ActiveSkillPowerUpSwitchObj(subTab == GrowthSubTab::kSkillPowerUp);
    hall.ActivePowerUpSortObj(subTab != GrowthSubTab::kSkillPowerUp);
}

}  // namespace gh
