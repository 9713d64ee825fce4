#include "ui/rows/MultiListItemContainer.h"

#include "engine/controls/ScrollList.h"
#include "ui/rows/AbstractListItemContainer.h"

namespace gh {
namespace {

const TemplateComponent<MultiListItemContainer> registered("MultiListItemContainer");

}  // namespace

void MultiListItemContainer::init(ScrollList& list, int32_t rowIndex) {
    const auto entries = Entries();
    int32_t index = rowIndex * static_cast<int32_t>(entries.size());
    for (AbstractListItemContainer* entry : entries) {
        entry->ParentList = list;
        entry->ParentContainer = this;
        entry->init(index++);
    }
}

void MultiListItemContainer::update(std::span<const std::any> items) {
    const auto entries = Entries();
    for (size_t i = 0; i < entries.size(); ++i) entries[i]->update(i < items.size() ? items[i] : std::any());
}

std::vector<AbstractListItemContainer*> MultiListItemContainer::Entries() const {
    return Object().GetComponentsInChildren<AbstractListItemContainer>(Inactive::Included);
}

}  // namespace gh
