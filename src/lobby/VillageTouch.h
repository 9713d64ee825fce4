#pragma once

#include "engine/base/Math.h"
#include "engine/base/Ref.h"

namespace gh {

class GameObject;
class QFActor;

// What a finger or the mouse does to the heroes and pets in the village: a tap makes one respond, a drag carries it.
class VillageTouch {
public:
    static void InitCollider();  // Fits the ground to the screen's shape.

    void TIM();  // Every frame.

private:
    void FollowMouse();
    void FollowFingers();
    void Press(Vector2 point);
    void Hold(Vector2 point);
    void Release(Vector2 point);
    void ForgetPress();

    void PickUp(QFActor& actor);
    static void Carry(QFActor& actor, Vector2 point);
    QFActor* PutDown();  // Answers who was carried, or none.
    QFActor* Carried() const;
    GameObject* Tapped(Vector2 point) const;

    bool bPressWorkingActor = false;  // The press began on an actor, and is no drag yet.
    bool TouchMode = false;           // One finger is down, and has been alone since it came.
    Ref<GameObject> ClickedQFActorObject, ClickedBubbleObject, DraggingColliderMemberObject;
    Vector2 pressedMousePosition;
};

}  // namespace gh
