#include "features/items/screens/ItemMiniPopup.h"

#include <typeinfo>
#include <utility>

#include "battle/hero/QFUnitInstance.h"
#include "engine/controls/Toggle.h"
#include "features/equipment/EquipmentSys.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/equipment/screens/EquipmentTabPanel.h"
#include "features/heroes/screens/HeroManageTabPanel.h"
#include "features/items/ItemIcon.h"
#include "features/jewels/QFJewelInstance.h"
#include "player/GoodsRows.h"
#include "player/PlayerInfo.h"
#include "ui/QFSound.h"

namespace gh {
namespace {

const TemplateComponent<ItemMiniPopup> registered("ItemMiniPopup");

using State = ItemMiniPopup::ItemPopupState;

constexpr std::string_view kSettingSwitch = "Setting_Button", kAddedSwitch = "SpecialOption_Button",
                           kAnalysisSwitch = "Analysis_Button";

bool IsSame(const QFElementSO* one, const QFElementSO* other) {
    if (!one || !other) return one == other;
    return typeid(*one) == typeid(*other) && one->id == other->id && one->user_id == other->user_id;
}

bool IsOfJewel(State state) {
    using enum State;
    return state == Jewel_Base || state == Jewel_Analisys;
}

bool IsOfSettings(State state) {
    using enum State;
    return state == Equipment_SettingOn_Base || state == Equipment_SettingOn_Analisys ||
           state == Equipment_SettingOn_Effective;
}

}  // namespace

void ItemMiniPopup::Awake() {
    m_fitUnitPopup = Find<FitUnitsPopup>("FitUnits");
    m_analysisUnitPopup = Object().FindOptional<AnalysisUnitPopup>("Analysis");

    BindTap("ButtonClose", &ItemMiniPopup::OnCloseButton);
    BindClick("SettingBT_Group/Lock_Btn", &ItemMiniPopup::OnLockButton);
    BindClick("SettingBT_Group/Unlock_Btn", &ItemMiniPopup::OnLockButton);
    BindClick("SettingBT_Group/Effective_Btn",
              [this] { SwitchState(Equipment_SettingOn_Effective, Equipment_SettingOn_Base); });
    BindClick("SettingBT_Group/AnalysisEquip_Btn",
              [this] { SwitchState(Equipment_SettingOn_Analisys, Equipment_SettingOn_Base); });
    for (int32_t socket = 0; socket < EquipmentSys::MAX_SOCKET_COUNT; ++socket) {
        BindClick(Format("jewelryGroup/jewelry0{0}/BT_Frame", socket + 1),
                  [this, socket] { OnSocketJewelButton(socket); });
    }
    const auto onSwitch = [this](std::string_view path, ItemPopupState on, ItemPopupState off) {
        Get<Toggle>(path).onChange.Set([this, on, off](Control& changed) {
            if (popupState != Close) ChangeState(changed.As<Toggle>().IsOn() ? on : off);
        });
    };
    onSwitch(kSettingSwitch, Equipment_SettingOn_Base, Equipment_Base);
    onSwitch(kAddedSwitch, Equipment_SpecialOn_Base, Equipment_Base);
    onSwitch(kAnalysisSwitch, Jewel_Analisys, Jewel_Base);
}

// --- Showing and hiding

void ItemMiniPopup::ShowPopup(HeroManageTabPanel& owner, const Item& item, const Piece& target,
                              std::function<void()> onClosed) {
    if (!item) return;
    parentTab = owner;
    const bool isShownAlready = IsShown() && IsSame(m_item.get(), item.get()) && IsSame(m_target.get(), target.get());
    m_closeCallback = std::move(onClosed);
    Object().SetActive(true);
    if (!isShownAlready) {
        m_item = item;
        m_target = target;
    }
    CheckPopupState();
    UpdateUI();
}

// The last state is kept as far as it fits the item.
void ItemMiniPopup::CheckPopupState() {
    const QFEquipmentInstance* piece = ShownPiece();
    if (popupState == Close || IsOfJewel(popupState) == (piece != nullptr)) {
        popupState = piece ? Equipment_Base : Jewel_Base;
    } else if (popupState == Equipment_SpecialOn_Base && !piece->IsMyThology()) {
        popupState = Equipment_Base;
    }
}

void ItemMiniPopup::HidePopup() {
    popupState = Close;
    m_item = nullptr;
    m_target = nullptr;
    for (int32_t socket = 0; socket < EquipmentSys::MAX_SOCKET_COUNT; ++socket) PlaySocketSelectedEffect(socket, false);
    ReleasePoolObject();
    if (m_fitUnitPopup) m_fitUnitPopup->HidePopup();
    if (m_analysisUnitPopup) m_analysisUnitPopup->HidePopup();
    Object().SetActive(false);
}

// The callback may show this popup again, with another one.
void ItemMiniPopup::OnCloseButton() {
    if (PlayerInfo::isTutorial()) return;
    QFSound::PlaySE(kClick);
    const auto onClosed = std::exchange(m_closeCallback, nullptr);
    HidePopup();
    if (onClosed) onClosed();
}

void ItemMiniPopup::ReleasePoolObject() const {
    Get<ItemIcon>("EquipFrame").Clear();
    Get<ItemIcon>("EquipFrame").ReleaseObject();
    for (int32_t socket = 1; socket <= EquipmentSys::MAX_SOCKET_COUNT; ++socket) {
        for (const std::string_view name : {"empty_socket", "jewel_icon"}) {
            auto& icon = Get<ItemIcon>(Format("jewelryGroup/jewelry0{0}/BT_Frame/{1}", socket, name));
            icon.Clear();
            icon.ReleaseObject();
        }
    }
    if (m_fitUnitPopup) m_fitUnitPopup->ReleasePoolObject();
}

void ItemMiniPopup::PlaySocketSelectedEffect(int32_t socket, bool plays) const {
    SetActive(Format("jewelryGroup/jewelry0{0}/BT_Frame/Selected", socket + 1), plays);
}

// --- What it shows

const QFEquipmentInstance* ItemMiniPopup::ShownPiece() const {
    return dynamic_cast<const QFEquipmentInstance*>(m_item.get());
}

const QFJewelInstance* ItemMiniPopup::ShownJewel() const {
    return dynamic_cast<const QFJewelInstance*>(m_item.get());
}

ItemMiniPopup::Piece ItemMiniPopup::SharedPiece() const {
    return std::dynamic_pointer_cast<QFEquipmentInstance>(m_item);
}

std::shared_ptr<QFJewelInstance> ItemMiniPopup::SharedJewel() const {
    return std::dynamic_pointer_cast<QFJewelInstance>(m_item);
}

bool ItemMiniPopup::HaveItem(const QFElementSO* item) const {
    if (!m_item || !item) return false;
    const QFEquipmentInstance* piece = ShownPiece();
    return IsSame(m_item.get(), item) || (piece && piece->GetIndexOfJewel(dynamic_cast<const QFJewelInstance*>(item)) !=
                                                       QFEquipmentInstance::NotAvailableSocket);
}

const std::shared_ptr<QFUnitInstance>& ItemMiniPopup::Hero() const {
    return parentTab->SelectedUnit();
}

ItemMiniPopup& ItemMiniPopup::WornPopup() const {
    return *parentTab->equipedMiniPopup;
}

bool ItemMiniPopup::IsChoosingToGiveUp() const {
    using enum EquipmentTabPanel::EquipmentTabState;
    const auto* equipment = dynamic_cast<EquipmentTabPanel*>(parentTab->CurrentSubTabPanel());
    return equipment && (equipment->state == Sell || equipment->state == Extraction);
}

bool ItemMiniPopup::IsFilterInEquipMounted() const {
    const QFEquipmentInstance* piece = ShownPiece();
    if (!piece || !piece->IsMounted() || !Hero() || !dynamic_cast<EquipmentTabPanel*>(parentTab->CurrentSubTabPanel()))
        return false;
    const auto wearer = piece->parentUnit.lock();
    return wearer && wearer->id != Hero()->id;
}

bool ItemMiniPopup::IsRecommending() const {
    return parentTab->RecommendItem.IsRecommend;
}

int32_t ItemMiniPopup::GetSocketIndexOfSelectedEquipment() const {
    return m_target && ShownJewel() ? m_target->GetAvailableSocketIndex(*ShownJewel())
                                    : QFEquipmentInstance::NotAvailableSocket;
}

// --- Drawing it

void ItemMiniPopup::ChangeState(ItemPopupState state) {
    popupState = state;
    UpdateUI();
}

void ItemMiniPopup::UpdateUI() {
    constexpr float kIconSize = 120;
    if (!m_item || !parentTab) return;
    auto& icon = Get<ItemIcon>("EquipFrame");
    icon.SetItem(m_item);
    icon.SetSize(kIconSize, kIconSize);
    icon.MarkSocket(false);
    icon.MarkJewelLv(false);
    SetMainInfo();
    SetJewelInfo();
    ShowActions();
    UpdateSetting();
    ComputePopupState();
    UpdateSides();
}

// The sockets, the settings and the added options share one place.
void ItemMiniPopup::ComputePopupState() const {
    const bool isSetting = IsOfSettings(popupState), isAdded = popupState == Equipment_SpecialOn_Base;
    Get<Toggle>(kSettingSwitch).ShowOn(isSetting);
    Get<Toggle>(kAddedSwitch).ShowOn(isAdded);
    Get<Toggle>(kAnalysisSwitch).ShowOn(popupState == Jewel_Analisys);
    SetActive("jewelryGroup", popupState == Equipment_Base);
    SetActive("SettingBT_Group", isSetting);
    SetActive("SpecialOption_Info", isAdded);
}

void ItemMiniPopup::UpdateSetting() const {
    const QFEquipmentInstance* piece = ShownPiece();
    const bool isFree = piece && !IsChoosingToGiveUp();
    SetActive(kSettingSwitch, piece != nullptr);
    SetActive("SettingBT_Group/Lock_Btn", isFree && !piece->isLock);
    SetActive("SettingBT_Group/Unlock_Btn", isFree && piece->isLock);
    SetActive("SettingBT_Group/Effective_Btn", piece && piece->IsViewFitUnits());
    SetActive("SettingBT_Group/AnalysisEquip_Btn", isFree && Hero() && popupType == ItemPopupType::Normal);
}

// --- What it opens beside itself

void ItemMiniPopup::UpdateSides() {
    const QFEquipmentInstance* piece = ShownPiece();
    if (piece && piece->IsViewFitUnits() && popupState == Equipment_SettingOn_Effective)
        parentTab->SelectEquipByFitUnits(*this, SharedPiece());
    else
        HeroManageTabPanel::CloseEquipByFitUnits(*this, /*bControlToggle=*/true);
    ShowAnalysis();
}

// A jewel is compared in the piece that the worn popup shows, once a hero wears that.
void ItemMiniPopup::ShowAnalysis() {
    const auto onClosed = [popup = Ref(this)] {
        if (popup) popup->CloseAnalysis();
    };
    const auto worn = WornPopup().IsShown() ? WornPopup().SharedPiece() : nullptr;
    const QFJewelInstance* jewel = ShownJewel();
    const bool isComparable = jewel && !jewel->IsMounted() && worn && worn->IsMounted() && !IsChoosingToGiveUp() &&
                              worn->GetAvailableSocketIndex(*jewel) != QFEquipmentInstance::NotAvailableSocket;
    SetActive(kAnalysisSwitch, isComparable);
    if (!m_analysisUnitPopup || !Hero()) return;
    if (popupState == Equipment_SettingOn_Analisys && !IsChoosingToGiveUp())
        m_analysisUnitPopup->ShowPopup(*parentTab, SharedPiece(), onClosed);
    else if (popupState == Jewel_Analisys && isComparable)
        m_analysisUnitPopup->ShowPopup(*parentTab, SharedJewel(), RowOf(*worn).Type(), onClosed);
    else
        OffAnalysis();
}

void ItemMiniPopup::CloseAnalysis() {
    if (popupState == Equipment_SettingOn_Analisys) ChangeState(Equipment_SettingOn_Base);
}

void ItemMiniPopup::OffAnalysis() const {
    if (m_analysisUnitPopup) m_analysisUnitPopup->HidePopup();
}

void ItemMiniPopup::CloseEffective() {
    if (popupState == Equipment_SettingOn_Effective) ChangeState(Equipment_SettingOn_Base);
}

}  // namespace gh
