#pragma once

#include <functional>
#include <tuple>
#include <type_traits>
#include <utility>

#include "engine/controls/Handlers.h"

namespace gh {

// What a recycling list tells its listeners about a row. Each owner listens once, so one that is set up again need not
// remove itself first. A listener whose owner is a component ends with it.
template <class... Arguments>
class RowEvent {
public:
    // A member function of the owner, or a lambda.
    template <class Owner, class Function>
    void Add(Owner* owner, Function function) {
        Remove(owner);
        if constexpr (std::is_member_function_pointer_v<Function>) {
            listeners_.Add(owner, Spread(std::bind_front(function, owner)));
        } else {
            listeners_.Add(owner, Spread(std::move(function)));
        }
    }
    void Remove(auto* owner) { listeners_.RemoveAllOf(owner); }

    void Raise(const Component& list, Arguments... arguments) const { listeners_.Call(list, Packed(arguments...)); }

private:
    using Packed = std::tuple<Arguments...>;

    static auto Spread(auto function) {
        return [function = std::move(function)](const Packed& arguments) { std::apply(function, arguments); };
    }

    Handlers<const Packed&> listeners_;
};

}  // namespace gh
