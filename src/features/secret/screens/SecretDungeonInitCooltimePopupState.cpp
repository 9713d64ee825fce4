#include "features/secret/screens/SecretDungeonInitCooltimePopupState.h"

#include "app/Game.h"
#include "features/secret/requests/QFReqSecretStageCooltimeInit.h"
#include "net/QFNetwork.h"
#include "player/UserStat.h"
#include "ui/GameUI.h"
#include "ui/widgets/CurrencyText.h"

namespace gh {

namespace {

const PopupClass<SecretDungeonInitCooltimePopupState> registered("SecretDungeon/Popup_SecretDungeon_Initialization");

}  // namespace

void SecretDungeonInitCooltimePopupState::Open(SecretRestEnd opening) {
    Game::Push<SecretDungeonInitCooltimePopupState>(std::move(opening));
}

void SecretDungeonInitCooltimePopupState::SetUIText() {
    SetTextById("Popup/Text_Title", "SecretDungeonInitCooltimePopupState_NoticeTitle");
    SetTextById("Popup/Text_Notice", "SecretDungeonInitCooltimePopupState_InitCooltimeCondition");
}

void SecretDungeonInitCooltimePopupState::Start() {
    Get<CurrencyText>("Popup/CurrencyText").SetCost(QFGoodsType::Type::DIAMOND, given.cost);
    BindClick("Popup/Button_Yes", &SecretDungeonInitCooltimePopupState::OnConfirm);
    BindClick("Popup/Button_No", &SecretDungeonInitCooltimePopupState::OnCancel);
}

void SecretDungeonInitCooltimePopupState::OnConfirm() {
    CloseAndRun([cost = given.cost, rested = given.confirmCallback] {
        if (UserStat::MyStat().Diamond() < cost) return GameUI::ToastPopupMessegeWithTextID("Common_NeedMoreDiamond");
        QFNetwork::RequestPacket<QFReqSecretStageCooltimeInit>()->delSuccessCallback = [rested](QFNetResult& result) {
            if (result.isSucces && rested) rested();
        };
    });
}

}  // namespace gh
