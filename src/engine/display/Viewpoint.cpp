/*
 * Computes where the plane of an object falls on the screen. The constructor takes position,
 * rotation and scale from the camera. The plane methods collect an object's axes up through its
 * parents, turn them into the camera's view and hand them to Project, whose results are
 * homogeneous: x and y count only after division by the weight.
 */
#include "engine/display/Viewpoint.h"

#include "engine/view/Camera.h"

namespace gh {
namespace {

// A place with two of its axes.
struct DrawnAxes {
    Vector3 origin, right{1, 0, 0}, up{0, 1, 0};

    void Transform(Vector3 scale, const Quaternion& turn, Vector3 shift) {
        for (Vector3* vector : {&origin, &right, &up}) {
            *vector = vector->Scaled(scale);
            if (turn.w != 1) *vector = turn * *vector;
        }
        // Only the origin is shifted, since the axes are directions.
        origin += shift;
    }

    void Take(const Pose& pose) {
        Transform({pose.grow.x, pose.grow.y, 1}, pose.spin == 0 ? Quaternion{} : Quaternion::Euler({0, 0, pose.spin}),
                  pose.move);
    }
};

enum class OwnPose { Left, Taken };

DrawnAxes AxesInWorld(const GameObject& object, OwnPose ownPose) {
    DrawnAxes axes;
    for (const GameObject* step = &object; step; step = step->Parent()) {
        // Left skips the pose of the object itself, but those of its parents still count.
        if (step != &object || ownPose == OwnPose::Taken) axes.Take(step->pose);
        axes.Transform(step->localScale, step->localRotation, step->localPosition);
    }
    return axes;
}

}  // namespace

Viewpoint::Viewpoint(const Camera& camera)
    : position_(AxesInWorld(camera.Object(), OwnPose::Taken).origin),
      back_(camera.Object().Rotation().Inverse()),
      center_(camera.PixelRect().Center()),
      pixelsPerUnit_(1 / camera.WorldUnitsPerPixel(1)),
      orthographic_(camera.orthographic) {}

Plane Viewpoint::PlaneOf(const GameObject& object) const {
    const DrawnAxes axes = AxesInWorld(object, OwnPose::Taken);
    return Project(back_ * (axes.origin - position_), back_ * axes.right, back_ * axes.up);
}

Plane Viewpoint::FacingPlaneOf(const GameObject& object) const {
    const DrawnAxes axes = AxesInWorld(object, OwnPose::Left);
    const Vector3 right = back_ * axes.right, up = back_ * axes.up;
    // An up axis that points almost along the view has no usable direction on the screen, so
    // upright is taken instead.
    const Vector3 lean = up.XY().Length() > up.Length() / 100 ? Vector3{up.x, up.y}.Normalized() : Vector3{0, 1};
    const Vector3 across{lean.y, -lean.x};
    // Keeps a mirrored object mirrored.
    const float side = Dot(across, right) < 0 ? -1 : 1;
    return Project(back_ * (axes.origin - position_), across * (side * right.Length()), lean * up.Length());
}

Plane Viewpoint::FacingPlaneAt(Vector3 world) const {
    return Project(back_ * (world - position_), {1, 0}, {0, 1});
}

Plane Viewpoint::Project(Vector3 origin, Vector3 right, Vector3 up) const {
    // In perspective the depth is the weight: x = 2 at depth 4 ends half a unit's pixels from the
    // centre. Without it, only the origin has weight, so the centre is added once.
    const auto homogeneous = [&](Vector3 seen, float flatWeight) {
        const float weight = orthographic_ ? flatWeight : seen.z;
        return Vector3{seen.x * pixelsPerUnit_ + center_.x * weight, seen.y * pixelsPerUnit_ + center_.y * weight,
                       weight};
    };
    return {homogeneous(origin, 1), homogeneous(right, 0), homogeneous(up, 0)};
}

}  // namespace gh
