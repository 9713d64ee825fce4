#pragma once

#include <functional>

#include "engine/scene/Component.h"

namespace gh {

// The room around something small, over all that lies behind it. While it is shown around a menu inside a screen, a tap
// on it or the back key closes that menu and nothing else. Around a popup, a tap does what the back key does. The
// styles
// `.menu`, `.sort-menu` and `.info` bring it.
class Beside : public Component {
public:
    bool isAroundPopup = false;
    std::function<void()> onClose;  // Of a menu. Without one, the object above it is switched off.

    void Close();
    static bool CloseTopmost();  // Answers whether a menu was open.

    void Start() override;
    void OnEnable() override;  // The open menu is read by itself.
    void OnDisable() override;
    void Fields(FieldList& field) override;
};

}  // namespace gh
