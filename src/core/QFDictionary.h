#pragma once

#include <algorithm>
#include <cstdint>
#include <functional>
#include <initializer_list>
#include <iterator>
#include <list>
#include <memory>
#include <string>
#include <string_view>
#include <type_traits>
#include <unordered_map>
#include <utility>
#include <vector>

#include "core/QFKeyValuePair.h"

namespace gh {

// A map that keeps its pairs in the order in which their keys were first added and never fails on a missing key.
// Finding a key takes constant time, removing one linear time. A pair stays at its address until it is removed.
template <class K, class V>
class QFDictionary {
    template <class Entry>
    class Iterator;

public:
    using Pair = QFKeyValuePair<K, V>;
    using KeyArg = std::conditional_t<std::is_same_v<K, std::string>, std::string_view, const K&>;
    // Asked only about keys whose own hash codes are equal, with the searched key first.
    using KeyComparer = std::function<bool(KeyArg, KeyArg)>;
    // Negative puts the first pair first.
    using Comparison = std::function<int(const Pair&, const Pair&)>;

    QFDictionary() = default;
    explicit QFDictionary(KeyComparer comparer) : hcp(std::move(comparer)) {}
    QFDictionary(std::initializer_list<std::pair<K, V>> pairs) {
        for (const auto& [key, value] : pairs) Add(key, value);
    }
    QFDictionary(const QFDictionary& other) : hcp(other.hcp) {
        for (const Pair& pair : other) Append(pair.Key, pair.Value);
    }
    QFDictionary(QFDictionary&&) = default;
    QFDictionary& operator=(const QFDictionary& other) { return *this = QFDictionary(other); }
    QFDictionary& operator=(QFDictionary&&) = default;

    int32_t Count() const { return static_cast<int32_t>(m_dic.size()); }
    bool ContainsKey(KeyArg key) const { return Match(key) != nullptr; }
    bool ContainsValue(const V& val) const {
        return std::ranges::any_of(m_dic, [&](const auto& pair) { return pair->Value == val; });
    }

    // The key's value, or the default of V.
    const V& Item(KeyArg key) const {
        const V* value = Find(key);
        return value ? *value : Default();
    }
    const V& operator[](KeyArg key) const { return Item(key); }
    // The value of the first pair, or the default of V.
    const V& First() const { return m_dic.empty() ? Default() : m_dic.front()->Value; }
    bool TryGetValue(KeyArg key, V& val) const {
        const V* value = Find(key);
        val = value ? *value : Default();
        return value != nullptr;
    }
    // The stored value itself, or none.
    V* Find(KeyArg key) { return ValueOf(Match(key)); }
    const V* Find(KeyArg key) const { return ValueOf(Match(key)); }

    // Appends a pair. A key that is already there keeps its place and gets the new value.
    V& Add(KeyArg key, V val) {
        if (V* value = Find(key)) return *value = std::move(val);
        return Append(K(key), std::move(val));
    }
    // Replaces the value of a key that is there, and ignores any other.
    void SetItem(KeyArg key, V value) {
        if (V* stored = Find(key)) *stored = std::move(value);
    }
    bool Remove(KeyArg key);
    void Clear() {
        index_.clear();
        m_dic.clear();
    }

    // Copies, in order. The pairs are the dictionary's own: they show later values and outlive their removal.
    std::vector<K> Keys() const { return Collect(&Pair::Key); }
    std::vector<V> Values() const { return Collect(&Pair::Value); }
    std::vector<std::shared_ptr<const Pair>> Pairs() const { return {m_dic.begin(), m_dic.end()}; }

    // Walks go by position: a pair added on the way is visited, and the one behind a removed pair is skipped.
    void ForEach(const std::function<void(const Pair&)>& action) const;
    Iterator<Pair> begin() { return Iterator<Pair>(m_dic); }
    Iterator<const Pair> begin() const { return Iterator<const Pair>(m_dic); }
    std::default_sentinel_t end() const { return {}; }

