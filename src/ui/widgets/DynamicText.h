#pragma once

#include <string_view>

#include "engine/scene/Component.h"
#include "engine/view/Anchor.h"

namespace gh {

class TextMesh;

// Plain text in the font that the dynamic labels share. It can be set before it has woken. No template has
// one at present: a new text is a `text`.
class DynamicText : public Component {
public:
    static constexpr int fontSize = 40;

    void SetAnchor(Anchor anchor, TextAlignment alignment);
    void SetDynamicText(std::string_view text);
    void SetDynamicText(std::string_view text, float characterSize);

    void Awake() override { SetUpTextMesh(); }

private:
    TextMesh& SetUpTextMesh();

    Ref<TextMesh> tm;
};

}  // namespace gh
