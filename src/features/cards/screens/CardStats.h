#pragma once

#include <string_view>

namespace gh {

class QFCardInstance;
class ScreenPart;

// What a card adds to its wearer's stats, on the rows "Stat1" to "Stat3", each with the texts "Stat" and "Num".
void ShowCardStats(const ScreenPart& screen, std::string_view path, const QFCardInstance& card);

}  // namespace gh
