#pragma once

#include <functional>
#include <memory>
#include <string>

#include "engine/scene/Component.h"

namespace gh {

class Template;

// Lays a screen out anew when the display changes its shape while it is open: a window that is resized, a phone that is
// unfolded.
class DisplayFit : public Component {
public:
    // Afterwards, `fitted` may place what code has placed.
    static void Watch(GameObject& screen, std::shared_ptr<const Template> layout, std::string_view path,
                      std::function<void()> fitted);

    void Update() override;

private:
    std::shared_ptr<const Template> layout_;
    std::string path_;
    std::function<void()> fitted_;
};

}  // namespace gh
