#pragma once

#include <cstddef>
#include <cstdint>
#include <functional>
#include <type_traits>
#include <utility>

namespace gh {

// A key's own hash code: a number of up to 32 bits is its own, a longer one has its halves folded together.
template <class K>
int32_t KeyHashCode(const K& key) {
    if constexpr (std::is_enum_v<K>) {
        return KeyHashCode(static_cast<std::underlying_type_t<K>>(key));
    } else if constexpr (std::is_integral_v<K> && sizeof(K) <= sizeof(int32_t)) {
        return static_cast<int32_t>(key);
    } else if constexpr (std::is_integral_v<K>) {
        return static_cast<int32_t>(key) ^ static_cast<int32_t>(key >> 32);
    } else if constexpr (requires { key.GetHashCode(); }) {
        return key.GetHashCode();
    } else {
        return KeyHashCode(std::hash<K>{}(key));
    }
}

// One entry of a QFDictionary: a fixed key with its hash code, and a value that can be replaced.
// Unpacks like a standard pair:  for (auto& [id, hero] : heroes)
template <class K, class V>
class QFKeyValuePair {
public:
    QFKeyValuePair(K k, V v) : Key(std::move(k)), Value(std::move(v)), m_keyHashCode(KeyHashCode(Key)) {}

    const K Key;
    V Value;

    int32_t GetKeyHashCode() const { return m_keyHashCode; }

    // Negative, zero or positive, by the keys alone.
    int CompareTo(const QFKeyValuePair& obj) const { return Key < obj.Key ? -1 : obj.Key < Key; }

    template <size_t I>
    auto& get() {
        return std::get<I>(std::pair<const K&, V&>(Key, Value));
    }
    template <size_t I>
    const auto& get() const {
        return std::get<I>(std::pair<const K&, const V&>(Key, Value));
    }

private:
    int32_t m_keyHashCode;
};

}  // namespace gh

template <class K, class V>
struct std::tuple_size<gh::QFKeyValuePair<K, V>> : std::integral_constant<size_t, 2> {};

template <size_t I, class K, class V>
struct std::tuple_element<I, gh::QFKeyValuePair<K, V>> : std::tuple_element<I, std::pair<const K, V>> {};
