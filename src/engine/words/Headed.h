#pragma once

#include <string>

#include "engine/scene/Component.h"

namespace gh {

// While it is enabled, all below its object is read together. With a heading that is one line of its screen; without
// one it is a popup or a menu, which lies in front.
//
//     EnemyCamp    headed "Enemies"
class Headed : public Component {
public:
    std::string heading;

    void Fields(FieldList& field) override;
    void ReadWords(std::span<const TemplateWord> words) override;
};

}  // namespace gh
