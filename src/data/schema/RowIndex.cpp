#include "data/schema/RowIndex.h"

#include <algorithm>
#include <bit>

namespace gh {

void RowIndex::Add(std::unique_ptr<Node> node) {
    if (nodes_.size() * 2 >= slots_.size()) {
        slots_.assign(std::max<size_t>(8, slots_.size() * 2), nullptr);
        shift_ = 64 - std::countr_zero(slots_.size());
        for (const auto& old : nodes_) Place(*old);
    }
    Place(*nodes_.emplace_back(std::move(node)));
}

void RowIndex::Place(Node& node) {
    size_t slot = FirstSlot(node.hash);
    while (slots_[slot]) slot = NextSlot(slot);
    slots_[slot] = &node;
}

}  // namespace gh
