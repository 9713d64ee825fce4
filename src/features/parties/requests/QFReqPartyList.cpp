/*
 * Takes in the reply with the player's parties, then fills the client's decks from their saved
 * records, and only then tells the views. Heroes who no longer exist are struck from the records
 * on the way.
 */
#include "features/parties/requests/QFReqPartyList.h"

#include "features/heroes/UnitManager.h"
#include "features/parties/PartyDB.h"
#include "features/parties/UserDeckData.h"
#include "net/replies/Parties.h"
#include "player/UserDataManager.h"

namespace gh {
namespace {

// UnitManager must already hold the heroes: one that it does not find is erased from the record,
// and the loss is saved. An untouched record causes no save.
void EraseLostHeroes(DeckRecord& record) {
    for (int32_t slot = 0; slot < Party::party_slot_max; ++slot) {
        const int64_t unitId = record.GetUnitIDBySlotID(slot);
        if (unitId == 0 || UnitManager::GetUnit(unitId, kAnyOwner)) continue;
        record.SetClientDeck(slot, 0);
        UserDataManager::SaveUserDataSetting();
    }
}

}  // namespace

void QFReqPartyList::ReqPartyList(JSONRef json, QFNetResult&) {
    CommonPacket::ParserSub__party_array(json["party"], false);
    // Comes before the backup, so that the backup holds the freshly loaded decks.
    LoadClientDeckAtFile();
    // A screen that is open has a backup from before the list, which a refused save must not bring back.
    PartyDB::Instance().partySet.BackupToPreviousPartyList();
    PartyDB::Instance().SetExist(PartyDB::SubDB::Base);
    // Observers are told last, when parties, decks and backup agree.
    PartyDB::Instance().NotifyViewObserver(PartyDB::SubDB::Base);
}

void QFReqPartyList::LoadClientDeckAtFile() {
    using enum PartySet::ClientParty::MainType;
    PartySet& parties = PartyDB::Instance().partySet;
    for (const auto kind : {WorldBoss, Arena, Event}) {
        // Runs over the decks of the PartySet; there must be a saved record for each, as getDeck
        // throws beyond its last one.
        for (int32_t index = 0; index < std::ssize(parties.Decks(kind)); ++index) {
            DeckRecord& record = UserDataManager::CurrentUserDeckData().getDeck(kind, index);
            // Has to precede SetClientPartyList, which fills the deck from this record.
            EraseLostHeroes(record);
            parties.SetClientPartyList(kind, index, record.GetPetId());
        }
    }
}

}  // namespace gh
