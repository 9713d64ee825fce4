#include "features/cards/screens/CardTabPanel.h"

#include "battle/hero/QFUnitInstance.h"
#include "data/IdsOf.h"
#include "data/schema/GeneralRows.h"
#include "features/cards/CardManager.h"
#include "features/cards/screens/CardExtractionPopupState.h"
#include "features/cards/screens/CardInfoPopupState.h"
#include "features/cards/screens/CardStats.h"
#include "features/guides/screens/HelpPopupState.h"
#include "features/heroes/screens/HeroManageTabPanel.h"
#include "features/items/ItemIcon.h"
#include "player/UserData.h"
#include "player/UserDataManager.h"
#include "player/UserStat.h"
#include "ui/QFSound.h"

namespace gh {
namespace {

constexpr GearTabPanel::Choice kChoices[] = {
    {"08Card_Sell/07BT_Sell", "", &GeneralProtocol::equipment_extract_limit, "Common_SeletedItemByExtraction",
     "EquipManageTabPanel_EquipmentExtrationItemMaxCount", "/Button_Sell", "CardTapPanel_ExtractionEmpty"}};

constexpr GearTabPanel::Kind kKind{ItemScrollList::ITEM_SCROLL_TYPE::Card, SlotExpandType::CardSlot, "01Card",
                                   "03CardFilter", kChoices};

constexpr std::string_view kEmpty = "01Card/1", kWorn = "01Card/2";

}  // namespace

CardTabPanel::CardTabPanel() : GearTabPanel(kKind) {}

// --- Its life

void CardTabPanel::init(AbstractTabPanel& owner) {
    GearTabPanel::init(owner);
    BindClick("01Card/2/CardFrame", &CardTabPanel::OnEquipCardInfo);
    BindClick("08Card_Sell/07BT_Sell/Button_Sell", &CardTabPanel::OnExtraction);
    BindClick("03CardFilter/Filter_On/BT_Filter_Quit", [this] { SetCardFilter(false); });
    Info().Hide();
    HelpPopupState::SetHelpBtn(&Object(), "00Title/HelpButton", HelpPopupState::MenuIndex::Card_Option,
                               "00Title/01Text");
}

// The filter is as the player left it.
void CardTabPanel::open() {
    DeselectItemList();
    ClearFilterMode();
    GearTabPanel::open();
    if (CurrentChoice() || !UserDataManager::CurrentUserData()->IsCardFilter()) return;
    SetFilterMode();
    UpdateItemList();
}

void CardTabPanel::hide() {
    Info().Hide();
    GearTabPanel::hide();
}

void CardTabPanel::GameLoop() {
    if (CurrentChoice()) return;
    if (cardWatch_.HasChanged(SelectedUnit().get())) Refresh();
    UpdateTime();
    Info().GameLoop();
}

CardInfoPopupState& CardTabPanel::Info() const {
    return Get<CardInfoPopupState>("04Popup");
}

// --- The list

const GearTabPanel::Choice* CardTabPanel::CurrentChoice() const {
    return state == CARD_TAP_STATE::Extraction ? &kChoices[0] : nullptr;
}

GearTabPanel::Listing CardTabPanel::ListGear() const {
    Listing listing;
    const auto* cards = CardManager::GetCardDic(UserStat::MyStat().Userid);
    if (!cards) return listing;
    for (const auto& card : cards->Values()) {
        if (card->isMounted || (CurrentChoice() && card->isLock)) continue;
        ++listing.count;
        if (!bFilterMode || (SelectedUnit() && card->IsFor(*SelectedUnit()))) listing.items.push_back(card);
    }
    return listing;
}

void CardTabPanel::Mark(ItemIconInfo& entry) const {
    const auto* card = dynamic_cast<const QFCardInstance*>(entry.m_item.get());
    if (!card) return;
    entry.bLock = card->isLock;
    entry.bBlind = SelectedUnit() && !card->IsFor(*SelectedUnit());
}

// --- The filter leaves the cards of the chosen hero.

std::string CardTabPanel::FilterCaption() const {
    return LocalizedText::Get("CardTabPanel_FilterOn");
}

void CardTabPanel::OpenFilter() {
    SetCardFilter(!bFilterMode);
}

void CardTabPanel::SetCardFilter(bool on) {
    UserDataManager::CurrentUserData()->IsCardFilter.Set(on);
    DeselectItemList();
    SetItemScrollListPosition(0);
    on ? SetFilterMode() : ExitFilterMode(/*immediately=*/false);
    update();
}

// --- What is selected

void CardTabPanel::ShowSelection() {
    ShowWornCard();
    const auto card = std::dynamic_pointer_cast<QFCardInstance>(selectedItem);
    if (!card || (CurrentChoice() && !IsChosen(card.get()))) return Info().Hide();
    Info().SelectedItem(*this, card, /*isOnlyInfo=*/CurrentChoice() != nullptr);
}

void CardTabPanel::ShowRefused() {
    if (const auto card = std::dynamic_pointer_cast<QFCardInstance>(selectedItem))
        Info().SelectedItem(*this, card, /*isOnlyInfo=*/true);
}

void CardTabPanel::ShowWornCard() {
    cardWatch_.CatchUp(SelectedUnit().get());
    const auto& card = SelectedUnit()->equiped_card;
    SetActive(kEmpty, !card);
    SetActive(kWorn, card != nullptr);
    SetActive("01Card/1/Locked", !SelectedUnit()->canEquipItem());
    if (!card) return;
    const ObjectPart worn(Get(kWorn));
    auto& icon = worn.Get<ItemIcon>("CardIcon");
    icon.SetItem(card);
    icon.MarkLock(card->isLock);
    icon.MarkCardSelect(card == selectedItem);
    worn.SetText("Skill", card->SkillName());
    ShowCardStats(worn, *card);
    UpdateTime();
}

void CardTabPanel::UpdateTime() const {
    if (SelectedUnit() && SelectedUnit()->equiped_card)
        SetText("01Card/2/00Time/Text_Time", SelectedUnit()->equiped_card->RemainTimeText());
}

void CardTabPanel::OnEquipCardInfo() {
    if (!SelectedUnit()) return;
    DeselectItemList();
    selectedItem = SelectedUnit()->equiped_card;
    Refresh();
}

// --- Extraction

void CardTabPanel::OnModeCancelButton() {
    state = CARD_TAP_STATE::Normal;
    SetItemScrollListPosition(0);
    Manage().UpdateSubTab(HeroManageTabPanel::SUB_TAB_PANEL_TYPE::CARD_PANEL);  // Opens this tab again.
}

void CardTabPanel::OnExtraction() {
    CardExtractionPopupState::OnOpen(IdsOf(chosenItems), {},
                                     CardExtractionPopupState::EXTRACTION_TYPE::CARD_EXTRACTION_TAB);
}

// --- Putting on

void CardTabPanel::UpdateItemDB_MountItem(bool mounted, QFElementSO* item) {
    update();
    if (!mounted || !dynamic_cast<QFCardInstance*>(item)) return;
    PlayWearEffect(Get("01Card/2/CardIcon"));
    QFSound::PlaySE("request04");
}

}  // namespace gh
