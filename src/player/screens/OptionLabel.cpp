/*
 * Writes a text to whichever label component the object has, trying the dynamic one first; an
 * object with neither is left unchanged.
 */
#include "player/screens/OptionLabel.h"

#include "engine/controls/SpriteText.h"
#include "ui/widgets/UIDynamicLabel.h"

namespace gh {

void SetOptionLabel(const GameObject& label, std::string_view text) {
    if (auto* dynamic = label.GetComponent<UIDynamicLabel>()) {
        dynamic->SetText(text);
    } else if (auto* plain = label.GetComponent<SpriteText>()) {
        plain->SetText(text);
    }
}

}  // namespace gh
