/*
 * Shows one chosen card beside the card tab and offers to equip, extract, repair or lock it.
 * SelectedItem has to come first, as it sets the tab and the card that the other methods use.
 * GameLoop then keeps the time up to date and redraws the whole panel when the card's state
 * changes. The card's buttons do not change it themselves: they open a popup or send a request,
 * and the reply does the rest. Hide drops the card, which stops the updates.
 */
#include "features/cards/screens/CardInfoPopupState.h"

#include <vector>

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "features/cards/requests/CardMountRequests.h"
#include "features/cards/screens/CardExtractionPopupState.h"
#include "features/cards/screens/CardRestorePopupState.h"
#include "features/cards/screens/CardStats.h"
#include "features/cards/screens/CardTabPanel.h"
#include "features/cards/screens/EquipCardChangePopupState.h"
#include "features/items/TakingOff.h"
#include "features/items/requests/LockRequests.h"
#include "net/QFNetwork.h"
#include "ui/GameUI.h"

namespace gh {
namespace {

const TemplateComponent<CardInfoPopupState> registered("CardInfoPopupState");

}  // namespace

void CardInfoPopupState::Awake() {
    BindClick("Button01", [this] { OnEquip(); });
    BindClick("Button02", [this] { OnExtract(); });
    BindClick("Button03", [this] { OnRepair(); });
    // The two objects stand for the two lock states and only one is active at a time. Both can
    // share a handler because OnLock works out the new state from the card.
    BindClick("Lock_Button/Lock_Button_On", [this] { OnLock(); });
    BindClick("Lock_Button/Lock_Button_Off", [this] { OnLock(); });
    BindClick("ButtonClose", [this] { OnClose(); });
}

// --- Showing and hiding

void CardInfoPopupState::SelectedItem(CardTabPanel& owner, const Card& card, bool isOnlyInfo) {
    parentTab = owner;
    selectedCard = card;
    m_isOnlyInfo = isOnlyInfo;
    Object().SetActive(true);
    UpdateUI();
}

void CardInfoPopupState::Hide() {
    selectedCard = nullptr;
    Object().SetActive(false);
}

void CardInfoPopupState::OnClose() const {
    // The panel does not hide itself here. It has the tab drop the selection and update.
    parentTab->DeselectItemList();
    parentTab->update();
}

const QFUnitInstance* CardInfoPopupState::Hero() const {
    // The pointer is only borrowed and may be null, so the callbacks below capture the hero's id
    // and not the pointer.
    return parentTab->SelectedUnit().get();
}

void CardInfoPopupState::GameLoop() {
    if (!selectedCard) return;
    // A new state changes the buttons as well, so the whole panel is redrawn. Otherwise only the
    // time moves.
    if (beforeState != selectedCard->CardState()) UpdateUI();
    UpdateTime();
}

void CardInfoPopupState::UpdateUI() {
    beforeState = selectedCard->CardState();
    ShowCardSheet(*this, selectedCard);
    SetActive("Lock_Button/Lock_Button_On", selectedCard->isLock);
    SetActive("Lock_Button/Lock_Button_Off", !selectedCard->isLock);
    UpdateTime();
    UpdateButtons();
}

// One that has not been worn tells how long it would work.
void CardInfoPopupState::UpdateTime() const {
    using enum QFCardInstance::CARD_STATE;
    const auto state = selectedCard->CardState();
    SetText("00Time/Text_Time", state == NOT_USE_CARD ? selectedCard->WorkTimeText() : selectedCard->RemainTimeText());
    // The notice shows in the same two states that offer the repair button. Its text changes once
    // WhyNotRepaired gives a reason.
    SetActive("07Notice", state == EQUIP_END || state == NEED_REPAIR);
    SetTextById("07Notice",
                WhyNotRepaired().empty() ? "CardInfoPopupState_EndCardNotice" : "CardInfoPopupState_WornOut");
}

// --- The buttons. A card that works stays where it is, unless it is extracted.

void CardInfoPopupState::UpdateButtons() const {
    using enum QFCardInstance::CARD_STATE;
    const auto state = selectedCard->CardState();
    SetActive("Lock_Button", !m_isOnlyInfo);
    // Equipping and taking off share this button. It needs a hero, and a card that is either
    // unused or at its end.
    SetActive("Button01", !m_isOnlyInfo && Hero() && (state == NOT_USE_CARD || state == EQUIP_END));
    SetActive("Button02", !m_isOnlyInfo);
    SetActive("Button03", !m_isOnlyInfo && (state == EQUIP_END || state == NEED_REPAIR));
    SetTextById("Button01/Text", selectedCard->isMounted ? "CardInfoPopupState_UnEquip" : "CardInfoPopupState_Equip");
    // An empty string means that there is no reason to close the button.
    CloseFor("Button01", WhyNotEquipped());
    CloseFor("Button02", selectedCard->isLock ? LocalizedText::Get("CardInfoPopupState_SelectedCardLock") : "");
    CloseFor("Button03", WhyNotRepaired());
}

std::string CardInfoPopupState::WhyNotEquipped() const {
    // Taking a card off needs none of the checks below, so a mounted card gives no reason.
    if (!Hero() || selectedCard->isMounted) return "";
    if (!selectedCard->IsFor(*Hero()))
        return LocalizedText::Get("CardInfoPopupState_OtherHero", selectedCard->UnitName());
    return Hero()->hasLockedequiped_card() ? LocalizedText::Get("CardInfoPopupState_EquipLock") : "";
}

std::string CardInfoPopupState::WhyNotRepaired() const {
    const auto& general = *Game::RSC().general;
    // Both counts must have reached their limits. If each limit were 3, a card with 3 fragment
    // repairs and 2 kit repairs could still be repaired.
    const bool isWornOut = selectedCard->RepairFragment >= general.card_repair_fragment_max &&
                           selectedCard->RepairKit >= general.card_repair_kit_max;
    return isWornOut ? LocalizedText::Get("CardRestorePopupState_NotRepair") : "";
}

void CardInfoPopupState::OnEquip() const {
    if (Hero()) selectedCard->isMounted ? TakeOff() : PutOn();
}

void CardInfoPopupState::PutOn() const {
    // Mounting destroys the card that the hero wears, so a hero with a card gets the change popup,
    // which is given both cards.
    if (Hero()->equiped_card)
        return EquipCardChangePopupState::OnOpen(Hero()->id, Hero()->equiped_card->id, selectedCard->id);
    // The ids are copied into the callback, so a later selection cannot alter what the player
    // confirms.
    GameUI::OpenMessageTwoButtonPopupWithTextID(
        "CardInfoPopupState_SubPopup_EquipTitle", "CardInfoPopupState_SubPopup_EquipSummary", "Common_Cancel",
        "Common_Confirm",
        [hero = Hero()->id, card = selectedCard->id] { QFNetwork::RequestPacket<QFReqCardMount>(hero, card); });
}

void CardInfoPopupState::TakeOff() const {
    const int32_t price = selectedCard->UnMountPrice();
    // The gold is checked first, so the question is not asked when the price cannot be paid.
    if (!TakingOff::HasGold(price)) return;
    GameUI::OpenMessageTwoButtonPopup(LocalizedText::Get("Common_Warning"),
                                      LocalizedText::Get("CardInfoPopupState_UnEquipItemSummary", price),
                                      LocalizedText::Get("Common_Cancel"), LocalizedText::Get("Common_Confirm"),
                                      [hero = Hero()->id] { QFNetwork::RequestPacket<QFReqCardUNMount>(hero); });
}

void CardInfoPopupState::OnExtract() const {
    std::vector<int64_t> wearers;
    // The wearer is taken from the card and not from the tab, where another hero may be selected.
    // When nobody wears the card, the list stays empty.
    if (const auto wearer = selectedCard->parentUnit.lock()) wearers.push_back(wearer->id);
    CardExtractionPopupState::OnOpen({selectedCard->id}, wearers,
                                     CardExtractionPopupState::EXTRACTION_TYPE::CARD_EXTRACTION_TAB);
}

void CardInfoPopupState::OnRepair() const {
    CardRestorePopupState::OnOpen(selectedCard->id);
}

void CardInfoPopupState::OnLock() const {
    // Asks for the opposite of the present state: a locked card sends 0, an unlocked one 1. The
    // card keeps its old state until the reply.
    QFNetwork::RequestPacket<QFReqCardMissLockSetting>(selectedCard->id, selectedCard->isLock ? 0 : 1);
}

}  // namespace gh
