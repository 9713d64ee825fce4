#include "features/cards/screens/CardMakerNoticePopupState.h"

#include <utility>

#include "app/Game.h"
#include "player/UserStat.h"
#include "ui/widgets/CurrencyText.h"

namespace gh {
namespace {
namespace cardnotice {

const PopupClass<CardMakerNoticePopupState> registered("Card/Popup_CardNotice");

using enum CardMakerQuestion::NOTICE_TYPE;

struct Words {
    std::string_view title, notice;
};
constexpr Words kWords[] = {
    {"CardMakerNoticePopupState_InstantMakeNotItem", "CardMakerNoticePopupState_InstantMakeNotItemInfo"},
    {"CardMakerNoticePopupState_InstantMakeEquipItem", "CardMakerNoticePopupState_InstantMakeEquipItemInfo"},
    {"CardMakerNoticePopupState_SelectItem", "CardMakerNoticePopupState_SelectItemInfo"},
    {"CardMakerNoticePopupState_Make", "CardMakerNoticePopupState_MakeInfo"},
};

struct SealedCard {
    std::string_view button;
    int32_t rscId;
    std::string_view noneKey;
};
constexpr SealedCard kSealedCards[] = {
    {"Popup/CardInstant/Normal_Button", UserStat::CARD_INSTANT_NORMAL, "CardMakeNoticePopupState_NotCardInstantHigh"},
    {"Popup/CardInstant/Legend_Button", UserStat::CARD_INSTANT_LEGEND, "CardMakeNoticePopupState_NotCardInstantLegend"},
};

}  // namespace cardnotice
}  // namespace

void CardMakerNoticePopupState::OnOpen(CardMakerQuestion question) {
    Game::Push<CardMakerNoticePopupState>(std::move(question));
}

void CardMakerNoticePopupState::Start() {
    using enum QFGoodsType::Type;
    const cardnotice::Words& words = cardnotice::kWords[static_cast<int>(given.m_type)];
    SetTextById("Popup/TitleFrame/Text_Title", words.title);
    SetTextById("Popup/Text_Notice", words.notice);
    SetActive("Popup/Text_ability", !given.m_conditionText.empty());
    SetText("Popup/Text_ability", given.m_conditionText);

    const bool takesSealedCard = given.m_type < cardnotice::CARD_MAKE_SELECT_ITEM;
    SetActive("Popup/CardInstant", takesSealedCard);
    SetActive("Popup/Make", !takesSealedCard);
    for (const cardnotice::SealedCard& card : cardnotice::kSealedCards) {
        const bool hasOne = UserStat::MyStat().GetStateResourceCount(CARD_INSTANT, card.rscId) > 0;
        Get<CurrencyText>(std::string(card.button) + "/CurrencyText").SetCost(CARD_INSTANT, 1, card.rscId, 28);
        CloseFor(card.button, hasOne ? "" : LocalizedText::Get(card.noneKey));
        BindClick(card.button, [this, &card] { Confirm(card.rscId); });
    }
    SetActive("Popup/Make/Confirm_Button/CurrencyText", given.gold > 0);
    Get<CurrencyText>("Popup/Make/Confirm_Button/CurrencyText").SetCost(GOLD, given.gold);
    BindClick("Popup/Make/Confirm_Button", [this] { Confirm(0); });
}

void CardMakerNoticePopupState::Confirm(int32_t cardInstantRscId) {
    CloseAndRun([action = given.m_confirmCallback, cardInstantRscId] { action(cardInstantRscId); });
}

}  // namespace gh
