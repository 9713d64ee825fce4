/*
 * Lets the player fill one card maker slot with equipment and make a card from it, or make one at
 * once with a sealed card. The chosen pieces live in plan_, which is only a preview until the
 * reply to a save calls Refresh. List, rows and buttons follow from the slot, plan_ and
 * switchedOff_, so the handlers change these and then call SetUI, or OnTop when the list must be
 * rebuilt too. CreateItemScrollList has to run before SetUI, as it drops chosen pieces that are no
 * longer on offer.
 */
#include "features/cards/screens/CardMakeDetailPopupState.h"

#include <algorithm>

#include "app/Game.h"
#include "engine/animation/Animation.h"
#include "engine/controls/Sprite.h"
#include "engine/controls/Toggle.h"
#include "features/cards/CardMakeDB.h"
#include "features/cards/CardManager.h"
#include "features/cards/requests/QFReqCardMakerMake.h"
#include "features/cards/requests/QFReqCardMakerSave.h"
#include "features/cards/screens/CardMakerNoticePopupState.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/equipment/screens/EquipPowerupDisplayPopupState.h"
#include "features/equipment/screens/EquipmentSheet.h"
#include "features/items/ItemDB.h"
#include "features/items/ItemScrollList.h"
#include "features/items/SlotExpandType.h"
#include "features/items/TakingOff.h"
#include "features/items/requests/LockRequests.h"
#include "lobby/FollowUps.h"
#include "lobby/GameUIResourceBar.h"
#include "net/QFNetwork.h"
#include "player/UserData.h"
#include "player/UserDataManager.h"
#include "player/UserStat.h"
#include "ui/GameUI.h"
#include "ui/QFSound.h"
#include "ui/widgets/CurrencyText.h"
#include "ui/widgets/ZORIconCreater.h"

