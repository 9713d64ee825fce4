#pragma once

#include "engine/scene/Component.h"

namespace gh {

class LayoutRect;

// The root of a tree of layout rectangles:  canvas 1280x720 order=3
class Canvas : public Component {
public:
    int sortingOrder = 0;

    LayoutRect& Area() const;

    void OnAdded() override;
    void Fields(FieldList& field) override;
    void ReadWords(std::span<const TemplateWord> words) override;
};

}  // namespace gh
