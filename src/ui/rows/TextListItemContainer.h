#pragma once

#include <string_view>

#include "engine/controls/ListItemContainer.h"

namespace gh {

class SpriteText;

// A list row with one text, on its child "Text".
class TextListItemContainer : public ListItemContainer {
public:
    SpriteText& txtText() const;

    // Breaks the text into lines that fit the width.
    void Init(std::string_view text, float width, float characterSize);
    // Leaves the breaking to the label, and sizes the row with a margin around it.
    void InitNoUseLineFeed(std::string_view text, float width, float characterSize);
    void SetColor(Color color);
};

}  // namespace gh
