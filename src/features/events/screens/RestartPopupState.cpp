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
    SetText("Popup/Time_Left/Text_Time", TimeText(given.leftSeconds));
    Get<CurrencyText>("Popup/Button_Reset_1/Text_Currency").SetCost(DIAMOND, given.price.diamonds);
    Get<CurrencyText>("Popup/Button_Reset_2/Text_Currency").SetCost(CRYSTAL, given.price.crystals);
    BindClick("Popup/Button_Reset_1", &RestartPopupState::OnResetByDiamond);
    BindClick("Popup/Button_Reset_2", &RestartPopupState::OnResetByCrystal);
}

void RestartPopupState::OnResetByDiamond() const {
    if (UserStat::MyStat().Diamond() < given.price.diamonds)
        return GameUI::ToastPopupMessegeWithTextID("Common_NeedMoreDiamond");
    AskToReset(DIAMOND, "Common_Diamond", given.price.diamonds);
}

void RestartPopupState::OnResetByCrystal() {
    if (UserStat::MyStat().Crystal() >= given.price.crystals)
        return AskToReset(CRYSTAL, "Common_Crystal", given.price.crystals);
    Close(false);
    GameUI::OfferShop("Common_GuideNeedGemStone", GameUI::OpenShop_MagicStoneTap_Button);
}

void RestartPopupState::AskToReset(QFGoodsType::Type currency, std::string_view nameKey, int32_t price) const {
    const std::string cost = LocalizedText::Get(nameKey) + " " + std::to_string(price);
    GameUI::OpenMessageTwoButtonPopup(LocalizedText::Get("Common_Notice"),
                                      LocalizedText::Get("BeLegendResetPopupState_ResetConfirm", cost),
                                      LocalizedText::Get("Common_No"), LocalizedText::Get("Common_Yes"),
                                      [restart = given.restart, currency] { restart(currency); });
}

}  // namespace gh
