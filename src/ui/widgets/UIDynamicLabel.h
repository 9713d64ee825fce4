#pragma once

#include <string_view>

#include "engine/base/Pending.h"
#include "engine/scene/Component.h"

namespace gh {

// A label that builds its own glyphs, for what players write.
class UIDynamicLabel : public Component {
public:
    void SetText(std::string_view text) { Pending("UIDynamicLabel::SetText", text); }
};

}  // namespace gh
