#pragma once

#include <memory>
#include <string>

#include "engine/view/Font.h"
#include "engine/view/Renderer.h"

namespace gh {

// The point of a block of text that lies on its object.
enum class TextMeshAnchor {
    UpperLeft,
    UpperCenter,
    UpperRight,
    MiddleLeft,
    MiddleCenter,
    MiddleRight,
    LowerLeft,
    LowerCenter,
    LowerRight,
};

enum class TextMeshAlignment { Left, Center, Right };

// Plain text in the world, without tags or fitting:  textmesh "Hello" fontSize=24 anchor=middle-center
class TextMesh : public Renderer {
public:
    std::string text;
    std::shared_ptr<Font> font;
    int fontSize = 20;
    float characterSize = 1;  // World units for one pixel of the font.
    FontStyle fontStyle = FontStyle::Normal;
    TextMeshAnchor anchor = TextMeshAnchor::UpperLeft;
    TextMeshAlignment alignment = TextMeshAlignment::Left;  // Of the lines among each other.
    Color color;

    Bounds LocalBounds() const override;
    void Fields(FieldList& field) override;
    void ReadWords(std::span<const TemplateWord> words) override;
};

}  // namespace gh
