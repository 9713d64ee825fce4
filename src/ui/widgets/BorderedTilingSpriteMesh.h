#pragma once

#include <vector>

#include "engine/view/Mesh.h"
#include "ui/widgets/BorderedTilingControlMirror.h"

namespace gh {

// The quads of a bordered tiling sprite: four corners, the tiles of the edges, those of the centre. A tile that is cut
// shows the matching part of its picture. Its lists are kept from one rebuild to the next.
class BorderedTilingSpriteMesh {
public:
    enum class Winding { Clockwise, CounterClockwise };

    const Mesh& Quads() const { return mesh_; }  // Empty without a texture or a shown area.

    void RebuildMesh(const BorderedTilingControlMirror& sprite);
    void UpdateColors(Color color);
    void SetWindingOrder(Winding winding);

private:
    struct Axis;
    struct Strip;

    void AddTiles(const Strip& across, const Strip& up, const Rect& clip, float depth);
    void ClipAndAddQuad(const Rect& position, const Rect& texture, const Rect& clip, float depth);

    Mesh mesh_;
    std::vector<float> hTilePoints, vTilePoints;
    Color color_;
    Winding winding_ = Winding::Clockwise;
};

}  // namespace gh
