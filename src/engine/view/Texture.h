#pragma once

#include <cstddef>
#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "engine/assets/Asset.h"
#include "engine/base/Math.h"
#include "engine/codes/Bytes.h"

namespace gh {

// A picture: real pixels when it came from a PNG file, otherwise only a size and one colour.
class Texture : public Asset {
public:
    const uint64_t number = ++made_;  // That no other has.
    int width = 0, height = 0;
    Bytes pixels;  // Red, green, blue and alpha, row by row from the top; or empty.
    Color color;   // Of a texture without pixels.

    static std::shared_ptr<Texture> Create(std::string name, int width, int height, Color color = Color::White());
    // None when the bytes are no picture that can be read.
    static std::shared_ptr<Texture> FromImage(std::string name, ByteView image);
    // Every texture that somebody still holds.
    static std::vector<std::shared_ptr<Texture>> AllLoaded();

    Color Sample(Vector2 uv) const;  // (0, 0) is the bottom left.
    size_t MemorySize() const;       // In bytes, as if it had pixels.

private:
    static inline uint64_t made_ = 0;
};

}  // namespace gh
