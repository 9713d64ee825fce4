/*
 * Shows the items to be given up with the total gold for them, and on confirmation either sells
 * them or hands the first one to the caller's own handler. The openers differ only in what they
 * put into the opening data, and Start and OnConfirm branch on that.
 */
#include "features/equipment/screens/EquipmentTreatPopupState.h"

#include "app/Game.h"
#include "data/schema/JewelRows.h"
#include "data/schema/RuneRows.h"
#include "features/equipment/GearSelling.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/equipment/screens/PieceRows.h"
#include "features/jewels/QFJewelInstance.h"
#include "features/runes/QFRuneInstance.h"
#include "player/GoodsRows.h"
#include "ui/widgets/CurrencyText.h"

namespace gh {
namespace {
namespace treat {

const PopupClass<EquipmentTreatPopupState> registered("Popup_EquipmentTreat");

// The base type offers no common name here, so each kind is tried in turn. Something of another
// kind gets an empty name.
std::string NameOf(const QFElementSO& item) {
    if (const auto* piece = dynamic_cast<const QFEquipmentInstance*>(&item)) return piece->GetName();
    const auto* jewel = dynamic_cast<const QFJewelInstance*>(&item);
    const auto* rune = dynamic_cast<const QFRuneInstance*>(&item);
    if (jewel) return RowOf(*jewel).field_name;
    return rune ? RowOf(*rune).field_name : "";
}

// Called after a sale, when the menu may already be gone, so its presence is tested first.
void CloseMenu() {
    if (Game::IsStackedSubGameState(EquipmentTreatPopupState::kId)) Game::Popup<EquipmentTreatPopupState>().Close();
}

}  // namespace treat
}  // namespace

void EquipmentTreatPopupState::OpenPopup(TREAT_TYPE type, const Item& item, const Item&) {
    Game::Push<EquipmentTreatPopupState>({.type = type, .items = {item}});
}

void EquipmentTreatPopupState::OpenPopup(TREAT_TYPE type, const Item& item,
                                         std::function<void(const Item&)> onConfirm) {
    Game::Push<EquipmentTreatPopupState>({.type = type, .items = {item}, .onConfirm = std::move(onConfirm)});
}

void EquipmentTreatPopupState::OpenPopupWithMultipleSell(const std::vector<Item>& items) {
    Game::Push<EquipmentTreatPopupState>({.type = TREAT_TYPE::MULTIPLE_SELL, .items = items});
}

void EquipmentTreatPopupState::Start() {
    PieceRows::ShowPieces(*this, "Popup867x378/EquipFrame", given.items);
    // A single sale names its item, a multiple one gives the number of items. The list must not be
    // empty, for front() is read here and in OnConfirm.
    if (given.type == TREAT_TYPE::SELL)
        SetTextById("Popup867x378/Text_EquipName", "EquipmentTreatPopupState_GuideSellItem",
                    treat::NameOf(*given.items.front()));
    else
        SetTextById("Popup867x378/Text_EquipName", "EquipmentTreatPopupState_GuideMultipleSellItem",
                    given.items.size());
    Get<CurrencyText>("Popup867x378/PowerUP/Text_ConsumeNumber")
        .SetGain(QFGoodsType::Type::GOLD, GearSelling::PriceOf(given.items));
    BindClick("Popup867x378/Confirm_Button", &EquipmentTreatPopupState::OnConfirm);
}

void EquipmentTreatPopupState::OnConfirm() {
    // Item and handler are copied, so they stay alive even if the handler closes this popup. That
    // path doesn't call CloseMenu itself.
    const Item item = given.items.front();
    if (const auto onConfirm = given.onConfirm) return onConfirm(item);
    if (given.type == TREAT_TYPE::SELL)
        GearSelling::SellOne(item, treat::CloseMenu);
    else
        GearSelling::SellSeveral(given.items, treat::CloseMenu);
}

}  // namespace gh
