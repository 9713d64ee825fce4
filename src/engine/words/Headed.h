#pragma once

#include <string>

#include "engine/scene/Component.h"

namespace gh {

// All below its object is read together: a popup, or what has a heading.
//
//     EnemyCamp    headed "Enemies"
class Headed : public Component {
public:
    std::string heading;

    void Fields(FieldList& field) override;
    void ReadWords(std::span<const TemplateWord> words) override;
};

}  // namespace gh
