#pragma once

#include <concepts>
#include <string_view>
#include <type_traits>

#include "engine/base/Math.h"
#include "engine/scene/Component.h"

namespace gh {

// The methods of a component that can be called by name:
//
//     void AniEvent::Methods(MethodList& method) {
//         method("OnCompleted", &AniEvent::OnCompleted);
//         method("SideIconEnable", [this] { Object().SetActive(true); });
//     }
//
// A method takes nothing, a number or a text; an argument that the call lacks is 0 or empty. The first entry of a name
// counts, so a class lists its own before those of its base.
class MethodList {
public:
    MethodList(Component& target, std::string_view wanted, const MethodArgument& argument)
        : target_(target), wanted_(wanted), argument_(argument) {}

    template <class Class, class Result, class... Parameter>
    void operator()(std::string_view name, Result (Class::*method)(Parameter...)) {
        static_assert(!std::same_as<Result, Routine>, "list a method that starts the routine");
        if (Claim(name)) (static_cast<Class&>(target_).*method)(As<std::remove_cvref_t<Parameter>>()...);
    }

    void operator()(std::string_view name, std::invocable auto&& action) {
        if (Claim(name)) action();
    }

    bool Found() const { return found_; }

private:
    bool Claim(std::string_view name) {
        if (found_ || name != wanted_) return false;
        return found_ = true;
    }

    template <class T>
    T As() const {
        using Given = std::conditional_t<std::is_arithmetic_v<T>, float, std::string_view>;
        const Given* given = std::get_if<Given>(&argument_);
        if (!given) return T{};
        if constexpr (std::integral<T>) {
            return static_cast<T>(TruncateToInt(*given));
        } else {
            return static_cast<T>(*given);
        }
    }

    Component& target_;
    std::string_view wanted_;
    const MethodArgument& argument_;
    bool found_ = false;
};

}  // namespace gh
