#pragma once

namespace gh {

struct LayoutBox;

// Finds the size and the origin of a box and of all boxes in it, and gives their objects these sizes.
void ArrangeBoxes(LayoutBox& root);

}  // namespace gh
