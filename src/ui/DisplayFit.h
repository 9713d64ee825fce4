#pragma once

#include <functional>
#include <memory>
#include <string>

#include "engine/base/Math.h"
#include "engine/scene/Component.h"

namespace gh {

class Template;

// Lays a screen out anew when the display changes while it is open: a window that is resized, a phone that is unfolded.
// One that is covered meanwhile follows once it is back.
class DisplayFit : public Component {
public:
    // Afterwards, `fitted` may place what code has placed. A screen that was made by hand has no layout.
    static void Watch(GameObject& screen, std::shared_ptr<const Template> layout, std::string_view path,
                      std::function<void(Vector2 former)> fitted);

    void Update() override;

private:
    std::shared_ptr<const Template> layout_;
    std::string path_;
    std::function<void(Vector2)> fitted_;
    Vector2 display_, room_;
};

}  // namespace gh
