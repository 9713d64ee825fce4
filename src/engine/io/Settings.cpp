/*
 * Keeps the settings given in this run in a map and looks them up afresh on each Find, so a later
 * Set takes effect at once. ReadCommandLine fills the map through Set; Get, IsOn and KeyFile all
 * read through Find.
 */
#include "engine/io/Settings.h"

#include <algorithm>
#include <cstdlib>
#include <map>

#include "engine/base/Folders.h"
#include "engine/base/PerRun.h"
#include "engine/text/Strings.h"

namespace gh::Settings {
namespace {

struct Given : std::map<std::string, std::string, std::less<>> {};

bool IsOption(std::string_view argument) {
    return argument.starts_with("--");
}

}  // namespace

std::vector<std::string> ReadCommandLine(int argc, const char* const* argv) {
    std::vector<std::string> others;
    for (int i = 1; i < argc; ++i) {
        if (!IsOption(argv[i])) {
            others.emplace_back(argv[i]);
            continue;
        }
        const std::string_view option = argv[i] + 2;
        // Only the first equals sign splits: "--a=b=c" gives a the value "b=c".
        if (const size_t equals = option.find('='); equals != std::string_view::npos) {
            Set(option.substr(0, equals), option.substr(equals + 1));
        } else {
            // Taking the value moves i past it. In "--a --b" both are switches, so a value that
            // itself begins with "--" needs the form with the equals sign.
            Set(option, i + 1 < argc && !IsOption(argv[i + 1]) ? argv[++i] : "on");
        }
    }
    return others;
}

void Set(std::string_view name, std::string_view value) {
    PerRun<Given>()[std::string(name)] = value;
}

std::optional<std::string> Find(std::string_view name) {
    const auto& given = PerRun<Given>();
    if (const auto found = given.find(name); found != given.end()) return found->second;
    const auto variable = "GLIMMERHOLD_" + Strings::ToUpper(Strings::Replace(name, "-", "_"));
    // A variable that is set but empty counts as found, so Get does not use its fallback.
    if (const char* value = std::getenv(variable.c_str())) return value;
    return {};
}

std::string Get(std::string_view name, std::string_view fallback) {
    return Find(name).value_or(std::string(fallback));
}

bool IsOn(std::string_view name) {
    constexpr std::string_view kOff[] = {"", "0", "off", "no", "false"};
    return std::ranges::count(kOff, Strings::ToLower(Get(name))) == 0;
}

std::filesystem::path KeyFile() {
    return Get("keys", (Folders::Get().content / "texts/quillfen_sec.txt").string());
}

}  // namespace gh::Settings
