#pragma once

#include <string>

#include "engine/scene/Component.h"

namespace gh {

// On a label inside a text field: it is seen only while nothing can be read there. To whoever begins to type, it says
// what the phone's keyboard says over its own line, such as how much there is room for.
//
//     Text_Field       field 400x60
//       Channel_Text   text key=Common_InputHere FieldHint
class FieldHint : public Component {
public:
    void LateUpdate() override;

private:
    std::string own_;
    bool isTyping_ = false;
};

}  // namespace gh
