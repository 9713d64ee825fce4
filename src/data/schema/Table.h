#pragma once

#include <memory>

#include "data/schema/MetaInfo.h"
#include "engine/base/Error.h"

namespace gh {

// The root's hold on one table, which may be absent. T need only be complete where the table is used, so the root does
// not bring every row header with it.
//     rsc.unit->dic.Find(id)                        for a table that the game cannot do without
//     if (auto* events = rsc.time_event.Get()) ...  for an optional one
template <class T>
class Table {
public:
    explicit operator bool() const { return table_ != nullptr; }
    T* Get() const { return static_cast<T*>(table_.get()); }

    // These throw NullReferenceError when the table is absent.
    T* operator->() const { return &**this; }
    T& operator*() const {
        if (!table_) throw NullReferenceError("The static data lacks a table");
        return *Get();
    }

    // The table, made empty if it was absent.
    T& Ensure() {
        if (!table_) table_.reset(new T());
        return *Get();
    }

    void Reset() { table_.reset(); }

    // For the reader, which puts nothing but a T here.
    std::unique_ptr<MetaInfo>& Slot() { return table_; }

private:
    std::unique_ptr<MetaInfo> table_;
};

}  // namespace gh
