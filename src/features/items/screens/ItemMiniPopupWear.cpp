// Putting equipment on heroes and jewels into sockets, and taking them off, from the mini popup.

#include <utility>

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "data/schema/EquipmentRows.h"
#include "features/equipment/InventoryInfo.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/equipment/requests/EquipmentMountRequests.h"
#include "features/equipment/screens/EquipmentDestroyPopupState.h"
#include "features/equipment/screens/EquipmentTabPanel.h"
#include "features/equipment/screens/UnEquipItemWarningPopupState.h"
#include "features/heroes/screens/HeroManageTabPanel.h"
#include "features/heroes/screens/HeroPubUIPopupState.h"
#include "features/heroes/screens/ShownSubTab.h"
#include "features/items/ItemScrollList.h"
#include "features/items/TakingOff.h"
#include "features/items/screens/ItemMiniPopup.h"
#include "features/jewels/QFJewelInstance.h"
#include "features/jewels/requests/JewelMountRequests.h"
#include "features/jewels/screens/JewelTabPanel.h"
#include "features/jewels/screens/MagicSocketPopupState.h"
#include "net/QFNetResult.h"
#include "net/QFNetwork.h"
#include "player/GoodsRows.h"
#include "ui/GameUI.h"
#include "ui/ScreenEffect.h"

