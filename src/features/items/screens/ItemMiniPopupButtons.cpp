// What the mini popup's buttons do beside putting on and taking off. What is not possible now looks closed and tells
// why.

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "data/schema/EquipmentRows.h"
#include "engine/controls/Sprite.h"
#include "features/equipment/EquipmentManager.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/equipment/screens/EquipPowerupDisplayPopupState.h"
#include "features/equipment/screens/EquipmentTabPanel.h"
#include "features/equipment/screens/EquipmentTranscendPopupState.h"
#include "features/equipment/screens/EquipmentTreatPopupState.h"
#include "features/equipment/screens/EquipmentTreatSellAndExtractionPopupState.h"
#include "features/heroes/UnitIcon.h"
#include "features/heroes/screens/HeroManageTabPanel.h"
#include "features/heroes/screens/HeroPubUIPopupState.h"
#include "features/heroes/screens/ShownSubTab.h"
#include "features/items/ItemScrollList.h"
#include "features/items/requests/LockRequests.h"
#include "features/items/screens/ItemMiniPopup.h"
#include "features/jewels/QFJewelInstance.h"
#include "features/jewels/screens/JewelManagePopupState.h"
#include "features/jewels/screens/JewelTabPanel.h"
#include "features/jewels/screens/RecommendJewelPopupState.h"
#include "net/QFNetwork.h"
#include "player/GoodsRows.h"
#include "player/PlayerInfo.h"
#include "ui/GameUI.h"
#include "ui/widgets/ZORIconCreater.h"

