#include "features/items/ItemListItemContainer.h"

#include "features/items/ItemIcon.h"

namespace gh {
namespace {

const TemplateComponent<ItemListItemContainer> registered("ItemListItemContainer");

}  // namespace

void ItemListItemContainer::add(GameObject* item) {
    if (item) items.emplace_back(item);
}

void ItemListItemContainer::updatecon(const std::function<void(ItemIcon&)>& action) {
    for (const GameObject* item : items) {
        if (auto* icon = item ? item->FindOptional<ItemIcon>("Icon") : nullptr) action(*icon);
    }
    Rescan();
    UpdateCamera();
}

}  // namespace gh
