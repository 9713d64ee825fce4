#include "features/events/screens/BeLegendPopupState.h"

#include <numeric>
#include <vector>

#include "app/Game.h"
#include "data/schema/ArenaRows.h"
#include "features/events/UserEventStat.h"
#include "features/events/requests/QFReqEventBeLegendState.h"
#include "net/QFNetwork.h"
#include "ui/GameUI.h"
#include "ui/rows/RecordList.h"
#include "ui/widgets/GoodsLine.h"

namespace gh {
namespace {

const PopupClass<BeLegendPopupState> legendPopup("Popup_LegendHeroSummonEvent");
const PopupClass<BeLegendResetPopupState> legendResetPopup("Popup_LegendHeroSummonEventReset");

constexpr SeasonalEvent kLegendEvent{
    .round = []() -> EventRound& { return UserEventStat::MyEventStat().legend; },
    .fetch = [](int32_t payment) { return QFNetwork::RequestPacket<QFReqEventBeLegendState>(payment); },
    .highestPrice = [] { return RestartPrice::kUsual; },
    .offerRestart = [](RestartOffer offer) { Game::Push<BeLegendResetPopupState>(std::move(offer)); },
    .restartPopup = BeLegendResetPopupState::kId,
    .beginsAnewKey = "BeLegendInitNotice",
    .restartKey = "Popup_LegendHeroSummonEventReset_Text",
    .restartedKey = "BeLegendResetPopupState_ResetComplete",
};

constexpr std::string_view kPrizes = "Popup/02Contents/Contents";

struct LegendPrizeRow : ScreenComponent<> {
    void Show(int32_t prize) const {
        const UserEventStat& event = UserEventStat::MyEventStat();
        const BeLegendReward& row = UserEventStat::PrizeOf(prize);
        const auto type = static_cast<QFGoodsType::Type>(row.reward_type);
        Get<GoodsLine>("Item").Show(type, row.reward_amount, row.reward_rsc_id);
        SetTextById("Point", "Popup_LegendHeroSummonEvent_NeedPoint", row.need_point);
        SetActive("Text/Text_Complete", event.legend.IsClaimed(prize));
        SetActive("Text/Text_Get", event.IsClaimable(prize));
        SetActive("Item/Frame_Black", !event.IsClaimable(prize));
    }
};

}  // namespace

BeLegendPopupState::BeLegendPopupState() : EventRoundPopupState(kLegendEvent) {}

void BeLegendPopupState::Start() {
    EventRoundPopupState::Start();
    Records<LegendPrizeRow>(kPrizes).OnTap("", [this](int32_t prize) { OnReward(prize); }, "");
    BindClick("Popup/04Button_HowToGet/Frame", [] { Game::PushSubGameState(Game::BELEGEND_HELP_POPUP_STATE); });
    BindClick("Popup/05Bottom/AfterComplete/Button_Reset", [this] { OnShowResetPopup(); });
}

void BeLegendPopupState::SetUI() {
    std::vector<int32_t> prizes(Round().date_reward_array.size());
    std::iota(prizes.begin(), prizes.end(), 1);
    Records<LegendPrizeRow>(kPrizes).Show(std::move(prizes));
    SetTextById("Popup/03MyPoint/MyPoint/Point", "Common_ScoreFormat", Round().point);

    const bool isComplete = Round().IsReceivedAllReward(), hasBegun = Round().date_next_init != 0;
    SetActive("Popup/03MyPoint/MyPoint", !isComplete);
    SetActive("Popup/03MyPoint/InitializationTimeLeft", isComplete);
    SetActive("Popup/05Bottom/AfterComplete", isComplete);
    SetActive("Popup/05Bottom/BeforeComplete", !isComplete && hasBegun);
    SetActive("Popup/05Bottom/BeforeGetPoint", !isComplete && !hasBegun);
}

void BeLegendPopupState::SetTime() {
    const std::string time = Round().TimeText();
    SetText("Popup/03MyPoint/InitializationTimeLeft/Time", time);
    SetText("Popup/05Bottom/BeforeComplete/InitializationTime/Time", time);
}

void BeLegendPopupState::OnReward(int32_t prize) {
    const UserEventStat& event = UserEventStat::MyEventStat();
    if (!event.IsClaimable(prize)) {
        return event.legend.IsClaimed(prize)
                   ? GameUI::ToastPopupMessegeWithTextID("Popup_LegendHeroSummonEvent_ReceivedReward")
                   : GameUI::ToastPopupMessege(LocalizedText::Get("Popup_LegendHeroSummonEvent_OpensAt",
                                                                  UserEventStat::PrizeOf(prize).need_point));
    }
    QFNetwork::RequestPacket<QFReqEventBeLegendAction>(prize)->delSuccessCallback = [this](QFNetResult& result) {
        if (IsOpen()) result.isSucces ? SetUI() : Close();
    };
}

}  // namespace gh
