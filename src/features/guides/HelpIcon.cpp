#include "features/guides/HelpIcon.h"

#include "engine/controls/SpriteControl.h"
#include "engine/controls/SpriteText.h"
#include "features/guides/screens/HelpPopupState.h"
#include "ui/ScreenPart.h"

namespace gh {

void HelpIcon::SetHelpIcon() {
    ObjectPart(Object()).BindClick("", [icon = Ref(this)] {
        if (icon) icon->OnHelpButton();
    });
    StandBesideTitle();
}

void HelpIcon::OnHelpButton() const {
    HelpPopupState::OnOpen(menu);
}

void HelpIcon::StandBesideTitle() {
    const auto* button = GetComponent<SpriteControl>();
    if (!target || !button) return;
    const float end = target->LocalBounds().Max().x + itemSpace + button->Size().x / 2;
    Vector3 place = Object().Position();
    place.x = target->Object().LocalToWorld({end, 0, 0}).x;
    Object().SetPosition(place);
}

}  // namespace gh
