/*
 * Updates the parties of the player or of a friend in place, from a list in a reply. Elements that
 * are skipped leave the party at their position as it was.
 */
#include "net/replies/Parties.h"

#include <algorithm>

#include "features/parties/PartyDB.h"
#include "features/social/QFSocial.h"

namespace gh::CommonPacket {

namespace {

Party& PartyAt(PartySet& parties, size_t position) {
    if (position < parties.partyList.size()) return parties.partyList[position];
    Party& appended = parties.partyList.emplace_back();
    // Needed before the members are read, since ParserSub__member_list only fills slots that
    // exist.
    appended.InitSlots();
    return appended;
}

}  // namespace

void ParserSub__party_array(JSONRef list, bool isFriend) {
    if (list.IsNull()) return;
    PartySet& parties = isFriend ? QFSocial::instancePartySet() : PartyDB::Instance().partySet;
    for (int position = 0; position < list.Count(); ++position) {
        const JSONRef json = list[position];
        const JSONRef id = json["partyid"];
        // The id only decides whether the element is taken, and becomes the party's rsc_id.
        if (id.IsNull() || id.Int64() > PartySet::MaxDeckCount) continue;

        Party& party = PartyAt(parties, position);
        party.rsc_id = id.Int32();
        ParserSub__member_list(json["member"], party);
        ParsetSub__Pet(json, party);
        party.friend_slot = 0;
    }
}

void ParserSub__member_list(JSONRef list, Party& party) {
    if (list.IsNull()) return;
    for (size_t position = 0; position < party.partySlotList.size(); ++position) {
        if (list[position].IsNull()) continue;
        // The slot is reset first, so nothing of the previous member remains but what the new id
        // replaces.
        PartySlot& slot = party.partySlotList[position] = PartySlot();
        slot.unit_id = list[position].Int64();
    }
}

void ParsetSub__Pet(JSONRef json, Party& party) {
    if (!json.IsNull()) party.pet_id = json["pet_id"].Int64();
}

}  // namespace gh::CommonPacket
