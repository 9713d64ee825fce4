#include "features/summons/screens/UnitTicketChangeGachaDisplayPopupState.h"

#include <algorithm>

#include "engine/controls/SpriteText.h"
#include "features/chat/QFChatUI.h"
#include "features/items/ItemIcon.h"
#include "features/items/QFUnitTicketInstance.h"
#include "features/summons/ScrollExchange.h"
#include "features/summons/screens/UnitTicketChangeResultPopupState.h"
#include "player/GoodsRows.h"
#include "ui/QFSound.h"

namespace gh {
namespace {

const PopupClass<UnitTicketChangeGachaDisplayPopupState> registered("Shop/Popup_ScrollExchangeDisplay");

constexpr std::string_view kScrollOpening = "scroll_exchange";
constexpr int32_t kAnnouncedScrolls[] = {4032, 4034};
constexpr float kScrollIconSize = 150;

void KeepScrollForChat(const GainSequence::Gain& scroll) {
    if (std::ranges::count(kAnnouncedScrolls, scroll->rsc_id) == 0) return;
    if (QFChatUI* chat = QFChatUI::Instance()) chat->RegistNotify(scroll, QFChatUI::GotType::GachaPointExchange);
}

}  // namespace

UnitTicketChangeGachaDisplayPopupState::UnitTicketChangeGachaDisplayPopupState()
    : RevealPopupState({.stage = "ScrollExchangeDisplay",
                        .openingClip = "ScrollExchange_on",
                        .nextClip = "ScrollExchange_Next",
                        .lastClip = "ScrollExchange_OneButton",
                        .openingSound = kScrollOpening,
                        .resultSound = "scroll_exchange_result"}) {}

void UnitTicketChangeGachaDisplayPopupState::Start() {
    RevealPopupState::Start();
    QFSound::PlaySE(kScrollOpening);
}

void UnitTicketChangeGachaDisplayPopupState::ShowGain() {
    const ObjectPart stage = Stage();
    stage.SetText("07JewelName/Text", RowOf(dynamic_cast<const QFUnitTicketInstance&>(*given.gain)).field_name);
    auto& icon = stage.Get<ItemIcon>("05jewel/Jewel");
    icon.SetItem(given.gain);
    icon.SetSize(kScrollIconSize, kScrollIconSize);
    KeepScrollForChat(given.gain);
    if (QFChatUI* chat = QFChatUI::Instance()) chat->TriggerNotify(QFChatUI::GotType::GachaPointExchange);

    const int32_t more = ScrollExchange::AffordableCount();
    stage.SetActive("11TicketInfo", !IsSeries());
    stage.SetTextById("11TicketInfo/Text", "UnitTicketChangeGachaDisplayPopupState_RemainExchangeCount", more);
    stage.Get<SpriteText>("11TicketInfo/Text").color = more > 0 ? Color::White() : Color::Red();
    ScrollExchange::TellPrice(stage.Get("09Button_OneMore/Text_OneMore"), 1);
    stage.CloseFor("09Button_OneMore/ClassUp_Button",
                   more > 0 ? "" : LocalizedText::Get("UnitTicketChangePopupState_CannotExchangeNotEnoughPoint"));
}

std::function<void()> UnitTicketChangeGachaDisplayPopupState::OneMore() {
    return [] { ScrollExchange::Exchange(1); };
}

// Whoever leaves by it has seen all scrolls and needs no list.
void UnitTicketChangeGachaDisplayPopupState::OnPressBackKey() {
    if (!IsOpening() && IsLast()) Close();
}

void UnitTicketChangeGachaDisplayPopupState::OpenList(GainSequence& sequence) {
    for (const auto& scroll : sequence.Rest()) KeepScrollForChat(scroll);
    if (QFChatUI* chat = QFChatUI::Instance()) chat->TriggerNotifyCoroutine(QFChatUI::GotType::GachaPointExchange);
    Game::Push<UnitTicketChangeResultPopupState>({sequence.NewItemList()});
}

}  // namespace gh
