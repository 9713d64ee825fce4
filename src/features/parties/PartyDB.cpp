#include "features/parties/PartyDB.h"

namespace gh {

PartyDB::PartyDB() {
    AddSubDB({.notify = NoticeOf(&ViewObserver::UpdatePartyDB)});
}

}  // namespace gh
