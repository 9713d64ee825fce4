#pragma once

#include <string>

#include "engine/scene/Component.h"

namespace gh {

// While it is enabled, all below its object is read together: a popup, a menu, or what has a heading. That is one line.
//
//     EnemyCamp    headed "Enemies"
class Headed : public Component {
public:
    std::string heading;

    void Fields(FieldList& field) override;
    void ReadWords(std::span<const TemplateWord> words) override;
};

}  // namespace gh
