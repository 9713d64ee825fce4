#include "features/cards/screens/RuletteCardResultPopupState.h"

#include "app/Game.h"
#include "features/cards/CardManager.h"
#include "features/cards/QFCardInstance.h"
#include "features/cards/screens/CardStats.h"
#include "features/cards/screens/RuletteCardPopupState.h"
#include "features/chat/QFChatUI.h"
#include "player/UserStat.h"
#include "ui/QFSound.h"

namespace gh {
namespace {

const PopupClass<RuletteCardResultPopupState> registered("Card/Popup_RuletteCard_Result", kFullScreen);

}  // namespace

RuletteCardResultPopupState::RuletteCardResultPopupState() {
    bars = {.goods = false, .frame = true};
}

void RuletteCardResultPopupState::OnOpen(int64_t cardId) {
    Game::Push<RuletteCardResultPopupState>({cardId});
}

void RuletteCardResultPopupState::Start() {
    using enum QFCardInstance::CARD_RARITY;
    QFSound::PlaySE("roulette_result02");
    const auto card = CardManager::GetCard(given.m_cardId, UserStat::MyStat().Userid);
    ShowCardSheet(ObjectPart(Get("Sheet")), card);
    for (const auto& [rarity, light] :
         {std::pair(NORMAL, "particle_Eff"), std::pair(RARE, "particle_Eff_2"), std::pair(LEGEND, "particle_Eff_3")})
        SetActive(light, card->CardRarity == rarity);
    BindClick("Confirm_Button", &RuletteCardResultPopupState::OnConfirm);
}

// The player has seen it by now, so the chat may tell of it.
void RuletteCardResultPopupState::End() {
    const auto card = CardManager::GetCard(given.m_cardId, UserStat::MyStat().Userid);
    QFChatUI* chat = card && card->CardRarity == QFCardInstance::CARD_RARITY::LEGEND ? QFChatUI::Instance() : nullptr;
    if (chat) chat->SendNotify(card, QFChatUI::GotType::CardMake);
}

void RuletteCardResultPopupState::OnConfirm() {
    Close();
    Game::Popup<RuletteCardPopupState>().Close();
}

}  // namespace gh
