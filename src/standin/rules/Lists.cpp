// What the player owns, as the client asks for it after the login.

#include "standin/StandInReply.h"

namespace gh::StandIn {
namespace {

// Like the other lists here, this one only reads: asking again changes nothing.
const StandInReply listHeroes("QFReqUnitList", [](StandInExchange& exchange) {
    exchange.AnswerThing("unit_list", exchange.player.heroes);
});

const StandInReply listEquipment("QFReqEquipmentList", [](StandInExchange& exchange) {
    exchange.AnswerThing("equipment_list", exchange.player.equipment);
});

const StandInReply listJewels("QFReqJewelList", [](StandInExchange& exchange) {
    exchange.AnswerThing("jewel_list", exchange.player.jewels);
});

const StandInReply listRunes("QFReqRuneList", [](StandInExchange& exchange) {
    exchange.AnswerThing("rune_list", exchange.player.runes);
});

const StandInReply listCards("QFReqCardList", [](StandInExchange& exchange) {
    exchange.AnswerThing("card_list", exchange.player.cards);
});

const StandInReply listCostumes("QFReqCostumeList", [](StandInExchange& exchange) {
    exchange.AnswerThing("costume_list", exchange.player.costumes);
});

const StandInReply listPets("QFReqPetList", [](StandInExchange& exchange) {
    exchange.AnswerThing("pet_list", exchange.player.pets);
    // The pets in the village are told by id alone, as their details are in the list before.
    exchange.Answer("pet_boss_list", IdListBlock("pet_id", exchange.player.village_pets));
});

// Artifacts are not sent as a list of belongings; their block is built from the player as a whole.
const StandInReply listArtifacts("QFReqArtifactState", [](StandInExchange& exchange) {
    exchange.Answer("artifact_state_list", ArtifactsBlock(exchange.player));
});

// The same block that ends the replies to purchases, here on its own.
const StandInReply listGoods("QFReqGoodsState", [](StandInExchange& exchange) { exchange.AnswerGoods(); });

const StandInReply listFragments("QFReqFragmentList", [](StandInExchange& exchange) {
    auto list = JSONObject::Array();
    for (const Goods& stock : exchange.player.stocks) {
        // Fragments lie among the other stocks, so they are picked out by their type. A player
        // with none gets an empty list, not a missing one.
        if (IsFragment(stock.type)) list.Add(FragmentBlock(stock));
    }
    exchange.Answer("fragment_list", list);
});

// Taking mail sends this block too, under the same key, since boosters come by mail.
const StandInReply listBoosters("QFReqBoosterState", [](StandInExchange& exchange) {
    exchange.Answer("booster_state", BoostersBlock(exchange.player));
});

}  // namespace
}  // namespace gh::StandIn
