#pragma once

#include "core/QFDictionary.h"
#include "engine/base/PerRun.h"
#include "features/events/EventInstance.h"

namespace gh {

// The server's schedule of timed events: at most one of each type.
class EventDB {
public:
    static EventDB& Instance() { return PerRun<EventDB>(); }

    QFDictionary<EventInstance::EventType, EventInstance> eventDic;
};

}  // namespace gh
