/*
 * Switches a caption between two colours. Fields takes the caption and colours from the layout,
 * and Methods offers SetRadioBtnText by name, so that a radio button's value can be passed to it.
 */
#include "ui/widgets/UIRadioBtnText.h"

#include "engine/controls/SpriteText.h"
#include "engine/scene/FieldList.h"
#include "engine/scene/MethodList.h"

namespace gh {
namespace {

const TemplateComponent<UIRadioBtnText> registered("UIRadioBtnText");

}  // namespace

void UIRadioBtnText::SetRadioBtnText(bool value) {
    if (btnText) btnText->color = value ? defaultColor : changeColor;
}

void UIRadioBtnText::Fields(FieldList& field) {
    field("btnText", btnText);
    field("defaultColor", defaultColor);
    field("changeColor", changeColor);
}

void UIRadioBtnText::Methods(MethodList& method) {
    method("SetRadioBtnText", &UIRadioBtnText::SetRadioBtnText);
}

}  // namespace gh
