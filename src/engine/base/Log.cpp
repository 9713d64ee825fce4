#include "engine/base/Log.h"

#include <cstdio>
#include <deque>
#include <string>

#include "engine/base/PerRun.h"

namespace gh::Log {
namespace {

struct Listeners : std::deque<Listener> {};

void Write(std::string_view text, std::string_view where, LogType type) {
    const auto& listeners = PerRun<Listeners>();
    for (size_t i = 0; i < listeners.size(); ++i) listeners[i](text, where, type);
    if (!listeners.empty() || type == LogType::Log) return;

    std::string line = type == LogType::Warning ? "warning: " : "error: ";
    line += text;
    if (!where.empty()) line.append(" (in ").append(where).append(")");
    std::fprintf(stderr, "%s\n", line.c_str());
}

}  // namespace

void Info(std::string_view text) {
    Write(text, {}, LogType::Log);
}

void Warning(std::string_view text) {
    Write(text, {}, LogType::Warning);
}

void Error(std::string_view text) {
    Write(text, {}, LogType::Error);
}

void Exception(const std::exception& error, std::string_view where) {
    Write(error.what(), where, LogType::Exception);
}

void AddListener(Listener listener) {
    PerRun<Listeners>().push_back(std::move(listener));
}

}  // namespace gh::Log
