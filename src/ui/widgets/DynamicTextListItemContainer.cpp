/*
 * Writes a text into the row's label and has the container scan itself again.
 */
#include "ui/widgets/DynamicTextListItemContainer.h"

#include "ui/widgets/UIDynamicLabel.h"

namespace gh {
namespace {

const TemplateComponent<DynamicTextListItemContainer> registered("DynamicTextListItemContainer");

}  // namespace

UIDynamicLabel& DynamicTextListItemContainer::txtText() const {
    return Get<UIDynamicLabel>("Text");
}

void DynamicTextListItemContainer::Init(std::string_view text) {
    txtText().SetText(text);
    // Comes after the text, so that the scan meets the new words and not the old ones.
    Rescan();
}

}  // namespace gh
