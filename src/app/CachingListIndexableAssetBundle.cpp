#include "app/CachingListIndexableAssetBundle.h"

#include <algorithm>
#include <utility>

#include "app/AssetBundleManager.h"

namespace gh {

CachingListIndexableAssetBundle::CachingListIndexableAssetBundle(std::string folder, size_t capacity)
    : folder_(std::move(folder)), capacity_(std::max<size_t>(capacity, 1)) {}

void CachingListIndexableAssetBundle::Add(int32_t index) {
    if (const auto entry = std::ranges::find(entries_, index, &Entry::index); entry != entries_.end()) {
        ++entry->uses;
        return;
    }
    if (entries_.size() == capacity_) {
        const auto leastUsed = std::ranges::min_element(entries_, {}, &Entry::uses);
        AssetBundleManager::Close(PathOf(leastUsed->index));
        entries_.erase(leastUsed);
    }
    entries_.push_back({index, 1});
    AssetBundleManager::Open(PathOf(index));
}

void CachingListIndexableAssetBundle::Remove(int32_t index) {
    const auto entry = std::ranges::find(entries_, index, &Entry::index);
    if (entry != entries_.end() && entry->uses > 0) --entry->uses;
}

bool CachingListIndexableAssetBundle::Contains(int32_t index) const {
    return std::ranges::find(entries_, index, &Entry::index) != entries_.end();
}

}  // namespace gh
