#pragma once

#include <algorithm>
#include <concepts>
#include <cstddef>
#include <iterator>
#include <memory>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>
#include <vector>

#include "data/schema/RowIndex.h"
#include "engine/base/Error.h"

namespace gh {

// The map of the static data: rows by key, in the order of the file. A row keeps its address as long as the map lives.
//     if (const Unit* unit = dic.Find(id)) ...
//     for (auto& [id, unit] : dic) ...
// The file may hold a key without a value. Such a key is taken and counted, but neither found nor walked.
template <class K, class V>
class RowMap {
    template <class E>
    class Iterator;

public:
    using Key = std::conditional_t<std::same_as<K, std::string>, std::string_view, K>;

    struct Entry {
        const K key;
        V value;
    };

    RowMap() = default;
    RowMap(const RowMap& other) {
        other.ForEachKey([this](const K& key, const V* value) {
            if (value) {
                Add(key, *value);
            } else {
                AddBareKey(key);
            }
        });
    }
    RowMap(RowMap&&) = default;
    RowMap& operator=(const RowMap& other) { return *this = RowMap(other); }
    RowMap& operator=(RowMap&&) = default;

    int Count() const { return static_cast<int>(index_.Nodes().size()); }
    bool ContainsKey(Key key) const { return FindNode(key) != nullptr; }

    V* Find(Key key) { return ValueOf(FindNode(key)); }
    const V* Find(Key key) const { return ValueOf(FindNode(key)); }

    // For a row that must exist; throws ArgumentError when it does not.
    V& At(Key key) { return Demand(key); }
    const V& At(Key key) const { return Demand(key); }

    // Makes room for this many more keys, so that adding them allocates nothing for the map.
    void Reserve(size_t count) {
        if (Room() >= count) return;
        // The map at least doubles, so it has few blocks however it is filled.
        const size_t room = std::max(count, index_.Nodes().size());
        index_.AddBlock(std::unique_ptr<RowIndex::Block>(new Block(room)), room);
    }

    // These two throw ArgumentError when the key is taken.
    V& Add(Key key, V value = V()) { return AddNode(key, std::move(value)).entry.value; }
    void AddBareKey(Key key) { AddNode(key, V()).hasValue = false; }

    // Adds the row, or overwrites the one under this key in its place.
    V& Set(Key key, V value) {
        Node* node = FindNode(key);
        if (!node) return Add(key, std::move(value));
        node->hasValue = true;
        return node->entry.value = std::move(value);
    }

    // Calls visit(key, value or null) for every key.
    void ForEachKey(auto&& visit) const {
        for (const RowIndex::Node* base : index_.Nodes()) {
            const Node& node = static_cast<const Node&>(*base);
            visit(node.entry.key, node.hasValue ? &node.entry.value : nullptr);
        }
    }

    Iterator<Entry> begin() { return {index_, 0}; }
    Iterator<Entry> end() { return {index_, index_.Nodes().size()}; }
    Iterator<const Entry> begin() const { return {index_, 0}; }
    Iterator<const Entry> end() const { return {index_, index_.Nodes().size()}; }

private:
    struct Node : RowIndex::Node {
        Node(Key key, V&& value) : entry{K(key), std::move(value)} { hash = Hash(key); }

        Entry entry;
    };

    struct Block : RowIndex::Block {
        explicit Block(size_t room) { nodes.reserve(room); }

        std::vector<Node> nodes;  // never longer than what was reserved
    };

    Block* NewestBlock() { return static_cast<Block*>(index_.NewestBlock()); }

    size_t Room() {
        const Block* block = NewestBlock();
        return block ? block->nodes.capacity() - block->nodes.size() : 0;
    }

    static uint64_t Hash(Key key) {
        if constexpr (std::same_as<K, std::string>) {
            return std::hash<std::string_view>()(key);
        } else {
            return static_cast<uint64_t>(key);
        }
    }

    static std::string KeyText(Key key) {
        if constexpr (std::same_as<K, std::string>) {
            return std::string(key);
        } else {
            return std::to_string(static_cast<int64_t>(key));
        }
    }

    static V* ValueOf(Node* node) { return node && node->hasValue ? &node->entry.value : nullptr; }

    Node* FindNode(Key key) const {
        auto matches = [key](const RowIndex::Node& node) { return static_cast<const Node&>(node).entry.key == key; };
        return static_cast<Node*>(index_.Find(Hash(key), matches));
    }

    V& Demand(Key key) const {
        if (V* value = ValueOf(FindNode(key))) return *value;
        throw ArgumentError("The table has no row " + KeyText(key));
    }

    Node& AddNode(Key key, V&& value) {
        if (ContainsKey(key)) throw ArgumentError("The table already has the key " + KeyText(key));
        Reserve(1);
        Node& node = NewestBlock()->nodes.emplace_back(key, std::move(value));
        index_.Add(node);
        return node;
    }

    RowIndex index_;
};

template <class K, class V>
template <class E>
class RowMap<K, V>::Iterator {
public:
    using iterator_category = std::forward_iterator_tag;
    using difference_type = std::ptrdiff_t;
    using value_type = Entry;
    using pointer = E*;
    using reference = E&;

    Iterator() = default;
    Iterator(const RowIndex& index, size_t position) : index_(&index), position_(position) { SkipBareKeys(); }

    E& operator*() const { return static_cast<Node&>(*index_->Nodes()[position_]).entry; }
    E* operator->() const { return &**this; }
    bool operator==(const Iterator&) const = default;

    Iterator& operator++() {
        ++position_;
        SkipBareKeys();
        return *this;
    }
    Iterator operator++(int) { return std::exchange(*this, std::next(*this)); }

private:
    void SkipBareKeys() {
        while (position_ < index_->Nodes().size() && !index_->Nodes()[position_]->hasValue) ++position_;
    }

    const RowIndex* index_ = nullptr;
    size_t position_ = 0;
};

}  // namespace gh
