#include "features/growth/requests/QFReqUnitSeal.h"

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "data/schema/GhRSC.h"
#include "data/schema/TicketRows.h"
#include "features/growth/UsedUpHeroes.h"
#include "features/growth/screens/UnitSealPopupState.h"
#include "features/items/GearReplies.h"
#include "lobby/VillageNotificationMarkCenter.h"
#include "net/replies/GoodsState.h"
#include "net/replies/Reading.h"
#include "player/GoodsRows.h"
#include "player/UserStat.h"

namespace gh {
namespace {
namespace seal {

// Once there are enough of them for a summon, the village says so.
void Add(const FragmentGain& gain) {
    UserStat& player = UserStat::MyStat();
    const int32_t count = player.GetFragment(gain.type, gain.rscId) + gain.amount;
    player.SetFragment(gain.type, gain.rscId, count);
    const UnitTicketFragment* row = FindGoodsRow(&GhRSC::unit_ticket_fragment, gain.rscId);
    if (row && count >= row->quantity && Game::GameState == Game::PLAY_STATE)
        VillageNotificationMarkCenter::Instance().SetMarkByType(
            VillageNotificationMarkCenter::NotificationType::SummonHouse, 1);
}

}  // namespace seal
}  // namespace

void QFReqUnitSeal::MakePacket(JSONObject& json, int64_t hero, QFGoodsType::Type price) {
    json.AddField("original_unit_id", hero);
    json.AddField("purchase_goods_type", static_cast<int32_t>(price));
}

void QFReqUnitSeal::ReceivePacket(JSONRef json, QFNetResult&) {
    const int64_t id = json["original_unit_id"].Int64();
    SealedHero sealed{.hero = GearReplies::OwnHero(id)};
    UsedUpHeroes::Remove({id}, json);
    for (const JSONRef entry : CommonPacket::Elements(json["seal_goods_info"]["fragment_list"])) {
        sealed.fragments.push_back({entry["fragment_type"].Enum<QFGoodsType::Type>(), entry["fragment_rsc_id"].Int32(),
                                    entry["fragment_count"].Int32()});
        seal::Add(sealed.fragments.back());
    }
    CommonPacket::ReadGoodsState(json);
    GearReplies::RunHallAction(sealed.hero ? std::any(sealed) : std::any());
}

}  // namespace gh
