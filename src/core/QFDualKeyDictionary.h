#pragma once

#include <compare>
#include <cstdint>
#include <map>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>
#include <vector>

#include "core/QFDictionary.h"
#include "core/TableCells.h"
#include "engine/text/Parse.h"

namespace gh {

// A map by two keys, such as server id and user id, in the order in which the key pairs were first stored.
// It stores neither the default of V nor anything under a pair of two default keys.
template <class A, class B, class V>
class QFDualKeyDictionary {
public:
    struct QFDualKey {
        A key1{};
        B key2{};

        int32_t GetHashCode() const {
            if (*this == QFDualKey{}) return 0;
            return static_cast<int32_t>(int64_t{KeyHashCode(key1)} * KeyHashCode(key2));
        }
        auto operator<=>(const QFDualKey&) const = default;
    };

    // From a table resource (TableCells.h): rows give the first keys, columns the second, and the first cell of a key
    // pair wins. A cell that does not convert raises FormatError.
    static QFDualKeyDictionary LoadTableFromCSV(std::string_view path, char split) {
        QFDualKeyDictionary table;
        for (const TableCell& cell : LoadTableCells(path, split)) {
            const A key1 = Convert<A>(cell.row);
            const B key2 = Convert<B>(cell.column);
            if (!table.ContainsKey(key1, key2)) table.Set(key1, key2, Convert<V>(cell.text));
        }
        return table;
    }

    int32_t Count() const { return m_dictionary.Count(); }
    void Clear() { m_dictionary.Clear(); }

    // By both keys. A missing pair answers the default of V; Add leaves a present value, Set replaces it.
    const V& Get(const A& key1, const B& key2) const { return m_dictionary[{key1, key2}]; }
    bool ContainsKey(const A& key1, const B& key2) const { return m_dictionary.ContainsKey({key1, key2}); }
    void Set(const A& key1, const B& key2, V val) {
        const QFDualKey key{key1, key2};
        if (key != QFDualKey{} && val != V{}) m_dictionary.Add(key, std::move(val));
    }
    void Add(const A& key1, const B& key2, V val) {
        if (!ContainsKey(key1, key2)) Set(key1, key2, std::move(val));
    }
    V Remove(const A& key1, const B& key2) {
        V removed = Get(key1, key2);
        m_dictionary.Remove({key1, key2});
        return removed;
    }

    // By one key: the entries that share it, by their other key. The side is named, because a number of the wrong
    // width would silently choose the other one.
    std::map<B, V> GetByA(const A& key) const { return Select(&QFDualKey::key1, key, &QFDualKey::key2); }
    std::map<A, V> GetByB(const B& key) const { return Select(&QFDualKey::key2, key, &QFDualKey::key1); }
    bool ContainsKeyA(const A& key) const { return !GetByA(key).empty(); }
    bool ContainsKeyB(const B& key) const { return !GetByB(key).empty(); }
    std::map<B, V> RemoveByA(A key) {
        auto removed = GetByA(key);
        for (const auto& entry : removed) m_dictionary.Remove({key, entry.first});
        return removed;
    }
    std::map<A, V> RemoveByB(B key) {
        auto removed = GetByB(key);
        for (const auto& entry : removed) m_dictionary.Remove({entry.first, key});
        return removed;
    }

    bool ContainsValue(const V& val) const { return m_dictionary.ContainsValue(val); }

    // Copies, one element for each entry.
    std::vector<V> Values() const { return m_dictionary.Values(); }
    std::vector<QFDualKey> AllKeys() const { return m_dictionary.Keys(); }
    std::vector<A> AKeys() const { return Collect(&QFDualKey::key1); }
    std::vector<B> BKeys() const { return Collect(&QFDualKey::key2); }

    auto begin() const { return m_dictionary.begin(); }
    auto end() const { return m_dictionary.end(); }

private:
    template <class T>
    static T Convert(const std::string& text) {
        if constexpr (std::is_arithmetic_v<T>) {
            return ParseNumber<T>(text);
        } else {
            return text;
        }
    }

    template <class Given, class Other>
    std::map<Other, V> Select(Given QFDualKey::* given, const Given& wanted, Other QFDualKey::* other) const {
        std::map<Other, V> found;
        for (const auto& [key, value] : m_dictionary) {
            if (key.*given == wanted) found.emplace(key.*other, value);
        }
        return found;
    }

    template <class T>
    std::vector<T> Collect(T QFDualKey::* side) const {
        std::vector<T> all;
        for (const auto& entry : m_dictionary) all.push_back(entry.Key.*side);
        return all;
    }

    QFDictionary<QFDualKey, V> m_dictionary;
};

}  // namespace gh
