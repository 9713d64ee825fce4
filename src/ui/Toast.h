#pragma once

#include <string>
#include <string_view>

#include "engine/base/Math.h"
#include "engine/scene/Component.h"

namespace gh {

class Animation;

// The one short message that needs no answer. It runs in real time and on routines of its own, so neither the game's
// speed nor the end of GameUI's routines changes how long it stays; only a paused game keeps it standing. Shown through
// GameUI::ToastPopupMessege.
class Toast : public Component {
public:
    enum class Font { Bitmap, Dynamic };

    // Takes the place of the one that is shown. A negative duration keeps it until it is hidden; it comes back after
    // another that was shown meanwhile.
    void Show(std::string_view text, float duration, Font font);
    void Hide();
    void HideIfEndless();
    bool IsShown() const;

    void Update() override;
    void Fields(FieldList& field) override;

private:
    void Present(std::string_view text, float duration, Font font);
    void Fit();
    Routine ComeAndGo(float duration);
    Routine Play(std::string_view clip);

    Ref<Animation> body_;
    bool endless_ = false;
    struct Message {
        std::string text;
        Font font = Font::Bitmap;
    };
    Message shown_, standing_;
    Vector2 room_;  // For which the one that is shown was laid out.
};

}  // namespace gh
