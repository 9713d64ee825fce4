#pragma once

#include <cstdint>
#include <functional>
#include <initializer_list>
#include <memory>
#include <span>
#include <type_traits>
#include <variant>
#include <vector>

#include "data/ViewObserver.h"
#include "data/schema/QFGoodsType.h"
#include "engine/base/Error.h"

namespace gh {

class QFElementSO;

// Base of the caches of server data. A cache is split into sub-caches, each empty, fresh or stale, and tells the
// screens that observe it of changes. A reply that has filled one says so:
//     cache.SetExist(ItemDB::SubDB::Base);
//     cache.NotifyViewObserver(ItemDB::SubDB::Base);
class AbstractDB {
public:
    // A value of a cache's own enumeration SubDB, or its number. One that names no sub-cache raises an ArgumentError.
    struct Index {
        Index(int number) : value(number) {}
        template <class SubDB>
            requires std::is_enum_v<SubDB>
        Index(SubDB subDB) : value(static_cast<int>(subDB)) {}

        int value;
    };

    // What a notice carries is up to its sub-cache.
    using NoticeValue = std::variant<bool, int32_t, QFGoodsType::Type, QFElementSO*, std::vector<int64_t>>;
    using NoticeValues = std::span<const NoticeValue>;
    using Notify = std::function<void(NoticeValues)>;

    struct SubDBItem {
        bool bExist = false;   // It holds data from the server.
        bool bUpdate = false;  // It must be fetched again.
        Notify notify{};
        float updateTimer = 0;            // Seconds since it was filled.
        float updateMaxTimer = 0;         // The seconds after which it is stale; 0 for never.
        bool bUpdateImmediately = false;  // Once stale, it is fetched without a screen asking.

        void Clear();
    };

    AbstractDB();
    AbstractDB(const AbstractDB&) = delete;
    AbstractDB& operator=(const AbstractDB&) = delete;
    virtual ~AbstractDB();

    // Empties every cache that there is, for another account. One that is made later must begin as after its Init.
    static void InitAll();

    // Drops the observers and empties every sub-cache. An override calls this first and then clears its own data.
    virtual void Init();
    // The same while the game goes on, as at the end of a league: the screens that are open go on observing.
    void Renew();

    // --- Observers

    virtual void ResisterViewObserver(ViewObserver& observer);  // Once, however often it is asked.
    virtual void RemoveViewObserver(ViewObserver& observer);
    virtual void NotifyViewObserver(Index index, std::initializer_list<NoticeValue> values = {});

    // --- Sub-caches

    void SetExist(Index index);  // Fresh from now on.
    void SetNeedUpdate(Index index);
    bool IsbExist(Index index) const;
    bool IsbNeedUpdate(Index index) const;  // Empty or stale.
    bool IsbNeedUpdateImmediately(Index index) const;

    void UpdateTimer();                            // One tick of the game loop has passed.
    void SetMaxTimer(Index index, float seconds);  // Ignores a period of 0 or less and an unknown sub-cache.

protected:
    void AddSubDB(SubDBItem item);  // In the order of the cache's SubDB.

    // Calls the hook of every observer, in the order of registration. One that is removed on the way is left out.
    template <class Hook, class... Arguments>
    void TellObservers(Hook hook, Arguments&&... arguments) {
        ForEachObserver([&](ViewObserver& observer) { std::invoke(hook, observer, arguments...); });
    }

    // The notice of a sub-cache that only calls one hook, always with these arguments.
    template <class Hook, class... Arguments>
    Notify NoticeOf(Hook hook, Arguments... arguments) {
        return [=, this](NoticeValues) { TellObservers(hook, arguments...); };
    }

    template <class T>
    static const T& ValueAt(NoticeValues values, size_t position) {
        const T* value = position < values.size() ? std::get_if<T>(&values[position]) : nullptr;
        if (!value) throw InvalidCastError("A cache's notice lacks one of its values");
        return *value;
    }

private:
    bool Has(Index index) const;
    size_t Checked(Index index) const;
    bool IsRegistered(const ViewObserver& observer) const;
    void ForEachObserver(const std::function<void(ViewObserver&)>& tell);

    std::vector<SubDBItem> subDBItemList;
    std::vector<std::weak_ptr<ViewObserver>> tViewObservers;
};

}  // namespace gh
