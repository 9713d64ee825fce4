#include "features/summons/screens/UnitTicketChangeResetPopupState.h"

#include "app/Game.h"
#include "features/summons/requests/QFReqTicketUnitChangeState.h"
#include "net/QFNetwork.h"

namespace gh {
namespace {

const PopupClass<UnitTicketChangeResetPopupState> registered("Shop/Popup_ScrollReset_Notice");

}  // namespace

void UnitTicketChangeResetPopupState::Start() {
    BindClick("Popup/Confirm_Button", &UnitTicketChangeResetPopupState::OnConfirm);
}

void UnitTicketChangeResetPopupState::OnConfirm() {
    QFNetwork::RequestPacket<QFReqTicketUnitChangeState>(/*isReset=*/true)->delSuccessCallback =
        [](QFNetResult& result) {
            if (result.isSucces) Game::PopSubGameState(kId, true);
        };
}

}  // namespace gh
