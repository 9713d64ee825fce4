/*
 * Selects the row after the button's own tap handling, which may already have destroyed it or
 * taken it from its list.
 */
#include "engine/controls/ListButton.h"

#include "engine/controls/ScrollList.h"

namespace gh {
namespace {

const TemplateComponent<ListButton> registered("itembutton");

}  // namespace

void ListButton::OnTapped() {
    Button::OnTapped();
    if (!IsDestroyed() && List()) List()->Select(*this);
}

void ListButton::Fields(FieldList& field) {
    Button::Fields(field);
    ItemFields(field);
}

}  // namespace gh
