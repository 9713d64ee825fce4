/*
 * Carries the changes between two layouts of a template over to a screen that is in use. Gather
 * matches the screen's objects by name with those of both layouts, parents before children. Refit
 * then opens closed gaps, applies the differences in position, size and edge offset, and closes
 * the gaps again by the new layout's homes.
 */
#include "engine/layout/Refit.h"

#include <algorithm>
#include <vector>

#include "engine/controls/ScreenPlacement.h"
#include "engine/layout/GapCloser.h"
#include "engine/layout/LayoutShapes.h"
#include "engine/view/BoxCollider.h"

namespace gh {
namespace {

// An object of the screen, and what it was and is in the layouts.
struct Place {
    GameObject& object;
    const GameObject &was, &is;
};

void Move(const Place& place) {
    const Vector3 was = place.was.localPosition, is = place.is.localPosition;
    Vector3& now = place.object.localPosition;
    // An object moved by code from 100 to 130 goes to 170 when its place changes from 100 to 140.
    // An unmoved one takes the new place itself, without rounding, which GapCloser needs for its
    // exact comparison of positions.
    now = now == was ? is : now + (is - was);
}

void Resize(const Place& place) {
    const Vector2 was = LayoutShapes::Of(place.was).size, is = LayoutShapes::Of(place.is).size;
    const LayoutShape now = LayoutShapes::Of(place.object);
    // A size that differs from the former layout's is taken as set by code and stays. Labels are
    // exempt, since their measured size can change with their text.
    if (was != is && (now.size == was || now.kind == LayoutShape::Kind::Label)) LayoutShapes::Resize(place.object, is);
    const auto *wasArea = place.was.GetComponent<BoxCollider>(), *isArea = place.is.GetComponent<BoxCollider>();
    auto* area = place.object.GetComponent<BoxCollider>();
    if (!area || !wasArea || !isArea || wasArea->Size() == isArea->Size()) return;
    area->SetSize(isArea->Size());
    area->SetCenter(isArea->Center());
}

void KeepToEdge(const Place& place) {
    const auto* is = place.is.GetComponent<ScreenPlacement>();
    auto* placement = place.object.GetComponent<ScreenPlacement>();
    if (!placement || !is) return;
    placement->offset = is->offset;
    placement->Place();
}

// Of several children with a name, each has its own counterpart.
const GameObject* Counterpart(const GameObject& parent, const GameObject& child, const GameObject& otherParent) {
    const auto hasName = [&](const GameObject* other) { return other->name == child.name; };
    const std::vector<GameObject*> siblings = parent.Children(), others = otherParent.Children();
    // For the third child of a name this is 2, so the loop passes two of that name and returns the
    // next.
    auto skipped = std::count_if(siblings.begin(), std::ranges::find(siblings, &child), hasName);
    for (const GameObject* other : others) {
        if (hasName(other) && skipped-- == 0) return other;
    }
    return nullptr;
}

void Gather(const Place& place, std::vector<Place>& places) {
    places.push_back(place);
    for (GameObject* child : place.object.Children()) {
        const GameObject* was = Counterpart(place.object, *child, place.was);
        // An object without a counterpart in both layouts is left out, along with everything below
        // it.
        const GameObject* is = was ? Counterpart(place.was, *was, place.is) : nullptr;
        if (is) Gather({*child, *was, *is}, places);
    }
}

}  // namespace

void Refit(GameObject& screen, const GameObject& formerLayout, const GameObject& layout) {
    std::vector<Place> places;
    Gather({screen, formerLayout, layout}, places);
    // A shift still in place would look to Move like a move made by code.
    for (const Place& place : places) {
        for (GapCloser* closer : place.object.GetComponents<GapCloser>()) closer->Open();
    }
    for (const Place& place : places) {
        Move(place);
        Resize(place);
        KeepToEdge(place);
    }
    // A closer may hold objects far below its own, so all must be moved before the first one
    // closes.
    for (const Place& place : places) {
        const auto closers = place.object.GetComponents<GapCloser>(), now = place.is.GetComponents<GapCloser>();
        for (size_t i = 0; i < std::min(closers.size(), now.size()); ++i) closers[i]->CloseUpLike(*now[i]);
    }
}

}  // namespace gh
