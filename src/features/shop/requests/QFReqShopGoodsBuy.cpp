/*
 * Builds the request that buys a shop offer, once or several times, and handles the answer. The
 * gains are read and shown first, then the player's goods state, events and missions are brought
 * up to date, and last the screens are refreshed. An open storehouse popup is refreshed in place
 * of a message; otherwise the offer's group chooses the toast.
 */
#include "features/shop/requests/QFReqShopGoodsBuy.h"

#include "app/Game.h"
#include "battle/loop/Battle.h"
#include "battle/result/BattleResult.h"
#include "data/schema/ShopRows.h"
#include "features/items/screens/StoreHousePopupState.h"
#include "features/shop/Offers.h"
#include "features/shop/PurchaseReply.h"
#include "features/shop/ShopManager.h"
#include "features/shop/requests/QFReqShopGoodsBuyMulti.h"
#include "features/shop/screens/ShopUIPopupState.h"
#include "net/replies/GoodsState.h"
#include "player/QFGoodsTypeInstance.h"
#include "player/UserStat.h"
#include "ui/GameUI.h"

namespace gh {
namespace {

void TellOfGoods(const Shop& offer) {
    // Without the shop popup on the stack the toast is the one for restored items, whatever the
    // type. Boosters are told apart only inside the shop.
    if (!Game::IsStackedSubGameState(ShopUIPopupState::kId)) {
        GameUI::ToastPopupMessegeWithTextID("InAppManager_RestoredItem");
    } else if (UserStat::IsBooster(offer.Type())) {
        GameUI::ToastPopupMessegeWithTextID("Common_GuidePackaageGoodsBuy_ForToast");
    } else {
        PurchaseReply::ToastBought(offer);
    }
    Game::shopManager().Clear();
}

void TellPlayer(const Shop& offer) {
    switch (Offers::GroupOf(offer)) {
        case Offers::Group::Summon: return PurchaseReply::ToastTickets(offer);
        case Offers::Group::Costume:
            GameUI::ToastPopupMessegeWithTextID("Common_GuideCostumeBuy");
            return PurchaseReply::RefreshCostumeTab();
        case Offers::Group::Package:
            return GameUI::ToastPopupMessegeWithTextID("Common_GuidePackaageGoodsBuy_ForToast");
        default: return TellOfGoods(offer);
    }
}

}  // namespace

void QFReqShopGoodsBuy::MakePacket(JSONObject& json, int32_t shopId) {
    json.AddField("currency_id", shopId);
    json.AddField("inapp_info", "{}");
}

void QFReqShopGoodsBuyMulti::MakePacket(JSONObject& json, int32_t shopId, int32_t count) {
    // The single purchase's fields come first, so both requests stay alike but for the quantity.
    QFReqShopGoodsBuy::MakePacket(json, shopId);
    json.AddField("currency_quantity", count);
}

void QFReqShopGoodsBuy::ReceivePacket(JSONRef json, QFNetResult& netResult) {
    // Must be taken before the answer is read: Present needs the points from before the purchase.
    const int32_t pointsBefore = UserStat::MyStat().Gacha_Unit_Advance();
    const Shop* offer = PurchaseReply::OfferOf(json);
    const auto gains = PurchaseReply::ReadGains(json, /*isSummonMission=*/true);
    PurchaseReply::FetchMailedBoosters(gains);
    PurchaseReply::Present(gains, offer, pointsBefore);
    CommonPacket::ReadGoodsState(json);
    UserStat::MyStat().Update_UserStatUI();
    PurchaseReply::ReadEvents(json, netResult);
    PurchaseReply::MarkMissions();
    if (Battle* battle = Game::GameState == Game::BATTLE_STATE ? Battle::Instance() : nullptr)
        battle->result.UpdateBattleResult();

    PurchaseReply::RefreshShop(/*isDataUpdated=*/false);
    // Without a storehouse popup and with no offer found in the answer, the player gets no toast
    // here.
    if (Game::IsStackedSubGameState(StoreHousePopupState::kId)) {
        Game::Popup<StoreHousePopupState>().Refresh();
    } else if (offer) {
        TellPlayer(*offer);
    }
}

}  // namespace gh
