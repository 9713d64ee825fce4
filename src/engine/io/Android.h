#pragma once

#include <cstdint>
#include <initializer_list>
#include <memory>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>
#include <variant>
#include <vector>

namespace gh {

class AndroidObject;

using AndroidValue =
    std::variant<std::monostate, std::string, int32_t, int64_t, double, bool, std::vector<std::string>, AndroidObject>;

// An object or a class on the phone's Java side, known by the name that the phone gave it.
//     const int state = Android::Activity().Call<int32_t>("checkNetworkState");
class AndroidObject {
public:
    AndroidObject() = default;  // none
    explicit AndroidObject(std::string name) : name_(std::move(name)) {}

    explicit operator bool() const { return !name_.empty(); }
    const std::string& Name() const { return name_; }
    bool operator==(const AndroidObject&) const = default;

    // Calls a method; on a class a static one. When the phone answers nothing, the result is 0, false, empty or none.
    // Throws NullReferenceError on none, and InvalidCastError when the answer is of another kind.
    template <class Result = void, class... Arguments>
    Result Call(std::string_view method, const Arguments&... arguments) const;
    // Reads a field, which the phone sees as a call without arguments.
    template <class Result>
    Result Field(std::string_view field) const {
        return Call<Result>(field);
    }

private:
    AndroidValue Invoke(std::string_view method, std::initializer_list<AndroidValue> arguments) const;
    [[noreturn]] void ThrowWrongKind(std::string_view method) const;

    std::string name_;
};

struct AndroidCall {
    static constexpr std::string_view kActivity = "activity";   // the target for the current activity
    static constexpr std::string_view kConstructor = "<init>";  // the method that makes an object of a class

    std::string target;
    std::string method;
    std::vector<AndroidValue> arguments;

    // Throws when there is no such argument or it is of another kind.
    template <class T>
    const T& Argument(size_t index) const {
        return std::get<T>(arguments.at(index));
    }
    const std::string& Text(size_t index) const { return Argument<std::string>(index); }
};

// All that the client asks of the device. What takes time is answered later, through Android::SendMessage.
class Phone {
public:
    virtual ~Phone() = default;
    virtual AndroidValue Call(const AndroidCall& call) = 0;
};

namespace Android {

// The phone of this run. Without one, every call answers nothing.
void SetPhone(std::shared_ptr<Phone> phone);

AndroidObject Activity();
inline AndroidObject Class(std::string name) {
    return AndroidObject(std::move(name));
}

// A new object of the class. It goes by the name of the class unless the phone answers with another.
template <class... Arguments>
AndroidObject New(std::string className, const Arguments&... arguments) {
    const auto type = Class(std::move(className));
    const auto made = type.Call<AndroidObject>(AndroidCall::kConstructor, arguments...);
    return made ? made : type;
}

// The phone's way back: at the beginning of the next frame, the method of the named scene object gets the text.
// Messages keep their order; one for an object that is not there is logged and dropped. Main thread only.
void SendMessage(std::string objectName, std::string method, std::string text);

}  // namespace Android

template <class Result, class... Arguments>
Result AndroidObject::Call(std::string_view method, const Arguments&... arguments) const {
    [[maybe_unused]] const auto pack = []<class T>(const T& argument) -> AndroidValue {
        if constexpr (std::is_convertible_v<const T&, std::string_view>)
            return std::string(argument);
        else if constexpr (std::is_enum_v<T>)
            return static_cast<int32_t>(argument);
        else
            return argument;
    };
    [[maybe_unused]] AndroidValue answer = Invoke(method, {pack(arguments)...});
    if constexpr (!std::is_void_v<Result>) {
        if (std::holds_alternative<std::monostate>(answer)) return {};
        if constexpr (std::is_same_v<Result, int64_t>) {
            if (const auto* narrow = std::get_if<int32_t>(&answer)) return *narrow;
        }
        if (!std::holds_alternative<Result>(answer)) ThrowWrongKind(method);
        return std::get<Result>(std::move(answer));
    }
}

}  // namespace gh
