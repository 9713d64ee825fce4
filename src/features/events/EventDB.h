#pragma once

#include "core/QFDictionary.h"
#include "data/AbstractDB.h"
#include "engine/base/PerRun.h"
#include "features/events/EventInstance.h"

namespace gh {

// The server's schedule of timed events: at most one of each type.
class EventDB : public AbstractDB {
public:
    enum class SubDB { FixEvent, Max };

    static EventDB& Instance() { return PerRun<EventDB>(); }

    EventDB();
    void Init() override;

    QFDictionary<EventInstance::EventType, EventInstance> eventDic;
};

}  // namespace gh
