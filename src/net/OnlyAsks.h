#pragma once

#include <algorithm>
#include <string_view>

namespace gh {

// Whether the request changes nothing of the player, by its name.
inline bool OnlyAsks(std::string_view request) {
    constexpr std::string_view kEnds[] = {"List",   "ListNormal",       "ListSimple", "Info",  "Noti",      "Detail",
                                          "Search", "Version",          "Check",      "Visit", "GradeUnit", "ModeTop",
                                          "Target", "CombineAttendance"};
    return request == "QFReqCheckCountry" || request == "QFReqCombineShopPackage" ||
           request.find("State") != std::string_view::npos ||
           std::ranges::any_of(kEnds, [request](std::string_view end) { return request.ends_with(end); });
}

}  // namespace gh
