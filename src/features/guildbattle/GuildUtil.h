#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

namespace gh {

struct GuildBattleUniStageInfo;

namespace QFGuild {

enum class LEGUE_GRADE : int32_t { NONE = 0, BRONZE = 1, SILVER = 3, GOLD = 5, PLATINUM = 7, MAX = 8 };
enum class LEGUE_CATEGORY : int32_t { MINOR = 0, MAJOR = 1, MAX = 2 };

}  // namespace QFGuild

// Each grade has a lower and an upper league, whose numbers follow each other.
class GuildUtil {
public:
    // As texts and templates name them.
    static constexpr std::pair<QFGuild::LEGUE_GRADE, std::string_view> kGradeNames[] = {
        {QFGuild::LEGUE_GRADE::BRONZE, "BRONZE"},
        {QFGuild::LEGUE_GRADE::SILVER, "SILVER"},
        {QFGuild::LEGUE_GRADE::GOLD, "GOLD"},
        {QFGuild::LEGUE_GRADE::PLATINUM, "PLATINUM"},
    };

    static constexpr QFGuild::LEGUE_GRADE GetGuildBattleLeagueGrade(int32_t league) {
        using enum QFGuild::LEGUE_GRADE;
        return league < 3 ? BRONZE : league < 5 ? SILVER : league < 7 ? GOLD : PLATINUM;
    }
    static constexpr QFGuild::LEGUE_CATEGORY GetGuildBattleLeagueCategory(int32_t league) {
        return league == static_cast<int32_t>(GetGuildBattleLeagueGrade(league)) ? QFGuild::LEGUE_CATEGORY::MINOR
                                                                                 : QFGuild::LEGUE_CATEGORY::MAJOR;
    }
    static constexpr int32_t GetGuildBattleLeague(QFGuild::LEGUE_GRADE grade, QFGuild::LEGUE_CATEGORY category) {
        return static_cast<int32_t>(grade) + static_cast<int32_t>(category);
    }
    static std::string GetGuildLeagueName(int32_t league);
    static std::string FlagText(int32_t count, bool isTaken);  // The flags of a base, one by one.

    // --- The league of the player's guild

    static int32_t GetGuildBattleWinFlag();  // The flags that win a battle there.
    // The bases on its map; none when there is no map for it.
    static const std::vector<GuildBattleUniStageInfo>* GetGuildBattleStageInfoList();
};

}  // namespace gh
