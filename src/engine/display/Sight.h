#pragma once

#include <functional>
#include <span>
#include <string>
#include <vector>

#include "engine/display/Plane.h"
#include "engine/display/Shade.h"

namespace gh {

class Camera;
class GameObject;
class Renderer;
class SpriteBatch;

// One thing that a camera sees. Rectangles are screen pixels from the bottom left.
struct Seen {
    const Renderer* renderer = nullptr;
    const Camera* camera = nullptr;
    Rect area;
    Rect clip;  // What the screen, its list and its masks leave.
    float distance = 0;
    size_t treeOrder = 0;
    Plane plane;  // Figures and effects face the camera, and theirs lacks their own pose.
    Shade shade;  // Of its poses, its material and its batch.
    const SpriteBatch* batch = nullptr;
    int drawLayer = 0;

    Rect Shown() const { return area.Intersection(clip); }
    // A rectangle of the renderer's object on the screen.
    Rect OnScreen(const Rect& local) const { return plane.Around(local); }
    // The words that it shows, without colour tags; empty for anything but a text.
    std::string Text() const;
    bool Hides() const;                   // It is solid enough to hide what lies under it.
    const GameObject& OwnScreen() const;  // The child of a layer, which is a root, that it stands on.
};

// Fills the list with what is on the screen, in the order of drawing: camera by camera, then by sorting order, then
// from far to near, then by draw layer and in tree order; the sprites of a batch share out their places by draw layer.
// What is hidden, inactive, transparent or outside the view is left out.
void GatherSight(std::vector<Seen>& sight);
bool IsCoveredAt(Vector2 pixel, std::span<const Seen> later);

// A step that runs before each look, for what is worked out for the eyes alone and can wait until somebody looks. It
// may look itself.
//     const BeforeSight registered([] { PlaceStatusBars(); });
class BeforeSight {
public:
    explicit BeforeSight(std::function<void()> step);
};

}  // namespace gh
