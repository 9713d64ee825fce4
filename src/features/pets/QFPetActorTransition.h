#pragma once

#include <optional>

#include "engine/scene/Component.h"

namespace gh {

class QFPetActor;

// Lets a pet live in the village: after a while it strolls to where few others are, and now and then it stops to cheer.
// Its actor steps it. Places are those in the pets' layer.
class QFPetActorTransition : public Component {
public:
    void StartAction();  // Before it, and without an actor on its object, it does nothing.
    void UpdateCharacterAction();
    void CancelAction();  // For a touch.

    void SetPosition(float x, float y);
    void SetAsideWalkAction();
    void InitActionWalk();  // These draw a new wait.
    void InitOtherAction();

    bool IsExistDestination() const { return m_existDestination; }
    Vector2 purposePosition() const { return m_purposePosition; }

private:
    struct Steps {
        int minX, maxX, minY, maxY;  // The upper ends are left out.
    };

    Vector2 GetPosition() const { return Object().localPosition.XY(); }
    void SetWalkAction();
    void SetOtherAction();
    void Walk();
    void AimAt(Vector2 destination);
    void SetCommonWalk(Vector2 destination);
    bool Translate();  // One step; false, and undone, when it leaves the ground.

    Vector2 RandomWalkLocalPos(const Steps& steps) const;  // The origin when nothing is found.
    std::optional<Vector2> GetDirectionCheck(Vector2 step) const;
    int CrowdAround(Vector2 point) const;

    static constexpr Steps kStroll{60, 300, 50, 200}, kAside{70, 140, 50, 100};

    Ref<QFPetActor> m_actor;
    float m_walkTime = 0;    // Of standing, until the next walk.
    float m_actionTime = 0;  // Of walking, until the next cheer.
    bool m_existDestination = false;
    Vector2 m_purposePosition, m_direction;
};

}  // namespace gh
