#include "app/Game.h"
#include "data/schema/GhRSC.h"
#include "data/schema/HeroRows.h"
#include "engine/text/Format.h"
#include "lobby/VillageUnitManager.h"
#include "player/PlayerInfo.h"
#include "player/UserStat.h"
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

const ClientModel goods("goods", [] {
    UserStat& stat = UserStat::MyStat();
    stat.UpdateStat();
    return JSONObject::Object({
        {"crystals", stat.Crystal()}, {"diamonds", stat.Diamond()}, {"gold", stat.Gold()}, {"energy", stat.Energy()},
        {"battle points", stat.BP()}, {"farming points", stat.FarmingP()}, {"auto-repeat points", stat.AutoPlayP()},
        {"pet points", stat.PetP()}, {"hatching stones", stat.HatchingStone()}, {"costume points", stat.CostumePoint()},
        {"myth farming points", stat.MythorogyEfarmingP()}, {"advance farming points", stat.UnitAdvanceFarmingP()},
        {"advance summon points", stat.Gacha_Unit_Advance()}, {"friendship points", stat.FriendshipPoint()},
        {"honour points", stat.HonorPoint()}, {"guild points", stat.GuildPoint()},
        {"cores", JSONObject::Array({stat.CoreQuad(), stat.CorePenta(), stat.CoreHexa(), stat.CoreMyth()})},
        {"card cores", stat.CardCore()}, {"repair kits", stat.CardRepair()},
        {"stones", stat.EquipPowerupStone()}, {"blessed stones", stat.BlessedEquipPowerupStone()}});
});
// clang-format on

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
