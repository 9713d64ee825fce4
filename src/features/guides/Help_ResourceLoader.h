#pragma once

#include <string>

#include "engine/scene/Component.h"

namespace gh {

// Puts the pictures of a page of the help book on its children:  010.Hero_PowerUp  Help_ResourceLoader
// page=Help_Hero_PowerUp
class Help_ResourceLoader : public Component {
public:
    std::string page;

    void Fields(FieldList& field) override;
    void Awake() override;
    void OnDestroy() override;
};

}  // namespace gh
