/*
 * Empties a mesh for reuse, and derives its normals and bounds from its vertices and triangles.
 */
#include "engine/view/Mesh.h"

#include <algorithm>
#include <span>

namespace gh {

void Mesh::Clear() {
    vertices.clear();
    uv.clear();
    colors.clear();
    triangles.clear();
    normals.clear();
    text.clear();
}

void Mesh::RecalculateNormals() {
    normals.assign(vertices.size(), {});
    // One or two indexes left over at the end are ignored.
    for (size_t first = 0; first + 3 <= triangles.size(); first += 3) {
        const auto corners = std::span(triangles).subspan(first, 3);
        // A triangle that names a missing vertex adds nothing, and the others still count.
        if (std::ranges::any_of(corners, [&](int index) { return index < 0 || index >= std::ssize(vertices); }))
            continue;
        const Vector3 origin = vertices[corners[0]];
        // Left at its full length, twice the triangle's area, so that larger faces weigh more in a
        // shared corner.
        const Vector3 face = Cross(vertices[corners[1]] - origin, vertices[corners[2]] - origin);
        for (const int index : corners) normals[index] += face;
    }
    for (Vector3& normal : normals) normal = normal.Normalized();
}

Bounds Mesh::LocalBounds() const {
    if (vertices.empty()) return {};
    // Starts at a vertex, not at the origin, which may lie outside the mesh.
    Bounds bounds{vertices.front(), {}};
    for (const Vector3 vertex : vertices) bounds.Encapsulate(vertex);
    return bounds;
}

}  // namespace gh
