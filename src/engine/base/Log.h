#pragma once

#include <exception>
#include <functional>
#include <string_view>
#include <utility>

namespace gh {

enum class LogType { Error, Assert, Warning, Log, Exception };

// The log. Never hand it a session id, a key or a password. Main thread only.
namespace Log {

using Listener = std::function<void(std::string_view text, std::string_view stackTrace, LogType type)>;

void Info(std::string_view text);
void Warning(std::string_view text);
void Error(std::string_view text);
void Exception(const std::exception& error, std::string_view where);

// Listeners last for the run. While there is none, everything but Info goes to the standard error stream.
void AddListener(Listener listener);

}  // namespace Log

// Runs one step of the game so that an error in it ends that step only. Answers whether it ran to its end.
template <class Step>
bool Guarded(std::string_view where, Step&& step) {
    try {
        std::forward<Step>(step)();
        return true;
    } catch (const std::exception& error) {
        Log::Exception(error, where);
        return false;
    }
}

}  // namespace gh
