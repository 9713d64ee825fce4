#pragma once

#include <cstdint>

namespace gh {

namespace QFGuild {

enum class LEGUE_GRADE : int32_t { NONE = 0, BRONZE = 1, SILVER = 3, GOLD = 5, PLATINUM = 7, MAX = 8 };
enum class LEGUE_CATEGORY : int32_t { MINOR = 0, MAJOR = 1, MAX = 2 };

}  // namespace QFGuild

// Each grade has a lower and an upper league, whose numbers follow each other.
class GuildUtil {
public:
    static constexpr QFGuild::LEGUE_GRADE GetGuildBattleLeagueGrade(int32_t league) {
        using enum QFGuild::LEGUE_GRADE;
        return league < 3 ? BRONZE : league < 5 ? SILVER : league < 7 ? GOLD : PLATINUM;
    }
    static constexpr QFGuild::LEGUE_CATEGORY GetGuildBattleLeagueCategory(int32_t league) {
        return league == static_cast<int32_t>(GetGuildBattleLeagueGrade(league)) ? QFGuild::LEGUE_CATEGORY::MINOR
                                                                                 : QFGuild::LEGUE_CATEGORY::MAJOR;
    }
};

}  // namespace gh
