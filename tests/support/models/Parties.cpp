/*
 * Tells the members and the pet of the player's parties, with one object each for the ordinary,
 * boss, arena and event lists.
 */
#include "features/parties/PartyDB.h"
#include "support/ClientModel.h"

namespace gh {
namespace {

JSONObject TellParties(const auto& parties) {
    auto told = JSONObject::Object();
    // A party is known by its place, counted from 1: the first in the list is "1", the second "2".
    // Swapping two parties therefore shows as a change in both.
    for (int number = 1; const Party& party : parties) {
        auto members = JSONObject::Array();
        // Slot order is kept, so the same heroes in other slots differ, too.
        for (const PartySlot& slot : party.partySlotList) members.Add(slot.unit_id);
        told.AddField(std::to_string(number++), JSONObject::Object({{"members", members}, {"pet", party.pet_id}}));
    }
    return told;
}

const ClientModel parties("parties", [] {
    const PartySet& set = PartyDB::Instance().partySet;
    return JSONObject::Object({{"on the server", TellParties(set.partyList)},
                               {"boss decks", TellParties(set.bossPartyList)},
                               {"arena decks", TellParties(set.arenaPartyList)},
                               {"event decks", TellParties(set.eventPartyList)}});
});

}  // namespace
}  // namespace gh
