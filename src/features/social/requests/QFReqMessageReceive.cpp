#include "features/social/requests/QFReqMessageReceive.h"

#include <algorithm>

#include "app/Game.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/items/TicketFragments.h"
#include "features/social/MailGoods.h"
#include "features/social/PostDB.h"
#include "features/social/PostMessage.h"
#include "features/social/requests/QFReqMessageList.h"
#include "features/social/screens/PostGetAllPopupStage.h"
#include "lobby/VillageNotificationMarkCenter.h"
#include "net/QFNetwork.h"
#include "net/replies/CommonPacket.h"
#include "player/requests/QFReqBoosterState.h"

namespace gh {
namespace {

using enum QFGoodsType::Type;

// The storehouse tells when something new can be made of what has come.
void MarkStoreHouse(const MailGoods& goods) {
    QFEquipmentInstance::CheckNewCoreNoti(goods.Sum(CORE_QUAD), goods.Sum(CORE_PENTA), goods.Sum(CORE_HEXA),
                                          goods.Sum(CORE_MYTH), /*isUserStatAdd=*/true);
    const bool canMakeGear = Game::newCoreEquipCreate && Game::GameState == Game::PLAY_STATE;
    if (canMakeGear || std::ranges::any_of(goods.entries, TicketFragments::CompleteTicket)) {
        using enum VillageNotificationMarkCenter::NotificationType;
        VillageNotificationMarkCenter::Instance().SetMarkByType(SummonHouse, 1);
    }
}

}  // namespace

void QFReqMessageReceive::MakePacket(JSONObject& json, int64_t letterId, int32_t receiveType) {
    json.AddField("message_id", letterId);
    json.AddField("recv_type", receiveType);
}

void QFReqMessageReceive::ReceivePacket(JSONRef json, QFNetResult&) {
    const int64_t letterId = json["message_id"].Int64();
    MailGoods goods;
    CommonPacket::ParserSub__goods_itemlist(goods.entries, json["goods_info"], /*isSummonMission=*/false);
    CommonPacket::ReadGoodsState(json);
    MarkStoreHouse(goods);

    if (letterId == kAllLetters) {
        QFNetwork::RequestPacket<QFReqMessageList>();  // The player waits: it tells which letters are still there.
        return PostGetAllPopupStage::OpenPopup(goods);
    }
    const auto letter = PostDB::Instance().Find(letterId);
    if (!letter) return;
    // The reply has no list for summon points.
    if (goods.entries.empty()) goods.entries.emplace_back(letter->type, letter->qty, letter->rsc_id);
    goods.Tell(*letter);
    if (json["booster_state"].Count() > 0) QFNetwork::RequestPacket<QFReqBoosterState>();
    PostDB::Instance().RemovePostMessage(letterId);
}

}  // namespace gh
