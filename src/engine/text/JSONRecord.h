#pragma once

#include <concepts>
#include <cstdint>
#include <cstdlib>
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>
#include <utility>

#include "engine/text/DateTime.h"
#include "engine/text/JSONObject.h"
#include "engine/text/Parse.h"

// Records to JSON and back, from one list of fields:
//     struct HeroNotice : CommonChat {
//         int64_t unit_id = 0;
//         std::vector<Gear> gear;
//         bool isLock = false;
//         void Fields(auto&& f) {
//             CommonChat::Fields(f), f("unit_id", unit_id), f("gear", gear), f("lock", AsFlag(isLock));
//         }
//     };
// A field is a number, a truth value, an enumeration, a text, a record, a JSONObject, or a vector, an optional or a map
// of those. A map's keys are texts or whole numbers.

namespace gh {

// --- What the server writes in another form

// 1 or 0. Any other number reads as false.
struct AsFlag {
    bool& field;

    void Read(JSONRef json) const { field = json.Int64() == 1; }
    JSONObject Write() const { return field ? 1 : 0; }
};

// A date as text, for seconds since 1970 on the same clock. -1 for a text that is no date.
struct AsDate {
    int64_t& field;

    void Read(JSONRef json) const {
        const auto date = DateTime::TryParse(json.Str());
        field = date ? date->Stamp() : -1;
    }
    JSONObject Write() const { return DateTime::FromStamp(field).ToString("yyyy-MM-dd HH:mm:ss"); }
};

// A number as text. 0 for a text that is no number.
template <class Number>
struct AsDigits {
    Number& field;

    void Read(JSONRef json) const { field = TryParseNumber<Number>(json.Str()).value_or(0); }
    JSONObject Write() const { return std::to_string(field); }
};
template <class Number>
AsDigits(Number&) -> AsDigits<Number>;

// ---

template <class T>
concept JSONRecord = requires(T record) { record.Fields([](std::string_view, auto&&) {}); };

template <class T>
concept JSONForm = requires(const T form, JSONRef json) { form.Read(json), form.Write(); };

template <class T>
concept JSONOptional = std::same_as<T, std::optional<typename T::value_type>>;

template <class T>
concept JSONMap = requires { typename T::mapped_type; };

template <class T>
concept JSONList = !JSONMap<T> && !std::same_as<T, std::string> && requires(T list) { list.emplace_back(); };

template <class T>
JSONObject ToJSON(const T& value) {
    if constexpr (JSONForm<T>) {
        return value.Write();
    } else if constexpr (JSONRecord<T>) {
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

// What the JSON lacks, or gives as null, keeps its value, and a list passes over records that are null. Keys that the
// record does not know are ignored.
template <class T>
void ReadJSON(JSONRef json, T&& field) {
    using Field = std::remove_cvref_t<T>;
    if (json.IsNull()) return;
    if constexpr (JSONForm<Field>) {
        field.Read(json);
    } else if constexpr (JSONRecord<Field>) {
        field.Fields([&](std::string_view key, auto&& member) { ReadJSON(json[key], member); });
    } else if constexpr (JSONOptional<Field>) {
        ReadJSON(json, field.emplace());
    } else if constexpr (std::same_as<Field, bool>) {
        field = json.Bool();
    } else if constexpr (std::floating_point<Field>) {
        field = static_cast<Field>(json.Double());
    } else if constexpr (std::integral<Field> || std::is_enum_v<Field>) {
        field = static_cast<Field>(json.Int64());
    } else if constexpr (std::same_as<Field, std::string>) {
        field = json.Str();
    } else if constexpr (std::same_as<Field, JSONObject>) {
        field = *json;
    } else if constexpr (JSONMap<Field>) {
        using Key = Field::key_type;
        field.clear();
        for (const auto [key, item] : json.Members()) {
            if constexpr (std::integral<Key>)
                ReadJSON(item, field[static_cast<Key>(std::strtoll(key.c_str(), nullptr, 10))]);
            else
                ReadJSON(item, field[key]);
        }
    } else {
        field.clear();
        for (const auto item : json) {
            if (JSONRecord<typename Field::value_type> && item.IsNull()) continue;
            typename Field::value_type element{};
            ReadJSON(item, element);
            field.push_back(std::move(element));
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
