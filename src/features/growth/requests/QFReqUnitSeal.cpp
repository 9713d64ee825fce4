#include "features/growth/requests/QFReqUnitSeal.h"

#include <algorithm>

#include "features/growth/UsedUpHeroes.h"
#include "features/growth/screens/UnitSealPopupState.h"
#include "features/items/GearReplies.h"
#include "features/items/TicketFragments.h"
#include "lobby/VillageNotificationMarkCenter.h"
#include "net/replies/GoodsLists.h"
#include "net/replies/GoodsState.h"

namespace gh {

void QFReqUnitSeal::MakePacket(JSONObject& json, int64_t hero, QFGoodsType::Type price) {
    json.AddField("original_unit_id", hero);
    json.AddField("purchase_goods_type", static_cast<int32_t>(price));
}

void QFReqUnitSeal::ReceivePacket(JSONRef json, QFNetResult&) {
    const int64_t id = json["original_unit_id"].Int64();
    SealedHero sealed{.hero = GearReplies::OwnHero(id)};
    UsedUpHeroes::Remove({id}, json);
    CommonPacket::ParserSub__goods_itemlist(sealed.fragments, json["seal_goods_info"], /*isSummonMission=*/false);
    if (std::ranges::any_of(sealed.fragments, TicketFragments::CompleteTicket))
        VillageNotificationMarkCenter::Instance().SetMarkByType(
            VillageNotificationMarkCenter::NotificationType::SummonHouse, 1);
    CommonPacket::ReadGoodsState(json);
    GearReplies::RunHallAction(sealed.hero ? std::any(sealed) : std::any());
}

}  // namespace gh
