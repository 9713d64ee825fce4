#pragma once

#include <functional>
#include <memory>
#include <string>
#include <string_view>

#include "ui/ScreenPart.h"

namespace gh {

class ArtifactInfo;
class QFElementSO;
class QFUnitInstance;

// A hero of any player on one page: its growth, its stats, and what it wears.
namespace ShownHero {

// On the parts of the style `.hero-totals`, and the name. Given artifacts count in place of the player's.
void ShowTotals(const ScreenPart& screen, const std::shared_ptr<QFUnitInstance>& hero, const ArtifactInfo* artifacts);

// On a `.shown-slot`. An empty one is closed for that reason, if there is one.
void ShowSlot(const ScreenPart& screen, const std::string& path, const std::shared_ptr<QFElementSO>& thing,
              std::string_view closedKey, std::function<void()> onTap);
// Weapon, armour and accessory, on the slots "1" to "3" below the path.
void ShowEquipment(const ScreenPart& screen, std::string_view path, const QFUnitInstance& hero,
                   std::function<void(const std::shared_ptr<QFElementSO>&)> onTap);

}  // namespace ShownHero

}  // namespace gh
