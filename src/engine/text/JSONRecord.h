#pragma once

#include <concepts>
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>

#include "engine/text/JSONObject.h"

// Records to JSON and back, from one list of fields:
//     struct HeroNotice : CommonChat {
//         int64_t unit_id = 0;
//         std::vector<Gear> gear;
//         template <class F> void Fields(F&& f) { CommonChat::Fields(f); f("unit_id", unit_id); f("gear", gear); }
//     };
// A field is a number, a truth value, an enumeration, a text, a record, or a vector or an optional of those.

namespace gh {

template <class T>
concept JSONRecord = requires(T record) { record.Fields([](std::string_view, auto&) {}); };

template <class T>
concept JSONOptional = std::same_as<T, std::optional<typename T::value_type>>;

template <class T>
JSONObject ToJSON(const T& value) {
    if constexpr (JSONRecord<T>) {
        auto object = JSONObject::Object();
        // The one list serves both directions, so it cannot be const; nothing is changed through it here.
        const_cast<T&>(value).Fields(
            [&](std::string_view key, const auto& field) { object.AddField(key, ToJSON(field)); });
        return object;
    } else if constexpr (JSONOptional<T>) {
        return value ? ToJSON(*value) : JSONObject();
    } else if constexpr (std::convertible_to<T, JSONObject>) {
        return value;
    } else {
        auto array = JSONObject::Array();
        for (const auto& element : value) array.Add(ToJSON(element));
        return array;
    }
}

// What the JSON lacks, or gives as null, keeps its value; keys that the record does not know are ignored.
template <class T>
void ReadJSON(JSONRef json, T& value) {
    if (json.IsNull()) return;
    if constexpr (JSONRecord<T>) {
        value.Fields([&](std::string_view key, auto& field) { ReadJSON(json[key], field); });
    } else if constexpr (JSONOptional<T>) {
        ReadJSON(json, value.emplace());
    } else if constexpr (std::same_as<T, bool>) {
        value = json.Bool();
    } else if constexpr (std::floating_point<T>) {
        value = static_cast<T>(json.Double());
    } else if constexpr (std::integral<T> || std::is_enum_v<T>) {
        value = static_cast<T>(json.Int64());
    } else if constexpr (std::same_as<T, std::string>) {
        value = json.Str();
    } else {
        value.clear();
        for (const auto item : json) {
            typename T::value_type element{};
            ReadJSON(item, element);
            value.push_back(std::move(element));
        }
    }
}

template <class T>
T FromJSON(JSONRef json) {
    T value{};
    ReadJSON(json, value);
    return value;
}

}  // namespace gh
