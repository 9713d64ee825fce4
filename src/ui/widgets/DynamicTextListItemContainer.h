#pragma once

#include <string_view>

#include "engine/controls/ListItemContainer.h"

namespace gh {

class UIDynamicLabel;

// A list row that is one dynamic label, on its child "Text".
class DynamicTextListItemContainer : public ListItemContainer {
public:
    UIDynamicLabel& txtText() const;

    void Init(std::string_view text);  // Also before it has started.
};

}  // namespace gh
