#include "app/Game.h"
#include "data/schema/GhRSC.h"
#include "data/schema/HeroRows.h"
#include "engine/text/Format.h"
#include "lobby/VillageUnitManager.h"
#include "player/PlayerInfo.h"
#include "player/QFGoodsTypeInstance.h"
#include "player/UserStat.h"
#include "standin/player/Goods.h"
#include "support/ClientModel.h"

namespace gh {
namespace {

// clang-format off
const ClientModel account("account", [] {
    const UserStat& stat = UserStat::MyStat();
    return JSONObject::Object({
        {"id", stat.Userid}, {"nickname", PlayerInfo::username}, {"level", stat.Level()}, {"exp", stat.Exp()},
        {"representative", PlayerInfo::represent_unit_id}, {"village heroes", PlayerInfo::villageUnit.GetJson()},
        {"hero slots", stat.PaidSlotCount}, {"equipment slots", stat.PaidEquipmentSlotCount},
        {"jewel slots", stat.PaidJewelSlotCount}, {"rune slots", stat.PaidRuneSlotCount},
        {"card slots", stat.PaidCardSlotCount}, {"friend slots", stat.FriendSlotCount}});
});
// clang-format on

const ClientModel goods("goods", [] {
    UserStat::MyStat().UpdateStat();
    auto told = JSONObject::Object();
    for (const StandIn::Currency& currency : StandIn::Currency::All())
        told.AddField(currency.key, QFGoodsTypeInstance::OwnedAmount(currency.type).value());
    return told;
});

const ClientModel stocks("stocks", [] {
    using enum QFGoodsType::Type;
    UserStat& stat = UserStat::MyStat();
    auto told = JSONObject::Object();
    for (const auto& [id, row] : Game::RSC().unit_fragment->dic)
        told.AddField(Format("hero fragments {0}", id), stat.GetFragment(UNIT_FRAGMENT, id));
    for (const auto& [id, row] : Game::RSC().unit_ticket_fragment->dic)
        told.AddField(Format("ticket fragments {0}", id), stat.GetFragment(UNIT_TICKET_FRAGMENT, id));
    for (const auto& [type, id] : {std::pair{CARD_INSTANT, UserStat::CARD_INSTANT_LEGEND},
                                   {CARD_INSTANT, UserStat::CARD_INSTANT_NORMAL},
                                   {ADVANCES_SOUL_BOX, UserStat::ADVANCES_SOUL_BOX},
                                   {EQUIPMENT_POWERUP_TICKET, UserStat::EQUIPMENT_MAX_POWERUP},
                                   {POWERUP_STONE_BREAKOUT, UserStat::TRANSCEND_STONE},
                                   {POWERUP_STONE_BREAKOUT, UserStat::BLESSED_TRANSCEND_STONE}})
        told.AddField(std::to_string(id), stat.GetStateResourceCount(type, id));
    return told;
});

}  // namespace
}  // namespace gh
