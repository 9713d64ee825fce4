#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Math.h"

namespace gh {

class GameObject;
struct TemplateWord;

// The room of one line of a template. Boxes nest as the lines are indented, which need not be as their objects do.
// They live only while the template is read; content/ui/README.md tells their words.
struct LayoutBox {
    enum class Arrangement { Unsaid, Row, Column, Grid, Stack };
    enum class Role {
        Flow,    // Its parent arranges it. No other role takes room.
        Placed,  // Its object has a position of its own.
        Behind,
        Pinned,
        OnEdge,
        Cover,
    };

    GameObject* object = nullptr;  // None for a group that shows nothing.
    LayoutBox* parent = nullptr;
    std::vector<LayoutBox*> children;
    bool isGroup = false;   // No path leads through it.
    bool isCopy = false;    // Its object took over another template, whose objects have their places already.
    std::string placeName;  // Of a group that a frame offers to the lines below it.

    // --- What its words say. A side is -1, 0 or 1 on each axis: left to right, bottom to top.

    Arrangement arrangement = Arrangement::Unsaid;
    int columns = 1;
    float gap = 16;
    std::optional<Vector2> pad;
    std::optional<Vector2> hold;  // The side that its children keep to.
    bool closesGaps = false;

    Role role = Role::Flow;
    Vector2 side;  // Of its parent or of the screen.
    std::optional<Vector2> inset;
    std::string wantedPlace;
    bool hasDepth = false;

    std::optional<float> width, height;
    Vector2 least;
    Vector2 share;  // Of spare room; 0 keeps its natural size.
    bool reachesOverParent = false;

    // --- What the layout finds

    Vector2 size;
    Vector2 center;  // From its origin.
    Vector3 origin;  // From that of its parent.

    bool ReadWord(const TemplateWord& word);  // Answers whether it is a word of the layout.
    void Adopt(LayoutBox& child);
    LayoutBox* OwnPlace(std::string_view name);      // Among the groups of its frame.
    LayoutBox* NearestPlace(std::string_view name);  // Of its own frame, or of one around it.
    bool IsLine() const;                             // A row or a column.
    Vector2 Scale() const;                           // Of its object; an axis of scale 0 counts as 1.
};

Vector2 LayoutScaleOf(const GameObject& object);

}  // namespace gh