namespace gh {
namespace {

template <class Tab>
bool ListAnew() {
    auto* tab = ShownSubTab<Tab>();
    if (!tab) return false;
    ItemScrollList* list = tab->GetItemList();
    const float position = list ? list->scrollList().ScrollPosition2() : 0;
    tab->UpdateItemList();
    tab->UpdatePopups();
    tab->update();
    if (list) list->scrollList().SetScrollPosition2(position);
    return true;
}

}  // namespace

// --- Which there are

void ItemMiniPopup::ShowActions() {
    ActionButtons actions;
    if (const QFEquipmentInstance* piece = IsChoosingToGiveUp() ? nullptr : ShownPiece())
        actions = ActionsOfPiece(*piece);
    else if (const QFJewelInstance* jewel = IsChoosingToGiveUp() ? nullptr : ShownJewel())
        actions = ActionsOfJewel(*jewel);

    const auto show = [this](std::string_view path, const ActionButton& button) {
        SetActive(path, !button.key.empty());
        if (button.key.empty()) return;
        SetTextById(std::string(path) + "/Text", button.key);
        BindClick(path, [this, action = button.action] { (this->*action)(); });
        CloseFor(path, button.refusal.empty() ? "" : LocalizedText::Get(button.refusal));
    };
    show("Button01", actions.main);
    show("Button02", actions.second);
    show("Button03", actions.third);

    const std::string_view whyNotWorn = WhyNotWorn();
    SetActive("WhyNotWorn", !whyNotWorn.empty());
    if (!whyNotWorn.empty()) SetTextById("WhyNotWorn", whyNotWorn);

    const QFEquipmentInstance* piece = ShownPiece();
    SetActive("Recommend", piece && IsRecommending() && !piece->IsMounted());
    SetActive("HeroFrame", IsFilterInEquipMounted());
    if (!IsFilterInEquipMounted()) return;
    auto& face = Get<Sprite>("HeroFrame/HeroIcon");
    ZORIconCreater::SetZORArrayIcon(UnitIcon::HERO_ICONS_ARRAY_BY_ZOR, &face.Object(),
                                    piece->parentUnit.lock()->ImgId(), face.width, face.height);
}

ItemMiniPopup::ActionButtons ItemMiniPopup::ActionsOfPiece(const QFEquipmentInstance& piece) const {
    if (IsFilterInEquipMounted()) {
        return {{"Common_UnEquipping", &ItemMiniPopup::OnUnequipOtherUnit},
                {"Common_Equip", &ItemMiniPopup::OnEquipOtherUnit},
                GrowthAction(piece)};
    }
    ActionButtons actions{.second = GrowthAction(piece)};
    const auto& hero = Hero();
    if (popupType == ItemPopupType::Equiped) {
        if (hero && hero->GetEquipment(piece.id)) actions.main = {"Common_UnEquipping", &ItemMiniPopup::OnEquipButton};
    } else if (hero) {
        actions.main = {"Common_Equip", &ItemMiniPopup::OnEquipButton,
                        hero->canEquipItem() ? "" : "ItemMiniPopup_HeroWearsNothing"};
    }
    if (piece.IsMounted() || IsRecommending())
        actions.third = {"Common_RecommendJewel", &ItemMiniPopup::OnRecommendButton};
    else
        actions.third = {piece.CanBeExtracted() ? "Common_EquipManage" : "Common_Sell", &ItemMiniPopup::OnSellButton,
                         WhyNotSold(piece)};
    return actions;
}

// What is below legend grade never transcends.
ItemMiniPopup::ActionButton ItemMiniPopup::GrowthAction(const QFEquipmentInstance& piece) const {
    const bool isLegend = RowOf(piece).Rarity() >= Equipment::EQUIPMENT_RARITY::LEGEND;
    if (piece.canPowerUp()) return {"Common_PowerUp", &ItemMiniPopup::OnPowerupButton};
    if (!isLegend) return {"Common_PowerUp", &ItemMiniPopup::OnPowerupButton, "Common_CannotPowerUpEquipJewel"};
    return {"Common_Transend", &ItemMiniPopup::OnTranscendButton,
            piece.canTranscend() ? "" : "Common_CannotTranscendEquipJewel"};
}

std::string_view ItemMiniPopup::WhyNotSold(const QFEquipmentInstance& piece) const {
    if (piece.isLock) {
        return piece.CanBeExtracted() ? "ItemMiniPopup_CannotManageLockedEquipment"
                                      : "ItemMiniPopup_CannotSellLockedEquipment";
    }
    for (const Socket& socket : piece.jewel_socket) {
        if (socket.jewel && socket.jewel->IsLegend()) return "ItemMiniPopup_CannotSellEquipIncludingLegendJewel";
        if (socket.jewel && socket.jewel->IsCombine()) return "ItemMiniPopup_CannotSellEquipIncludingCombineJewel";
    }
    return "";
}

// A jewel without a socket has no button for it.
std::string_view ItemMiniPopup::WhyNotWorn() const {
    const QFJewelInstance* jewel = IsChoosingToGiveUp() ? nullptr : ShownJewel();
    if (!jewel || jewel->IsMounted() || RowOf(*jewel).Color() == Jewel::JEWEL_COLOR::RAINBOW) return "";
    if (!m_target) return "Common_DonotExistEquipment";
    const bool hasSocket = GetSocketIndexOfSelectedEquipment() != QFEquipmentInstance::NotAvailableSocket;
    return hasSocket ? "" : "Common_DonotExistCorrectSocket";
}

ItemMiniPopup::ActionButtons ItemMiniPopup::ActionsOfJewel(const QFJewelInstance& jewel) const {
    const bool hasPlace =
        jewel.IsMounted() || GetSocketIndexOfSelectedEquipment() != QFEquipmentInstance::NotAvailableSocket;
    const bool isRainbow = RowOf(jewel).Color() == Jewel::JEWEL_COLOR::RAINBOW;
    const ActionButton none, sell{"Common_Sell", &ItemMiniPopup::OnSellButton},
        wear{jewel.IsMounted() ? "Common_UnEquipping" : "Common_Equip", &ItemMiniPopup::OnEquipButton},
        combine{"Common_Jewel_Combine", &ItemMiniPopup::OnCombineButton},
        alchemy{"Common_Jewel_Alchemy", &ItemMiniPopup::OnAlchemyButton};

    ActionButtons actions;
    if (jewel.morePowerUp()) {
        actions = {hasPlace ? wear : none,
                   {"Common_PowerUp", &ItemMiniPopup::OnPowerupButton},
                   jewel.IsMounted() ? none : sell};
    } else if (hasPlace) {
        actions = {wear, combine, alchemy};
    } else {
        actions = {combine, alchemy, sell};
        if (jewel.IsLegend())
            actions.third.refusal = "ItemMiniPopup_CannotSellLegendJewel";
        else if (jewel.IsExistExtraOption())
            actions.third.refusal = "ItemMiniPopup_CannotSellCombineJewel";
    }
    if (isRainbow) actions.main = actions.second = none;
    return actions;
}

// --- Growing

// The popups that change gear run this when they close.
void ItemMiniPopup::ListAnewLater() const {
    Game::Popup<HeroPubUIPopupState>().callbackAction = [](const std::any&) {
        if (!ListAnew<EquipmentTabPanel>()) ListAnew<JewelTabPanel>();
    };
}

void ItemMiniPopup::OnPowerupButton() {
    ListAnewLater();
    if (const Piece piece = SharedPiece()) return EquipPowerupDisplayPopupState::OpenPopup(piece);
    SetupPrevAwakenSkillState();
    JewelManagePopupState::OnOpen(JewelManagePopupState::JEWEL_MANAGE_STATE_POWERUP, SharedJewel());
}

void ItemMiniPopup::OnTranscendButton() {
    ListAnewLater();
    EquipmentTranscendPopupState::OpenPopup(SharedPiece());
}

void ItemMiniPopup::OnCombineButton() {
    JewelManagePopupState::OnOpen(JewelManagePopupState::JEWEL_MANAGE_STATE_COMBINE, SharedJewel());
}

void ItemMiniPopup::OnAlchemyButton() {
    JewelManagePopupState::OnOpen(JewelManagePopupState::JEWEL_MANAGE_STATE_ALCHEMY, SharedJewel());
}

// --- Giving up

void ItemMiniPopup::OnSellButton() {
    if (PlayerInfo::isTutorial()) return;
    const QFEquipmentInstance* piece = ShownPiece();
    if (piece && piece->CanBeExtracted())
        EquipmentTreatSellAndExtractionPopupState::OnOpen(SharedPiece(), Hero());
    else
        EquipmentTreatPopupState::OpenPopup(EquipmentTreatPopupState::TREAT_TYPE::SELL, m_item, Hero());
}

void ItemMiniPopup::OnRecommendButton() {
    if (PlayerInfo::isTutorial()) return;
    const Piece piece = SharedPiece();
    RecommendJewelPopupState::OnOpen(piece, piece->IsMounted() ? piece->parentUnit.lock() : Hero());
}

// The lock follows the reply.
void ItemMiniPopup::OnLockButton() {
    constexpr float kDelay = 0.1f;
    GameUI::DelayedAction(
        [piece = SharedPiece()] {
            if (piece && EquipmentManager::IsExist(piece->id, kAnyOwner))
                QFNetwork::RequestPacket<QFReqEquipmentMissLockSetting>(piece->id, piece->isLock ? 0 : 1);
        },
        kDelay);
}

}  // namespace gh
