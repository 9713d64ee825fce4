/*
 * Builds a row that keeps its place in a list by its fixed size and asks a delegate for the
 * content at its first start. Create needs the container that OnAdded puts beside the component,
 * since it sets the size through it at once. Start then hangs the content under the row and has
 * the list look again.
 */
#include "ui/widgets/DelayedScrollListItem.h"

#include "engine/controls/ListItemContainer.h"
#include "engine/controls/ScrollList.h"

namespace gh {
namespace {

const TemplateComponent<DelayedScrollListItem> registered("DelayedScrollListItem");

}  // namespace

DelayedScrollListItem& DelayedScrollListItem::Create(std::string name, float width, float height, ItemGetDelegate del) {
    auto& item = GameObject::Create(std::move(name)).AddComponent<DelayedScrollListItem>();
    item.SetItemSize(width, height);
    item.SetItemGetDelegate(std::move(del));
    return item;
}

ListItemContainer& DelayedScrollListItem::GetItemContainer() const {
    return Get<ListItemContainer>("");
}

void DelayedScrollListItem::SetItemSize(float width, float height) {
    GetItemContainer().SetItemSize({width, height});
}

void DelayedScrollListItem::ReloadItem() {
    GetItemContainer().Rescan();
    // A row that has not been appended yet has no list to update.
    if (ScrollList* list = GetItemContainer().List()) list->UpdateCamera();
}

void DelayedScrollListItem::OnAdded() {
    Object().GetOrAddComponent<ListItemContainer>().staticItemSize = true;
}

void DelayedScrollListItem::Start() {
    // Without a delegate, or when it returns null, the row stays empty at its size.
    GameObject* content = m_itemGetDel ? m_itemGetDel() : nullptr;
    if (!content) return;
    content->SetParentKeepLocal(&Object());
    // The new parent leaves local values as they were, so a position that the content brought
    // along must be zeroed.
    content->localPosition = {};
    ReloadItem();
}

}  // namespace gh
