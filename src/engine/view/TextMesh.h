#pragma once

#include <memory>
#include <string>

#include "engine/view/Anchor.h"
#include "engine/view/Font.h"
#include "engine/view/Renderer.h"

namespace gh {

// Plain text in the world, without tags or fitting:  textmesh "Hello" fontSize=24 anchor=middle-center
class TextMesh : public Renderer {
public:
    std::string text;
    std::shared_ptr<Font> font;
    int fontSize = 20;
    float characterSize = 1;  // World units for one pixel of the font.
    FontStyle fontStyle = FontStyle::Normal;
    Anchor anchor = Anchor::UpperLeft;
    TextAlignment alignment = TextAlignment::Left;  // Of the lines among each other.
    Color color;

    Bounds LocalBounds() const override;
    Color& MainColor() override { return color; }
    void Fields(FieldList& field) override;
    void ReadWords(std::span<const TemplateWord> words) override;
};

}  // namespace gh
