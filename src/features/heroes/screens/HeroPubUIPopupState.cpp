#include "features/heroes/screens/HeroPubUIPopupState.h"

#include <algorithm>
#include <utility>

#include "app/AtLogout.h"
#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "battle/presentation/UnitActor.h"
#include "engine/controls/RadioButton.h"
#include "engine/controls/ScrollList.h"
#include "features/cards/QFCardInstance.h"
#include "features/cards/screens/CardTabPanel.h"
#include "features/costumes/CostumeManager.h"
#include "features/costumes/screens/CostumeTapPanel.h"
#include "features/equipment/screens/EquipmentTabPanel.h"
#include "features/exploration/ExploreDB.h"
#include "features/growth/HeroPowerUpTabStateInfo.h"
#include "features/growth/screens/HeroPowerupTabPanel.h"
#include "features/guides/screens/HelpPopupState.h"
#include "features/heroes/UnitDB.h"
#include "features/heroes/UnitManager.h"
#include "features/heroes/UnitScrollList.h"
#include "features/heroes/screens/HeroInfoTabPanel.h"
#include "features/heroes/screens/HeroManageTabPanel.h"
#include "features/heroes/screens/ShownSubTab.h"
#include "features/items/ItemDB.h"
#include "features/parties/PartyDB.h"
#include "features/parties/requests/QFReqPartyList.h"
#include "features/social/QFSocial.h"
#include "features/tutorials/TutorialManager.h"
#include "lobby/GameUIResourceBar.h"
#include "lobby/screens/VillageUnitTapPanel.h"
#include "net/QFNetwork.h"
#include "player/PlayerInfo.h"
#include "player/UserData.h"
#include "player/UserDataManager.h"
#include "player/UserStat.h"
#include "ui/GameUI.h"
#include "ui/QFSound.h"
#include "ui/widgets/SortDropDown.h"

