#pragma once

#include "engine/scene/Component.h"

namespace gh {

class Camera;

// None leaves the axis alone.
enum class HorizontalEdge { None, Left, Center, Right };
enum class VerticalEdge { None, Top, Center, Bottom };

// Puts its object at an edge or the centre of the screen: when it starts, when it is told to, and when it comes back
// to a screen of another size; not every frame.
//
//     Menu   placement horizontal=right vertical=top offset=-80,-60
class ScreenPlacement : public Component {
public:
    Ref<Camera> camera;  // Without one, the topmost camera that sees the object's layer.
    HorizontalEdge horizontal = HorizontalEdge::Center;
    VerticalEdge vertical = VerticalEdge::Center;
    Vector3 offset;           // In world units; z is the distance from the camera.
    bool ignoreDepth = true;  // The object keeps its z.

    void Place();  // Does nothing while the component is disabled.
    void PlaceWithAllBelow();
    static void PlaceAll();  // Those on all active objects.

    void Start() override { Place(); }
    void OnEnable() override;
    void Fields(FieldList& field) override;

private:
    Vector2 placedFor_;  // The size of the screen at that time.
};

}  // namespace gh
