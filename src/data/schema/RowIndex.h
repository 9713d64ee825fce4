#pragma once

#include <cstddef>
#include <cstdint>
#include <memory>
#include <vector>

namespace gh {

// The part of RowMap that depends on neither key nor row. There are over a hundred kinds of map, and a standard
// container for each would slow down the compilation of every file that reads a table.
class RowIndex {
public:
    struct Node {
        uint64_t hash = 0;
        bool hasValue = true;
    };

    // Owns nodes that lie side by side and never move.
    struct Block {
        virtual ~Block() = default;

        std::unique_ptr<Block> older;
    };

    // In the order of adding.
    const std::vector<Node*>& Nodes() const { return nodes_; }

    Node* Find(uint64_t hash, auto&& matches) const {
        if (slots_.empty()) return nullptr;
        for (size_t slot = FirstSlot(hash); slots_[slot]; slot = NextSlot(slot)) {
            if (slots_[slot]->hash == hash && matches(*slots_[slot])) return slots_[slot];
        }
        return nullptr;
    }

    // Null until a block is added.
    Block* NewestBlock() { return newestBlock_.get(); }

    // Takes an empty block, and makes the index large enough for the nodes that it has room for.
    void AddBlock(std::unique_ptr<Block> block, size_t room);

    // For a node of the newest block.
    void Add(Node& node);

private:
    size_t FirstSlot(uint64_t hash) const { return hash * 0x9E3779B97F4A7C15 >> shift_; }
    size_t NextSlot(size_t slot) const { return (slot + 1) & (slots_.size() - 1); }
    void Place(Node& node);

    std::unique_ptr<Block> newestBlock_;
    std::vector<Node*> nodes_;
    std::vector<Node*> slots_;  // Open addressing: a power of two long and at most half full.
    int shift_ = 0;
};

}  // namespace gh