namespace gh {
namespace {

const PopupClass<HeroPubUIPopupState> registered("Popup_HeroPubUI", kFullScreen);

namespace hall {

using Tab = HeroPubUIPopupState::TAB_PANEL_TYPE;

const AtLogout reset(HeroPubUIPopupState::top_tab_index, HeroPubUIPopupState::sub_tab_index);

constexpr std::string_view kTips = "HeroPubUI/05Left/03InfoBox/Info_TEXT";

struct TabRow {
    Tab tab;
    std::string_view object;
    AbstractTabPanel& (*PanelOn)(GameObject&);
};

constexpr TabRow kTabs[] = {
    {Tab::TEAM_PANEL, "HeroPubUI/07Middle_HeroLeader", AbstractTabPanel::On<VillageUnitTapPanel>},
    {Tab::HERO_PANEL, "HeroPubUI/03Middle_HeroManage", AbstractTabPanel::On<HeroManageTabPanel>},
    {Tab::POWERUP_PANEL, "HeroPubUI/04Middle_HeroPowerup", AbstractTabPanel::On<HeroPowerupTabPanel>},
    {Tab::COSTUME_PANEL, "HeroPubUI/06Middle_CostumeManage", AbstractTabPanel::On<CostumeTapPanel>},
};

std::string ButtonOf(Tab tab) {
    return Format("HeroPubUI/01Top/02TopMenu/TopMenu0{0}", static_cast<int>(tab));
}

// A wish for a tab waits for an opening at home.
Tab TakeFirstTab() {
    const int32_t wish = QFSocial::isHome ? std::exchange(HeroPubUIPopupState::top_tab_index, 0) : 0;
    return wish != 0 ? static_cast<Tab>(wish) : Tab::HERO_PANEL;
}

bool IsChoosingEquipmentToGiveUp() {
    using enum EquipmentTabPanel::EquipmentTabState;
    const auto* equipment = ShownSubTab<EquipmentTabPanel>();
    return equipment && (equipment->state == Sell || equipment->state == Extraction);
}

bool Shows(const AbstractTabPanel& panel, std::string_view child) {
    const GameObject* object = panel.Object().FindOptional(child);
    return object && object->ActiveInHierarchy();
}

bool WearsWornCard(const UnitManager::Hero& hero) {
    return hero->equiped_card && hero->equiped_card->IsNeedRepair();
}

}  // namespace hall
}  // namespace

// --- Opening

void HeroPubUIPopupState::OpenPopup(std::span<const Hero> listedFirst) {
    std::ranges::copy(listedFirst, std::back_inserter(Game::Popup<HeroPubUIPopupState>().target_units));
    Game::PushSubGameState(kId);
}

void HeroPubUIPopupState::Init(GameObject* pooledRoot) {
    if (auto* tips = ObjectPart(pooledRoot).Find<ScrollList>(hall::kTips)) tips->SetEnabled(false);
}

// The texts that never change stand in the template.
void HeroPubUIPopupState::SetUIText() {
    Left().SetTextById("07SkillPowerUpSwitch/SwitchButton/Text", "SkillPowerupTapPanel_SkillPowerUpCancel");
}

void HeroPubUIPopupState::Start() {
    selectedTabIndex = TAB_PANEL_TYPE::NONE;
    bNeedRepairGuide = false;
    BuildList();
    BuildTabs();
    BuildGrowthControls();
    BindTap("HeroPubUI/01Top/Close_Button", &HeroPubUIPopupState::OnCloseButton);
    Get<ScrollList>(hall::kTips).Clear(RemovedRow::Destroy);
    HelpPopupState::SetHelpBtn(RootObj(), "HeroPubUI/02Middle_TeamManage/HelpButton", HelpMenu::BattleRule_AttackGauge);
    ExploreDB::Instance().exploreSet.IsbRefresh = true;

    Observe(PartyDB::Instance());
    const bool awaitsParties = PartyDB::Instance().IsbNeedUpdate(PartyDB::SubDB::Base);
    if (awaitsParties) QFNetwork::RequestPacketByUnLock<QFReqPartyList>();
    m_unitScrollList->scrollList().SetIsScrollable(!awaitsParties);
}

void HeroPubUIPopupState::BuildTabs() {
    for (size_t index = 0; index < tabPanelList.size(); ++index) {
        const hall::TabRow& row = hall::kTabs[index];
        BindTap(hall::ButtonOf(row.tab), [this, tab = row.tab] { OnTabButton(tab); });
        AbstractTabPanel& panel = row.PanelOn(Get(row.object));
        tabPanelList[index] = panel;
        panel.init(*this);
        panel.Object().SetActive(false);
    }
    Get<RadioButton>(hall::ButtonOf(TAB_PANEL_TYPE::TEAM_PANEL))
        .SetControlIsEnabled(PartyDB::Instance().IsbExist(PartyDB::SubDB::Base));
    SetActive("HeroPubUI/01Top/02TopMenu", QFSocial::isHome);
    BlockMenus("");
}

void HeroPubUIPopupState::OnTop() {
    Get<ScrollList>(hall::kTips).SetEnabled(true);
    if (QFSocial::isHome && m_unitScrollList->Count() != UnitManager::UnitCount(UserStat::MyStat().Userid))
        bNeedRefleshUnitList = true;
    UpdateListState();
    ReturnToScrollPosition();

    if (CurrentTabPanel()) {
        UpdateOpenTab();
    } else {
        const TAB_PANEL_TYPE first = hall::TakeFirstTab();
        if (first == TAB_PANEL_TYPE::HERO_PANEL) TapDefaultIcon();
        UpdateTab(first);
    }
    ShowBarsOfTab();
    SetCostumeNewMark();
}

// In a tutorial the goods bar looks as in the village.
void HeroPubUIPopupState::ShowBarsOfTab() {
    bars = ScreenBars{};
    if (!PlayerInfo::isTutorial() && !TutorialManager::IsTutorialPlaying())
        bars = {.frame = true, .titleKey = "HeroPubUIPopupState_HeroManagement"};
    if (selectedTabIndex == TAB_PANEL_TYPE::COSTUME_PANEL) bars->points = {GameUI::SetVisibleCostumePointUI};
    if (ShownSubTab<CardTabPanel>()) {
        bars->energy = false;
        bars->points = {GameUI::SetVisibleCardCore, GameUI::SetVisibleCardRepairKit};
    }
    ShowBars();
}

// --- The tabs

ObjectPart HeroPubUIPopupState::Left() const {
    return ObjectPart(Find("HeroPubUI/05Left"));
}

AbstractTabPanel* HeroPubUIPopupState::GetTabPanelByIndex(TAB_PANEL_TYPE tab) const {
    const size_t index = static_cast<size_t>(tab) - 1;
    return index < tabPanelList.size() ? tabPanelList[index].get() : nullptr;
}

HeroManageTabPanel* HeroPubUIPopupState::HeroTab() const {
    return dynamic_cast<HeroManageTabPanel*>(CurrentTabPanel());
}

void HeroPubUIPopupState::UpdateOpenTab() const {
    if (AbstractTabPanel* panel = CurrentTabPanel()) panel->update();
}

void HeroPubUIPopupState::OnTabButton(TAB_PANEL_TYPE tab) {
    if (tab == selectedTabIndex) return;
    UpdateSortButton();
    QFSound::PlaySE(kClick);
    UpdateTab(tab);
}

void HeroPubUIPopupState::UpdateTab(TAB_PANEL_TYPE tab) {
    AbstractTabPanel* panel = GetTabPanelByIndex(tab);
    if (!panel || tab == selectedTabIndex) return;
    if (AbstractTabPanel* shown = CurrentTabPanel()) shown->hide();
    selectedTabIndex = tab;
    Get<RadioButton>(hall::ButtonOf(tab)).SetValue(true);
    ShowListControls();  // First, as a growth sub tab may ask for others.
    panel->open();
    if (tab == TAB_PANEL_TYPE::HERO_PANEL && QFSocial::isHome) RemindOfWornCards();
    SetTopTabFlags();
    ShowBarsOfTab();
}

void HeroPubUIPopupState::ShowListControls() const {
    using enum TAB_PANEL_TYPE;
    const bool showsCount = selectedTabIndex == TEAM_PANEL || selectedTabIndex == HERO_PANEL;
    Left().SetActive("01Slot_Number", showsCount);
    Left().SetActive("02Sort", showsCount);
    Left().SetActive("08CostumeList", selectedTabIndex == COSTUME_PANEL);
    ShowGrowthControls(selectedTabIndex == POWERUP_PANEL);
}

void HeroPubUIPopupState::SetTopTabFlags() const {
    SetActive(hall::ButtonOf(TAB_PANEL_TYPE::TEAM_PANEL) + "/Flag_NEW", false);
    SetActive(hall::ButtonOf(TAB_PANEL_TYPE::HERO_PANEL) + "/Flag_NEW", !UnitDB::Instance().newUnitSet.empty());
    SetActive(hall::ButtonOf(TAB_PANEL_TYPE::POWERUP_PANEL) + "/Flag_NEW", false);
}

void HeroPubUIPopupState::SetCostumeNewMark() const {
    SetActive(hall::ButtonOf(TAB_PANEL_TYPE::COSTUME_PANEL) + "/Flag_NEW",
              Game::costumeManager().IsTabNewMarkByCostumeList());
}

void HeroPubUIPopupState::RemindOfWornCards() {
    const auto* heroes = UnitManager::GetUnitDic(UserStat::MyStat().Userid);
    if (bNeedRepairGuide || !heroes) return;
    for (const UnitManager::Hero& hero : heroes->Values()) {
        if (!hall::WearsWornCard(hero)) continue;
        bNeedRepairGuide = true;
        return GameUI::ToastPopupMessege(
            LocalizedText::Get("HeroPubUIPopupState_NeedRepairCardUnit", hero->Row().field_name));
    }
}

void HeroPubUIPopupState::ActiveBG(MENU_BG_TYPE type, bool shown) const {
    constexpr std::string_view kBackgrounds[] = {"HeroPubUI/00BG/Frame", "HeroPubUI/00BG/Equipment_Frame",
                                                 "HeroPubUI/00BG/SellEquipment_Frame"};
    SetActive(kBackgrounds[static_cast<int>(type)], shown);
}

void HeroPubUIPopupState::ShowOnlyBG(MENU_BG_TYPE type) const {
    using enum MENU_BG_TYPE;
    for (const MENU_BG_TYPE each : {SKILL_INFO, EQUIP, EQUIP_SELL}) ActiveBG(each, each == type);
}

void HeroPubUIPopupState::BlockMenus(std::string_view reason) const {
    CoverFor("HeroPubUI/01Top/02TopMenu/TopMenuBlock", reason);
    const std::string_view busy = IsEquipAndSaleModeOn() ? reason : "";
    Left().CloseFor("01Slot_Number/Frame", busy);
    Left().Get<SortDropDown>("02Sort").CloseChoices(busy);
    CloseFor("HeroPubUI/01Top/Close_Button", hall::IsChoosingEquipmentToGiveUp() ? reason : "");
}

// --- What the hero tab is doing

bool HeroPubUIPopupState::IsMiniPopupOn() const {
    return HeroTab() && HeroTab()->IsMiniPopupOn();
}

bool HeroPubUIPopupState::IsEquipAndSaleModeOn() const {
    const auto* equipment = ShownSubTab<EquipmentTabPanel>();
    return hall::IsChoosingEquipmentToGiveUp() || (equipment && hall::Shows(*equipment, "08BT_JewelSelect"));
}

void HeroPubUIPopupState::ComputeEquipTapFilterMode() const {
    auto* equipment = ShownSubTab<EquipmentTabPanel>();
    if (equipment && equipment->state == EquipmentTabPanel::EquipmentTabState::Normal &&
        hall::Shows(*equipment, "03EquipFilter"))
        equipment->UpdateItemList();
}

// --- While it is open

void HeroPubUIPopupState::GameLoop() {
    if (selectedTabIndex == TAB_PANEL_TYPE::HERO_PANEL || selectedTabIndex == TAB_PANEL_TYPE::COSTUME_PANEL)
        CurrentTabPanel()->GameLoop();
}

void HeroPubUIPopupState::UpdatePartyDB() {
    if (!m_unitScrollList) return;
    Get<RadioButton>(hall::ButtonOf(TAB_PANEL_TYPE::TEAM_PANEL)).SetControlIsEnabled(true);
    m_unitScrollList->scrollList().SetIsScrollable(true);
    UpdateList();
    KeepTabInCharge();
}

// --- Closing

void HeroPubUIPopupState::OnCloseButton() {
    if (hall::IsChoosingEquipmentToGiveUp()) return;
    Close(false);
}

void HeroPubUIPopupState::OnPressBackKey() {
    if (EquipmentTabPanel::extractionAni) return;
    if (hall::IsChoosingEquipmentToGiveUp()) return GameUI::ToastPopupMessegeWithTextID("GearTabPanel_FinishFirst");
    if (auto* info = ShownSubTab<HeroInfoTabPanel>(); info && info->IsbActiveModelView()) return info->CloseModelView();
    PopupState::OnPressBackKey();
}

void HeroPubUIPopupState::End() {
    UnitActor::RefreshAurora();
    tabPanelList = {};
    selectedTabIndex = TAB_PANEL_TYPE::NONE;
    EndList();
    Init(RootObj());
    bSkillPowerUpSwitchOn = true;
    callbackAction = nullptr;
    if (const auto account = UserDataManager::CurrentUserData()) account->heroPowerUpTabState_info->Save();
    ItemDB::Instance().Save_NewItemRoutine();
}

}  // namespace gh
