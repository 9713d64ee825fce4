/*
 * Gathers what a row shows, measures it and clips it to the window of the row's list. Collect runs
 * the steps in order: CollectFrom walks the objects and fills the two part lists, Measure joins
 * their areas into the row's size, and UpdateCamera hands out the clipping. A size set by code and
 * the released objects outlast further collecting until Rescan forgets them.
 */
#include "engine/controls/ListItem.h"

#include <algorithm>

#include "engine/controls/Area.h"
#include "engine/controls/Graphic.h"
#include "engine/controls/ScrollList.h"
#include "engine/scene/FieldList.h"

namespace gh {
namespace {

// Whether the part shows when the row does.
bool IsOnWithin(const GameObject& row, const GameObject& part) {
    // The row's own active state is not asked, so a row that is switched off still measures its
    // parts.
    return &part == &row || (part.ActiveSelf() && part.Parent() && IsOnWithin(row, *part.Parent()));
}

Rect LocalAreaOf(const Component& part) {
    if (const auto* scroller = dynamic_cast<const Scroller*>(&part)) return scroller->Window();
    return Flat(dynamic_cast<const Clippable&>(part).UnclippedBounds());
}

}  // namespace

template <>
Ref<ListItem>::Ref(ListItem* target) : target_(target), mark_(target ? target->AsComponent().ShareMark() : nullptr) {}

void ListItem::SetItemSize(Vector2 size) {
    size_ = size;
    // Without a measured center, ItemRect places the size by itemAnchor again.
    measuredCenter_.reset();
    sizeWasSet_ = true;
}

void ListItem::SetStaticItemSize(Vector2 size) {
    staticItemSize = true;
    SetItemSize(size);
}

Rect ListItem::ItemRect() const {
    return Rect::Around(measuredCenter_.value_or(-AnchorPoint(itemAnchor, size_)), size_);
}

ScrollList* ListItem::List() const {
    return list_;
}

std::optional<Rect> ListItem::ClippingRect() const {
    // A row can have a list without lying below it; then there is no window to clip to.
    const bool liesInList = list_ && Object().Parent() && Object().Parent()->IsChildOf(list_->Object());
    return liesInList ? list_->ClipRect() : std::nullopt;
}

void ListItem::Rescan() {
    sizeWasSet_ = false;
    released_.clear();
    Collect();
}

void ListItem::StartItem() {
    Collect();
}

void ListItem::Collect() {
    // Both lists are rebuilt from nothing, so collecting again does not double the parts.
    graphics_.clear();
    others_.clear();
    CollectFrom(Object(), this);
    Measure();
    UpdateCamera();
}

// The rows of a list inside the row are that list's. A control belongs to the nearest row above it.
void ListItem::CollectFrom(GameObject& object, ListItem* holder) {
    // Only the holder changes at an inner row; its graphics are still collected for this row too.
    if (auto* inner = object.GetComponent<ListItem>(); inner && &object != &Object()) holder = inner;
    const bool isReleased = std::ranges::find(released_, &object, &Ref<GameObject>::get) != released_.end();

    const GameObject* mover = nullptr;
    for (Component* component : object.GetComponents<Component>()) {
        // This comes before the check for release, so a control on a released object still learns
        // its row.
        if (auto* control = dynamic_cast<Control*>(component)) control->row_ = holder;
        if (auto* list = dynamic_cast<ScrollList*>(component)) mover = &list->Mover();
        if (isReleased) continue;
        if (auto* graphic = dynamic_cast<Graphic*>(component)) {
            graphics_.emplace_back(graphic);
        } else if (dynamic_cast<Clippable*>(component) || dynamic_cast<Scroller*>(component)) {
            others_.emplace_back(component);
        }
    }
    for (int i = 0; i < object.ChildCount(); ++i) {
        if (&object.Child(i) != mover) CollectFrom(object.Child(i), holder);
    }
}

void ListItem::Measure() {
    // A fixed size, or one set since the last rescan, is not measured over.
    if (staticItemSize || sizeWasSet_) return;
    std::optional<Rect> all;
    const auto include = [&](const Component& part, const Rect& local) {
        if (local.IsEmpty() || !IsOnWithin(Object(), part.Object())) return;
        const Rect area = RectIn(&Object(), part.Object(), local);
        all = all ? all->Union(area) : area;
    };
    for (const Graphic* graphic : graphics_) {
        if (graphic) include(*graphic, Flat(graphic->LocalBounds()));
    }
    for (const Component* other : others_) {
        if (other) include(*other, LocalAreaOf(*other));
    }

    const Rect before = ItemRect();
    // Parts spanning x -50 to 50 and 40 to 120 join to -50 to 120, a width of 170 around center
    // 35. A row that shows nothing gets size zero at its object.
    size_ = all.value_or(Rect{}).Size();
    measuredCenter_ = all.value_or(Rect{}).Center();
    // The list is told only of a real change, and by a flag instead of an immediate layout.
    if (list_ && ItemRect() != before) list_->rowsChanged_ = true;
}

void ListItem::UpdateCamera() {
    if (!list_) return;
    for (Graphic* graphic : graphics_) {
        // Graphics keep the list itself and ask it for the window later; the other parts are
        // handed the current rectangle, so they need this call again when the window moves.
        if (graphic) graphic->ClipTo(*list_);
    }
    if (const auto window = ClippingRect()) ClipOthers(*window);
}

void ListItem::ClipOthers(const Rect& window) {
    // An index checked against the size on each pass stays usable even if UpdateClipping changes
    // the list. Parts that are not Clippable were collected for measuring only.
    for (size_t i = 0; i < others_.size(); ++i) {
        if (auto* clippable = dynamic_cast<Clippable*>(others_[i].get())) clippable->UpdateClipping(window);
    }
}

void ListItem::Release(GameObject& part) {
    // References whose component is gone are dropped along the way.
    const auto isOnPart = [&](const Component* component) { return !component || &component->Object() == &part; };
    std::erase_if(graphics_, isOnPart);
    std::erase_if(others_, isOnPart);
    for (Graphic* graphic : part.GetComponents<Graphic>()) graphic->Unclip();
    std::erase(released_, nullptr);
    // Remembered so that a later Collect passes over this object. Its children are not released
    // with it, and the row keeps its size until it is next measured.
    released_.emplace_back(part);
}

void ListItem::LeaveList() {
    if (list_ && !list_->IsDestroyed()) list_->Forget(*this);
}

void ListItem::ItemFields(FieldList& field) {
    field("itemSize", size_);
    field("staticItemSize", staticItemSize);
    field("itemAnchor", itemAnchor, kAnchorWords);
}

}  // namespace gh
