#pragma once

#include <any>
#include <optional>
#include <vector>

#include "engine/base/Math.h"
#include "engine/scene/Component.h"
#include "engine/view/Anchor.h"

namespace gh {

class Graphic;
class ListItem;
class ScrollList;

// A reference to a row lasts as long as its component.
template <>
Ref<ListItem>::Ref(ListItem* target);

// For a component that draws without being a sprite or a text, and wants to be measured and clipped with its row.
class Clippable {
public:
    virtual Bounds UnclippedBounds() const = 0;  // In its object's space.
    virtual void UpdateClipping(const Rect& world) = 0;

protected:
    ~Clippable() = default;
};

// The side of a component that is a row of a scroll list: of a ListItemContainer or a ListButton.
class ListItem {
public:
    std::any itemData;
    bool staticItemSize = false;               // Otherwise each rescan measures the row by what it shows.
    Anchor itemAnchor = Anchor::MiddleCenter;  // Where its object lies in a size that was set.

    Vector2 ItemSize() const { return size_; }
    void SetItemSize(Vector2 size);  // Shows when the list is next laid out.
    void SetStaticItemSize(Vector2 size);
    Rect ItemRect() const;  // In its object's space.

    ScrollList* List() const;
    std::optional<Rect> ClippingRect() const;  // The window of its list in the world; none when nothing clips it.

    // Collects the sprites, texts and controls below it: only those are measured and clipped, and pass drags on to the
    // list. A row also does so when it starts and when it is appended.
    void Rescan();
    void UpdateCamera();             // Clips what it has collected.
    void Release(GameObject& part);  // What is on this object is no longer measured or clipped with the row.

    virtual Component& AsComponent() = 0;
    const Component& AsComponent() const { return const_cast<ListItem*>(this)->AsComponent(); }
    GameObject& Object() const { return AsComponent().Object(); }

protected:
    ~ListItem() = default;

    void ItemFields(FieldList& field);
    void StartItem();
    void LeaveList();

private:
    friend class ScrollList;

    void Collect();
    void CollectFrom(GameObject& object, ListItem* holder);
    void Measure();
    void ClipOthers(const Rect& window);

    Ref<ScrollList> list_;
    std::vector<Ref<Graphic>> graphics_;
    std::vector<Ref<Component>> others_;  // Clippables and lists.
    Vector2 size_;
    std::optional<Vector2> measuredCenter_;

    // What code has decided holds until it asks for a rescan.
    bool sizeWasSet_ = false;
    std::vector<Ref<GameObject>> released_;
};

}  // namespace gh
