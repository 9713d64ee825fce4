#pragma once

#include <cstdint>
#include <string_view>

namespace gh::QFGuild {

enum class GUILD_BATTLE_STATE : int32_t {
    NONE = -1,
    CALCULATE,  // The results of the day or the week are being settled.
    BATTLE,
    BLOCK_GUILD_BATTLE,
};

// What happens on one of the maps. While guilds fight, the guild may have nobody to fight there.
enum class GUILD_BATTLE_DETAIL_STATE : int32_t {
    BATTLE,
    DELETE_BATTLE,  // The other guild has been dissolved meanwhile.
    NOT_MATCHED_TODAY,
    NOT_MATCHED_WEEKLY,
    CALCULATE,
    BLOCK_GUILD_BATTLE,
};

constexpr bool IsMatched(GUILD_BATTLE_DETAIL_STATE state) {
    return state == GUILD_BATTLE_DETAIL_STATE::BATTLE || state == GUILD_BATTLE_DETAIL_STATE::DELETE_BATTLE;
}
constexpr bool IsNotMatched(GUILD_BATTLE_DETAIL_STATE state) {
    return state == GUILD_BATTLE_DETAIL_STATE::NOT_MATCHED_TODAY ||
           state == GUILD_BATTLE_DETAIL_STATE::NOT_MATCHED_WEEKLY;
}
// The key of a sentence that tells it; none for a guild that has an opponent.
constexpr std::string_view WhyNotMatched(GUILD_BATTLE_DETAIL_STATE state) {
    return !IsNotMatched(state)                                    ? ""
           : state == GUILD_BATTLE_DETAIL_STATE::NOT_MATCHED_TODAY ? "GuildWarDefenceMapUI_GuildNotBattleEnd"
                                                                   : "GuildWarDefenceMapUI_GuildNotBattle";
}

// The parties that defend a base, one to a wave, and the heroes whom the defender lends.
enum class DEFENCE_TYPE : int32_t { DEFENCE_3VS3, DEFENCE_4VS4, DEFENCE_5VS5, DEFENCE_DISPATCH, MAX };

// The parties that attack one.
enum class ATTACK_TYPE : int32_t { ATTACK_3VS3, ATTACK_4VS4, ATTACK_5VS5, MAX };

}  // namespace gh::QFGuild
