/*
 * Creates one constant TemplateComponent for each class, given that class's own name, and lists
 * the text reference of MissingTest3 as a field.
 */
#include "core/MissingTest.h"

#include "engine/controls/SpriteText.h"
#include "engine/scene/ComponentKind.h"
#include "engine/scene/FieldList.h"

namespace gh {
namespace {

const TemplateComponent<MissingTest> first("MissingTest");
const TemplateComponent<MissingTest2> second("MissingTest2");
const TemplateComponent<MissingTest3> third("MissingTest3");

}  // namespace

void MissingTest3::Fields(FieldList& field) {
    field("text", text);
}

}  // namespace gh
