/*
 * Keeps up to N values in an array inside the object, with a count that marks how many places are
 * in use. Adding fills the place at the count, and removal moves the kept values forward and
 * lowers the count.
 */
#pragma once

#include <algorithm>
#include <array>
#include <cstddef>

#include "engine/base/Error.h"

namespace gh {

// A list of at most N values that never allocates. Its places stay valid memory whatever is added or removed.
template <class T, size_t N>
class FixedList {
public:
    using value_type = T;

    size_t size() const { return size_; }
    bool empty() const { return size_ == 0; }
    T* begin() { return items_.data(); }
    T* end() { return begin() + size_; }
    const T* begin() const { return items_.data(); }
    const T* end() const { return begin() + size_; }
    T& operator[](size_t index) { return items_[index]; }
    const T& operator[](size_t index) const { return items_[index]; }
    bool contains(const T& value) const { return std::find(begin(), end(), value) != end(); }

    T& push_back(const T& value) {
        // The check comes before the write, so a full list is unchanged when the error is raised.
        if (size_ == N) throw InvalidOperationError("A list of fixed size is full");
        return items_[size_++] = value;
    }
    void push_unique(const T& value) {
        if (!contains(value)) push_back(value);
    }
    // The kept values close up in their order: removing 2 from 1, 2, 3 leaves 1, 3 and a count of
    // 2. Pointers to later places then see other values.
    void erase_if(auto&& matches) { size_ = static_cast<size_t>(std::remove_if(begin(), end(), matches) - begin()); }
    void clear() { size_ = 0; }

private:
    // All N values exist from the start, so T needs a default constructor.
    std::array<T, N> items_{};
    size_t size_ = 0;
};

}  // namespace gh