namespace gh {
namespace {

using Piece = std::shared_ptr<QFEquipmentInstance>;

void ForgetHallAction() {
    Game::Popup<HeroPubUIPopupState>().callbackAction = nullptr;
}

// The piece that the hero wears in its place is lost. Answers why that may not be.
std::string_view WhyNotReplaced(const QFEquipmentInstance* worn) {
    if (!worn) return "";
    if (worn->JewelLegendCount() > 0) return "EquipmentTabPanel_CannotChangePrevEquipmentIncludingLegendJewel";
    return worn->isLock ? "EquipmentTabPanel_CannotChangeLokedEquipment" : "";
}

void PutOn(int64_t heroId, int64_t pieceId) {
    ForgetHallAction();
    QFNetwork::RequestPacket<QFReqEquipmentMount>(heroId, pieceId);
}

void SetIn(const Piece& piece, int32_t socket, int64_t jewelId) {
    ForgetHallAction();
    QFNetwork::RequestPacket<QFReqJewelMount>(piece->id, std::vector{socket + 1}, std::vector{jewelId});
}

void AskToTakeOff(std::string_view key, int32_t price, GameUI::Action confirm) {
    GameUI::OpenMessageTwoButtonPopup(LocalizedText::Get("Common_Warning"), LocalizedText::Get(key, price),
                                      LocalizedText::Get("Common_No"), LocalizedText::Get("Common_Yes"),
                                      std::move(confirm));
}

// Once the old jewel is out, the new one may go in.
Routine TakeOut(Piece piece, int32_t socket, std::shared_ptr<QFJewelInstance> old, int64_t newJewelId) {
    ForgetHallAction();
    const auto request =
        QFNetwork::RequestPacket<QFReqJewelUNMount>(piece->id, std::vector{socket + 1}, std::vector{old->id});
    co_await request->Finished();
    if (!request->isSucces || newJewelId == 0) co_return;
    if (auto* tab = ShownSubTab<WornGearTabPanel>()) tab->SetupPrevAwakenSkillState();
    SetIn(piece, socket, newJewelId);
}

}  // namespace

// --- The buttons

void ItemMiniPopup::OnEquipButton() {
    const QFJewelInstance* jewel = ShownJewel();
    const bool mounts = jewel ? !jewel->IsMounted() : !ShownPiece()->IsMounted();
    if (!jewel) return MountItem(mounts);

    const bool isBesideWorn = popupType == ItemPopupType::Normal;
    if (isBesideWorn && !WornPopup().IsShown())
        return GameUI::ToastPopupMessegeWithTextID("Common_DonotExistEquipment");
    const int32_t socket = GetSocketIndexOfSelectedEquipment();
    if (socket == QFEquipmentInstance::NotAvailableSocket)
        return GameUI::ToastPopupMessegeWithTextID("Common_DonotExistCorrectSocket");
    if (mounts && RowOf(*jewel).Color() == Jewel::JEWEL_COLOR::RAINBOW)
        return GameUI::ToastPopupMessegeWithTextID("Common_CannotEquipRainbowJewel");
    if (!isBesideWorn || !mounts || m_target->GetSocketShape(socket) != Jewel::JEWEL_SHAPE::RAINBOW)
        return MountItem(mounts);
    MagicSocketPopupState::OpenPopup(SharedJewel(), [popup = Ref(this), socket] {
        if (popup) popup->FillMagicSocket(socket);
    });
}

// The socket takes the shape of its jewel, in a shower of sparks.
void ItemMiniPopup::FillMagicSocket(int32_t socket) {
    constexpr float kSeconds = 1;
    GameObject& icon = WornPopup().Get(Format("jewelryGroup/jewelry0{0}/BT_Frame/empty_socket", socket + 1));
    const Ref<GameObject> effect = PlayScreenEffect(icon, "Prefabs/UIEffect/MagicSocket_particle_once");
    GameUI::LockInput();
    GameUI::DelayedAction(
        [popup = Ref(this), effect] {
            if (effect) effect->Destroy();
            GameUI::UnlockInput();
            if (popup && popup->ShownJewel()) popup->MountItem(true);
        },
        kSeconds);
}

void ItemMiniPopup::OnUnequipOtherUnit() {
    UnEquipItemWarningPopupState::OnOpen(SharedPiece(), Hero()->id);
}

// What would refuse the piece is told before the other hero is undressed for gold.
void ItemMiniPopup::OnEquipOtherUnit() {
    const QFEquipmentInstance& piece = *ShownPiece();
    if (!Hero()->canEquipItem()) return GameUI::ToastPopupMessegeWithTextID("ItemMiniPopup_HeroWearsNothing");
    const auto worn = Hero()->GetEquipment(RowOf(piece).Type());
    if (const std::string_view reason = WhyNotReplaced(worn.get()); !reason.empty())
        return GameUI::ToastPopupMessegeWithTextID(reason);
    UnEquipItemWarningPopupState::OnOpen(SharedPiece(), Hero()->id, [popup = Ref(this), shown = m_item](bool mounts) {
        if (popup && popup->m_item == shown) popup->MountItem(mounts);
    });
}

// --- The steps

void ItemMiniPopup::MountItem(bool mounts) {
    if (ShownJewel()) return mounts ? MountJewel() : UnmountJewel();
    parentTab->RecommendItem.IsRecommend = false;
    mounts ? MountPiece() : UnmountPiece();
}

void ItemMiniPopup::MountPiece() {
    const auto worn = Hero()->GetEquipment(RowOf(*ShownPiece()).Type());
    if (const std::string_view reason = WhyNotReplaced(worn.get()); !reason.empty())
        return GameUI::ToastPopupMessegeWithTextID(reason);
    SetupPrevAwakenSkillState();
    const auto putOn = [hero = Hero()->id, piece = m_item->id] { PutOn(hero, piece); };
    if (!worn) return putOn();
    EquipmentDestroyPopupState::OpenPopup(worn, EquipmentDestroyPopupState::DestroyType::Equipment_Change, putOn);
}

void ItemMiniPopup::UnmountPiece() {
    const Piece piece = SharedPiece();
    SetupPrevAwakenSkillState();
    AskToTakeOff("Common_UnMountEuqipment", piece->unMountCost(), [piece, hero = Hero()->id] {
        if (!TakingOff::IsPossible(*piece)) return;
        ForgetHallAction();
        QFNetwork::RequestPacket<QFReqEquipmentUNMount>(hero, RowOf(*piece).Type(), hero);
    });
}

void ItemMiniPopup::MountJewel() {
    const int32_t socket = GetSocketIndexOfSelectedEquipment();
    const auto old = m_target->GetJewel(socket);
    SetupPrevAwakenSkillState();
    if (!old) return SetIn(m_target, socket, m_item->id);
    AskToTakeOff("Common_AlertUnmountJewel", old->unmountPrice(), [piece = m_target, socket, old, jewel = m_item->id] {
        if (TakingOff::IsPossible(*old)) GameUI::Instance()->StartRoutine(TakeOut(piece, socket, old, jewel));
    });
}

void ItemMiniPopup::UnmountJewel() {
    const auto jewel = SharedJewel();
    const int32_t socket = m_target->GetIndexOfJewel(jewel.get());
    SetupPrevAwakenSkillState();
    AskToTakeOff("Common_AlertUnmountJewel", jewel->unmountPrice(), [piece = m_target, socket, jewel] {
        if (TakingOff::IsPossible(*jewel)) GameUI::Instance()->StartRoutine(TakeOut(piece, socket, jewel, 0));
    });
}

// The panel then announces which skills the change has gained or lost.
void ItemMiniPopup::SetupPrevAwakenSkillState() const {
    AbstractTabPanel* panel = parentTab->CurrentSubTabPanel();
    if (auto* equipment = dynamic_cast<EquipmentTabPanel*>(panel)) equipment->SetupPrevAwakenSkillState();
    if (auto* jewels = dynamic_cast<JewelTabPanel*>(panel)) jewels->SetupPrevAwakenSkillState();
}

// --- The sockets

void ItemMiniPopup::OnSocketJewelButton(int32_t socket) {
    if (IsChoosingToGiveUp() || !ShownPiece()) return;
    for (int32_t other = 0; other < ShownPiece()->SocketCount(); ++other) PlaySocketSelectedEffect(other, false);
    ShownPiece()->GetJewel(socket) ? ShowJewelOf(socket) : ChooseJewelFor(socket);
}

// The jewel panel lists those that fit the socket.
void ItemMiniPopup::ChooseJewelFor(int32_t socket) {
    using enum HeroManageTabPanel::SUB_TAB_PANEL_TYPE;
    HeroManageTabPanel& tab = *parentTab;
    const Piece piece = SharedPiece();
    InventoryInfo& selection = InventoryInfo::Instance();
    if (IsFilterInEquipMounted()) Game::Popup<HeroPubUIPopupState>().OnForcedUnit(piece->parentUnit.lock().get());
    if (auto* equipment = dynamic_cast<EquipmentTabPanel*>(tab.CurrentSubTabPanel())) {
        ItemScrollList* list = equipment->GetItemList();
        list->PrevScrollPosition = list->scrollList().ScrollPosition2();
        tab.UpdateSubTab(JEWEL_PANEL);
    }
    auto* jewels = dynamic_cast<JewelTabPanel*>(tab.CurrentSubTabPanel());
    if (!jewels) return;
    jewels->ChooseJewelFor(piece->GetSocketShape(socket));

    if (popupType == ItemPopupType::Equiped) {
        PlaySocketSelectedEffect(socket, true);
        if (tab.itemMiniPopup->IsShown()) tab.itemMiniPopup->HidePopup();
        if (!selection.Target_Equipment_By_Jewel)
            jewels->SelectEquipedEquipment(static_cast<int32_t>(RowOf(*piece).Type()) - 1);
        jewels->UpdateItemList();
        return jewels->update();
    }
    jewels->DeselectEquipedItem();
    jewels->DeselectItemList();
    jewels->UpdateItemList();
    if (ItemScrollList* list = jewels->GetItemList()) list->scrollList().SetScrollPosition2(0);
    tab.update();
    selection.Target_Equipment_By_Jewel = piece;
    selection.Select_Equipment = nullptr;
    tab.equipedMiniPopup->ShowPopup(tab, piece, nullptr, [jewels = Ref(jewels)] {
        if (jewels) jewels->OnModeCancelButton();
    });
    tab.equipedMiniPopup->PlaySocketSelectedEffect(socket, true);
}

// The other mini popup shows the jewel.
void ItemMiniPopup::ShowJewelOf(int32_t socket) {
    AbstractTabPanel* panel = parentTab->CurrentSubTabPanel();
    const Piece piece = SharedPiece();
    PlaySocketSelectedEffect(socket, true);
    if (auto* equipment = dynamic_cast<EquipmentTabPanel*>(panel)) {
        equipment->state = EquipmentTabPanel::EquipmentTabState::UnmountEquipment_Jewel;
        equipment->update();
        return equipment->SelectEquiptedJewel(*this, piece, socket);
    }
    auto* jewels = dynamic_cast<JewelTabPanel*>(panel);
    if (!jewels) return;
    const auto before = std::exchange(jewels->state, JewelTabPanel::JewelTabState::UnmountEquipment_Jewel);
    if (popupType == ItemPopupType::Equiped && !InventoryInfo::Instance().Target_Equipment_By_Jewel)
        jewels->SelectEquipedEquipment(static_cast<int32_t>(RowOf(*piece).Type()) - 1);
    jewels->update();
    jewels->SelectEquiptedJewel(*this, piece, socket);
    if (before == JewelTabPanel::JewelTabState::MountEquipment_Jewel) jewels->UpdateItemList();
}

}  // namespace gh
