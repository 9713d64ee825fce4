#pragma once

#include <filesystem>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

// The named settings of this run. "content-server" is what Set or the command line said (--content-server VALUE),
// else the environment variable GLIMMERHOLD_CONTENT_SERVER, else the caller's default.
namespace gh::Settings {

// Takes "--name value" and "--name=value"; a "--name" with no value behind it is a switch that is on.
// Answers the other arguments, without the program's name.
std::vector<std::string> ReadCommandLine(int argc, const char* const* argv);
void Set(std::string_view name, std::string_view value);

std::optional<std::string> Find(std::string_view name);
std::string Get(std::string_view name, std::string_view fallback = {});
bool IsOn(std::string_view name);  // set, and not to "", "0", "off", "no" or "false"

// The setting "keys": the file with the keys of the packet cipher and of the local files.
std::filesystem::path KeyFile();

}  // namespace gh::Settings
