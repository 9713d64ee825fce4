#pragma once

#include <deque>
#include <unordered_map>

#include "engine/layout/LayoutBox.h"

namespace gh {

// Gives the objects of a template their sizes and places. It runs once, when the template is read: the reader makes a
// box for each line, the boxes are arranged, and each object goes to where its box is, whoever its parent may be.
class TemplateLayout {
public:
    LayoutBox& NewBox(GameObject* object);
    void Bind(LayoutBox& box, GameObject& object);
    LayoutBox* BoxOf(const GameObject& object) const;  // None for an object that no line has named.

    // The boxes of the roots are those without a parent.
    void Apply();

private:
    // Where something lies and how large it is shown, seen from the screen's middle.
    struct Pose {
        Vector3 origin;
        Vector2 scale{1, 1};
        const LayoutBox* edge = nullptr;  // The box at the screen's edge that it moves with.

        Pose Moved(Vector3 by, Vector2 ownScale) const;
    };

    Pose PoseOf(const LayoutBox& box, int steps = 0);
    Pose PoseOf(const GameObject* object, int steps = 0);
    void MoveObject(const LayoutBox& box);
    void KeepGapsClosed(const LayoutBox& box);

    std::deque<LayoutBox> boxes_;
    std::unordered_map<const GameObject*, LayoutBox*> boxOfObject_;
    std::unordered_map<const LayoutBox*, Pose> poses_;
};

}  // namespace gh
