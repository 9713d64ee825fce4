#pragma once

#include <concepts>
#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <type_traits>
#include <typeinfo>
#include <vector>

#include "net/IProtocol.h"

namespace gh {

// What the transport knows of one request class. The registry of them finds the reader of a reply by the reply's "api".
struct RequestKind {
    using MakeData = void (*)(JSONObject& json);

    std::string name;
    std::unique_ptr<IProtocol> (*create)() = nullptr;
    bool needsArguments = false;
    // MakePacket with every argument zero or empty; none when its parameters have no such values.
    MakeData makeBlank = nullptr;
    std::span<const std::string_view> needs;  // IProtocol::kNeeds.

    void CheckReply(JSONRef data) const;  // Raises a FormatError that names what it lacks.

    template <std::derived_from<IProtocol> T>
    static const RequestKind& Of();
    static const RequestKind& Named(std::string_view name);  // Raises an ArgumentError for an unknown name.
    static std::vector<const RequestKind*> All();

private:
    static const RequestKind& Register(const std::type_info& type, RequestKind kind);
};

// The "api" of a request class.
template <std::derived_from<IProtocol> T>
const std::string& RequestName() {
    return RequestKind::Of<T>().name;
}

// Enters a request that no code asks for by its class. Stands in the class's .cpp file:
//     const RegisteredRequest<QFTest> registered;
template <class T>
struct RegisteredRequest {
    RegisteredRequest() { RequestKind::Of<T>(); }
};

namespace detail {

// Instantiated wherever a request is named, so that the registry is complete before the first one is sent.
template <class T>
inline const RegisteredRequest<T> registeredAtStart;

template <class T>
concept HasBlankValue =
    std::default_initializable<T> && !std::is_pointer_v<T> && !requires { typename T::element_type; };

template <class T, class... Parameters>
    requires(HasBlankValue<std::remove_cvref_t<Parameters>> && ...)
void MakeBlank(JSONObject& json, void (*make)(JSONObject&, Parameters...)) {
    [&](auto... blanks) { make(json, std::forward<Parameters>(blanks)...); }(std::remove_cvref_t<Parameters>{}...);
}

template <class T>
RequestKind::MakeData BlankMaker() {
    if constexpr (RequestOf<T>)
        return [](JSONObject& json) { T::MakePacket(json); };
    else if constexpr (requires(JSONObject& json) { MakeBlank<T>(json, &T::MakePacket); })
        return [](JSONObject& json) { MakeBlank<T>(json, &T::MakePacket); };
    else
        return nullptr;
}

}  // namespace detail

template <std::derived_from<IProtocol> T>
const RequestKind& RequestKind::Of() {
    static_cast<void>(&detail::registeredAtStart<T>);
    static const RequestKind& kind = Register(typeid(T), {.create = [] { return std::unique_ptr<IProtocol>(new T()); },
                                                          .needsArguments = !RequestOf<T>,
                                                          .makeBlank = detail::BlankMaker<T>(),
                                                          .needs = T::kNeeds});
    return kind;
}

}  // namespace gh
