#pragma once

#include <string_view>

#include "engine/base/Log.h"

namespace gh::QFDebug {

// A listener for Log::AddListener that copies every message into the log on the screen.
void Log(std::string_view text, std::string_view stackTrace, LogType type);

}  // namespace gh::QFDebug
