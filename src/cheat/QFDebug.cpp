#include "cheat/QFDebug.h"

#include "cheat/DebugLogList.h"
#include "engine/text/Format.h"

namespace gh::QFDebug {

void Log(std::string_view text, std::string_view stackTrace, LogType type) {
    using enum DebugLogList::DebugType;
    if (!DebugLogList::IsThere()) return;
    DebugLogList& list = DebugLogList::Instance();
    switch (type) {
        case LogType::Error:
        case LogType::Assert:
        case LogType::Exception: return list.AddLog(Format("{0}\n{1}", text, stackTrace), Error);
        case LogType::Warning: return list.AddLog(text, Warning);
        case LogType::Log: return list.AddLog(text, Normal);
    }
}

}  // namespace gh::QFDebug
