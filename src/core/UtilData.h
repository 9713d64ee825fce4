#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

// Small questions to the static data and the downloaded content.
namespace gh::Util {

// A function switch of the server. It is 1 until the static data says otherwise, also before that is loaded.
int32_t UpdateFunctionValue(std::string_view func_name);

// The player's level for a total of experience; one above the table for a total that exceeds it.
int32_t GetUserLevelByTotalExp(int32_t exp);

// The lines of a text file of the content bundles; none when there is no such file.
std::optional<std::vector<std::string>> ReadStringArrayFromTextFile(std::string_view path);

}  // namespace gh::Util
