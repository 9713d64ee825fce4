#pragma once

#include <cstdint>
#include <memory>
#include <optional>
#include <string>
#include <type_traits>
#include <vector>

#include "data/schema/Protected.h"
#include "data/schema/RowMap.h"
#include "data/schema/Table.h"
#include "data/wire/AnyMessage.h"
#include "data/wire/MapEntry.h"
#include "data/wire/WireReader.h"

namespace gh {

// Reads a message by walking its list of fields: each takes what stands next in the data under its tag. Data in the
// order of the tags, as every writer makes it, needs one walk; any other order only needs more of them.
class MessageReader {
public:
    explicit MessageReader(WireReader& in) : in_(in) {}

    template <class T>
    void Read(T& message) {
        in_.NextField();
        while (in_.Tag() != 0) {
            matched_ = false;
            message.Fields(*this);
            if (!matched_) SkipUnknown();
        }
    }

    // The include tag decides the class: a plain MetaInfo gives way to it, any other class must already be that one.
    AnyMessage ReadMetaInfo(AnyMessage current);

    template <class T>
    void operator()(int tag, const char* /*name*/, T&& field) {
        if (in_.Tag() == tag) ReadRun(field);
    }

private:
    // Most lists are this short, and are spared growing to 1, 2 and 4.
    static constexpr size_t kShortList = 4;

    // All fields of the current tag that follow each other. Not inlined, so that the walks stay short.
    template <class T>
    [[gnu::noinline]] void ReadRun(T& field) {
        const int tag = in_.Tag();
        MakeRoom(field);
        do ReadValue(field);
        while (in_.NextField() == tag);
        matched_ = true;
    }

    // Should the tag come again, the next walk takes it.
    void ReadRun(int32_t& number) {
        in_.ReadInt32AndMoveOn(number);
        matched_ = true;
    }

    template <class T>
    void ReadRun(std::optional<T>& field) {
        ReadRun(field ? *field : field.emplace());
    }

    // A value record is checked only when all of its parts have been read.
    void ReadRun(Protected<int32_t>& field);
    void ReadRun(Protected<float>& field);

    void SkipUnknown();

    // A list of rows or a map is sized once, for its first run: what a writer makes has no other.
    void MakeRoom(auto& /*single*/) {}
    void MakeRoom(std::vector<int32_t>& numbers) { numbers.reserve(kShortList); }

    template <class T>
    void MakeRoom(std::vector<T>& rows) {
        if (rows.empty()) rows.reserve(in_.CountRun());
    }

    template <class K, class V>
    void MakeRoom(RowMap<K, V>& map) {
        if (map.Count() == 0) map.Reserve(in_.CountRun());
    }

    // A single value replaces the one held, a message is merged into it, a list or a map grows.
    void ReadValue(int64_t& number) { number = in_.ReadInt64(); }
    void ReadValue(uint8_t& number) { number = in_.ReadByte(); }
    void ReadValue(bool& flag) { flag = in_.ReadBool(); }
    void ReadValue(float& number) { number = in_.ReadFloat(); }
    void ReadValue(std::string& text) { text = in_.ReadText(); }
    void ReadValue(std::vector<int32_t>& numbers);
    void ReadValue(Protected<std::vector<float>>& numbers);

    template <class T>
    void ReadValue(T& value) {
        if constexpr (std::is_enum_v<T>) {
            value = T{in_.ReadInt32()};
        } else {
            in_.ReadNested([&] { Read(value); });
        }
    }

    template <class T>
    void ReadValue(std::vector<T>& rows) {
        ReadValue(rows.emplace_back());
    }

    template <class K, class V>
    void ReadValue(RowMap<K, V>& map) {
        MapEntry<K, V> entry;
        ReadValue(entry);
        if (!entry.key) throw ArgumentError("An entry of a table has no key");
        if (entry.value) {
            map.Add(*entry.key, std::move(*entry.value));
        } else {
            map.AddBareKey(*entry.key);
        }
    }

    template <class T>
    void ReadValue(Table<T>& table) {
        ReadTable(table.Slot(), typeid(T));
    }
    void ReadTable(std::unique_ptr<MetaInfo>& slot, const std::type_info& type);

    WireReader& in_;
    bool matched_ = false;  // whether the current walk has taken a field
};

}  // namespace gh
