#include "engine/codes/Png.h"

#include <zlib.h>

#include <algorithm>
#include <array>
#include <cstdlib>
#include <utility>

#include "engine/base/Error.h"
#include "engine/codes/Crc32.h"

namespace gh::Png {
namespace {

constexpr std::string_view kSignature = "\x89PNG\r\n\x1A\n";
constexpr size_t kPixelSize = 4;

enum ColorType : uint8_t { kGray = 0, kRgb = 2, kIndexed = 3, kGrayAlpha = 4, kRgba = 6 };
enum Filter : uint8_t { kNone, kSub, kUp, kAverage, kPaeth };

// The pixels of one pass: from which column and row, and how far apart.
struct Pass {
    int x, y, stepX, stepY;
};

constexpr Pass kWholeImage[] = {{0, 0, 1, 1}};
constexpr Pass kInterlaced[] = {{0, 0, 8, 8}, {4, 0, 8, 8}, {0, 4, 4, 8}, {2, 0, 4, 4},
                                {0, 2, 2, 4}, {1, 0, 2, 2}, {0, 1, 1, 2}};

struct Chunks {
    int width = 0, height = 0, depth = 0, channels = 0;
    uint8_t colorType = 0;
    std::span<const Pass> passes;
    ByteView palette, transparency;
    Bytes data;

