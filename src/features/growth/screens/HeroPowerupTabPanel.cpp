#include "features/growth/screens/HeroPowerupTabPanel.h"

#include <algorithm>
#include <utility>

#include "app/Game.h"
#include "engine/controls/RadioButton.h"
#include "features/growth/HeroPowerUpTabStateInfo.h"
#include "features/growth/screens/MixRandomTapPanel.h"
#include "features/growth/screens/MixTabPanel.h"
#include "features/growth/screens/PowerupTabPanel.h"
#include "features/growth/screens/SealTabPanel.h"
#include "features/growth/screens/SkillEnhanceTapPanel.h"
#include "features/growth/screens/SkillPowerupTapPanel.h"
#include "features/growth/screens/TranscendTabPanel.h"
#include "features/heroes/UnitScrollList.h"
#include "features/heroes/screens/HeroPubUIPopupState.h"
#include "player/UserData.h"
#include "player/UserDataManager.h"
#include "ui/QFSound.h"

namespace gh {
namespace {

template <class Panel>
GrowthSubTabPanel& On(GameObject& object) {
    return object.GetOrAddComponent<Panel>();
}

struct SubTab {
    std::string_view name;  // Of its template.
    GrowthSubTabPanel& (*PanelOn)(GameObject&);
};

// From the top down, which gives them their numbers.
constexpr SubTab kSubTabs[] = {
    {"02Right_Powerup", On<PowerupTabPanel>},
    {"03Right_Mix", On<MixTabPanel>},
    {"04Right_Mix_Random", On<MixRandomTapPanel>},
    {"05Right_Transcend", On<TranscendTabPanel>},
    {"06Right_SkillPowerup", On<SkillPowerupTapPanel>},
    {"08Right_SkillSpecial", On<SkillEnhanceTapPanel>},
    {"07Right_Seal", On<SealTabPanel>},
};

constexpr Vector3 kPanelPlace{428, -108, -1};

std::string ButtonOf(int32_t subTab) {
    return Format("01Left_SubTab/0{0}", subTab);
}

}  // namespace

void HeroPowerupTabPanel::init(PopupState& owner) {
    AbstractTabPanel::init(owner);
    for (int32_t subTab = 1; subTab <= std::ssize(kSubTabs); ++subTab)
        BindTap(ButtonOf(subTab), [this, subTab] { OnSubTabButton(subTab); });
}

void HeroPowerupTabPanel::open() {
    AbstractTabPanel::open();
    UpdateSubTab(std::max(std::exchange(HeroPubUIPopupState::sub_tab_index, 0), 1));
}

void HeroPowerupTabPanel::update() {
    if (shown_) shown_->update();
}

void HeroPowerupTabPanel::hide() {
    if (shown_) shown_->hide();
    shown_ = nullptr;
    AbstractTabPanel::hide();
}

void HeroPowerupTabPanel::OnSubTabButton(int32_t subTab) {
    if (shown_ && shown_->subTab == subTab) return;
    auto& hall = Game::Popup<HeroPubUIPopupState>();
    if (UserDataManager::CurrentUserData()->heroPowerUpTabState_info->GetbFilterOn(subTab)) {
        hall.UnitList()->scrollList().SetScrollPosition2(0);
        hall.growthScroll.TargetScrollPos = hall.growthScroll.MaterialScrollPos = GrowthScrollMemory::kNone;
    }
    UpdateSubTab(subTab);
    QFSound::PlaySE(kClick);
}

void HeroPowerupTabPanel::UpdateSubTab(int32_t subTab) {
    if (subTab < 1 || subTab > std::ssize(kSubTabs) || (shown_ && shown_->subTab == subTab)) return;
    if (shown_) shown_->hide();
    Get<RadioButton>(ButtonOf(subTab)).SetValue(true);

    const SubTab& row = kSubTabs[subTab - 1];
    GrowthSubTabPanel& panel =
        row.PanelOn(PlaceTab(Format("Prefabs/ModelessPopupUIs/HeroPub/HeroPowerup/{0}", row.name), kPanelPlace));
    panel.subTab = subTab;
    shown_ = panel;
    if (!panel.parentTabPanel) panel.init(*this);
    panel.open();

    auto& hall = Game::Popup<HeroPubUIPopupState>();
    hall.UpdateTipText(panel.Tip());
    hall.ActiveSkillPowerUpSwitchObj(panel.kind.hasSwitch);
    hall.ActivePowerUpSortObj(!panel.kind.hasSwitch);
}

}  // namespace gh
