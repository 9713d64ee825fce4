#pragma once

#include <concepts>
#include <functional>
#include <utility>
#include <vector>

namespace gh {

// State that belongs to one run of the client. A test process holds many runs, one after another, and each must start
// from nothing; so every global is either a PerRun<T>() or listed in a ResetAtRunEnd.

// Ends the run: destroys all scene objects, so that their hooks run, and then forgets all state.
void EndRun();

// Runs the action when this run is about to end, while all of its state is still there.
void BeforeRunEnd(std::function<void()> action);

// Runs the action at the end of this run, the last registered first.
void AtRunEnd(std::function<void()> action);

// The run's one T, made at first use:  static UnitDB& Instance() { return PerRun<UnitDB>(); }
template <class T>
T& PerRun() {
    static T* instance = nullptr;
    if (!instance) [[unlikely]] {
        instance = new T();
        // As a plain function: a std::function made of a lambda would be compiled anew for each T.
        AtRunEnd(+[] { delete std::exchange(instance, nullptr); });
    }
    return *instance;
}

// Gives static fields their first values back at the end of every run. Stands in the .cpp file of their class:
//     const ResetAtRunEnd resetGameUI(GameUI::TopShopButtonLock, GameUI::displayType);
class ResetAtRunEnd {
public:
    struct Field {
        const void* place;
        std::function<void()> reset;
        std::function<bool()> isChanged;  // As far as its values can be compared.
    };

    template <class... T>
    explicit ResetAtRunEnd(T&... fields) {
        (Fields().push_back({&fields, [&fields, first = fields] { fields = first; },
                             [&fields, first = fields] { return Differs(fields, first); }}),
         ...);
    }

    static std::vector<Field>& Fields();  // All of them.

private:
    template <class T>
    static bool Differs(const T& now, const T& first) {
        if constexpr (requires { now.empty(); }) {
            return now.empty() != first.empty();
        } else if constexpr (std::equality_comparable<T>) {
            return !(now == first);
        } else {
            return false;
        }
    }
};

}  // namespace gh
