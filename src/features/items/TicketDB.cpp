#include "features/items/TicketDB.h"

namespace gh {

TicketDB::TicketDB() {
    AddSubDB({.notify = NoticeOf(&ViewObserver::UpdateTicketDB)});
}

}  // namespace gh
