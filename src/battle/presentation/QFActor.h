#pragma once

#include <cstdint>
#include <optional>
#include <vector>

#include "data/QFElement.h"
#include "engine/scene/Component.h"

namespace gh {

class BoxCollider;
class FixedSizeUI;

// A character that stands in a scene: a hero, an enemy or a pet. It is picked and bumped into by its collider, which
// lies two levels below it.
class QFActor : public Component {
public:
    static constexpr std::string_view kColliderPath = "ConstructionCollider/ConstructionColliderMember_0*0";

    int32_t X_Index0X0Collider = 0, Y_Index0X0Collider = 0;  // The ground tile under it.
    int32_t RotateIndex = 0;
    int32_t ObjectID = 0;
    bool IsLocked = false;
    QFElement ItemElement;
    std::vector<int> DroppedItemAniNumberList;

    // --- What each kind of actor supplies

    virtual void ResponseByClicked() = 0;
    virtual GameObject* GetModelingObject() = 0;
    virtual void UpdateUI(Vector3 position) = 0;  // Lets its label follow.
    virtual void SetActorWalkAsideAction() = 0;
    virtual bool IsWalking() = 0;
    virtual std::optional<Vector2> Destination() = 0;  // Of its walk.

    // --- Its size and place: those of its sprite if it has one, else of its collider

    GameObject* GetColliderObject() const;
    BoxCollider* GetBoxColliderObject() const;
    float Width() const { return Size().x; }
    float Height() const { return Size().y; }
    Vector3 Center() const { return Object().localPosition + CenterOffset(); }
    void SetCenter(Vector3 center) { Object().localPosition = center - CenterOffset(); }

    void StandAt(Vector2 point);                 // In the village, with its label.
    bool IsBehindButtonAt(Vector2 point) const;  // Whoever rested there could not be seen.
    bool MoveActor_ByPickup();            // Takes the indexes of the tile under it; answers whether they have changed.
    int CreateDropItemAniNumber() const;  // From 1 to 16, a free one while there is any.
    void Delete() { Object().DestroyImmediate(); }

    static GameObject* GetActorObjectOfCollider(const GameObject& collider);
    static QFActor* GetQFActor_OfColliderObject(const GameObject& collider);

    // --- Overlaps in the village

    static Bounds GetBoundsByBoxCollider(const BoxCollider& collider, Vector3 scale);
    static bool IsCrashWithOtherCharacter(const BoxCollider* a, const BoxCollider* b);
    // The standing heroes, then the standing pets, that the object's actor overlaps.
    static std::vector<QFActor*> IsCrashWithOtherActorByCharTransition(const GameObject* object);
    static void IsCrashWidthOherActorBySelectDown(QFActor* actor);  // Sends those aside.

    static std::vector<QFActor*> ActorsOfLayer(std::string_view layerName);  // None without that scene object.

protected:
    // Moves the actor to the origin, and makes a label that keeps so far from it. None without the template.
    FixedSizeUI* CreateNameLabel(std::string_view templatePath, Vector3 offset);
    static Bounds FlatBox(const Bounds& world, Vector3 scale);

private:
    Vector2 Size() const;
    Vector3 CenterOffset() const;
};

}  // namespace gh
