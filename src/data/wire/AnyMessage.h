#pragma once

#include <memory>
#include <string>
#include <type_traits>
#include <typeinfo>

#include "data/schema/MetaInfo.h"

namespace gh {

// The class's name as the code spells it.
std::string ClassName(const std::type_info& type);

template <class T>
concept StaticDataMessage = std::is_base_of_v<MetaInfo, T> || requires(T& message, int& f) { message.Fields(f); };

// Refers to a message of the static data whose class is known only at run time, or to none.
class MessageRef {
public:
    MessageRef() = default;
    template <StaticDataMessage T>
    MessageRef(const T& message)
        : address_(static_cast<const Base<T>*>(&message)),
          type_(&typeid(message)),
          isMetaInfo_(std::is_base_of_v<MetaInfo, T>) {}

    explicit operator bool() const { return address_ != nullptr; }
    const std::type_info& Type() const { return *type_; }

    // Throws InvalidCastError unless the message is of exactly this class, or is any MetaInfo when that is asked for.
    void Demand(const std::type_info& type) const;

    // For a message that is known to be a T.
    template <class T>
    const T& As() const {
        return static_cast<const T&>(*static_cast<const Base<T>*>(address_));
    }

private:
    template <class T>
    using Base = std::conditional_t<std::is_base_of_v<MetaInfo, T>, MetaInfo, T>;

    const void* address_ = nullptr;
    const std::type_info* type_ = &typeid(void);
    bool isMetaInfo_ = false;
};

// Owns such a message.
class AnyMessage {
public:
    AnyMessage() = default;
    template <class T>
    AnyMessage(std::unique_ptr<T> message) : AnyMessage(message.release()) {}

    template <class T>
    static AnyMessage New() {
        return AnyMessage(new T());
    }

    explicit operator bool() const { return owner_ != nullptr; }
    MessageRef Ref() const { return owner_ ? ref_ : MessageRef(); }

    // For a message that is known to be a T.
    template <class T>
    T& As() {
        return const_cast<T&>(ref_.As<T>());
    }

    // Hands the message out, or null when there is none. Throws InvalidCastError when it is no T.
    template <class T>
    std::unique_ptr<T> Take() {
        if (!owner_) return nullptr;
        ref_.Demand(typeid(T));
        owner_.release();
        return std::unique_ptr<T>(&As<T>());
    }

private:
    template <class T>
    explicit AnyMessage(T* message)
        : owner_(message, [](void* owned) { delete static_cast<T*>(owned); }),
          ref_(message ? MessageRef(*message) : MessageRef()) {}

    std::unique_ptr<void, void (*)(void*)> owner_{nullptr, nullptr};
    MessageRef ref_;
};

}  // namespace gh
