/*
 * Creates textures, from a plain colour or a PNG image, and reads colours out of them. Create
 * enters each one in a per-run list, from which AllLoaded gathers those still in use.
 */
#include "engine/view/Texture.h"

#include <algorithm>

#include "engine/base/PerRun.h"
#include "engine/codes/Png.h"

namespace gh {
namespace {

// Red, green, blue and alpha, one byte each.
constexpr size_t kPixelSize = 4;

// Weak, so that being listed keeps no texture alive.
struct Textures : std::vector<std::weak_ptr<Texture>> {};

}  // namespace

std::shared_ptr<Texture> Texture::Create(std::string name, int width, int height, Color color) {
    auto texture = std::make_shared<Texture>();
    texture->name = std::move(name);
    texture->width = width;
    texture->height = height;
    texture->color = color;

    auto& all = PerRun<Textures>();
    // Dead entries are swept out only when the list would have to grow, which spares most calls
    // the search.
    if (all.size() == all.capacity()) std::erase_if(all, [](const auto& other) { return other.expired(); });
    all.push_back(texture);
    return texture;
}

std::shared_ptr<Texture> Texture::FromImage(std::string name, ByteView image) {
    auto decoded = Png::Decode(image);
    // An image that can't be decoded gives no texture and enters nothing in the list.
    if (!decoded) return nullptr;
    auto texture = Create(std::move(name), decoded->width, decoded->height);
    texture->pixels = std::move(decoded->pixels);
    return texture;
}

std::vector<std::shared_ptr<Texture>> Texture::AllLoaded() {
    std::vector<std::shared_ptr<Texture>> loaded;
    for (const auto& texture : PerRun<Textures>()) {
        if (!texture.expired()) loaded.push_back(texture.lock());
    }
    return loaded;
}

Color Texture::Sample(Vector2 uv) const {
    // Without pixels that fit the size, the texture is one flat colour. This also rules out a
    // width or height of 0, for which the clamps below would have an upper limit of -1.
    if (pixels.empty() || pixels.size() != MemorySize()) return color;
    const size_t x = std::clamp(FloorToInt(uv.x * width), 0, width - 1);
    // Rows are stored from the top while uv.y rises from the bottom: with a height of 4, uv.y = 0
    // reads row 3.
    const size_t y = height - 1 - std::clamp(FloorToInt(uv.y * height), 0, height - 1);
    const uint8_t* pixel = &pixels[(y * width + x) * kPixelSize];
    return Color::FromBytes(pixel[0], pixel[1], pixel[2], pixel[3]);
}

size_t Texture::MemorySize() const {
    // Negative sizes count as 0. Beginning with a size_t keeps the product out of int, where large
    // sizes could overflow.
    return kPixelSize * std::max(width, 0) * std::max(height, 0);
}

}  // namespace gh
