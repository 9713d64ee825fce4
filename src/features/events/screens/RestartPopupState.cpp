#include "features/events/screens/RestartPopupState.h"

#include <string>

#include "engine/text/DateTime.h"
#include "features/shop/GameUIShop.h"
#include "player/UserStat.h"
#include "ui/GameUI.h"
#include "ui/widgets/CurrencyText.h"

namespace gh {
namespace {

using enum QFGoodsType::Type;

std::string TimeText(int32_t seconds) {
    return seconds < DateTime::kSecondsPerDay
               ? LocalizedText::Get("Common_Prewithin", LocalizedText::Get("Common_Days", 1) + " ")
               : LocalizedText::Get("Common_PreLeft", UserEventStat::GetTimeString(seconds) + " ");
}

}  // namespace

void RestartPopupState::Start() {
    SetTextById("Popup/Text_Reset", given.textKey);
    ShowPrice();
    BindClick("Popup/Button_Reset_1", &RestartPopupState::OnResetByDiamond);
    BindClick("Popup/Button_Reset_2", &RestartPopupState::OnResetByCrystal);
}

void RestartPopupState::ShowPrice() const {
    SetText("Popup/Time_Left/Text_Time", TimeText(given.secondsLeft()));
    Get<CurrencyText>("Popup/Button_Reset_1/Text_Currency").SetCost(DIAMOND, Price().diamonds);
    Get<CurrencyText>("Popup/Button_Reset_2/Text_Currency").SetCost(CRYSTAL, Price().crystals);
}

void RestartPopupState::OnResetByDiamond() const {
    if (UserStat::MyStat().Diamond() < Price().diamonds)
        return GameUI::ToastPopupMessegeWithTextID("Common_NeedMoreDiamond");
    AskToReset(DIAMOND);
}

void RestartPopupState::OnResetByCrystal() {
    if (UserStat::MyStat().Crystal() >= Price().crystals) return AskToReset(CRYSTAL);
    Close(false);
    GameUI::OfferShop("Common_GuideNeedGemStone", GameUI::OpenShop_MagicStoneTap_Button);
}

// Nobody pays more than they have read.
void RestartPopupState::AskToReset(QFGoodsType::Type currency) const {
    const RestartPrice price = Price();
    const std::string cost = currency == DIAMOND
                                 ? LocalizedText::Get("Common_Diamond") + " " + std::to_string(price.diamonds)
                                 : LocalizedText::Get("Common_Crystal") + " " + std::to_string(price.crystals);
    GameUI::OpenMessageTwoButtonPopup(
        LocalizedText::Get("Common_Notice"), LocalizedText::Get("BeLegendResetPopupState_ResetConfirm", cost),
        LocalizedText::Get("Common_No"), LocalizedText::Get("Common_Yes"),
        [=, this] { Price().crystals > price.crystals ? AskToReset(currency) : given.restart(currency); });
}

}  // namespace gh
