#include "features/growth/screens/AdvancesFarmingPointSalePopupState.h"

#include <algorithm>

#include "app/Game.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "data/schema/ShopRows.h"
#include "features/shop/requests/QFReqShopGoodsBuyMulti.h"
#include "net/QFNetwork.h"
#include "player/UserStat.h"
#include "ui/GameUI.h"

namespace gh {
namespace {

const PopupClass<AdvancesFarmingPointSalePopupState> registered("Advence/Popup_Advence_TicketSale");

}  // namespace

void AdvancesFarmingPointSalePopupState::OnOpen(const Shop* goods) {
    if (goods) Game::Push<AdvancesFarmingPointSalePopupState>({goods});
}

// Without a price there is nothing to buy.
int32_t AdvancesFarmingPointSalePopupState::GetExchange() {
    const int32_t price = static_cast<int32_t>(UserStat::Gacha_Unit_Advance_Point());
    return price < 1 ? 0
                     : std::min(UserStat::MyStat().Gacha_Unit_Advance() / price,
                                Game::RSC().general->advances_farming_point_exchange_limit);
}

void AdvancesFarmingPointSalePopupState::Start() {
    const int32_t count = GetExchange();
    if (count > 0)
        SetTextById("Text", "AdvancesFarmingPointSalePopupState_Info", count,
                    count * static_cast<int32_t>(UserStat::Gacha_Unit_Advance_Point()));
    else
        SetTextById("Text", "AdvancesFarmingPointSalePopupState_InfoEmpty");
    SetTextById("02Button_Ok/Text", count > 0 ? "Common_Cancel" : "Common_Confirm");
    SetActive("03Button_Ok", count > 0);
    SetTextById("03Button_Ok/Text", "AdvancesFarmingPointSalePopupState_Exchange", count);
    BindClick("03Button_Ok", &AdvancesFarmingPointSalePopupState::OnExchange);
}

void AdvancesFarmingPointSalePopupState::OnExchange() {
    const int32_t count = GetExchange();
    if (count < 1) {
        GameUI::ToastPopupMessegeWithTextID("GameUI_NeedUnitSummonPoint");
        return Close();
    }
    QFNetwork::RequestPacket<QFReqShopGoodsBuyMulti>(given.goods->id, count)->delSuccessCallback =
        [count, goods = given.goods](QFNetResult& result) {
            if (result.isSucces)
                GameUI::ToastPopupMessege(LocalizedText::Get("Common_ShopGoodsBuyMulti", goods->field_name, count));
        };
    Close();
}

}  // namespace gh
