#include "features/collection/screens/SummonCollectionResetPopupState.h"

#include <string>
#include <utility>

#include "app/Game.h"
#include "features/achievements/CollectionInfoInstance.h"
#include "features/collection/requests/SummonMissionRequests.h"
#include "features/shop/GameUIShop.h"
#include "net/QFNetwork.h"
#include "player/UserStat.h"
#include "ui/GameUI.h"
#include "ui/widgets/CurrencyText.h"

namespace gh {
namespace {

using enum QFGoodsType::Type;

const PopupClass<SummonCollectionResetPopupState> registered;

std::string TimeText(int32_t seconds) {
    constexpr int32_t kDay = 24 * 60 * 60;
    return seconds < kDay ? LocalizedText::Get("Common_Prewithin", LocalizedText::Get("Common_Days", 1) + " ")
                          : LocalizedText::Get("Common_PreLeft", UserEventStat::GetTimeString(seconds) + " ");
}

}  // namespace

void SummonCollectionResetPopupState::OnOpen(std::shared_ptr<CollectionInfoInstance> mission) {
    const int32_t left = mission->GetRemainTime();
    Game::Push<SummonCollectionResetPopupState>({std::move(mission), left, SummonMissionPrice::For(left)});
}

void SummonCollectionResetPopupState::Start() {
    PopupState::Start();
    SetText("Popup/Time_Left/Text_Time", TimeText(given.leftSeconds));
    Get<CurrencyText>("Popup/Button_Reset_1/Text_Currency").SetCost(DIAMOND, given.price.diamonds);
    Get<CurrencyText>("Popup/Button_Reset_2/Text_Currency").SetCost(CRYSTAL, given.price.crystals);
    BindClick("Popup/Button_Reset_1", &SummonCollectionResetPopupState::OnResetByDiamond);
    BindClick("Popup/Button_Reset_2", &SummonCollectionResetPopupState::OnResetByCrystal);
}

void SummonCollectionResetPopupState::OnResetByDiamond() const {
    if (UserStat::MyStat().Diamond() < given.price.diamonds)
        return GameUI::ToastPopupMessegeWithTextID("Common_NeedMoreDiamond");
    AskToReset(DIAMOND, "Common_Diamond", given.price.diamonds);
}

void SummonCollectionResetPopupState::OnResetByCrystal() {
    if (UserStat::MyStat().Crystal() >= given.price.crystals)
        return AskToReset(CRYSTAL, "Common_Crystal", given.price.crystals);
    Close(false);
    GameUI::OfferShop("Common_GuideNeedGemStone", GameUI::OpenShop_MagicStoneTap_Button);
}

void SummonCollectionResetPopupState::AskToReset(QFGoodsType::Type currency, std::string_view nameKey,
                                                 int32_t price) const {
    const std::string cost = LocalizedText::Get(nameKey) + " " + std::to_string(price);
    GameUI::OpenMessageTwoButtonPopup(LocalizedText::Get("Common_Notice"),
                                      LocalizedText::Get("BeLegendResetPopupState_ResetConfirm", cost),
                                      LocalizedText::Get("Common_No"), LocalizedText::Get("Common_Yes"),
                                      [mission = given.data, currency] { Reset(*mission, currency); });
}

// While the player was choosing, they may have begun anew by themselves.
void SummonCollectionResetPopupState::Reset(const CollectionInfoInstance& mission, QFGoodsType::Type currency) {
    constexpr int32_t kForNothing = 0;
    const bool isPaid = mission.GetRemainTime() >= 1;
    const auto request =
        QFNetwork::RequestPacket<QFReqEventSummonMissionState>(isPaid ? static_cast<int32_t>(currency) : kForNothing);
    request->delSuccessCallback = [isPaid](QFNetResult& result) {
        if (result.isSucces) {
            Game::collectionManager().isSummonMissionLast = false;
            if (isPaid) {
                Game::collectionManager().collectMissionBannerQue.clear();
                GameUI::ToastPopupMessegeWithTextID("SummonCollectionResetPopupState_Reset");
            }
        }
        if (result.isSucces || isPaid) Game::PopSubGameState(kId, true);
    };
}

}  // namespace gh
