#include "features/growth/screens/AdvancesSoulExchangeDisplayPopupState.h"

#include "app/Game.h"
#include "core/SaturatingAdd.h"
#include "features/growth/AdvancesSoulInfo.h"
#include "features/growth/QFAdvancesSoulInstance.h"
#include "features/growth/screens/AdvancesSoulExchangeNoticePopupState.h"
#include "features/summons/GameUISummons.h"
#include "player/UserStat.h"
#include "ui/widgets/GoodsPicture.h"

namespace gh {
namespace {
namespace soulreveal {

using enum QFGoodsType::Type;

const PopupClass<AdvancesSoulExchangeDisplayPopupState> registered("Advence/Popup_Advence_ExchangeDisplay");

constexpr float kIconSize = 200;

}  // namespace soulreveal
}  // namespace

AdvancesSoulExchangeDisplayPopupState::AdvancesSoulExchangeDisplayPopupState()
    : RevealPopupState({.stage = "ExchangeDisplay",
                        .openingClip = "ExchangeDisplay_on",
                        .nextClip = "ExchangeDisplay_Next",
                        .lastClip = "ExchangeDisplay_Result",
                        .openingSound = "Mix_Jewel"}) {}

// As with tickets, what was given counts among what the player has left.
void AdvancesSoulExchangeDisplayPopupState::OnOpen(int32_t soulRscId, int32_t amount, int32_t givenSoulRscId) {
    const auto souls = std::make_shared<QFAdvancesSoulInstance>();
    souls->rsc_id = soulRscId;
    souls->amount = amount;
    if (!souls->RSC()) return;
    Reveal reveal{.gain = souls};
    if (givenSoulRscId > 0)
        reveal.ticket = {soulreveal::ADVANCES_SOUL,
                         SaturatingAdd(UserStat::MyStat().advances_soul_info->GetAdvancesSoulAmount(givenSoulRscId), 1),
                         givenSoulRscId};
    Game::Push<AdvancesSoulExchangeDisplayPopupState>(std::move(reveal));
}

void AdvancesSoulExchangeDisplayPopupState::Start() {
    RevealPopupState::Start();
    Stage().SetTextById("01Title/Text_Name", given.ticket.GoodsType == soulreveal::ADVANCES_SOUL_TICKET
                                                 ? "AdvancesSoulExchangeDisplayPopupState_TicketTitle"
                                                 : "AdvancesSoulExchangeDisplayPopupState_Title");
}

void AdvancesSoulExchangeDisplayPopupState::OnPressBackKey() {
    IsOpening() ? OnAnimationCompleted() : RevealPopupState::OnPressBackKey();
}

void AdvancesSoulExchangeDisplayPopupState::ShowGain() {
    const auto& souls = dynamic_cast<const QFAdvancesSoulInstance&>(*given.gain);
    GoodsPicture::On(Stage().Get("04Cube/Icon")).Show(soulreveal::ADVANCES_SOUL, souls.rsc_id, soulreveal::kIconSize);
    Stage().SetText("04Cube/Text",
                    Format("{0} x{1:N0}", AdvancesSoulInfo::GetAdvancesSoulName(souls.rsc_id), souls.amount));
}

std::function<void()> AdvancesSoulExchangeDisplayPopupState::OneMore() {
    const int32_t rscId = given.ticket.GoodsRSCID;
    if (given.ticket.GoodsType == soulreveal::ADVANCES_SOUL_TICKET)
        return [rscId] { GameUI::AdvancesSoulTicketButton(rscId); };
    if (given.ticket.GoodsType != soulreveal::ADVANCES_SOUL) return {};
    return [rscId] { Game::Push<AdvancesSoulExchangeNoticePopupState>({rscId}); };
}

int32_t AdvancesSoulExchangeDisplayPopupState::OneMoreCost() const {
    return given.ticket.GoodsType == soulreveal::ADVANCES_SOUL
               ? AdvancesSoulInfo::GetAdvancesSoulExchangeCost(given.ticket.GoodsRSCID)
               : 1;
}

}  // namespace gh
