#pragma once

#include <cstddef>
#include <cstdint>
#include <limits>
#include <vector>

#include "engine/display/PixelBox.h"

namespace gh {

// A part of a picture, with a list of the strokes that are seen in it. As long as those are the same as in the last
// picture, so are its pixels. The ground is what stands still below the first stroke that changes; its pixels are kept.
class Tile {
public:
    static constexpr int kWidth = 64, kHeight = 32;

    explicit Tile(const PixelBox& box) : box_(box) {}
    const PixelBox& Box() const { return box_; }

    // --- The list. Strokes are known by their number in the picture, and those that are equal by their mark.
    void Add(size_t stroke, uint64_t mark);
    void HideAll() { strokes_.clear(); }

    // --- The painting, stroke by stroke.
    // Marks the strokes that it needs. Answers whether there are any.
    bool BeginPainting(std::vector<bool>& isNeeded);
    bool StartsFromGround() const { return startsFromGround_; }
    bool Needs(size_t stroke) const { return stroke >= firstNeeded_; }
    // Whether the pixels are to be kept as the ground before this stroke is painted.
    bool IsGroundDone(size_t stroke);
    void EndPicture();

private:
    static constexpr size_t kNone = std::numeric_limits<size_t>::max();

    struct Entry {
        size_t stroke;
        uint64_t mark;  // Of this one and all before it.
    };

    PixelBox box_;
    std::vector<Entry> strokes_, last_;
    size_t groundSize_ = 0;  // The number of its strokes.
    uint64_t groundMark_ = 0;
    bool startsFromGround_ = false;
    size_t firstNeeded_ = kNone, firstAboveGround_ = kNone;
};

}  // namespace gh
