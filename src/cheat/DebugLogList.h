#pragma once

#include <cstdint>
#include <string_view>

#include "engine/base/Pending.h"
#include "engine/base/PerRun.h"

namespace gh {

// The log that developers read on the screen.
class DebugLogList {
public:
    enum class DebugType : int32_t { Normal, Warning, Error };

    static DebugLogList& Instance() { return PerRun<DebugLogList>(); }

    void AddLog(std::string_view text, DebugType type) { Pending("DebugLogList::AddLog", text, type); }
};

}  // namespace gh
