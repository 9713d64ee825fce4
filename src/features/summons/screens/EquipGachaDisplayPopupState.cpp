/*
 * Fits the reveal of RevealPopupState to a piece of equipment. The constructor names the stage and
 * its clips, and the overrides supply the title, the texts and icon, the clip for the result and
 * the action that summons once more. They read the piece from given through Piece(). A tap on the
 * icon opens the popup for selling, after which the icon is darkened if the piece is gone.
 */
#include "features/summons/screens/EquipGachaDisplayPopupState.h"

#include "app/Game.h"
#include "data/schema/EquipmentRows.h"
#include "engine/controls/SpriteText.h"
#include "features/equipment/EquipmentManager.h"
#include "features/equipment/OptionText.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/equipment/screens/EquipmentSellAndExtractionExpendPopupState.h"
#include "features/items/ItemIcon.h"
#include "features/shop/ShopManager.h"
#include "features/summons/GameUISummons.h"
#include "player/GoodsRows.h"

namespace gh {
namespace {

const PopupClass<EquipGachaDisplayPopupState> registered("Popup_EquipGachaDisplay");

constexpr int32_t kGoodStars = 4, kOptionLines = 5;
constexpr float kIconSize = 150;

}  // namespace

EquipGachaDisplayPopupState::EquipGachaDisplayPopupState()
    : RevealPopupState({.stage = "EquipGachaDisplay",
                        .openingClip = "EquipGacha_on",
                        .nextClip = "EquipGacha_Next",
                        .lastClip = "EquipGacha_Good_OneButton",
                        .price = "10GachaInfo"}) {}

// The gain must be equipment. The cast is by reference, so another kind of gain throws
// std::bad_cast.
const QFEquipmentInstance& EquipGachaDisplayPopupState::Piece() const {
    return dynamic_cast<const QFEquipmentInstance&>(*given.gain);
}

void EquipGachaDisplayPopupState::Start() {
    RevealPopupState::Start();
    Stage().SetTextById("01Text_EquipCacha/Text", IsByTicket() ? "EquipGachaDisplayPopupState_Equipment"
                                                               : "EquipGachaDisplayPopupState_GachaEquipment");
}

void EquipGachaDisplayPopupState::ShowGain() {
    const QFEquipmentInstance& piece = Piece();
    const ObjectPart stage = Stage();
    stage.SetText("06Star/Text", ItemIcon::QualityStr(&piece, false));
    stage.SetText("07EquipName/Text", piece.GetName());
    stage.Get<SpriteText>("07EquipName/Text").color = piece.GetNameColor();
    ShowOptions();
    if (!IsByTicket()) GainSequence::KeepForChat(given.gain);

    auto& icon = stage.Get<ItemIcon>("05Equip/Equip");
    icon.SetItem(given.gain);
    icon.SetSize(kIconSize, kIconSize);
    stage.BindTap("05Equip/Equip/button", [this] { OnInputItemInfo(); });

    ShowLimit(SummonLimit::Action::SUMMON_TICKET_EQUIPMENT);
}

void EquipGachaDisplayPopupState::ShowOptions() const {
    const QFEquipmentInstance& piece = Piece();
    for (int32_t i = 0; i < kOptionLines; ++i) {
        const std::string line = Format("07EquipName/Text_Ability0{0}", i + 1);
        const bool isThere = i < std::ssize(piece.option);
        Stage().SetActive(line, isThere);
        // The first line takes its text from BaseOption() instead of option[0], but it is shown
        // only if option is not empty.
        if (isThere) Stage().SetText(line, OptionText(i == 0 ? piece.BaseOption() : piece.option[i]));
    }
}

// A piece of quality 3 gets the bad clip, one of 4 the good one.
std::string_view EquipGachaDisplayPopupState::ResultClip() const {
    return RowOf(Piece()).equipment_quality < kGoodStars ? "EquipGacha_Bad" : "EquipGacha_Good";
}

// For summon points there is no second one at once.
std::function<void()> EquipGachaDisplayPopupState::OneMore() {
    // The ticket's id is copied into the function, so it does not need this popup when it runs.
    if (IsByTicket()) return [ticket = given.ticket.GoodsRSCID] { GameUI::EquipTicketButton(ticket); };
    const Shop* goods = Game::shopManager().CurrentSelectedGoods();
    // The empty function means that nothing can be repeated, so the result must be tested before
    // it is called.
    if (!goods || goods->Currency() == Shop::CurrencyType::GachaPoint) return {};
    return [goods] { GameUI::EquipGachaButton(goods); };
}

// It can be sold or extracted there.
void EquipGachaDisplayPopupState::OnInputItemInfo() const {
    // Looked up again by id, as the piece may have been sold since it was revealed. Then a tap
    // does nothing.
    const auto piece = EquipmentManager::GetEquipment(given.gain->id, kAnyOwner);
    if (!piece) return;
    EquipmentSellAndExtractionExpendPopupState::Open(
        piece, [id = piece->id, icon = Ref(Stage().Get<ItemIcon>("05Equip/Equip"))] {
            // This popup may have closed in the meantime, so the icon is tested first. The piece
            // is looked up once more because the player may also have left without selling it.
            if (icon && !EquipmentManager::GetEquipment(id, kAnyOwner)) icon->SetBlind(true);
        });
}

}  // namespace gh
