#pragma once

#include <string_view>
#include "engine/base/Pending.h"

namespace gh {

class GameObject;

// A button that opens the help book at a page.
class HelpIcon {
public:
    static void SetHelpIcon(GameObject* holder, std::string_view menu) {
        Pending("HelpIcon::SetHelpIcon", holder, menu);
    }
};

}  // namespace gh
