#include <utility>

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "engine/animation/Animation.h"
#include "features/exploration/ExploreDB.h"
#include "features/growth/HeroPowerUpTabStateInfo.h"
#include "features/growth/screens/GrowthSubTabPanel.h"
#include "features/growth/screens/HeroPowerupTabPanel.h"
#include "features/heroes/UnitScrollList.h"
#include "features/heroes/screens/HeroPubUIPopupState.h"
#include "features/parties/PartyDB.h"
#include "features/parties/PartySaving.h"
#include "features/tutorials/TutorialManager.h"
#include "lobby/VillageUnitManager.h"
#include "player/PlayerInfo.h"
#include "player/UserData.h"
#include "player/UserDataManager.h"
#include "ui/GameUI.h"

namespace gh {
namespace {

HeroPowerUpTabStateInfo& GrowthPreferences() {
    return *UserDataManager::CurrentUserData()->heroPowerUpTabState_info;
}

UnitScrollList::UNIT_SORT_TYPE GrowthOrder(bool byPowerUp, bool descending) {
    using enum UnitScrollList::UNIT_SORT_TYPE;
    if (byPowerUp) return descending ? POWERUP_LV_TYPE : POWERUP_LV_TYPE_REVERSE;
    return descending ? RATING_TYPE : RATING_TYPE_REVERSE;
}

void LeaveVillage(std::span<const HeroPubUIPopupState::Hero> heroes) {
    VillageUnitManager& village = PlayerInfo::villageUnit;
    for (const auto& hero : heroes) {
        if (hero && village.IsInVillageUnit(hero->id)) village.RemoveUnit(hero->id);
    }
    village.SendUnitSetting({}, false);
}

// Answers whether anybody left. One who only defends stays.
bool LeaveParties(std::span<const HeroPubUIPopupState::Hero> heroes, PartySet& parties) {
    bool hasChanged = false;
    for (const auto& hero : heroes) {
        if (!hero || !(hero->IsPartyMemberExcludeParty() || hero->IsPartyMemberExcludeWorldBossParty())) continue;
        parties.ExcludeUnitToAllParty(hero->id);
        hasChanged = true;
    }
    return hasChanged;
}

}  // namespace

GrowthSubTabPanel* HeroPubUIPopupState::GrowthTab() const {
    const auto* growth = dynamic_cast<HeroPowerupTabPanel*>(CurrentTabPanel());
    return growth ? growth->CurrentSubTabPanel() : nullptr;
}

// --- The controls above the list

void HeroPubUIPopupState::BuildGrowthControls() {
    bSkillPowerUpSwitchOn = true;
    ShowGrowthControls(false);
    Left().BindTap("06Sort/01", [this] { OnSortButtonAtPowerUpTab(); });
    Left().BindTap("05Slot_Number/Tab_ON", [this] { SaveUnitFilterStateAndUpdateTab(false); });
    Left().BindTap("05Slot_Number/Tab_OFF", [this] { SaveUnitFilterStateAndUpdateTab(true); });
    Left().BindTap("07SkillPowerUpSwitch/SwitchButton", [this] { OnSkillPowerUpUnitSwitchButton(); });
}

// The filter's face and the arrow come with the list that the sub tab asks for.
void HeroPubUIPopupState::ShowGrowthControls(bool shown) const {
    Left().SetActive("05Slot_Number", shown);
    Left().SetActive("05Slot_Number/Tab_ON", false);
    Left().SetActive("05Slot_Number/Tab_OFF", false);
    ActivePowerUpSortObj(shown);
    ActiveSkillPowerUpSwitchObj(false);
}

void HeroPubUIPopupState::ActiveSkillPowerUpSwitchObj(bool shown) const {
    Left().SetActive("07SkillPowerUpSwitch", shown);
}

void HeroPubUIPopupState::ActivePowerUpSortObj(bool shown) const {
    Left().SetActive("06Sort", shown);
}

bool HeroPubUIPopupState::TakesGrowthTaps() const {
    return GrowthTab() && !TutorialManager::IsTutorialPlaying();
}

// --- The filter

// Who can be chosen comes first, or alone if the player wishes so. A target that is kept can use up nearly everybody:
// there the rows keep their places once it is chosen.
void HeroPubUIPopupState::FilterForGrowth(Heroes& heroes) const {
    const GrowthSubTabPanel& tab = *GrowthTab();
    const Hero& target = tab.TargetUnit();
    const QFUnitInstance* chooser = tab.kind.keepsTarget && !tab.IsFilterOn() ? nullptr : target.get();
    const auto suits = [&](const Hero& hero) { return tab.IsCandidate(*hero, chooser, /*tellsWhy=*/false); };
    if (tab.IsFilterOn())
        std::erase_if(heroes.things, std::not_fn(suits));
    else
        std::ranges::stable_partition(heroes.things, [&](const Hero& hero) { return hero == target || suits(hero); });
}

void HeroPubUIPopupState::SetHeroFilterUI() const {
    const bool isOn = GrowthTab()->IsFilterOn();
    Left().SetActive("05Slot_Number", true);
    Left().SetActive("05Slot_Number/Tab_ON", isOn);
    Left().SetActive("05Slot_Number/Tab_OFF", !isOn);
}

void HeroPubUIPopupState::SaveUnitFilterStateAndUpdateTab(bool filterOn) const {
    if (!TakesGrowthTaps()) return;
    GrowthPreferences().SetbFilterOn(GrowthTab()->subTab, filterOn);
    UpdateOpenTab();
}

// --- The order

bool HeroPubUIPopupState::IsOrderingMaterials() const {
    return GrowthTab()->kind.keepsTarget && GrowthTab()->TargetUnit();
}

bool HeroPubUIPopupState::IsGrowthOrderDescending() const {
    if (GrowthTab()->kind.hasSwitch) return true;  // The order's button is not there.
    const HeroPowerUpTabStateInfo& saved = GrowthPreferences();
    const int32_t subTab = GrowthTab()->subTab;
    return IsOrderingMaterials() ? saved.GetbMaterialsDesc(subTab) : saved.GetbTargetDesc(subTab);
}

void HeroPubUIPopupState::SetUnitSort(Heroes& heroes) const {
    const bool descending = IsGrowthOrderDescending();
    UnitScrollList::SortUnitListFirstTarget_PowerUp(heroes, target_units,
                                                    GrowthOrder(GrowthTab()->kind.sortsByPowerUp, descending));
    ShowSortDirection(descending);
}

// Another choice is another list, unless it keeps the target.
void HeroPubUIPopupState::ScrollForGrowth() {
    const GrowthSubTabPanel& tab = *GrowthTab();
    const bool keepsTarget = tab.kind.keepsTarget, hasTarget = tab.TargetUnit() != nullptr;
    const std::pair choice{tab.subTab, hasTarget && !keepsTarget ? tab.TargetUnit()->id : 0};
    const bool isAnother = std::exchange(growthChoice, choice) != choice;
    RecordView& scroll = m_unitScrollList->scrollList();
    if (tab.IsFilterOn()) {
        scroll.SetScrollPosition2(
            growthScroll.Follow(keepsTarget, hasTarget, tab.IsMaterialExist(), scroll.ScrollPosition2()));
    } else if (isAnother) {
        scroll.SetScrollPosition2(0);
    }
}

void HeroPubUIPopupState::ShowSortDirection(bool descending) const {
    Left().SetTextById("06Sort/01/Text", GrowthTab()->kind.sortsByPowerUp ? "Common_PowerUp" : "Common_Quality");
    Left().SetActive("06Sort/01/Down", descending);
    Left().SetActive("06Sort/01/UP", !descending);
}

void HeroPubUIPopupState::OnSortButtonAtPowerUpTab() {
    auto& flourish = Left().Get<Animation>("06Sort");
    if (!TakesGrowthTaps() || flourish.IsPlaying()) return;
    flourish.Play("SortButtonAni06_On");

    const int32_t subTab = GrowthTab()->subTab;
    const bool descending = !IsGrowthOrderDescending();
    HeroPowerUpTabStateInfo& saved = GrowthPreferences();
    IsOrderingMaterials() ? saved.SetbMaterialsDesc(subTab, descending) : saved.SetbTargetDesc(subTab, descending);
    m_unitScrollList->scrollList().SetScrollPosition2(0);
    UpdateOpenTab();
}

// --- Powering a skill up, or taking that back. The button names the mode that it leads to.

void HeroPubUIPopupState::OnSkillPowerUpUnitSwitchButton() {
    if (!TakesGrowthTaps()) return;
    bSkillPowerUpSwitchOn = !bSkillPowerUpSwitchOn;
    Left().SetTextById("07SkillPowerUpSwitch/SwitchButton/Text",
                       bSkillPowerUpSwitchOn ? "SkillPowerupTapPanel_SkillPowerUpCancel" : "Common_Advance");
    GameUI::ToastPopupMessegeWithTextID(bSkillPowerUpSwitchOn ? "HeroPubUIPopupState_SkillPowerUpSwitchToast"
                                                              : "HeroPubUIPopupState_SkillPowerUpCancelSwitchToast");
    GrowthTab()->ToInitState();
}

// --- Freeing the materials

bool HeroPubUIPopupState::DestroyUnitExcludeParty(std::span<const Hero> units, std::function<void()> callbackAction,
                                                  std::function<void(bool)> callbackAction2, bool actionValue) {
    ExploreDB::Instance().exploreSet.SendDecksSettingRemoveUnits(units, {});
    LeaveVillage(units);
    if (!LeaveParties(units, PartyDB::Instance().partySet)) return true;

    SaveChangedParties([=](bool isSaved) {
        if (!isSaved) return Game::PopSubGameState(kId, false);
        if (callbackAction) callbackAction();
        if (callbackAction2) callbackAction2(actionValue);
    });
    return false;
}

}  // namespace gh
