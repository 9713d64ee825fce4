#include "features/growth/screens/HeroPowerupTabPanel.h"

#include <utility>

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "engine/controls/RadioButton.h"
#include "features/growth/GrowthSubTab.h"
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
namespace growthtab {

using namespace GrowthSubTab;

template <class Panel>
GrowthSubTabPanel& On(GameObject& object) {
    return object.GetOrAddComponent<Panel>();
}

struct SubTab {
    std::string_view name;  // Of its template.
    GrowthSubTabPanel& (*PanelOn)(GameObject&);
};

// From the top down.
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

HeroPubUIPopupState& Hall() {
    return Game::Popup<HeroPubUIPopupState>();
}

}  // namespace growthtab
}  // namespace

// --- Its life

void HeroPowerupTabPanel::init(PopupState& owner) {
    AbstractTabPanel::init(owner);
    for (int32_t subTab = GrowthSubTab::kPowerUp; subTab <= GrowthSubTab::kSeal; ++subTab)
        BindTap(growthtab::ButtonOf(subTab), [this, subTab] { OnSubTabButton(subTab); });
}

void HeroPowerupTabPanel::open() {
    AbstractTabPanel::open();
    const int32_t wish = std::exchange(HeroPubUIPopupState::sub_tab_index, 0);
    UpdateSubTab(wish != 0 ? wish : GrowthSubTab::kPowerUp);
}

void HeroPowerupTabPanel::update() {
    if (GrowthSubTabPanel* panel = CurrentSubTabPanel()) panel->update();
}

void HeroPowerupTabPanel::hide() {
    if (GrowthSubTabPanel* panel = CurrentSubTabPanel()) panel->hide();
    selectedSubTabIndex = 0;
    AbstractTabPanel::hide();
}

void HeroPowerupTabPanel::destroy() {
    subTabPanelList = {};
    AbstractTabPanel::destroy();
}

// --- The sub tabs

void HeroPowerupTabPanel::OnSubTabButton(int32_t subTab) {
    if (subTab == selectedSubTabIndex) return;
    HeroPubUIPopupState& hall = growthtab::Hall();
    if (UserDataManager::CurrentUserData()->heroPowerUpTabState_info->GetbFilterOn(subTab)) {
        hall.UnitList()->scrollList().SetScrollPosition2(0);
        hall.growthScroll.TargetScrollPos = hall.growthScroll.MaterialScrollPos = GrowthScrollMemory::kNone;
    }
    UpdateSubTab(subTab);
    QFSound::PlaySE(kClick);
}

void HeroPowerupTabPanel::UpdateSubTab(int32_t subTab) {
    if (subTab < GrowthSubTab::kPowerUp || subTab > GrowthSubTab::kSeal) return;
    if (subTab == selectedSubTabIndex && subTab != GrowthSubTab::kSkillPowerUp) return;
    if (GrowthSubTabPanel* shown = CurrentSubTabPanel()) shown->hide();
    selectedSubTabIndex = subTab;
    Get<RadioButton>(growthtab::ButtonOf(subTab)).SetValue(true);
    OpenSubTab(subTab);

    const HeroPubUIPopupState& hall = growthtab::Hall();
    hall.UpdateTipText(HeroPubUIPopupState::TAB_PANEL_TYPE::POWERUP_PANEL, subTab);
    hall.ActiveSkillPowerUpSwitchObj(subTab == GrowthSubTab::kSkillPowerUp);
    hall.ActivePowerUpSortObj(subTab != GrowthSubTab::kSkillPowerUp);
}

void HeroPowerupTabPanel::OpenSubTab(int32_t subTab) {
    GrowthSubTabPanel* panel = PanelOf(subTab);
    (panel ? *panel : MakePanel(subTab)).open();
}

GrowthSubTabPanel* HeroPowerupTabPanel::PanelOf(int32_t subTab) const {
    return subTab > 0 ? subTabPanelList.at(subTab - 1).get() : nullptr;
}

GrowthSubTabPanel& HeroPowerupTabPanel::MakePanel(int32_t subTab) {
    const growthtab::SubTab& row = growthtab::kSubTabs[subTab - 1];
    GameObject& object =
        PlaceTab(Format("Prefabs/ModelessPopupUIs/HeroPub/HeroPowerup/{0}", row.name), growthtab::kPanelPlace);
    GrowthSubTabPanel& panel = row.PanelOn(object);
    subTabPanelList[subTab - 1] = panel;
    panel.init(*this);
    return panel;
}

// --- What the hall asks about the open one

std::shared_ptr<QFUnitInstance> HeroPowerupTabPanel::GetTargetUnit(int32_t subTab) const {
    const GrowthSubTabPanel* panel = subTab == selectedSubTabIndex ? CurrentSubTabPanel() : nullptr;
    return panel ? panel->TargetUnit() : nullptr;
}

bool HeroPowerupTabPanel::IsMaterialExist(int32_t subTab) const {
    const GrowthSubTabPanel* panel = subTab == selectedSubTabIndex ? CurrentSubTabPanel() : nullptr;
    return panel && panel->IsMaterialExist();
}

}  // namespace gh
