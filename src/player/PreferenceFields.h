#pragma once

#include <string_view>

#include "engine/text/JSONRecord.h"
#include "player/Preference.h"

// The two directions of a preference record's list of fields, whose lines are
//     f("key", field, first value)      for a Preference or a plain value; a function may stand for the first value
//     f("key", record)                  for a nested record with GetData and SetData, or GetJSON and SetByJSON

namespace gh {

struct PreferenceWriter {
    JSONObject object = JSONObject::Object();

    template <class T, Saves saves>
    void operator()(std::string_view key, Preference<T, saves>& field, const auto&) {
        object.AddField(key, field());
    }
    template <class T>
    void operator()(std::string_view key, T& field, const auto&) {
        object.AddField(key, field);
    }
    void operator()(std::string_view key, const auto& record) {
        if constexpr (requires { record.GetJSON(); })
            object.AddField(key, record.GetJSON());
        else
            object.AddField(key, record.GetData());
    }
};

// A key that is missing gives the first value, or a new record; one of the wrong kind reads as 0, false or "".
struct PreferenceReader {
    const JSONObject& object;

    template <class T, Saves saves>
    void operator()(std::string_view key, Preference<T, saves>& field, const auto& first) const {
        (*this)(key, field.Unsaved(), first);
    }
    template <class T>
    void operator()(std::string_view key, T& field, const auto& first) const {
        const JSONRef stored = object[key];
        if (stored)
            field = FromJSON<T>(stored);
        else if constexpr (requires { first(); })
            field = first();
        else
            field = first;
    }
    template <class Record>
    void operator()(std::string_view key, Record& record) const {
        const JSONRef stored = object[key];
        if (!stored) return Renew(record);
        if constexpr (requires { record.SetByJSON(stored); })
            record.SetByJSON(stored);
        else
            record.SetData(stored);
    }

private:
    template <class Record>
    static void Renew(Record& record) {
        if constexpr (requires { record.Init(); })
            record.Init();
        else
            record = Record();
    }
};

}  // namespace gh
