#pragma once

#include <memory>
#include <vector>

#include "engine/base/PerRun.h"

namespace gh {

// A member of this type lists its owner among the run's stand-ins for as long as it lives, whichever ends first.
template <class StandIn>
class StandInList {
public:
    explicit StandInList(StandIn& owner) : entry_(std::make_shared<StandIn*>(&owner)) {
        auto& entries = PerRun<Entries>();
        std::erase_if(entries, [](const auto& entry) { return entry.expired(); });
        entries.insert(entries.begin(), entry_);
    }
    StandInList(const StandInList&) = delete;
    StandInList& operator=(const StandInList&) = delete;

    // The newest that fits, or null.
    template <class Predicate>
    static StandIn* Find(Predicate fits) {
        for (const auto& entry : PerRun<Entries>()) {
            if (const auto standIn = entry.lock(); standIn && fits(**standIn)) return *standIn;
        }
        return nullptr;
    }

private:
    struct Entries : std::vector<std::weak_ptr<StandIn*>> {};

    std::shared_ptr<StandIn*> entry_;
};

}  // namespace gh
