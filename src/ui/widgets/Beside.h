#pragma once

#include <functional>

#include "engine/scene/Component.h"

namespace gh {

// The room around a small menu inside a screen, over all that lies behind it. While it is shown, a tap on it or the
// back key closes the menu and nothing else. The styles `.menu` and `.sort-menu` bring it.
class Beside : public Component {
public:
    std::function<void()> onClose;  // Without one, the object above it is switched off.

    void Close();
    static bool CloseTopmost();  // Answers whether there was one.

    void Start() override;
    void OnEnable() override;
};

}  // namespace gh
