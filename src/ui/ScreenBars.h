#pragma once

#include <string>
#include <vector>

namespace gh {

// What surrounds a screen. A popup declares it once (PopupState::bars), and the popup stack shows that of the topmost
// popup that has declared any. So a dialog changes nothing, and what it covers gets back what it had.
struct ScreenBars {
    using ShowPoints = void (*)(bool visible);

    bool goods = true;               // The bar with gold, crystals and diamonds,
    bool energy = true;              // with energy and battle points,
    std::vector<ShowPoints> points;  // and with these too:  {GameUI::SetVisibleFarmingPUI}
    bool frame = false;              // On a band.
    std::string titleKey;            // At its left end; without one there is no title.
    bool village = false;            // The village's own buttons.

    void Show() const;
    static void ShowThoseOfGameState();  // When no popup has declared any.
};

}  // namespace gh
