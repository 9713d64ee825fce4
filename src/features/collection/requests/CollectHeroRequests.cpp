/*
 * Passes the server's replies about collections to CollectionManager and redraws the open popup.
 * All three replies go through ReadBooks. The two reward replies differ only in the field that
 * holds the goods, so TakeReward does the rest for both.
 */
#include "features/collection/requests/CollectHeroRequests.h"

#include <vector>

#include "app/Game.h"
#include "features/collection/CollectionManager.h"
#include "features/collection/screens/UnitCollectPopupState.h"
#include "features/collection/screens/UnitCollectRewardPopupState.h"
#include "features/social/requests/QFReqMessageList.h"
#include "net/replies/Reading.h"

namespace gh {
namespace {

void ReadBooks(JSONRef json) {
    Game::collectionManager().SetJsonToData(json, CollectionManager::COLLECTION_SETTING_STATE::NOT_SUMMON_MISSION);
    UnitCollectPopupState::RefreshIfOpen();
}

// The books are read first, so the popup beneath is redrawn before the reward popup opens over it.
// The mail list is fetched because the rewards arrive there; the goods gathered here are only
// handed to that popup.
void TakeReward(JSONRef json, JSONRef reward) {
    ReadBooks(json);
    QFReqMessageList::Fetch();
    std::vector<QFGoodsTypeInstance> goods;
    for (const JSONRef entry : CommonPacket::Elements(reward))
        goods.emplace_back(static_cast<QFGoodsType::Type>(entry["goods_type"].Int32()), entry["goods_quantity"].Int32(),
                           entry["goods_rsc_id"].Int32());
    UnitCollectRewardPopupState::OnOpen(std::move(goods));
}

}  // namespace

void QFReqEventCollectHeroState::ReqEventCollectHeroState(JSONRef json, QFNetResult&) {
    ReadBooks(json);
}

void QFReqEventCollectHeroRegularReward::ReceivePacket(JSONRef json, QFNetResult&) {
    TakeReward(json, json["internal_event_collect_hero_regular_reward"]);
}

void QFReqEventCollectHeroPeriodReward::ReceivePacket(JSONRef json, QFNetResult&) {
    TakeReward(json, json["internal_event_collect_hero_period_reward"]);
}

}  // namespace gh
