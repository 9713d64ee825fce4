#pragma once

#include <memory>

namespace gh {

class QFRuneInstance;
class ScreenPart;

namespace RuneSheet {

// What the popups about one rune share: its picture, its name, its options with their levels, and two buttons, of which
// one locks it and the other unlocks it. The picture follows the reply, so the popup shows the sheet again then.
void Show(const ScreenPart& sheet, const std::shared_ptr<QFRuneInstance>& rune);

}  // namespace RuneSheet
}  // namespace gh
