#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Ref.h"

namespace gh {

class Component;

// The delayed and repeating calls of a run. The engine's own; the game uses Component::Invoke and its relatives.
class Timers {
public:
    void Add(Component& target, std::string_view method, float delay, std::optional<float> period);
    // An empty method name stands for all methods of the component.
    void Cancel(const Component& target, std::string_view method);
    bool IsWaiting(const Component& target, std::string_view method) const;

    void CallDue();

private:
    struct Timer {
        Ref<Component> target;  // None once the timer is over.
        std::string method;
        double due = 0;
        std::optional<float> period;
        int64_t addedInFrame = 0;

        bool Matches(const Component& component, std::string_view name) const;
    };

    std::vector<Timer> timers_;
    std::string calling_;
};

}  // namespace gh
