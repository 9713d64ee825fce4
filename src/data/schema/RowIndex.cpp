/*
 * Keeps the hash slots of RowIndex: AddBlock grows and refills them, Add enters a single node, and
 * both go through Place.
 */
#include "data/schema/RowIndex.h"

#include <bit>
#include <utility>

namespace gh {

void RowIndex::AddBlock(std::unique_ptr<Block> block, size_t room) {
    const size_t count = nodes_.size() + room;
    nodes_.reserve(count);
    // At least two slots per node, so probing soon meets an empty one: 5 nodes give bit_ceil(10) =
    // 16 slots and a shift of 60, which leaves the top 4 bits as the slot. The count must not be
    // 0, as the shift would then be 64.
    slots_.assign(std::bit_ceil(count * 2), nullptr);
    shift_ = 64 - std::countr_zero(slots_.size());
    // The slots were just cleared and the shift has changed, so the old nodes need new places.
    for (Node* old : nodes_) Place(*old);
    block->older = std::move(newestBlock_);
    newestBlock_ = std::move(block);
}

void RowIndex::Add(Node& node) {
    nodes_.push_back(&node);
    Place(node);
}

// Does not look for duplicates; RowMap checks the key before it adds a node.
void RowIndex::Place(Node& node) {
    size_t slot = FirstSlot(node.hash);
    while (slots_[slot]) slot = NextSlot(slot);
    slots_[slot] = &node;
}

}  // namespace gh
