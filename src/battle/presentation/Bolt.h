#pragma once

#include "engine/scene/Component.h"

namespace gh {

// One projectile. It rests under its BattleShootingHandler, and flies in a straight line.
class Bolt : public Component {
public:
    static constexpr float duration_default = 0.33333f;  // The shortest flight.
    static constexpr Vector3 positonVector{0, 40, 0};    // Where it rests, and where it hits.

    struct Shot {
        GameObject* target = nullptr;
        float duration = 0, delay = 0;
        float multipleDelay = 0;  // Between the shots of a volley.
        bool multiple = false;
        int index = 0;
        GameObject* start = nullptr;  // What it goes back under.
        bool splash = false;          // It stays where it hits, to hop on from there.
    };

    void Leave(const Shot& shot);
    void Fire(bool multiple, int index);
    void ReturnOrigin();
    bool IsFired() const { return bFired; }
    bool IsArrived() const { return isDestination; }

private:
    Routine DelayProc(Shot shot, Vector3 destinationPosition);
    void ChooseSpineEffect(int index) const;

    bool bFired = false, isDestination = false;
};

}  // namespace gh
