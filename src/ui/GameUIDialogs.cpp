// GameUI's dialogs.

#include <utility>

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "data/GeneralData.h"
#include "features/items/screens/NoticeInventoryFullPopupState.h"
#include "features/items/screens/SlotExpandPopupState.h"
#include "player/UserStat.h"
#include "player/screens/NicknamePopupState.h"
#include "ui/GameUI.h"
#include "ui/MessagePopupState.h"
#include "ui/MessageTwoButtonPopupState.h"

namespace gh {
namespace {

bool CanBuySlots(SlotExpandPopupState::ExpandType kind) {
    using enum SlotExpandPopupState::ExpandType;
    const UserStat& player = UserStat::MyStat();
    const GeneralData& limits = GeneralData::GetGeneralData();
    switch (kind) {
        case UnitSlot: return player.PaidSlotCount < limits.max_hero_total_slot;
        case EquipmentSlot: return player.PaidEquipmentSlotCount < limits.max_equip_total_slot;
        case JewelSlot: return player.PaidJewelSlotCount < limits.max_jewel_total_slot;
        case RuneSlot: return player.PaidRuneSlotCount < limits.max_rune_total_slot;
        case CardSlot: return player.PaidCardSlotCount < limits.max_card_total_slot;
    }
    return false;
}

}  // namespace

void GameUI::OpenMessagePopup(std::string_view title, std::string_view text, Action confirm) {
    MessagePopupState::OpenPopup({std::string(title), std::string(text), std::move(confirm)});
}

void GameUI::OpenMessagePopupWithTextID(std::string_view titleKey, std::string_view textKey, Action confirm) {
    OpenMessagePopup(LocalizedText::Get(titleKey), LocalizedText::Get(textKey), std::move(confirm));
}

void GameUI::OpenMessageTwoButtonPopup(std::string_view title, std::string_view text, std::string_view cancelLabel,
                                       std::string_view confirmLabel, Action confirm, Action cancel) {
    MessageTwoButtonPopupState::OpenPopup({std::string(title), std::string(text), std::string(cancelLabel),
                                           std::string(confirmLabel), std::move(confirm), std::move(cancel)});
}

void GameUI::OpenMessageTwoButtonPopupWithTextID(std::string_view titleKey, std::string_view textKey,
                                                 std::string_view cancelKey, std::string_view confirmKey,
                                                 Action confirm, Action cancel) {
    OpenMessageTwoButtonPopup(LocalizedText::Get(titleKey), LocalizedText::Get(textKey), LocalizedText::Get(cancelKey),
                              LocalizedText::Get(confirmKey), std::move(confirm), std::move(cancel));
}

void GameUI::OpenMessageTwoButtonPopupFromDynamic(std::string_view title, std::string_view text,
                                                  std::string_view cancelLabel, std::string_view confirmLabel,
                                                  Action confirm, Action cancel) {
    MessageTwoButtonPopupState::OpenPopup({std::string(title), std::string(text), std::string(cancelLabel),
                                           std::string(confirmLabel), std::move(confirm), std::move(cancel),
                                           /*inDynamicFont=*/true});
}

void GameUI::OpenInventoryFullMessagePopupWithTextID(SlotExpandType kind, std::string_view titleKey,
                                                     std::string_view textKey, std::string_view cancelKey,
                                                     std::string_view confirmKey, Action confirm, Action cancel) {
    if (!CanBuySlots(kind)) {
        return OpenMessageTwoButtonPopupWithTextID(titleKey, textKey, cancelKey, confirmKey, std::move(confirm),
                                                   std::move(cancel));
    }
    Game::Popup<NoticeInventoryFullPopupState>().Close();
    auto& notice = Game::Push<NoticeInventoryFullPopupState>();
    notice.SetConfirmCallback(std::move(confirm));
    notice.SetCancelCallback(std::move(cancel));
    notice.SetExpandType(kind);
    notice.SetText(LocalizedText::Get(titleKey), LocalizedText::Get(textKey), LocalizedText::Get(cancelKey),
                   LocalizedText::Get(confirmKey));
}

void GameUI::OpenNicknamePopup() {
    Game::Push<NicknamePopupState>().OpenPopup();
}

void GameUI::RemoveProcessPopup(QFUnitInstance* hero, const Action& action) {
    const bool maySell = !hero || hero->canSell(/*disableUI=*/true);
    if (maySell && action) action();
}

}  // namespace gh
