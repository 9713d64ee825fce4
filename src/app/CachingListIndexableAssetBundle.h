#pragma once

#include <cstddef>
#include <cstdint>
#include <string>
#include <vector>

namespace gh {

// Bounds how many of the numbered bundles in one folder, such as the hero models, are open at a time.
class CachingListIndexableAssetBundle {
public:
    CachingListIndexableAssetBundle(std::string folder, size_t capacity);

    // Counts one more use. A new index opens its bundle, and closes the least used one when the list is full; models
    // that were made from that one live on.
    void Add(int32_t index);
    void Remove(int32_t index);  // Counts one less. The bundle stays open for the next use.
    bool Contains(int32_t index) const;

private:
    struct Entry {
        int32_t index;
        int uses;
    };

    std::string PathOf(int32_t index) const { return folder_ + std::to_string(index) + "/"; }

    std::string folder_;
    size_t capacity_;
    std::vector<Entry> entries_;  // The oldest first.
};

}  // namespace gh
