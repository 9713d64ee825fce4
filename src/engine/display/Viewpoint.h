#pragma once

#include "engine/display/Plane.h"

namespace gh {

class Camera;
class GameObject;

// A camera's view for one picture. Unlike the camera's own projection it takes in the poses that clips give to the
// camera and to what it sees.
class Viewpoint {
public:
    explicit Viewpoint(const Camera& camera);

    float DistanceTo(Vector3 world) const { return (back_ * (world - position_)).z; }
    Plane PlaneOf(const GameObject& object) const;
    // Turned to the camera, at the object's place and size and leaning as it leans, without the object's own pose.
    Plane FacingPlaneOf(const GameObject& object) const;
    Plane FacingPlaneAt(Vector3 world) const;

private:
    Plane Project(Vector3 origin, Vector3 right, Vector3 up) const;  // From the camera's space.

    Vector3 position_;
    Quaternion back_;
    Vector2 center_;
    float pixelsPerUnit_;  // At the distance 1.
    bool orthographic_;
};

}  // namespace gh
