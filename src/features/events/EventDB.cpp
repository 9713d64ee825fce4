#include "features/events/EventDB.h"

namespace gh {

EventDB::EventDB() {
    AddSubDB({.updateMaxTimer = 1800});
}

void EventDB::Init() {
    AbstractDB::Init();
    eventDic.Clear();
}

}  // namespace gh
