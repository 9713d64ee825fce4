#pragma once

#include <concepts>
#include <cstddef>
#include <utility>

namespace gh {

namespace detail {

// Outlives the thing that it marks for as long as references to that thing exist.
struct LifeMark {
    int users = 1;
    bool alive = true;
};

void Release(LifeMark* mark);
[[noreturn]] void ThrowExpiredReference();

}  // namespace detail

// Base of whatever a Ref can point at.
class Referable {
public:
    Referable(const Referable&) = delete;
    Referable& operator=(const Referable&) = delete;

protected:
    Referable() = default;
    ~Referable() { ExpireReferences(); }

    // From now on every Ref to this thing is none, also one that is made later.
    void ExpireReferences();

private:
    template <class>
    friend class Ref;

    detail::LifeMark* ShareMark() const;

    mutable detail::LifeMark* mark_ = nullptr;
    bool expired_ = false;
};

// A kept reference to a scene object or a component that becomes none when that is destroyed. It converts to a plain
// pointer, which is good until the end of the frame. Going through a Ref that is none raises a NullReferenceError.
// T need only be declared where a Ref<T> is kept.
template <class T>
class Ref {
public:
    Ref() = default;
    Ref(std::nullptr_t) {}
    Ref(T* target) : target_(target), mark_(target ? static_cast<const Referable*>(target)->ShareMark() : nullptr) {}
    Ref(T& target) : Ref(&target) {}
    Ref(const Ref& other) : target_(other.target_), mark_(other.mark_) {
        if (mark_) ++mark_->users;
    }
    Ref(Ref&& other) noexcept : target_(other.target_), mark_(std::exchange(other.mark_, nullptr)) {}
    template <class U>
        requires(!std::same_as<U, T> && std::convertible_to<U*, T*>)
    Ref(const Ref<U>& other) : Ref(other.get()) {}
    ~Ref() {
        if (mark_) detail::Release(mark_);
    }

    Ref& operator=(Ref other) noexcept {
        std::swap(target_, other.target_);
        std::swap(mark_, other.mark_);
        return *this;
    }

    T* get() const { return mark_ && mark_->alive ? target_ : nullptr; }
    operator T*() const { return get(); }
    T& operator*() const { return *operator->(); }
    T* operator->() const {
        if (!get()) detail::ThrowExpiredReference();
        return target_;
    }

private:
    T* target_ = nullptr;
    detail::LifeMark* mark_ = nullptr;
};

}  // namespace gh
