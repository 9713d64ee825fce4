#include "ui/rows/AbstractListItemContainer.h"

namespace gh {

void AbstractListItemContainer::init(int32_t index) {
    idx = index;
    Object().SetActive(true);
    if (GameObject* formerIcon = Object().FindOptional("sprite")) formerIcon->DestroyImmediate();
}

void AbstractListItemContainer::destroy() {
    ParentList = nullptr;
    ParentContainer = nullptr;
}

}  // namespace gh
