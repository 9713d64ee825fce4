#pragma once

#include <optional>
#include <type_traits>

namespace gh {

constexpr int kEntryKeyTag = 1;
constexpr int kEntryValueTag = 2;

// One pair of a RowMap, as a message of its own. A number is always there, and is written even when it is 0; a text
// key, a row, a list or an inner map is absent until the data supplies it.
template <class K, class V>
struct MapEntry {
    template <class T>
    static std::optional<T> Initial() {
        if constexpr (std::is_scalar_v<T>) return T{};
        return std::nullopt;
    }

    std::optional<K> key = Initial<K>();
    std::optional<V> value = Initial<V>();

    void Fields(auto& f) {
        f(kEntryKeyTag, "key", key);
        f(kEntryValueTag, "value", value);
    }
};

}  // namespace gh
