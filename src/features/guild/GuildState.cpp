/*
 * Turns guild ranks and joining rules into localized texts by adding a name from a table to a
 * fixed text ID. The tables must keep the order of the enums.
 */
#include "features/guild/GuildState.h"

#include <iterator>
#include <string_view>

#include "ui/LocalizedText.h"

namespace gh {

std::string GuildState::GetJoinStateName(GUILD_JOIN_STATE state) {
    constexpr std::string_view kNames[] = {"NONE", "JUNIOR", "SENIOR", "LEADER"};
    const auto index = static_cast<size_t>(state);
    return index < std::size(kNames) ? LocalizedText::Get("Common_UserGuildState_" + std::string(kNames[index])) : "";
}

std::string GuildState::GetJoinTypeName(GUILD_JOIN_TYPE type) {
    constexpr std::string_view kNames[] = {"LEVEL_MAX", "LEVEL_NONE", "LEVEL_00", "LEVEL_30", "LEVEL_60"};
    // NONE is -1 and becomes a huge index here, so it fails the bounds check like MAX does and
    // gives an empty text.
    const auto index = static_cast<size_t>(type);
    return index < std::size(kNames)
               ? LocalizedText::Get("Common_RecruitConditionTitle_Tip_" + std::string(kNames[index]))
               : "";
}

}  // namespace gh
