#pragma once

namespace gh {

struct Mesh;

// For a sprite whose picture is put together from parts of its texture.
class Tiled {
public:
    // Upright quads of four vertices each, the first and the third at opposite corners; up to date.
    virtual const Mesh& Tiles() = 0;

protected:
    ~Tiled() = default;
};

}  // namespace gh
