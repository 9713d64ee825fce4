#include "features/events/screens/FloraEventPopupState.h"

#include <algorithm>
#include <numeric>
#include <utility>
#include <vector>

#include "app/Game.h"
#include "battle/hero/UnitSys.h"
#include "battle/presentation/UnitActor.h"
#include "battle/presentation/ZORCharAnimation.h"
#include "data/schema/EventRows.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/HeroRows.h"
#include "engine/base/Random.h"
#include "features/events/FloraEventData.h"
#include "features/events/requests/QFReqEventFloraGiftState.h"
#include "net/QFNetwork.h"
#include "ui/GameUI.h"
#include "ui/rows/RecordList.h"
#include "ui/widgets/GoodsLine.h"

namespace gh {
namespace {

const PopupClass<FloraEventPopupState> floraPopup("FloraEvent/Popup_FloraEvent", kFullScreen);
const PopupClass<FloraEventResetPopupState> floraResetPopup("Popup_LegendHeroSummonEventReset");

constexpr SeasonalEvent kFloraEvent{
    .round = []() -> EventRound& { return FloraEventData::Mine().round; },
    .fetch = [](int32_t payment) { return QFNetwork::RequestPacket<QFReqEventFloraGiftState>(payment); },
    .highestPrice = [] { return Game::RSC().general->monthly_event_reset_temp_cost; },
    .offerRestart = [](RestartOffer offer) { Game::Push<FloraEventResetPopupState>(std::move(offer)); },
    .restartPopup = FloraEventResetPopupState::kId,
    .beginsAnewKey = "FloraEventPopupState_InitializedEvent",
    .restartKey = "FloraEventResetPopupState_Text",
    .restartedKey = "FloraEventResetPopupState_ResetComplete",
};

constexpr std::string_view kGifts = "FloraEventUI/01Left/ScrollList", kTimeFrame = "FloraEventUI/04Right/03Frame";

struct FloraEventListItem : ScreenComponent<> {
    void Show(int32_t prize) const {
        const FloraEventData& event = FloraEventData::Mine();
        const MonthlyEventReward& row = FloraEventData::PrizeOf(prize);
        const auto type = static_cast<QFGoodsType::Type>(row.reward_type);
        Get<GoodsLine>("Reward").Show(type, row.reward_amount, row.reward_rsc_id);
        SetTextById("02Reward/Text_Reward", "FloraEventPopupState_RoseCount", row.exchange_amount);
        SetActive("02Reward", !event.round.IsClaimed(prize));
        SetActive("02Reward_off", event.round.IsClaimed(prize));
        const int32_t lacking = row.exchange_amount - event.round.point;
        CloseFor("02Reward", lacking > 0 ? LocalizedText::Get("FloraEventPopupState_LackRoses", lacking) : "");
    }
};

}  // namespace

FloraEventPopupState::FloraEventPopupState() : EventRoundPopupState(kFloraEvent) {}

void FloraEventPopupState::Start() {
    EventRoundPopupState::Start();
    shownGift_ = 0;
    bars = {.frame = true, .titleKey = "FloraEventPopupState_FloraGift"};
    auto& gifts = Records<FloraEventListItem>(kGifts);
    gifts.OnTap("02Reward", [this](int32_t prize) { OnReward(prize); });
    gifts.OnTap("02Reward_off", [](int32_t) { GameUI::ToastPopupMessegeWithTextID("Common_AlreadyMissionReward"); });
    BindClick("FloraEventUI/00Top/EventRule/Button",
              [] { Game::PushSubGameState(Game::FLORA_EVENT_HELP_POPUP_STATE); });
    BindClick("FloraEventUI/03Bottom/02Button_TimeReset/Button", [this] { OnShowResetPopup(); });
    if (const Unit* flora = UnitSys::GetRSC(FloraRSCID))
        flora_.Show(flora->img_id, ActorSetting::UI, Get("FloraEventUI/04Right/02BG/Actor"));
}

void FloraEventPopupState::SetUI() {
    SetList();
    SetTextById("FloraEventUI/00Top/FloraEventIcon/Text_Energy", "FloraEventPopupState_RoseCount", Round().point);
    SetFloraUI();
}

// The first gift that waits comes into view, once.
void FloraEventPopupState::SetList() {
    std::vector<int32_t> prizes(Round().date_reward_array.size());
    std::iota(prizes.begin(), prizes.end(), 1);
    auto& gifts = Records<FloraEventListItem>(kGifts);
    gifts.Show(prizes);
    const auto next = std::ranges::find_if(prizes, [this](int32_t prize) { return !Round().IsClaimed(prize); });
    const int32_t number = static_cast<int32_t>(next - prizes.begin()) + 1;
    if (prizes.empty() || std::exchange(shownGift_, number) == number) return;
    const bool isLast = next == prizes.end() - 1;
    gifts.ScrollTo(next - prizes.begin() < 2 || next == prizes.end() ? prizes.front() : *next, isLast ? 1 : 0);
}

void FloraEventPopupState::SetTime() {
    const bool isComplete = Round().IsReceivedAllReward() && Round().SecondsLeft() >= 0;
    SetActive("FloraEventUI/03Bottom/02Button_TimeReset", isComplete);
    SetActive(kTimeFrame, Round().point >= FloraEventData::FloraPointLimit());
    SetText(std::string(kTimeFrame) + "/Time", Round().TimeText());
}

// She is worn out once all is given away.
void FloraEventPopupState::SetFloraUI() const {
    using enum CHAR_ANI_STATE;
    constexpr CHAR_ANI_STATE kMoods[] = {CHAR_ANI_IDLE, CHAR_ANI_WALK, CHAR_ANI_CHEER};
    const bool isWornOut = Round().IsReceivedAllReward() && Round().SecondsLeft() >= 1;
    const CHAR_ANI_STATE mood = isWornOut ? CHAR_ANI_B_STUN : kMoods[Random::Int(0, std::size(kMoods))];
    flora_.Play({mood});
    SetTextById("FloraEventUI/04Right/04BubbleTalk/Text",
                Format("FloraEventPopupState_BubbleText_{0}", static_cast<int32_t>(mood)));
}

void FloraEventPopupState::OnReward(int32_t prize) {
    QFNetwork::RequestPacket<QFReqEventFloraGiftAction>(prize)->delSuccessCallback = [this](QFNetResult& result) {
        if (IsOpen() && result.isSucces) SetUI(), SetTime();
    };
}

}  // namespace gh