    int Columns(const Pass& pass) const { return (width - pass.x + pass.stepX - 1) / pass.stepX; }
    int Rows(const Pass& pass) const { return Columns(pass) ? (height - pass.y + pass.stepY - 1) / pass.stepY : 0; }
    size_t RowSize(const Pass& pass) const { return (Columns(pass) * channels * depth + 7) / 8; }
};

void Require(bool sound) {
    if (!sound) throw FormatError("a broken picture");
}

ByteView Take(ByteView& rest, size_t count) {
    Require(count <= rest.size());
    return std::exchange(rest, rest.subspan(count)).first(count);
}

uint32_t TakeNumber(ByteView& rest, size_t size = 4) {
    uint32_t number = 0;
    for (const uint8_t byte : Take(rest, size)) number = number << 8 | byte;
    return number;
}

int ChannelsOf(uint8_t colorType, int depth) {
    const bool wholeBytes = depth == 8 || depth == 16, bits = depth == 1 || depth == 2 || depth == 4;
    switch (colorType) {
        case kGray: return wholeBytes || bits ? 1 : 0;
        case kIndexed: return depth == 8 || bits ? 1 : 0;
        case kGrayAlpha: return wholeBytes ? 2 : 0;
        case kRgb: return wholeBytes ? 3 : 0;
        case kRgba: return wholeBytes ? 4 : 0;
        default: return 0;
    }
}

void ReadHeader(ByteView header, Chunks& png) {
    for (int* side : {&png.width, &png.height}) {
        const uint32_t pixels = TakeNumber(header);
        Require(pixels >= 1 && pixels <= kLongestSide);
        *side = static_cast<int>(pixels);
    }
    png.depth = TakeNumber(header, 1);
    png.colorType = TakeNumber(header, 1);
    png.channels = ChannelsOf(png.colorType, png.depth);
    const uint32_t methods = TakeNumber(header, 2), interlace = TakeNumber(header, 1);
    Require(png.channels > 0 && methods == 0 && interlace <= 1);
    png.passes = interlace ? std::span<const Pass>(kInterlaced) : kWholeImage;
}

Chunks ReadChunks(ByteView file) {
    Require(AsText(Take(file, kSignature.size())) == kSignature);
    Chunks png;
    while (true) {
        const size_t size = TakeNumber(file);
        ByteView chunk = Take(file, 4 + size);
        Require(TakeNumber(file) == Crc32(chunk));
        const std::string_view type = AsText(Take(chunk, 4));
        Require((type == "IHDR") == (png.channels == 0));
        if (type == "IHDR") ReadHeader(chunk, png);
        if (type == "PLTE") png.palette = chunk;
        if (type == "tRNS") png.transparency = chunk;
        if (type == "IDAT") png.data.insert(png.data.end(), chunk.begin(), chunk.end());
        if (type == "IEND") return png;
    }
}

Bytes Inflate(const Chunks& png) {
    constexpr size_t kBestRatio = 1032;  // Nothing packs tighter, so a tiny file cannot claim much memory.
    size_t size = 0;
    for (const Pass& pass : png.passes) size += png.Rows(pass) * (1 + png.RowSize(pass));
    Require(size / kBestRatio <= png.data.size());
    Bytes rows(size);
    uLongf inflated = size;
    Require(uncompress(rows.data(), &inflated, png.data.data(), png.data.size()) == Z_OK && inflated == size);
    return rows;
}

int Predict(uint8_t filter, int left, int up, int upLeft) {
    switch (filter) {
        case kSub: return left;
        case kUp: return up;
        case kAverage: return (left + up) / 2;
        case kPaeth:
            return std::ranges::min({left, up, upLeft}, {},
                                    [&](int near) { return std::abs(left + up - upLeft - near); });
        default: return 0;
    }
}

// `row` holds the row above and is replaced by this one.
void Unfilter(uint8_t filter, ByteView filtered, size_t pixelSize, Bytes& row) {
    Require(filter <= kPaeth);
    const Bytes above = row;
    for (size_t i = 0; i < row.size(); ++i) {
        const bool first = i < pixelSize;
        row[i] =
            filtered[i] + Predict(filter, first ? 0 : row[i - pixelSize], above[i], first ? 0 : above[i - pixelSize]);
    }
}

uint32_t SampleAt(ByteView row, size_t index, int depth) {
    if (depth == 16) return row[2 * index] << 8 | row[2 * index + 1];
    const size_t bit = index * depth;
    return row[bit / 8] >> (8 - depth - bit % 8) & ((1 << depth) - 1);
}

std::array<uint8_t, kPixelSize> PixelAt(const Chunks& png, ByteView row, size_t column) {
    const auto sample = [&](int channel) { return SampleAt(row, column * png.channels + channel, png.depth); };
    if (png.colorType == kIndexed) {
        const size_t index = sample(0);
        Require(3 * index + 3 <= png.palette.size());
        return {png.palette[3 * index], png.palette[3 * index + 1], png.palette[3 * index + 2],
                index < png.transparency.size() ? png.transparency[index] : uint8_t{255}};
    }
    const auto level = [&](int channel) -> uint8_t { return sample(channel) * 255 / ((1 << png.depth) - 1); };
    const bool hasAlpha = png.colorType == kGrayAlpha || png.colorType == kRgba;
    // Without an alpha channel, one colour may be named as the transparent one.
    bool isKeyed = std::ssize(png.transparency) == 2 * png.channels;
    for (int channel = 0; isKeyed && channel < png.channels; ++channel) {
        isKeyed = sample(channel) == SampleAt(png.transparency, channel, 16);
    }
    const uint8_t alpha = hasAlpha ? level(png.channels - 1) : isKeyed ? 0 : 255;
    const int step = png.channels >= 3 ? 1 : 0;
    return {level(0), level(step), level(2 * step), alpha};
}

Image ReadPixels(const Chunks& png) {
    const Bytes inflated = Inflate(png);
    ByteView rest = inflated;
    Image image{png.width, png.height, Bytes(kPixelSize * png.width * png.height)};
    for (const Pass& pass : png.passes) {
        Bytes row(png.RowSize(pass));
        for (int y = 0; y < png.Rows(pass); ++y) {
            const uint8_t filter = TakeNumber(rest, 1);
            Unfilter(filter, Take(rest, row.size()), (png.channels * png.depth + 7) / 8, row);
            for (int x = 0; x < png.Columns(pass); ++x) {
                const size_t place = (pass.y + y * pass.stepY) * png.width + pass.x + x * pass.stepX;
                std::ranges::copy(PixelAt(png, row, x), &image.pixels[place * kPixelSize]);
            }
        }
    }
    return image;
}

void AppendNumber(Bytes& to, uint32_t number) {
    for (const int shift : {24, 16, 8, 0}) to.push_back(static_cast<uint8_t>(number >> shift));
}

void AppendChunk(Bytes& file, std::string_view type, ByteView content) {
    AppendNumber(file, content.size());
    file.insert(file.end(), type.begin(), type.end());
    file.insert(file.end(), content.begin(), content.end());
    AppendNumber(file, Crc32(ByteView(file).last(type.size() + content.size())));
}

Bytes Deflate(const Image& image) {
    const size_t rowSize = kPixelSize * image.width;
    Bytes rows;
    rows.reserve(image.pixels.size() + image.height);
    for (auto row = image.pixels.begin(); row != image.pixels.end(); row += rowSize) {
        rows.push_back(kNone);
        rows.insert(rows.end(), row, row + rowSize);
    }
    uLongf size = compressBound(rows.size());
    Bytes data(size);
    if (compress(data.data(), &size, rows.data(), rows.size()) != Z_OK) throw Error("a picture cannot be packed");
    data.resize(size);
    return data;
}

}  // namespace

std::optional<Image> Decode(ByteView file) {
    try {
        return ReadPixels(ReadChunks(file));
    } catch (const FormatError&) {
        return std::nullopt;
    }
}

Bytes Encode(const Image& image) {
    if (image.width < 1 || image.height < 1 || image.pixels.size() != kPixelSize * image.width * image.height) {
        throw ArgumentError("the pixels do not fit the picture's size");
    }
    Bytes header;
    AppendNumber(header, image.width);
    AppendNumber(header, image.height);
    header.insert(header.end(), {8, kRgba, 0, 0, 0});

    Bytes file = ToBytes(kSignature);
    AppendChunk(file, "IHDR", header);
    AppendChunk(file, "IDAT", Deflate(image));
    AppendChunk(file, "IEND", {});
    return file;
}

}  // namespace gh::Png
