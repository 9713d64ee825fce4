/*
 * Keeps the book of kinds that the player has collected, blessed or mastered, and tells the client
 * of it. HeroBookOf goes through the heroes and pets owned now and adds what is new; nothing is
 * taken out here, so a kind stays when its hero is gone. Code that reads the book should get it
 * from there, since the stored lists may lag behind.
 */
#include "standin/rules/HeroBook.h"

#include <algorithm>

#include "data/schema/GeneralRows.h"
#include "data/schema/HeroRows.h"
#include "standin/StandInReply.h"

namespace gh::StandIn {
namespace {

void Enter(std::vector<int32_t>& book, int32_t kind) {
    if (std::ranges::count(book, kind) == 0) book.push_back(kind);
}

const StandInReply listCollected("QFReqUnitCollectionList", [](StandInExchange& exchange) {
    const HeroBook& book = HeroBookOf(exchange.player);
    exchange.Answer("unit_collection", book.collected).Answer("unit_master", book.mastered);
});

const StandInReply collect("QFReqUnitCollectionSetting", [](StandInExchange& exchange) {
    auto confirmed = JSONObject::Array();
    for (const int64_t id : exchange.Ids("unit_rsc_id")) {
        const Unit* row = exchange.tables.unit->dic.Find(static_cast<int32_t>(id));
        Require(row != nullptr, Code::FAILURE_NOT_EXIST_UNIT);
        Enter(exchange.player.Of<HeroBook>().collected, row->unit_rsc_id);
        // An id sent twice is entered once but confirmed twice.
        confirmed.Add(row->unit_rsc_id);
    }
    exchange.Answer("unit_rsc_id", confirmed);
});

}  // namespace

HeroBook& HeroBookOf(Player& player) {
    HeroBook& book = player.Of<HeroBook>();
    for (const OwnedHero& hero : player.heroes) {
        Enter(book.collected, hero.rsc_id);
        if (hero.bless > 0) Enter(book.blessed, hero.rsc_id);
        if (hero.level >= player.tables.general->master_lv) Enter(book.mastered, hero.rsc_id);
    }
    for (const OwnedPet& pet : player.pets) Enter(book.pets, pet.rsc_id);
    return book;
}

}  // namespace gh::StandIn
