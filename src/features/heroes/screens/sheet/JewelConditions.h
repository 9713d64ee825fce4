#pragma once

#include <array>

namespace gh {

class QFJewelInstance;
class QFUnitInstance;
class ScreenPart;
struct AwakenedSkill;

// The jewels that an awakened skill asks for, and in front of each the hero's own that meets it: up to four pairs of
// item icons, "empty_jewel1" and "jewel1" to "empty_jewel4" and "jewel4".
namespace JewelConditions {

using Jewels = std::array<const QFJewelInstance*, 4>;

int Show(const ScreenPart& row, const QFUnitInstance& hero, const AwakenedSkill& skill);  // Answers how many.
int Show(const ScreenPart& row, Jewels owned, const AwakenedSkill& skill);
void Clear(const ScreenPart& row);
void Release(const ScreenPart& row);  // When the screen closes.

}  // namespace JewelConditions
}  // namespace gh
