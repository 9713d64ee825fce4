#pragma once

#include <concepts>
#include <string_view>

#include "ui/ScreenPart.h"

namespace gh {

// Base of the small popups that live inside a screen, outside the popup stack. The screen keeps a Ref to each.
class SubMiniPopup : public ScreenComponent<> {
public:
    enum class POSITION_STATE { LEFT, CENTER, TOP, RIGHT };

    POSITION_STATE currentPosition = POSITION_STATE::CENTER;

    // Makes the popup from its template under the anchor, unless `kept` still holds it, and moves it to the position.
    // The caller then fills it with SetUI.
    template <std::derived_from<SubMiniPopup> Popup>
    static Popup& OnOpen(GameObject& anchor, POSITION_STATE position, std::string_view templateName, Ref<Popup>& kept) {
        if (!kept) {
            kept = MakeObject(anchor, templateName).Get<Popup>("");
            kept->Init();
        }
        kept->currentPosition = position;
        kept->SetPosition();
        return *kept;
    }

    virtual void Init() {}  // Once for each object.
    virtual void SetUI() { Object().SetActive(true); }
    virtual void Hide() { Object().SetActive(false); }
    virtual void SetPosition() {}
    virtual void Clear() { Object().SetActive(false); }  // When its screen ends.

private:
    static GameObject& MakeObject(GameObject& anchor, std::string_view templateName);
};

}  // namespace gh
