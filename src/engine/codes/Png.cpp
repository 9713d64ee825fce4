#include "engine/codes/Png.h"

#include <png.h>

#include <algorithm>
#include <array>

#include "engine/base/Error.h"

namespace gh::Png {
namespace {

constexpr size_t kPixelBytes = 4;

// The library stops reading once it has the pixels, and would take a download that lacks its end.
bool HasEndChunk(ByteView file) {
    constexpr std::array<uint8_t, 8> kEnd = {'I', 'E', 'N', 'D', 0xAE, 0x42, 0x60, 0x82};
    return !std::ranges::find_end(file, kEnd).empty();
}

struct Codec : png_image {
    Codec() : png_image{.version = PNG_IMAGE_VERSION} {}
    ~Codec() { png_image_free(this); }
};

}  // namespace

std::optional<Image> Decode(ByteView file) {
    Codec codec;
    if (!HasEndChunk(file) || !png_image_begin_read_from_memory(&codec, file.data(), file.size())) return std::nullopt;
    if (codec.width > kLongestSide || codec.height > kLongestSide) return std::nullopt;

    codec.format = PNG_FORMAT_RGBA;
    codec.flags |= PNG_IMAGE_FLAG_16BIT_sRGB;
    Image image{static_cast<int>(codec.width), static_cast<int>(codec.height),
                Bytes(kPixelBytes * codec.width * codec.height)};
    if (!png_image_finish_read(&codec, nullptr, image.pixels.data(), 0, nullptr)) return std::nullopt;
    return image;
}

Bytes Encode(const Image& image) {
    if (image.width <= 0 || image.height <= 0 || image.pixels.size() != kPixelBytes * image.width * image.height) {
        throw ArgumentError("the pixels do not fit the picture's size");
    }
    Codec codec;
    codec.width = image.width;
    codec.height = image.height;
    codec.format = PNG_FORMAT_RGBA;
    png_alloc_size_t size = PNG_IMAGE_PNG_SIZE_MAX(codec);
    Bytes file(size);
    if (!png_image_write_to_memory(&codec, file.data(), &size, false, image.pixels.data(), 0, nullptr)) {
        throw ArgumentError(codec.message);
    }
    file.resize(size);
    return file;
}

}  // namespace gh::Png