namespace gh {
namespace {
namespace cardmaking {

const PopupClass<CardMakeDetailPopupState> registered("Card/Popup_CareMakerDetail");

using enum QFCardMakeInfo::CARD_MAKE_CONDITION;

constexpr std::string_view kList = "Popup_EquipmentList/EquipmentList/Background/ScrollList",
                           kPiece = "Popup_EquipmentList/Popup_Equipment",
                           kSave = "Popup_CardMakeInfo/CardCondition/Buttons/SelectEquip",
                           kMake = "Popup_CardMakeInfo/CardCondition/Buttons/Make",
                           kInstant = "Popup_CardMakeInfo/CardCondition/Buttons/InstantMake",
                           kMagic = "Popup_CardMakeInfo/Effect_Magic";

std::string RowOf(int32_t index) {
    return Format("Popup_CardMakeInfo/CardCondition/ConditionStat_{0}", index);
}

std::string ReasonIf(bool closed, std::string_view key) {
    return closed ? LocalizedText::Get(key) : "";
}

// Both kinds count, as either will do for an instant card: no normal and 2 legend cards give 2.
int32_t SealedCards() {
    const UserStat& stat = UserStat::MyStat();
    return stat.GetStateResourceCount(QFGoodsType::Type::CARD_INSTANT, UserStat::CARD_INSTANT_NORMAL) +
           stat.GetStateResourceCount(QFGoodsType::Type::CARD_INSTANT, UserStat::CARD_INSTANT_LEGEND);
}

}  // namespace cardmaking
}  // namespace

// --- Its life

CardMakeDetailPopupState::CardMakeDetailPopupState() {
    bars = {.energy = false,
            .points = {GameUI::SetVisibleCardInstant},
            .frame = true,
            .titleKey = "CardMakerPopupState_TitleText"};
}

void CardMakeDetailPopupState::OnOpen(int32_t makerIndex) {
    Game::Push<CardMakeDetailPopupState>({makerIndex});
}

void CardMakeDetailPopupState::Start() {
    // ItemDB's changes then arrive in UpdateItemDB_ChangeStatus, which rebuilds the list.
    Observe(ItemDB::Instance());
    BindClick("Popup_EquipmentList/Sort", &CardMakeDetailPopupState::OnSort);
    BindClick(cardmaking::kSave, &CardMakeDetailPopupState::OnSelect);
    BindClick(cardmaking::kMake, &CardMakeDetailPopupState::OnMake);
    BindClick(cardmaking::kInstant, &CardMakeDetailPopupState::OnInstant);
    BindClick(std::string(cardmaking::kPiece) + "/Lock_Button", [this] { OnLock(); });
    BindClick(std::string(cardmaking::kPiece) + "/Button", [this] { OnPowerUp(); });
    BindClick(std::string(cardmaking::kPiece) + "/Close_Button", [this] {
        shownPiece_ = nullptr;
        SetUI();
    });
    // For an unknown slot the icon and the title are left as they are.
    if (const QFCardMakeInfo* slot = Slot()) {
        const auto& icon = Get<Sprite>("Popup_CardMakeInfo/Icon");
        ZORIconCreater::SetZORIcon(ZORIconCreater::CARD, &icon.Object(), slot->CardMakeImgId(), icon.width,
                                   icon.height);
        SetText("Popup_CardMakeInfo/CardMakeTitle/Text", slot->Name());
    }
    // Rows count from 1, so the last index is included. They all start hidden because a slot may
    // have fewer conditions than the maximum, and ShowCondition turns on the ones in use.
    for (int32_t index = 1; index <= QFCardMakeInfo::kMostConditions; ++index) {
        SetActive(cardmaking::RowOf(index), false);
        Get<Toggle>(cardmaking::RowOf(index) + "/ToggleBtn").onChange.Set(this, [this, index] { OnToggle(index); });
    }
}

void CardMakeDetailPopupState::End() {
    // Clears what belongs to one visit, so that no choice carries over to another slot if the same
    // object is opened again.
    plan_ = {};
    shownPiece_ = nullptr;
    switchedOff_.clear();
}

// In the meantime a piece may have been powered up, put on or sold.
void CardMakeDetailPopupState::OnTop() {
    CreateItemScrollList();
    SetUI();
}

// A locked piece is not used up.
void CardMakeDetailPopupState::UpdateItemDB_ChangeStatus(QFElementSO*) {
    OnTop();
}

void CardMakeDetailPopupState::Refresh(const std::vector<Condition>& before) {
    // The pieces have been used up, so they leave the plan first. This also redraws the rows with
    // the slot's new values.
    ForgetChoice();
    for (const Condition& condition : Conditions()) {
        const auto former = std::ranges::find(before, condition.index, &Condition::index);
        // Only a condition that has risen lights up: from 10 to 15 it does, from 15 to 15 it does
        // not, nor does one that the old list lacks.
        if (former == before.end() || former->now >= condition.now) continue;
        const std::string light = cardmaking::RowOf(condition.index) + "/SoketActive";
        // Switching it off first lets the light start anew even if it is still active from an
        // earlier save.
        SetActive(light, false);
        SetActive(light, true);
    }
}

const QFCardMakeInfo* CardMakeDetailPopupState::Slot() const {
    // The slot is looked up at each use and no pointer is kept, because a reply may rewrite it in
    // the meantime. Callers must expect null.
    return Game::cardMakeDB().GetCardMakeInfo(given.m_makerIndex);
}

std::vector<CardMakeDetailPopupState::Condition> CardMakeDetailPopupState::Conditions() const {
    // This is a copy, which OnMake can filter without touching the slot. An unknown slot gives an
    // empty list.
    return Slot() ? Slot()->CardMakeConditions : std::vector<Condition>();
}

// --- What is shown

void CardMakeDetailPopupState::SetUI() {
    for (const Condition& condition : Conditions()) ShowCondition(condition);
    const bool canMake = Slot() && Slot()->IsMainCondition();
    SetActive("Popup_CardMakeInfo/Frame_Black", !canMake);
    // Step1 stands for a slot without its main condition, Step2 for one that has it, and Step3 for
    // one with all conditions met. The null check is already part of canMake.
    Get<Animation>(cardmaking::kMagic).Play(!canMake ? "Step1" : Slot()->IsAllCondition() ? "Step3" : "Step2");
    ShowButtons();
    ShowPiece();
    SetActive("Popup_EquipmentList/Sort/UP", UserDataManager::CurrentUserData()->card_equip_sort() != 0);
    SetActive("Popup_EquipmentList/Sort/Down", UserDataManager::CurrentUserData()->card_equip_sort() == 0);
    // The filter marks entries by shownPiece_ and plan_, so it is set again after each change to
    // them.
    Get<ItemScrollList>(cardmaking::kList)
        .ResetIconInfoFilterDelegate({this, &CardMakeDetailPopupState::ItemListBaseFilter});
}

// What is chosen counts towards it in green, and what would be wasted stands behind in red.
void CardMakeDetailPopupState::ShowCondition(const Condition& condition) const {
    const ObjectPart row(Get(cardmaking::RowOf(condition.index)));
    const int32_t added = plan_.GetSelectEquipmentStatByIndex(condition.type);
    // With a need of 100, 80 in the slot and 30 chosen, sum is 100 and surplus is 10. When nothing
    // is chosen, surplus stays 0 even if the slot holds more than it needs.
    const int32_t sum = std::min(condition.now + added, condition.need);
    const int32_t surplus = added > 0 ? condition.now + added - sum : 0;
    const std::string unit = EquipmentOption::IsOptionTypePercent(condition.type) ? "%" : "";
    // A met condition keeps its yellow whatever is chosen. Green marks an unmet one to which the
    // choice adds.
    const std::string_view color = condition.IsMet() ? "[#FFEB04]" : added > 0 ? "[#00FF00]" : "[#FFFFFF]";
    row.RootObj()->SetActive(true);
    row.SetTextById("Type", EquipmentOption::GetOptionFunctionTypeTextID(condition.type));
    row.SetText("Stat_Now",
                Format("{0}{1}{2}", color, sum, unit) + (surplus > 0 ? Format("[#FF0000]({0})", surplus) : ""));
    row.SetText("Stat", Format("/ {0}{1}", condition.need, unit));

    const bool isMain = condition.core == cardmaking::MAIN;
    row.SetActive("Main", isMain);
    // These marks follow sum and so preview the choice, while the toggle below follows what is
    // really in the slot.
    row.SetActive("Sub", !isMain && sum < condition.need);
    row.SetActive("gradeUp", !isMain && sum >= condition.need);
    auto& toggle = row.Get<Toggle>("ToggleBtn");
    toggle.ShowOn(!condition.IsMet() && !switchedOff_.contains(condition.index));
    // A met condition cannot be switched, since CreateItemScrollList skips it anyway.
    toggle.SetControlIsEnabled(!condition.IsMet());
}

void CardMakeDetailPopupState::ShowButtons() const {
    const bool hasChosen = !plan_.chosen.empty(), isFull = Slot() && Slot()->IsAllCondition();
    SetTextById("Popup_EquipmentList/EmptyText",
                isFull ? "CardMakeDetailPopupState_AlreadyCondition" : "CardMakeDetailPopupState_EmptyList");
    // The request to make a card does not carry the chosen pieces, so both ways of making one stay
    // closed until they are saved or let go.
    const std::string busy = cardmaking::ReasonIf(hasChosen, "CardMakeDetailPopupState_SelectItemNotMake");
    // A full slot comes before an empty choice, because both can hold at once and only the first
    // reason is shown.
    CloseFor(cardmaking::kSave, isFull       ? LocalizedText::Get("CardMakeDetailPopupState_AlreadyCondition")
                                : !hasChosen ? LocalizedText::Get("CardMakeDetailPopupState_NeedSelectItem")
                                             : "");
    CloseFor(cardmaking::kMake, Slot() && !Slot()->IsMainCondition()
                                    ? LocalizedText::Get("CardMakeDetailPopupState_NotMainCondition")
                                    : busy);
    // The main condition is not asked for here. An instant card needs only a sealed card and no
    // open choice.
    CloseFor(cardmaking::kInstant,
             cardmaking::SealedCards() == 0 ? LocalizedText::Get("CardMakeDetailPopupState_NotCardInstant") : busy);
    Get<CurrencyText>(std::string(cardmaking::kSave) + "/CurrencyText")
        .SetCost(QFGoodsType::Type::GOLD, plan_.GetCost());
}

void CardMakeDetailPopupState::ShowPiece() {
    SetActive(cardmaking::kPiece, shownPiece_ != nullptr);
    SetActive("Popup_EquipmentList/Text_Tip", !shownPiece_);
    if (!shownPiece_) return;
    EquipmentSheet::On(Get(cardmaking::kPiece)).Show(shownPiece_);
    CloseFor(std::string(cardmaking::kPiece) + "/Button",
             cardmaking::ReasonIf(!shownPiece_->canPowerUp(), "EquipPowerupDisplayPopupState_CannotPowerUpEquipment"));
}

// --- The equipment

void CardMakeDetailPopupState::ForgetChoice() {
    // A choice made for the former set of open conditions may no longer fit, so it is dropped as a
    // whole before the list is rebuilt.
    plan_ = {};
    shownPiece_ = nullptr;
    OnTop();
}

void CardMakeDetailPopupState::CreateItemScrollList() {
    // Only stats of conditions that are unmet and switched on are wanted. Two conditions with the
    // same stat share one entry in the set.
    std::set<CardMakePlan::Stat> wanted;
    for (const Condition& condition : Conditions()) {
        if (!condition.IsMet() && !switchedOff_.contains(condition.index)) wanted.insert(condition.type);
    }
    const auto pieces = CardMakePlan::PiecesWith(wanted, UserDataManager::CurrentUserData()->card_equip_sort() == 1);
    // Pieces are compared by pointer. One that is missing from the new list must leave the plan
    // and the sheet as well, or a save could still send its id.
    const auto isGone = [&](const Piece& piece) { return std::ranges::count(pieces, piece) == 0; };
    std::erase_if(plan_.chosen, isGone);
    if (shownPiece_ && isGone(shownPiece_)) shownPiece_ = nullptr;

    SetActive("Popup_EquipmentList/EmptyText", pieces.empty());
    auto& list = Get<ItemScrollList>(cardmaking::kList);
    list.Object().SetActive(!pieces.empty());
    list.Clear(false);
    // Both delegates are in place before the items arrive, so the entries can be marked and tapped
    // from the start.
    list.SetIconInfoTapDelegate({this, &CardMakeDetailPopupState::OnItemSlot});
    list.SetIconInfoFilterDelegate({this, &CardMakeDetailPopupState::ItemListBaseFilter});
    list.SetItemList(ItemScrollList::ITEM_SCROLL_TYPE::Equipment, ItemList::Of({pieces.begin(), pieces.end()}));
}

void CardMakeDetailPopupState::ItemListBaseFilter(ItemIconInfo& entry) {
    const auto* piece = dynamic_cast<const QFEquipmentInstance*>(entry.m_item.get());
    if (!piece) return;
    entry.SetItem(entry.m_item);
    // bSelect marks the one piece on the sheet, and bMultiSelect each piece in the plan. Since a
    // second tap on another piece moves the sheet, a piece can be chosen without being selected.
    entry.bSelect = piece == shownPiece_.get();
    entry.bMultiSelect = plan_.IsChosen(*piece);
    entry.nCheckState = entry.bMultiSelect ? 2 : 1;
}

void CardMakeDetailPopupState::OnItemSlot(ItemIconInfo& entry) {
    const auto piece = std::dynamic_pointer_cast<QFEquipmentInstance>(entry.m_item);
    if (!piece || !Slot()) return;
    QFSound::PlaySE(kClick);
    shownPiece_ = nullptr;
    // The erase count tells the two kinds of tap apart. At 1 the piece was chosen and is now let
    // go, with the sheet closed; at 0 it is new, so it is added and shown.
    if (std::erase(plan_.chosen, piece) == 0) {
        // This is only a notice, and the piece is added all the same. The check comes before the
        // push, so the piece is not yet part of the plan that it is measured against.
        if (!plan_.IsUseful(*Slot(), *piece))
            GameUI::ToastPopupMessegeWithTextID("CardMakeDetailPopupState_NotAddItemNeedOver");
        plan_.chosen.push_back(piece);
        shownPiece_ = piece;
    }
    SetUI();
}

void CardMakeDetailPopupState::OnToggle(int32_t index) {
    // An erase count of 0 means that the row was on, so it now goes off. A first tap on row 2
    // inserts 2, and the next one removes it.
    if (switchedOff_.erase(index) == 0) switchedOff_.insert(index);
    ForgetChoice();
}

void CardMakeDetailPopupState::OnSort() {
    auto& rareFirst = UserDataManager::CurrentUserData()->card_equip_sort;
    // The order is kept in the user's data and not in the popup, so End does not reset it.
    rareFirst.Set(rareFirst() == 0 ? 1 : 0);
    OnTop();
}

void CardMakeDetailPopupState::OnLock() const {
    // Unlike the card panel's lock button, this one sends only 1. It sits on the sheet, which is
    // hidden while shownPiece_ is null, so the pointer is not checked here or in OnPowerUp.
    QFNetwork::RequestPacket<QFReqEquipmentMissLockSetting>(shownPiece_->id, 1);
}

void CardMakeDetailPopupState::OnPowerUp() const {
    EquipPowerupDisplayPopupState::OpenPopup(shownPiece_);
}

// --- What the player asks for

void CardMakeDetailPopupState::OnSelect() {
    if (!TakingOff::HasGold(plan_.GetCost())) return;
    // The gold shown is fixed when the question opens, but the callback reads the chosen ids from
    // plan_ only when the player confirms.
    CardMakerNoticePopupState::OnOpen({.m_type = CardMakerQuestion::NOTICE_TYPE::CARD_MAKE_SELECT_ITEM,
                                       .gold = plan_.GetCost(),
                                       .m_confirmCallback = [this](int32_t) {
                                           QFNetwork::RequestPacket<QFReqCardMakerSave>(given.m_makerIndex,
                                                                                        plan_.ChosenIds());
                                       }});
}

void CardMakeDetailPopupState::OnMake() {
    if (!HasRoom()) return;
    std::vector<Condition> conditions = Conditions();
    // Conditions without a need would inflate the count. With needs of 100, 50 and 0 and only the
    // first met, the text gets 1 and 2.
    std::erase_if(conditions, [](const Condition& condition) { return condition.need <= 0; });
    // The value that the question returns is ignored, and 0 is sent to make the card from what the
    // slot holds.
    CardMakerNoticePopupState::OnOpen(
        {.m_type = CardMakerQuestion::NOTICE_TYPE::CARD_MAKE,
         .m_conditionText = LocalizedText::Get("CardMakerNoticePopupState_MakeCondition",
                                               std::ranges::count_if(conditions, &Condition::IsMet), conditions.size()),
         .m_confirmCallback = [this](int32_t) { Make(0); }});
}

// What has gone into the slot is lost, so the question tells.
void CardMakeDetailPopupState::OnInstant() {
    using enum CardMakerQuestion::NOTICE_TYPE;
    if (!HasRoom()) return;
    const std::vector<Condition> conditions = Conditions();
    // A single condition with something in it is enough for the warning: 0, 5 and 0 count as
    // filled. A slot without conditions counts as empty.
    const bool isEmpty = std::ranges::none_of(conditions, [](const Condition& condition) { return condition.now > 0; });
    // Here the returned value matters, as it names the sealed card that the request is to use.
    CardMakerNoticePopupState::OnOpen(
        {.m_type = isEmpty ? CARD_MAKE_INSTANT_NOT_EQUIP_ITEM : CARD_MAKE_INSTANT_EQUIP_ITEM,
         .m_confirmCallback = [this](int32_t cardInstantRscId) { Make(cardInstantRscId); }});
}

bool CardMakeDetailPopupState::HasRoom() const {
    // A full inventory also brings up an offer of more slots, so this belongs in answer to a click
    // and not in drawing code.
    if (!CardManager::IsSlotFull()) return true;
    FollowUps::OfferHeroHall(SlotExpandType::CardSlot, "Common_GuideIsFullCardInventory");
    return false;
}

// The reply shows the card over the card maker.
void CardMakeDetailPopupState::Make(int32_t cardInstantRscId) {
    // The slot's index is read from the popup's own data, so the request goes out before Close.
    QFNetwork::RequestPacket<QFReqCardMakerMake>(given.m_makerIndex, cardInstantRscId);
    Close();
}

}  // namespace gh
