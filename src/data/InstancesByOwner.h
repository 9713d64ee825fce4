#pragma once

#include <cstdint>
#include <memory>

#include "core/QFDictionary.h"

namespace gh {

// Owned things of one kind by their instance ids, in the order of their arrival.
template <class T>
using InstanceDic = QFDictionary<int64_t, std::shared_ptr<T>>;

// Where a look-up takes an owner, this one stands for all of them.
inline constexpr int64_t kAnyOwner = 0;

// The things of one kind of all known players. User ids are positive.
template <class T>
class InstancesByOwner {
public:
    using ByOwner = QFDictionary<int64_t, InstanceDic<T>>;

    // Made on first use, and valid until Clear. None for an id that is no user's.
    InstanceDic<T>* Of(int64_t owner) { return owner > 0 ? &Ensure(owner) : nullptr; }
    const ByOwner& All() const { return byOwner_; }

    // For any owner, that of the first who has one.
    std::shared_ptr<T> Find(int64_t id, int64_t owner) const {
        if (owner > 0) return byOwner_[owner][id];
        for (const auto& things : byOwner_) {
            if (const auto& thing = things.Value[id]) return thing;
        }
        return nullptr;
    }

    // Gives the thing to the owner, in the place of one with its id. Answers whether the id is new to that owner.
    bool Put(const std::shared_ptr<T>& thing, int64_t owner) {
        InstanceDic<T>& things = Ensure(owner);
        const bool isNew = !things.ContainsKey(thing->id);
        thing->user_id = owner;
        things.Add(thing->id, thing);
        return isNew;
    }

    bool Remove(int64_t id, int64_t owner) {
        InstanceDic<T>* things = byOwner_.Find(owner);
        return things && things->Remove(id);
    }
    void Clear() { byOwner_.Clear(); }

private:
    InstanceDic<T>& Ensure(int64_t owner) {
        InstanceDic<T>* things = byOwner_.Find(owner);
        return things ? *things : byOwner_.Add(owner, {});
    }

    ByOwner byOwner_;
};

}  // namespace gh
