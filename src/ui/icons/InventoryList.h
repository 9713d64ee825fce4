#pragma once

#include <algorithm>
#include <memory>
#include <utility>
#include <vector>

namespace gh {

// Things in their order, and the number of slots that they stand in. A screen shares it with the list that shows it.
template <class Thing>
class InventoryList {
public:
    using Things = std::vector<std::shared_ptr<Thing>>;

    Things things;

    static std::shared_ptr<InventoryList> Of(Things things = {}, int capacity = 0) {
        auto list = std::make_shared<InventoryList>();
        list->things = std::move(things);
        list->SetCapacity(capacity);
        return list;
    }

    int Count() const { return static_cast<int>(things.size()); }
    int Capacity() const { return std::max(Count(), capacity_); }
    // Each slot gets an icon, and the server tells the number.
    void SetCapacity(int capacity) { capacity_ = std::min(capacity, kMostSlots); }
    void TrimExcess() { capacity_ = 0; }

    // Their slots stay, empty.
    void RemoveAll(const auto& matches) {
        capacity_ = Capacity();
        std::erase_if(things, [&](const auto& thing) { return matches(*thing); });
    }

private:
    static constexpr int kMostSlots = 10'000;  // Far more than anybody can buy.

    int capacity_ = 0;
};

}  // namespace gh
