/*
 * Lays the listed objects end to end and centres the group on this component's own object.
 * UpdatePosition makes two passes: the first adds up the sizes of the objects that take a place,
 * the second moves each one by its drawn area, so their origins need not be in their middle. Start
 * runs it once unless that is switched off. After that nothing here watches the objects, so
 * whoever changes their size or activity must call UpdatePosition again.
 */
#include "ui/AlignCenterObjects.h"

#include "engine/controls/ListItem.h"
#include "engine/scene/FieldList.h"
#include "engine/view/Renderer.h"

namespace gh {
namespace {

const TemplateComponent<AlignCenterObjects> registered("AlignCenterObjects");

bool TakesPlace(const GameObject* object, AlignCenterObjects::HideType hideType) {
    using enum AlignCenterObjects::HideType;
    // A null entry takes no place under any hide type, so both passes skip it.
    return object && (hideType == None || (hideType == Self ? object->ActiveSelf() : object->ActiveInHierarchy()));
}

// What the object shows, measured from its origin in its parent's units. A mere holder is as large as its children.
Rect DrawnArea(const GameObject& object) {
    Bounds bounds;
    if (const auto* label = object.GetComponent<Clippable>()) {
        bounds = label->UnclippedBounds();
    } else if (const auto* renderer = object.GetComponent<Renderer>()) {
        bounds = renderer->LocalBounds();
    } else {
        for (const GameObject* child : object.Children()) {
            if (!child->ActiveSelf()) continue;
            const Rect area = DrawnArea(*child);
            for (const Vector2 corner : {area.Min(), area.Max()}) {
                // The child's area already includes the child's own scale, so it only has to be
                // moved by its position. Rotation is not considered.
                bounds.Encapsulate(child->localPosition + Vector3{corner.x, corner.y});
            }
        }
    }
    return Rect::Spanning(bounds.Min().Scaled(object.localScale).XY(), bounds.Max().Scaled(object.localScale).XY());
}

// The origin of `group` as the parent of `object` measures it.
Vector3 OriginSeenBy(const GameObject& object, const GameObject& group) {
    const GameObject* parent = object.Parent();
    // Listed objects need not be children of the group. For others the group's world position is
    // converted into their parent's space, or used as it is when they have no parent.
    if (parent == &group) return {};
    return parent ? parent->WorldToLocal(group.Position()) : group.Position();
}

}  // namespace

void AlignCenterObjects::AddObject(GameObject* object) {
    if (object) objects_.emplace_back(object);
}

void AlignCenterObjects::UpdatePosition(HideType hideType) {
    const auto lengthOf = [this](const Rect& area) { return vertical ? area.height : area.width; };

    // Begins one spacing below zero because n objects have n - 1 gaps. Widths 30 and 50 with
    // spacing 8 give -8 + 38 + 58 = 88, so the row runs from -44 to 44.
    float total = -ObjectSpacing;
    for (const GameObject* object : objects_) {
        if (TakesPlace(object, hideType)) total += lengthOf(DrawnArea(*object)) + ObjectSpacing;
    }

    float start = -total / 2;
    for (GameObject* object : objects_) {
        if (!TakesPlace(object, hideType)) continue;
        const Rect area = DrawnArea(*object);
        const Vector3 origin = OriginSeenBy(*object, Object());
        if (vertical) {
            // The sign is turned because a column runs downwards: with start at -44, the first top
            // edge lies 44 above the group's origin.
            object->localPosition.y = origin.y - start - area.Max().y;
        } else {
            // Puts the left edge, not the origin, at start: an area from -15 to 15 with start -44
            // gives x = -29.
            object->localPosition.x = origin.x + start - area.Min().x;
        }
        start += lengthOf(area) + ObjectSpacing;
    }
}

void AlignCenterObjects::Start() {
    if (!isForcedStop) UpdatePosition(HideType::Self);
}

void AlignCenterObjects::Fields(FieldList& field) {
    field("objects", objects_);
    field("spacing", ObjectSpacing);
    field("vertical", vertical);
    field("forcedStop", isForcedStop);
}

}  // namespace gh
