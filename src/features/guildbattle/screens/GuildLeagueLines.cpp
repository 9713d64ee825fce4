#include "features/guildbattle/screens/GuildLeagueLines.h"

#include <string>

#include "ui/ScreenPart.h"

namespace gh {
namespace {

std::string LeagueLine(std::string_view word, std::string_view ranks, int32_t rank) {
    return LocalizedText::Get(word) + " : " +
           (rank < 1 ? LocalizedText::Get("Common_NotPromotion") : LocalizedText::Get(ranks, rank));
}

}  // namespace

void GuildLeagueLines::Show(const ScreenPart& place, int32_t gradeUpRank, int32_t gradeDownRank) {
    place.SetText("UP", LeagueLine("Common_Promote", "Common_UptoRank", gradeUpRank));
    place.SetText("DOWN", LeagueLine("Common_Degrade", "Common_FromRank", gradeDownRank));
}

}  // namespace gh
