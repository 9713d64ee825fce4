#pragma once

#include <concepts>
#include <cstdlib>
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
// A field is a number, a truth value, an enumeration, a text, a record, a JSONObject, or a vector, an optional or a map
// of those. A map's keys are texts or whole numbers.

namespace gh {

template <class T>
concept JSONRecord = requires(T record) { record.Fields([](std::string_view, auto&) {}); };

template <class T>
concept JSONOptional = std::same_as<T, std::optional<typename T::value_type>>;

template <class T>
concept JSONMap = requires { typename T::mapped_type; };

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
    } else if constexpr (JSONMap<T>) {
        auto object = JSONObject::Object();
        for (const auto& [key, element] : value) {
            if constexpr (std::integral<typename T::key_type>)
                object.AddField(std::to_string(key), ToJSON(element));
            else
                object.AddField(key, ToJSON(element));
        }
        return object;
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
    } else if constexpr (std::same_as<T, JSONObject>) {
        value = *json;
    } else if constexpr (JSONMap<T>) {
        using Key = T::key_type;
        value.clear();
        for (const auto [key, item] : json.Members()) {
            if constexpr (std::integral<Key>)
                ReadJSON(item, value[static_cast<Key>(std::strtoll(key.c_str(), nullptr, 10))]);
            else
                ReadJSON(item, value[key]);
        }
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
