/*
 * Passes replies about summon missions to CollectionManager and redraws the open popup. The state
 * reply also carries goods, which are read before the redraw so that it can show them. The reward
 * reply fetches the mail list as well, and shows what a box held if the mission gave one.
 */
#include "features/collection/requests/SummonMissionRequests.h"

#include "app/Game.h"
#include "features/collection/CollectionManager.h"
#include "features/collection/screens/UnitCollectPopupState.h"
#include "features/social/requests/QFReqMessageList.h"
#include "features/summons/screens/RandomBoxGachaDisplayPopupState.h"
#include "net/replies/GoodsState.h"
#include "net/replies/Reading.h"

namespace gh {
namespace {

void ReadMissions(JSONRef json) {
    Game::collectionManager().SetJsonToData(json, CollectionManager::COLLECTION_SETTING_STATE::SUMMON_MISSION);
    UnitCollectPopupState::RefreshIfOpen();
}

}  // namespace

void QFReqEventSummonMissionState::ReqEventSummonMissionState(JSONRef json, QFNetResult&) {
    CommonPacket::ReadGoodsState(json);
    ReadMissions(json);
}

void QFReqEventSummonMissionReward::ReqEventSummonMissionReward(JSONRef json, QFNetResult&) {
    ReadMissions(json);
    QFReqMessageList::Fetch();  // There it waits.
    const JSONRef box = json["internal_event_summon_mission_reward"]["random_box"];
    // Without a box there is nothing to reveal, and the reward is only in the mail.
    if (box.IsNull()) return;
    for (const JSONRef goods : CommonPacket::Elements(box))
        RandomBoxGachaDisplayPopupState::Add(goods["goods_type"].Int32(), goods["goods_rsc_id"].Int32(),
                                             goods["goods_quantity"].Int32());
    // Pushed last, when all the goods have been added for it to show.
    Game::Push<RandomBoxGachaDisplayPopupState>();
}

}  // namespace gh
