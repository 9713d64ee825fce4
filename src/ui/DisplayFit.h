#pragma once

#include <memory>
#include <string>

#include "engine/scene/Component.h"

namespace gh {

class Template;

// Lays a screen out anew when the display changes its shape while it is open: a window that is resized, a phone that is
// unfolded.
class DisplayFit : public Component {
public:
    static void Watch(GameObject& screen, std::shared_ptr<const Template> layout, std::string_view path);

    void Update() override;

private:
    std::shared_ptr<const Template> layout_;
    std::string path_;
};

}  // namespace gh
