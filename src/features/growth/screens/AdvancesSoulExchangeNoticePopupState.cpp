#include "features/growth/screens/AdvancesSoulExchangeNoticePopupState.h"

#include "features/growth/AdvancesSoulInfo.h"
#include "features/growth/requests/QFReqUnitAdvancesExchangeSoul.h"
#include "net/QFNetwork.h"
#include "ui/widgets/GoodsLine.h"

namespace gh {
namespace {

const PopupClass<AdvancesSoulExchangeNoticePopupState> registered("Advence/Popup_Advence_ExchangeNotice");

}  // namespace

void AdvancesSoulExchangeNoticePopupState::Start() {
    const int32_t cost = AdvancesSoulInfo::GetAdvancesSoulExchangeCost(given.rscId);
    SetTextById("Popup/Text_Notice1", "AdvancesSoulExchangeNoticePopupState_Info",
                AdvancesSoulInfo::GetAdvancesSoulName(given.rscId), cost);
    Get<GoodsLine>("Popup/Icon").Show(QFGoodsType::Type::ADVANCES_SOUL, cost, given.rscId);
    BindClick("Popup/Button_Yes", [this] {
        QFNetwork::RequestPacket<QFReqUnitAdvancesExchangeSoul>(given.rscId);
        Close();
    });
}

}  // namespace gh
