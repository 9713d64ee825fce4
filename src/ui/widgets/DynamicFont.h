#pragma once

#include <memory>
#include <string_view>

#include "engine/scene/Component.h"

namespace gh {

class Font;
class TextMesh;

// Plain text in the font that is downloaded with the content.
class DynamicFont : public Component {
public:
    void DynamicText(std::string_view text);

    void Awake() override;  // Raises a NullReferenceError when the content has no such font.

private:
    Ref<TextMesh> tm;
    std::shared_ptr<Font> m_font;
};

}  // namespace gh
