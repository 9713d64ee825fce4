#pragma once

#include <cstdint>
#include <string>
#include <string_view>

namespace gh::Util {

// The device kinds as requests report them.
inline constexpr int32_t OSTYPE_IOS = 1;
inline constexpr int32_t OSTYPE_ANDROID = 2;

// The API level in the description of the operating system; 0 when it names none.
int32_t GetSDKLevel();

std::string Clipboard();
void SetClipboard(std::string_view text);

// --- For developers
std::string GetMemoryUsage();             // "210.0/4096.0 MB"
std::string GetMemorySize(int32_t size);  // KiB as "512.0KBytes" or "1.5MBytes"
void GetMemoryStatus();                   // Sends the server a report of all textures, the largest first.

}  // namespace gh::Util
