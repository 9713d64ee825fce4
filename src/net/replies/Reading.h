#pragma once

#include <cstdint>
#include <memory>
#include <ranges>
#include <string_view>

#include "core/UtilTime.h"
#include "engine/text/JSONObject.h"

namespace gh::CommonPacket {

// The habits that all readers of replies share.

// A list, for the filters of <ranges>.
inline auto AllElements(JSONRef list) {
    return std::ranges::subrange(list.begin(), list.end());
}

// The elements that are not null.
inline auto Elements(JSONRef list) {
    return AllElements(list) | std::views::filter([](JSONRef element) { return !element.IsNull(); });
}

// The elements that have this key, which must outlive the walk.
inline auto ElementsWith(std::string_view key, JSONRef list) {
    return AllElements(list) | std::views::filter([key](JSONRef element) { return !element[key].IsNull(); });
}

inline auto ElementsBeforeNull(JSONRef list) {
    return AllElements(list) | std::views::take_while([](JSONRef element) { return !element.IsNull(); });
}

// The positive numbers of a list.
inline auto Ids(JSONRef list) {
    return AllElements(list) | std::views::transform(&JSONRef::Int64) |
           std::views::filter([](int64_t id) { return id > 0; });
}

// A flag is set by 1 alone.
inline bool Flag(JSONRef number) {
    return number.Int64() == 1;
}

// Seconds since 1970; -1 for a text that is no date.
inline int64_t TimeStamp(JSONRef text) {
    return Util::StringToTimeStamp(text.Str());
}

inline int64_t TimeStampOr(JSONRef text, int64_t absent) {
    return text.IsNull() ? absent : TimeStamp(text);
}

// The object that the caller has given, or else a new one in its place.
template <class T>
T& GivenOrNew(std::shared_ptr<T>& object) {
    if (!object) object = std::make_shared<T>();
    return *object;
}

// A new object from the reader of one record.
template <class T, class... Parameters, class... Arguments>
std::shared_ptr<T> ReadNew(void (*read)(JSONRef, std::shared_ptr<T>&, Parameters...), JSONRef json,
                           const Arguments&... arguments) {
    std::shared_ptr<T> object;
    read(json, object, arguments...);
    return object;
}

}  // namespace gh::CommonPacket
