#pragma once

#include "engine/scene/Component.h"
#include "features/guides/HelpMenu.h"

namespace gh {

class SpriteText;

// Makes the button on its object open the help book at a menu.
class HelpIcon : public Component {
public:
    Ref<SpriteText> target;  // A title just left of it, whatever it says; or none.
    HelpMenu menu = HelpMenu::All;
    float itemSpace = 0;

    void SetHelpIcon();
    void LateUpdate() override { StandBesideTitle(); }

private:
    void OnHelpButton() const;
    void StandBesideTitle();
};

}  // namespace gh
