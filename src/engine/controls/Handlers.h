#pragma once

#include <array>
#include <concepts>
#include <cstddef>
#include <cstring>
#include <functional>
#include <memory>
#include <type_traits>
#include <utility>
#include <vector>

#include "engine/base/Log.h"
#include "engine/scene/Component.h"

namespace gh {

// Who a handler is: its owner and its member function, as far as it has them.
class HandlerIdentity {
public:
    HandlerIdentity() = default;

    template <class Owner, class Function>
    HandlerIdentity(Owner* owner, const Function& function) : owner_(AddressOf(owner)) {
        if constexpr (std::is_member_function_pointer_v<Function>) {
            static_assert(sizeof function == sizeof method_);
            std::memcpy(method_.data(), &function, sizeof function);
        }
        if constexpr (std::derived_from<Owner, Referable>) {
            life_ = owner;
            isMortal_ = true;
        }
    }

    // The same for an object whichever of its base classes it is seen as.
    template <class Owner>
    static const void* AddressOf(Owner* owner) {
        if constexpr (std::is_polymorphic_v<Owner>) {
            return dynamic_cast<const void*>(owner);
        } else {
            return owner;
        }
    }

    bool IsSameAs(const HandlerIdentity& other) const { return IsOwnedBy(other.owner_) && method_ == other.method_; }
    bool IsOwnedBy(const void* owner) const { return owner && owner_ == owner; }
    bool OwnerIsGone() const { return isMortal_ && !life_; }

private:
    const void* owner_ = nullptr;
    std::array<std::byte, sizeof(void (HandlerIdentity::*)())> method_{};
    Ref<const Referable> life_;
    bool isMortal_ = false;
};

// Something that a control calls. It may take the argument or nothing:
//     {this, &Shop::OnBuy}        a member function; can be removed by naming it again
//     {this, [this] { ... }}      a lambda with an owner
//     [&] { ... }                 a lambda alone
// When the owner is a component, the handler ends with it. Any other owner must outlive it or remove it.
template <class Argument>
class Handler {
public:
    Handler() = default;
    Handler(std::nullptr_t) {}

    template <class Function>
        requires(!std::same_as<Function, Handler> && (std::invocable<Function&, Argument> || std::invocable<Function&>))
    Handler(Function function) : call_(Bind(std::move(function))) {}

    template <class Owner, class Function>
    Handler(Owner* owner, Function function) : identity_(owner, function) {
        if constexpr (std::is_member_function_pointer_v<Function>) {
            call_ = Bind(std::bind_front(function, owner));
        } else {
            call_ = Bind(std::move(function));
        }
    }

    explicit operator bool() const { return call_ && !identity_.OwnerIsGone(); }
    void operator()(Argument argument) const {
        if (*this) call_(argument);
    }
    const HandlerIdentity& Identity() const { return identity_; }

private:
    template <class Function>
    static std::function<void(Argument)> Bind(Function function) {
        if constexpr (std::invocable<Function&, Argument>) {
            static_assert(!std::same_as<std::invoke_result_t<Function&, Argument>, Routine>, "start the routine");
            return function;
        } else {
            static_assert(!std::same_as<std::invoke_result_t<Function&>, Routine>, "start the routine");
            if constexpr (requires { function.target_type(); }) {
                if (!function) return nullptr;
            }
            return [function = std::move(function)](Argument) mutable { function(); };
        }
    }

    std::function<void(Argument)> call_;
    HandlerIdentity identity_;
};

// The handlers of one kind of event, which run in the order of adding. One that is added twice runs twice.
template <class Argument>
class Handlers {
public:
    using Filter = bool (*)(Argument);

    void Add(Handler<Argument> handler) { Append(std::move(handler), nullptr); }
    void Add(auto* owner, auto function) { Add({owner, std::move(function)}); }

    // In place of all others.
    void Set(Handler<Argument> handler) {
        Clear();
        Add(std::move(handler));
    }
    void Set(auto* owner, auto function) { Set({owner, std::move(function)}); }

    // For the events that pass the filter, in place of the handler that had this filter before.
    void SetFor(Filter filter, Handler<Argument> handler) {
        RemoveLast([&](const Entry& entry) { return entry.filter == filter; });
        Append(std::move(handler), filter);
    }

    // Takes its last registration, if there is one.
    void Remove(const Handler<Argument>& handler) {
        RemoveLast([&](const Entry& entry) { return entry.handler.Identity().IsSameAs(handler.Identity()); });
    }
    void Remove(auto* owner, auto function) { Remove({owner, std::move(function)}); }

    void RemoveAllOf(auto* owner) {
        const void* address = HandlerIdentity::AddressOf(owner);
        while (RemoveLast([&](const Entry& entry) { return entry.handler.Identity().IsOwnedBy(address); })) continue;
    }

    void Clear() { entries_ = nullptr; }
    bool IsEmpty() const { return !entries_ || entries_->empty(); }

    // Runs the handlers that there are now, until the sender is destroyed. An error ends only the one that raised it.
    void Call(const Component& sender, Argument argument) const {
        const auto entries = entries_;
        if (!entries) return;
        for (const Entry& entry : *entries) {
            if (sender.IsDestroyed()) return;
            if (entry.filter && !entry.filter(argument)) continue;
            try {
                entry.handler(argument);
            } catch (const std::exception& error) {
                Log::Exception(error, "a handler of " + sender.Object().Path());
            }
        }
    }

private:
    struct Entry {
        Handler<Argument> handler;
        Filter filter;
    };

    void Append(Handler<Argument> handler, Filter filter) {
        if (!handler) return;
        std::vector<Entry>& entries = Unshared();
        std::erase_if(entries, [](const Entry& entry) { return !entry.handler; });
        entries.push_back({std::move(handler), filter});
    }

    bool RemoveLast(const auto& matches) {
        for (size_t i = entries_ ? entries_->size() : 0; i-- > 0;) {
            if (!matches((*entries_)[i])) continue;
            std::vector<Entry>& entries = Unshared();
            entries.erase(entries.begin() + i);
            return true;
        }
        return false;
    }

    // A call that is under way keeps the list that it began with.
    std::vector<Entry>& Unshared() {
        if (!entries_) entries_ = std::make_shared<std::vector<Entry>>();
        if (entries_.use_count() > 1) entries_ = std::make_shared<std::vector<Entry>>(*entries_);
        return *entries_;
    }

    std::shared_ptr<std::vector<Entry>> entries_;
};

}  // namespace gh
