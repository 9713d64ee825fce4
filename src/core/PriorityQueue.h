#pragma once

#include <algorithm>
#include <cstdint>
#include <deque>
#include <functional>
#include <iterator>
#include <type_traits>
#include <utility>

#include "core/QFTuple.h"
#include "engine/base/Error.h"

namespace gh {

// Values in ascending order of priority, to be taken from either end. Values of equal priority stay in the order of
// their arrival. Whatever finds no value answers the default of T.
template <class K, class T>
class PriorityQueue {
public:
    using Condition = std::function<bool(const T&)>;

    // Refuses an empty pointer, so that an empty answer always means "nothing found".
    void Enqueue(K priority, T obj) {
        if constexpr (std::is_constructible_v<bool, T> && std::is_constructible_v<T, std::nullptr_t>) {
            if (!obj) throw ArgumentError("The value is cannot be null!");
        }
        const auto place = std::ranges::upper_bound(m_queue, priority, {}, &Entry::item1);
        m_queue.insert(place, Entry{std::move(priority), std::move(obj)});
    }

    T Peek() const { return Get(0); }
    T PeekAtRear() const { return Get(Count() - 1); }
    T Get(int32_t index) const {
        if (m_queue.empty()) return T{};
        if (index < 0 || index >= Count()) throw ArgumentError("The queue has no such position");
        return m_queue[index].item2;
    }

    T Dequeue() { return m_queue.empty() ? T{} : Take(m_queue.begin()); }
    T DequeueAtRear() { return m_queue.empty() ? T{} : Take(std::prev(m_queue.end())); }
    T DequeueAtMatchedCondition(const Condition& condition) {
        const auto found = std::ranges::find_if(m_queue, std::cref(condition), &Entry::item2);
        return found == m_queue.end() ? T{} : Take(found);
    }
    T DequeueAtRearAndMatchedCondition(const Condition& condition) {
        const auto found = std::ranges::find_if(m_queue.rbegin(), m_queue.rend(), std::cref(condition), &Entry::item2);
        return found == m_queue.rend() ? T{} : Take(std::prev(found.base()));
    }

    // The comparison gets the queued value first.
    bool Contains(const T& obj, const std::function<bool(const T&, const T&)>& compareDelegate) const {
        return std::ranges::any_of(m_queue, [&](const Entry& entry) { return compareDelegate(entry.item2, obj); });
    }

    int32_t Count() const { return static_cast<int32_t>(m_queue.size()); }
    void Clear() { m_queue.clear(); }

private:
    using Entry = Quillfen::QFTuple<K, T>;

    T Take(typename std::deque<Entry>::iterator entry) {
        T value = std::move(entry->item2);
        m_queue.erase(entry);
        return value;
    }

    std::deque<Entry> m_queue;
};

}  // namespace gh
