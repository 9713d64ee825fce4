#pragma once

#include <string>
#include <vector>

#include "engine/base/Math.h"

namespace gh {

// Triangles in the space of the object that shows them.
struct Mesh {
    std::vector<Vector3> vertices;
    std::vector<Vector2> uv;
    std::vector<Color> colors;
    std::vector<int> triangles;  // Three vertex indexes each.
    std::vector<Vector3> normals;
    // What a mesh of glyph quads (Font.h) spells, so that the screen can be read as text. Empty for any other mesh.
    std::string text;

    void Clear();  // Keeps the memory.
    void RecalculateNormals();
    Bounds LocalBounds() const;
};

}  // namespace gh
