/*
 * Has the views told of party changes through UpdatePartyDB, and fills the set on Init.
 */
#include "features/parties/PartyDB.h"

namespace gh {

PartyDB::PartyDB() {
    AddSubDB({.notify = NoticeOf(&ViewObserver::UpdatePartyDB)});
}

void PartyDB::Init() {
    AbstractDB::Init();
    partySet.InitPartySet();
}

}  // namespace gh
