#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <type_traits>
#include <vector>

#include "data/schema/Protected.h"
#include "data/schema/RowMap.h"
#include "data/schema/Table.h"
#include "data/wire/MapEntry.h"
#include "data/wire/WireWriter.h"

namespace gh {

// Writes a message by walking its list of fields. A field that holds 0, false or nothing is left out; the elements of
// lists and the keys and values of maps are written whatever they hold, and never packed.
class MessageWriter {
public:
    explicit MessageWriter(WireWriter& out) : out_(out) {}

    template <class T>
    void Write(const T& message) {
        // The one list serves the reader too and so cannot be const; nothing here changes a field.
        const_cast<T&>(message).Fields(*this);
    }

    // The message's fields under the include tag of its class, then its version.
    void WriteMetaInfo(const MetaInfo& message);

    template <class T>
    [[gnu::noinline]] void operator()(int tag, const char* /*name*/, const T& field) {
        if constexpr (std::is_scalar_v<T>) {
            if (field == T{}) return;
        }
        WriteValue(tag, field);
    }

private:
    void WriteValue(int tag, float number) { out_.WriteFloat(tag, number); }
    void WriteValue(int tag, const std::string& text) { out_.WriteText(tag, text); }
    void WriteValue(int tag, Protected<int32_t> number);
    void WriteValue(int tag, Protected<float> number);
    void WriteValue(int tag, Protected<std::vector<float>> numbers);

    template <class T>
    void WriteValue(int tag, const T& value) {
        if constexpr (std::is_scalar_v<T>) {
            out_.WriteInteger(tag, static_cast<int64_t>(value));
        } else {
            out_.WriteNested(tag, [&] { Write(value); });
        }
    }

    template <class T>
    void WriteValue(int tag, const std::optional<T>& value) {
        if (value) WriteValue(tag, *value);
    }

    template <class T>
    void WriteValue(int tag, const std::vector<T>& list) {
        for (const T& element : list) WriteValue(tag, element);
    }

    // Each pair as a MapEntry, without copying the row into one.
    template <class K, class V>
    void WriteValue(int tag, const RowMap<K, V>& map) {
        map.ForEachKey([&](const K& key, const V* value) {
            out_.WriteNested(tag, [&] {
                WriteValue(kEntryKeyTag, key);
                if (value) WriteValue(kEntryValueTag, *value);
            });
        });
    }

    template <class T>
    void WriteValue(int tag, const Table<T>& table) {
        WriteTable(tag, table.Get());
    }
    void WriteTable(int tag, const MetaInfo* table);

    WireWriter& out_;
};

}  // namespace gh
