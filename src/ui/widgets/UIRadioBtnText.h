#pragma once

#include "engine/scene/Component.h"

namespace gh {

class SpriteText;

// Colours the caption of a radio button by its value:
//
//     Tab   radio "All" radioText=. UIRadioBtnText btnText=Text defaultColor=#FFFFFF changeColor=#808080
class UIRadioBtnText : public Component {
public:
    Ref<SpriteText> btnText;
    Color defaultColor, changeColor;  // For on, and for off.

    void SetRadioBtnText(bool value);

    void Fields(FieldList& field) override;
    void Methods(MethodList& method) override;
};

}  // namespace gh