    // Pairs that compare equal keep their order, and pairs added later go to the end.
    void Sort() { Sort(&Pair::CompareTo); }
    void Sort(const Comparison& comparison);

    void Print() const {}  // A hook for debugging; it has no effect.

private:
    using List = std::vector<std::shared_ptr<Pair>>;

    static const V& Default() {
        static const V value{};
        return value;
    }
    static V* ValueOf(Pair* pair) { return pair ? &pair->Value : nullptr; }
    Pair* Match(KeyArg key) const;
    V& Append(K key, V value);
    template <class T>
    std::vector<std::remove_const_t<T>> Collect(T Pair::* member) const;

    List m_dic;
    std::unordered_multimap<int32_t, Pair*> index_;  // By the keys' hash codes.
    KeyComparer hcp;                                 // None: the keys' own equality.
};

template <class K, class V>
template <class Entry>
class QFDictionary<K, V>::Iterator {
public:
    using value_type = Pair;
    using difference_type = std::ptrdiff_t;

    Iterator() = default;
    explicit Iterator(const List& list) : list_(&list) {}

    Entry& operator*() const { return *(*list_)[position_]; }
    Entry* operator->() const { return &**this; }
    Iterator& operator++() {
        ++position_;
        return *this;
    }
    Iterator operator++(int) { return std::exchange(*this, std::ranges::next(*this)); }
    bool operator==(const Iterator&) const = default;
    bool operator==(std::default_sentinel_t) const { return position_ >= list_->size(); }

private:
    const List* list_ = nullptr;
    size_t position_ = 0;
};

template <class K, class V>
bool QFDictionary<K, V>::Remove(KeyArg key) {
    Pair* pair = Match(key);
    if (!pair) return false;
    auto [first, last] = index_.equal_range(pair->GetKeyHashCode());
    index_.erase(std::find_if(first, last, [pair](const auto& entry) { return entry.second == pair; }));
    const auto place = std::ranges::find_if(m_dic, [pair](const auto& held) { return held.get() == pair; });
    // The value dies only once the list is whole again, since its destructor may use this dictionary.
    const std::shared_ptr<Pair> removed = std::move(*place);
    m_dic.erase(place);
    return true;
}

template <class K, class V>
void QFDictionary<K, V>::ForEach(const std::function<void(const Pair&)>& action) const {
    if (!action) return;
    for (size_t i = 0; i < m_dic.size(); ++i) {
        const std::shared_ptr<Pair> pair = m_dic[i];  // The action may remove the pair that it is given.
        action(*pair);
    }
}

template <class K, class V>
void QFDictionary<K, V>::Sort(const Comparison& comparison) {
    if (!comparison) return;
    // A copy, because a comparison that fails half-way must not lose pairs.
    std::list<std::shared_ptr<Pair>> sorted(m_dic.begin(), m_dic.end());
    sorted.sort([&](const auto& a, const auto& b) { return comparison(*a, *b) < 0; });
    m_dic.assign(sorted.begin(), sorted.end());
}

template <class K, class V>
auto QFDictionary<K, V>::Match(KeyArg key) const -> Pair* {
    for (auto [entry, last] = index_.equal_range(KeyHashCode(key)); entry != last; ++entry) {
        Pair* pair = entry->second;
        if (hcp ? hcp(key, pair->Key) : key == pair->Key) return pair;
    }
    return nullptr;
}

template <class K, class V>
V& QFDictionary<K, V>::Append(K key, V value) {
    Pair& pair = *m_dic.emplace_back(std::make_shared<Pair>(std::move(key), std::move(value)));
    index_.emplace(pair.GetKeyHashCode(), &pair);
    return pair.Value;
}

template <class K, class V>
template <class T>
std::vector<std::remove_const_t<T>> QFDictionary<K, V>::Collect(T Pair::* member) const {
    std::vector<std::remove_const_t<T>> all;
    all.reserve(m_dic.size());
    for (const Pair& pair : *this) all.push_back(pair.*member);
    return all;
}

}  // namespace gh
