/*
 * Lets a player who has just lost pay crystals to go on with the battle. Confirming starts a
 * routine that sends QFReqBattleContinue, whose reply moves the battle from LOSE to REBIRTH. The
 * battle's state is the shared signal: after each wait the routine looks whether it is still LOSE,
 * then closes the popup, tries again or has the loss judged. Too few crystals lead to the shop or,
 * if that is declined, to the judging.
 */
#include "battle/setup/screens/BattleContinueState.h"

#include "app/Game.h"
#include "battle/loop/Battle.h"
#include "battle/loop/BattleFinish.h"
#include "battle/setup/BattleInfo.h"
#include "battle/setup/requests/BattleStartRequests.h"
#include "battle/setup/requests/QFReqBattleContinue.h"
#include "data/GeneralData.h"
#include "data/schema/DungeonRows.h"
#include "features/shop/GameUIShop.h"
#include "net/QFNetwork.h"
#include "net/ServerReturnCodes.h"
#include "player/UserStat.h"
#include "ui/GameUI.h"
#include "ui/widgets/CurrencyText.h"

namespace gh {

namespace {

const PopupClass<BattleContinueState> registered("Popup_BattleContinue");

// The error policy leaves for the village after these.
bool IsLeftToErrorPolicy(const QFNetResult& request) {
    using Code = ServerReturnCodes;
    return request.retCode == Code::FAILURE_STAGE_WRONG_STAGE_ID || request.retCode == Code::FAILURE_STAGE_ID_NOT_MATCH;
}

// Asked anew after every wait, because the battle may be gone or may have left LOSE in the
// meantime.
bool IsStillBeaten() {
    return Battle::Instance() && Battle::Instance()->state == BATTLE_STATE::LOSE;
}

}  // namespace

void BattleContinueState::SetUIText() {
    ShowCrystals();
}

void BattleContinueState::ShowCrystals() {
    Get<CurrencyText>("Text_Consume").SetCost(QFGoodsType::Type::CRYSTAL, GeneralData::BattleContinueCost);
    Get<CurrencyText>("Purse/Amount").SetOwned(QFGoodsType::Type::CRYSTAL);
}

void BattleContinueState::Start() {
    BindClick("Cancel_Button", &BattleContinueState::BattleContinueCancelButton);
    BindClick("Confirm_Button", &BattleContinueState::OnConfrimBtn);
}

void BattleContinueState::OnConfrimBtn() {
    if (!IsStillBeaten()) return Close();
    // A second tap while the routine runs is ignored; otherwise two requests could pay for the
    // same continue.
    if (!confirming_.IsRunning()) confirming_ = StartRoutine(BattleContinueConfirmButton());
}

void BattleContinueState::BattleContinueCancelButton() {
    Close();
    // Auto repeat stops with the refusal, before the loss is judged.
    BattleInfo::Instance().SetAutoRepeatPlay(BattleInfo::AutoRepeatPlayState::None);
    if (IsStillBeaten()) Battle::Instance()->finish.PlayLoseJudgeAndSendPacket();
}

// After a lost reply it pays again only when the server has not counted the continue.
Routine BattleContinueState::BattleContinueConfirmButton() {
    // The crystals are compared again on each round, since an earlier attempt may have changed
    // them. Owning exactly the cost is enough.
    while (UserStat::MyStat().Crystal() >= GeneralData::BattleContinueCost) {
        const auto request = QFNetwork::RequestPacketByTimeOut<QFReqBattleContinue>(Battle::CurrentStage().stage_id);
        co_await request->Finished();
        // The reply was not processed, so the server is asked what became of the request before
        // anything is sent again.
        if (!request->IsPacketProcessFinished) {
            const auto check = QFNetwork::RequestPacketByTimeOutCheck(RequestName<QFReqBattleStateInfo>(),
                                                                      RequestName<QFReqBattleContinue>(), *request);
            co_await check->Finished();
            if (check->isSucces && IsStillBeaten()) continue;
        }
        // After a counted continue the state is already REBIRTH and the popup just closes. If the
        // battle is still lost, for instance because the counts did not match, the loss is judged,
        // except after the two codes left to the error policy.
        IsStillBeaten() && !IsLeftToErrorPolicy(*request) ? BattleContinueCancelButton() : Close();
        co_return;
    }
    // Reached only when the crystals do not cover the cost; every other way out returns inside the
    // loop.
    OfferCrystals();
}

void BattleContinueState::OfferCrystals() {
    // The loss is judged only once the notice has been answered. Choosing the shop instead leaves
    // this popup open, and OnTop shows the new amount on return.
    const auto decline = [this] {
        GameUI::OpenMessagePopupWithTextID("Common_Notice", "GameUI_BattleContinueNeedCrystal",
                                           [this] { BattleContinueCancelButton(); });
    };
    GameUI::OpenMessageTwoButtonPopupWithTextID("Common_Notice", "Common_GuideNeedGemStone", "Common_No", "Common_Yes",
                                                GameUI::OpenShop_MagicStoneTap_Button, decline);
}

}  // namespace gh
