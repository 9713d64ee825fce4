#pragma once

#include <functional>
#include <type_traits>

#include "engine/base/PerRun.h"

namespace gh {

// Forgets what belongs to the account when its session ends, so that the next account meets nothing of it. It stands in
// the .cpp file of the state, and names steps and static fields; a field gets its first value back, also at the end of
// the run:
//     const AtLogout registered([] { Game::cardMakeDB().Clear(); }, QFSocial::isHome);
//
// By then the popups are closed; the static data and who the player is are still there. No step may count on another
// one's having run. Caches that derive from AbstractDB need none of this: every login and logout calls their Init.
class AtLogout {
public:
    template <class... T>
    explicit AtLogout(T&&... states) {
        (Register(states), ...);
    }

    static void ForgetAll();  // A step that fails does not keep the others from running.

private:
    template <class T>
    static void Register(T& state) {
        if constexpr (std::is_invocable_v<T&>) {
            Add(state);
        } else {
            Add([&state, first = state] { state = first; });
            ResetAtRunEnd{state};
        }
    }
    static void Add(std::function<void()> step);
};

}  // namespace gh
