/*
 * Spreads two combined replies over the readers of the single requests: a full one with the
 * player's belongings, and a simple one with a smaller set. Each has a constant table of blocks,
 * which ReadStateBlocks walks from top to bottom, so the order of the entries is the order in
 * which the readers run. Both ReceivePacket methods then mark the hero, item and ticket stores as
 * received. The blocks that stand in both tables are named constants, so that their key, reader
 * and follow-up are written once.
 */
#include "net/replies/QFReqCombineObjectList.h"

#include "app/Game.h"
#include "features/cards/requests/QFReqCardList.h"
#include "features/costumes/requests/QFReqCostumeList.h"
#include "features/equipment/requests/QFReqEquipmentList.h"
#include "features/guides/requests/QFReqGameGuideRewardState.h"
#include "features/heroes/UnitDB.h"
#include "features/heroes/requests/QFReqUnitList.h"
#include "features/items/ItemDB.h"
#include "features/items/TicketDB.h"
#include "features/items/requests/QFReqFragmentList.h"
#include "features/items/requests/QFReqTicketList.h"
#include "features/jewels/requests/QFReqJewelList.h"
#include "features/pets/QFPetManager.h"
#include "features/pets/requests/QFReqPetList.h"
#include "features/runes/requests/QFReqRuneList.h"
#include "features/shop/requests/QFReqMarketBlackMarketList.h"
#include "features/shop/requests/QFReqMarketPointMarketList.h"
#include "features/summons/requests/QFReqMarketSummonMarketList.h"
#include "lobby/VillageUnitManager.h"
#include "lobby/requests/QFReqUnitBossList.h"
#include "net/replies/QFReqCombineObjectListSimple.h"
#include "net/replies/StateBlocks.h"
#include "player/PlayerInfo.h"

namespace gh {

namespace {

// Follow-up of req_pet_list: it runs after the pet reader has returned, and not at all when the
// reply has no pet block.
void LoadPetFile() {
    Game::petManager().MyPetFileData.Init();
}

// Follow-up of req_unit_boss_list, so the backup is taken after that block has been read and not
// before.
void BackUpVillageUnits() {
    PlayerInfo::villageUnit.BackUpUnitSetting();
}

// Called once the whole table has been walked, so an exception from a reader leaves the marks
// unset. The marks depend on the walk having finished, not on which blocks the reply held.
void MarkStoresReceived() {
    UnitDB::Instance().SetExist(UnitDB::SubDB::Base);
    ItemDB::Instance().SetExist(ItemDB::SubDB::Base);
    TicketDB::Instance().SetExist(TicketDB::SubDB::Base);
}

constexpr StateBlock kFragments = InPlaceOf<QFReqFragmentList>("req_fragment_list", QFReqFragmentList::ReqFragmentList);
constexpr StateBlock kBlackMarket = InPlaceOf<QFReqMarketBlackMarketList>(
    "req_market_black_market_list", QFReqMarketBlackMarketList::ReqMarketBlackMarketList);
constexpr StateBlock kPointMarket = InPlaceOf<QFReqMarketPointMarketList>(
    "req_market_point_market_list", QFReqMarketPointMarketList::ReqMarketPointMarketList);
constexpr StateBlock kSummonMarket = InPlaceOf<QFReqMarketSummonMarketList>(
    "req_market_summon_market_list", QFReqMarketSummonMarketList::ReqMarketSummonMarketList);
constexpr StateBlock kVillageUnits =
    InPlaceOf<QFReqUnitBossList>("req_unit_boss_list", QFReqUnitBossList::ReqUnitBossList, BackUpVillageUnits);
constexpr StateBlock kGameGuide = InPlaceOf<QFReqGameGuideRewardState>(
    "req_game_guide_reward_state_list", QFReqGameGuideRewardState::ReqGameGuideRewardState);

// Jewels come before the equipment that holds them, and all gear before the heroes who wear it.
constexpr StateBlock kAllBlocks[] = {
    InPlaceOf<QFReqCostumeList>("req_costume_list", QFReqCostumeList::ReqCostumeList),
    InPlaceOf<QFReqJewelList>("req_jewel_list", QFReqJewelList::ReqJewelList),
    InPlaceOf<QFReqEquipmentList>("req_equipment_list", QFReqEquipmentList::ReqEquipmentList),
    InPlaceOf<QFReqCardList>("req_card_list", QFReqCardList::ReqCardList),
    InPlaceOf<QFReqRuneList>("req_rune_list", QFReqRuneList::ReqRuneList),
    InPlaceOf<QFReqUnitList>("req_unit_list", QFReqUnitList::ReqUnitList),
    kFragments,
    InPlaceOf<QFReqTicketList>("req_ticket_list", QFReqTicketList::ReqTicketList),
    kBlackMarket,
    kPointMarket,
    kSummonMarket,
    InPlaceOf<QFReqPetList>("req_pet_list", QFReqPetList::ReqPetList, LoadPetFile),
    kVillageUnits,
    kGameGuide,
};

// Six blocks of the full table, in the same relative order. A key outside this table, such as
// req_unit_list, is ignored even if a simple reply carries it.
constexpr StateBlock kSimpleBlocks[] = {kFragments,    kBlackMarket,  kPointMarket,
                                        kSummonMarket, kVillageUnits, kGameGuide};

const RegisteredRequest<QFReqCombineObjectList> registered;

}  // namespace

void QFReqCombineObjectList::ReceivePacket(JSONRef json, QFNetResult& netResult) {
    ReadStateBlocks(kAllBlocks, json, netResult);
    MarkStoresReceived();
}

void QFReqCombineObjectListSimple::ReceivePacket(JSONRef json, QFNetResult& netResult) {
    ReadStateBlocks(kSimpleBlocks, json, netResult);
    MarkStoresReceived();
}

}  // namespace gh
