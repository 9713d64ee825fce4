#pragma once

#include <cstdint>
#include <functional>
#include <optional>
#include <string>
#include <string_view>

// What the managers of the phone's modules have in common.
namespace gh::ModuleSupport {

// Whether there is a network. When there is none, the player is told, and confirming runs `retry`.
bool RequireNetwork(std::function<void()> retry);

// How the modules know the player: the stored guest id, or a member's id on the account platform.
std::string UserId();

// Logs that an answer was dropped. Its text stays out of the log, since it may hold a session key.
void DropAnswer(std::string_view receiver, std::string_view reason);

// The code that an answer consists of. None, and logged, when it is no number.
std::optional<int32_t> CodeOf(std::string_view receiver, std::string_view answer);

}  // namespace gh::ModuleSupport
