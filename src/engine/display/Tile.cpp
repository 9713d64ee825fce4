/*
 * Finds out which strokes a tile must paint again. Add builds the list, BeginPainting compares it
 * with the last picture's, and EndPicture swaps the two. Strokes must come in rising order, since
 * Needs only compares numbers.
 */
#include "engine/display/Tile.h"

#include <algorithm>
#include <utility>

#include "engine/display/Mark.h"

namespace gh {

void Tile::Add(size_t stroke, uint64_t mark) {
    strokes_.push_back({stroke, strokes_.empty() ? mark : MarkOf(strokes_.back().mark, mark)});
}

bool Tile::BeginPainting(std::vector<bool>& isNeeded) {
    startsFromGround_ = false;
    firstNeeded_ = firstAboveGround_ = kNone;
    const auto change = std::ranges::mismatch(strokes_, last_, {}, &Entry::mark, &Entry::mark);
    if (change.in1 == strokes_.end() && change.in2 == last_.end()) return false;

    // A mark stands for the whole list up to it, so this one comparison covers all strokes of the
    // ground.
    startsFromGround_ =
        groundSize_ > 0 && groundSize_ <= strokes_.size() && strokes_[groundSize_ - 1].mark == groundMark_;
    if (!startsFromGround_) groundSize_ = 0;
    for (size_t i = strokes_.size(); i-- > groundSize_;) isNeeded[firstNeeded_ = strokes_[i].stroke] = true;

    const size_t unchanged = change.in1 - strokes_.begin();
    if (unchanged > groundSize_ && change.in1 != strokes_.end()) {
        groundSize_ = unchanged;
        groundMark_ = strokes_[unchanged - 1].mark;
        firstAboveGround_ = change.in1->stroke;
    }
    return true;
}

void Tile::EndPicture() {
    // Leaves an older list in strokes_, which HideAll must clear before the next Add.
    std::swap(strokes_, last_);
}

bool Tile::IsGroundDone(size_t stroke) {
    if (stroke < firstAboveGround_) return false;
    firstAboveGround_ = kNone;
    return true;
}

}  // namespace gh
