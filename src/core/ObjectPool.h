#pragma once

#include <algorithm>
#include <cstdint>
#include <functional>
#include <memory>
#include <utility>
#include <vector>

// Pools for code that makes many short-lived objects, the battle above all. No pool makes objects in advance or has a
// limit. ResetAction runs on an object that is handed out again, OnetimeInitAction on one that has just been made.
namespace gh::MemoryManagement {

template <class T>
using PoolAction = std::function<void(T&)>;

// Objects are taken and given back one by one; the last one stored is the next one handed out.
template <class T>
class ObjectPool {
public:
    explicit ObjectPool(int32_t initialBufferSize, PoolAction<T> ResetAction = {}, PoolAction<T> OnetimeInitAction = {})
        : m_resetAction(std::move(ResetAction)), m_onetimeInitAction(std::move(OnetimeInitAction)) {
        m_objectStack.reserve(std::max(initialBufferSize, 0));
    }

    std::unique_ptr<T> New() {
        if (m_objectStack.empty()) {
            auto made = std::make_unique<T>();
            if (m_onetimeInitAction) m_onetimeInitAction(*made);
            return made;
        }
        auto reused = std::move(m_objectStack.back());
        m_objectStack.pop_back();
        if (m_resetAction) m_resetAction(*reused);
        return reused;
    }

    void Store(std::unique_ptr<T> obj) {
        if (obj) m_objectStack.push_back(std::move(obj));
    }

    // The number of idle objects.
    int32_t Count() const { return static_cast<int32_t>(m_objectStack.size()); }

private:
    std::vector<std::unique_ptr<T>> m_objectStack;
    PoolAction<T> m_resetAction;
    PoolAction<T> m_onetimeInitAction;
};

template <class T>
concept IInitable = requires(T& object) { object.Init(); };

template <class T>
concept IResetable = requires(T& object) { object.Reset(); };

// An ObjectPool whose objects prepare themselves: their own Init or Reset runs before the callback.
template <class T>
    requires IInitable<T> && IResetable<T>
class ObjectPoolWithReset : private ObjectPool<T> {
public:
    explicit ObjectPoolWithReset(int32_t initialBufferSize, PoolAction<T> ResetAction = {},
                                 PoolAction<T> OnetimeInitAction = {})
        : ObjectPool<T>(initialBufferSize, InTurn(&T::Reset, std::move(ResetAction)),
                        InTurn(&T::Init, std::move(OnetimeInitAction))) {}

    using ObjectPool<T>::New;
    using ObjectPool<T>::Store;

private:
    static PoolAction<T> InTurn(auto ownStep, PoolAction<T> callback) {
        return [ownStep, callback = std::move(callback)](T& object) {
            (object.*ownStep)();
            if (callback) callback(object);
        };
    }
};

// Lends its objects in the order in which it made them and takes all back at once. They stay the pool's own, at their
// addresses, for as long as it lives.
template <class T>
class ObjectPoolWithCollectiveReset {
public:
    explicit ObjectPoolWithCollectiveReset(int32_t initialBufferSize, PoolAction<T> ResetAction = {},
                                           PoolAction<T> OnetimeInitAction = {})
        : m_resetAction(std::move(ResetAction)), m_onetimeInitAction(std::move(OnetimeInitAction)) {
        m_objectList.reserve(std::max(initialBufferSize, 0));
    }

    T& New() {
        const bool reused = m_nextAvailableIndex < m_objectList.size();
        if (!reused) m_objectList.push_back(std::make_unique<T>());
        T& object = *m_objectList[m_nextAvailableIndex++];
        if (const auto& action = reused ? m_resetAction : m_onetimeInitAction) action(object);
        return object;
    }

    void ResetAll() { m_nextAvailableIndex = 0; }

private:
    std::vector<std::unique_ptr<T>> m_objectList;
    size_t m_nextAvailableIndex = 0;
    PoolAction<T> m_resetAction;
    PoolAction<T> m_onetimeInitAction;
};

}  // namespace gh::MemoryManagement
