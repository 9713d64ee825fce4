#include "features/items/TicketDB.h"

namespace gh {

TicketDB::TicketDB() {
    AddSubDB({.notify = NoticeOf(&ViewObserver::UpdateTicketDB)});
}

void TicketDB::Init() {
    AbstractDB::Init();
    ForEachKind([](auto& tickets) { tickets.Clear(); });
}

}  // namespace gh
