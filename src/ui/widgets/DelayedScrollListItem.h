#pragma once

#include <functional>
#include <string>
#include <utility>

#include "engine/scene/Component.h"

namespace gh {

class ListItemContainer;

// An empty list row of a fixed size that gets its content when it first comes into view, so that a long list opens at
// once.
class DelayedScrollListItem : public Component {
public:
    using ItemGetDelegate = std::function<GameObject*()>;

    // On a new root object, for the caller to append to a list.
    static DelayedScrollListItem& Create(std::string name, float width, float height, ItemGetDelegate del = {});

    ListItemContainer& GetItemContainer() const;
    void SetItemSize(float width, float height);
    void SetItemGetDelegate(ItemGetDelegate del) { m_itemGetDel = std::move(del); }  // Counts until it has started.
    void ReloadItem();                                                               // After its content has changed.

    void OnAdded() override;
    void Start() override;

private:
    ItemGetDelegate m_itemGetDel;
};

}  // namespace gh
