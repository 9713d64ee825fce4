#pragma once

#include <memory>

namespace gh {

class QFCardInstance;
class ScreenPart;

// What a card adds to its wearer's stats, on the rows "Stat1" to "Stat3", each with the texts "Stat" and "Num".
void ShowCardStats(const ScreenPart& view, const QFCardInstance& card);

// All about a card: beside those rows the icons "CardIcon" and "SkillIcon", its name on "01Name", and its skill on
// "05Name" and "06Option".
void ShowCardSheet(const ScreenPart& sheet, const std::shared_ptr<QFCardInstance>& card);

}  // namespace gh
