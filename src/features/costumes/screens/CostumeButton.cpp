/*
 * Shows at most one of a screen's buttons and sets its label, its touches and the reason it is
 * closed.
 */
#include "features/costumes/screens/CostumeButton.h"

#include "engine/controls/Button.h"
#include "ui/ScreenPart.h"

namespace gh {

void CostumeButton::ShowAmong(const ScreenPart& screen, std::initializer_list<std::string_view> paths) const {
    // Hides the others too, so the path must be among these.
    for (const std::string_view other : paths) screen.SetActive(other, other == path);
    if (path.empty()) return;
    screen.Get<Button>(path).SetControlIsEnabled(takesTouches);
    screen.CloseFor(path, whyClosed);
    ObjectPart(screen.Get(path)).SetTextById("Text", labelKey);
}

}  // namespace gh
