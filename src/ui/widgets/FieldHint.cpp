#include "ui/widgets/FieldHint.h"

#include "engine/controls/SpriteText.h"
#include "engine/controls/TextField.h"
#include "engine/scene/FieldList.h"
#include "engine/scene/GameObject.h"

namespace gh {
namespace {

const TemplateComponent<FieldHint> registered("FieldHint");

}  // namespace

void FieldHint::LateUpdate() {
    const auto* field = Object().GetComponentInParent<TextField>();
    auto* label = Object().GetComponent<SpriteText>();
    if (field && label) label->hidden = field->HasFocus() || !field->Text().empty();
}

}  // namespace gh
