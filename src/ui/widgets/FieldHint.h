#pragma once

#include "engine/scene/Component.h"

namespace gh {

// On a label inside a text field: it is seen only while the field is empty and nobody types into it.
//
//     Text_Field       field 400x60
//       Channel_Text   text key=Common_InputHere FieldHint
class FieldHint : public Component {
public:
    void LateUpdate() override;
};

}  // namespace gh
