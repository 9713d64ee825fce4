/*
 * Turns the static data into flat records of named text values by writing it to wire bytes and
 * walking these with the field layouts. RecordsOf opens the frame of the root and of each table,
 * then hands the table to a Walker, which goes down through rows and map entries and gathers the
 * records. FieldNames builds its names from the layouts alone, so AddNames has to follow the same
 * naming rules as the Walker.
 */
#include "TableWalk.h"

#include <algorithm>

#include "data/schema/GhRSC.h"
#include "data/schema/SecProto.h"
#include "data/wire/GhRSCProtocol.h"
#include "data/wire/MessageLayout.h"
#include "data/wire/MessageReader.h"

namespace gh {
namespace {

using Kind = FieldLayout::Kind;

template <class Record>
auto ReadProtected(WireReader& in) {
    Record record;
    in.ReadNested([&] { MessageReader(in).Read(record); });
    return record.Data();
}

std::string ReadScalar(Kind kind, WireReader& in) {
    switch (kind) {
        case Kind::Text: return std::string(in.ReadText());
        case Kind::Float: return std::to_string(in.ReadFloat());
        case Kind::ProtectedInt: return std::to_string(ReadProtected<SecProtoInt>(in));
        case Kind::ProtectedFloat: return std::to_string(ReadProtected<SecProtoFloat>(in));
        default: return std::to_string(in.ReadInt64());
    }
}

// Reads the bytes that the writer makes, so that one walk serves all tables.
class Walker {
public:
    std::vector<TableRecord> records;

    // What a table holds is its rows, whatever the container is called.
    void WalkTable(const MessageLayout& table, const std::string& name, WireReader& in) {
        // Rows of a table get the bare table name for whichever field they lie in, so a stage in
        // the list of "dungeon" starts as "dungeon" and not as "dungeon.list".
        WalkFields(table, {name, {}}, name, in, [&](const FieldLayout&) { return name; });
    }

private:
    void WalkRow(const MessageLayout& row, TableRecord record, const std::string& path, WireReader& in) {
        WalkFields(row, std::move(record), path, in,
                   [&](const FieldLayout& field) { return path + '.' + std::string(field.name); });
    }

    void WalkFields(const MessageLayout& message, TableRecord record, const std::string& path, WireReader& in,
                    auto&& pathOfRows) {
        int tag = 0, position = 0;
        while (in.NextField() != 0) {
            // Counts from 1 within a run of equal tags: tags 1, 1, 2 get the positions 1, 2, 1.
            // This needs the elements of a list to lie side by side, as the writer puts them.
            position = in.Tag() == tag ? position + 1 : 1;
            tag = in.Tag();
            const FieldLayout& field = *message.FindByTag(tag);
            if (!field.message) {
                Add(record, path + '.' + std::string(field.name), ReadScalar(field.kind, in));
                continue;
            }
            const std::string rows = pathOfRows(field);
            // Rows named like their table go without the field name: "dungeon" becomes "dungeon
            // 1", and the third row of a list inside it becomes "dungeon 1, list 3".
            std::string place = record.place + (rows == path ? " " : ", " + std::string(field.name) + ' ');
            in.ReadNested([&] {
                if (field.kind == Kind::Entry) return WalkEntry(*field.message, place, rows, in);
                const std::string number = std::to_string(position);
                WalkRow(*field.message, {place + number, {{rows + ".position", {number}}}}, rows, in);
            });
        }
        // The parts inside have been added by now, so they stand before the record that holds
        // them. A table with nothing but rows has no fields of its own and adds no record.
        if (!record.fields.empty()) records.push_back(std::move(record));
    }

    // A row takes its key in; anything else stays a pair of key and value.
    void WalkEntry(const MessageLayout& entry, const std::string& place, const std::string& path, WireReader& in) {
        // The writer puts the key first, even a key of 0, so the first field is taken as the key
        // without a look at its tag.
        in.NextField();
        const std::string key = ReadScalar(entry.fields.front().kind, in);
        TableRecord record{place + key, {{path + ".key", {key}}}};
        const FieldLayout& value = entry.fields.back();
        if (value.kind != Kind::Row || value.repeated) return WalkRow(entry, std::move(record), path, in);
        // A bare key has no second field, and its record is dropped.
        if (in.NextField() != 0) in.ReadNested([&] { WalkRow(*value.message, std::move(record), path, in); });
    }

    static void Add(TableRecord& record, const std::string& name, std::string value) {
        if (record.fields.empty() || record.fields.back().name != name) record.fields.push_back({name, {}});
        record.fields.back().values.push_back(std::move(value));
    }
};

void AddNames(std::vector<std::string>& names, const MessageLayout& message, const std::string& path, bool isTable) {
    for (const FieldLayout& field : message.fields) {
        const std::string name = path + '.' + std::string(field.name), rows = isTable ? path : name;
        if (!field.message) {
            if (isTable || &field != &message.fields.front()) names.push_back(name);
            continue;
        }
        const FieldLayout& value = field.message->fields.back();
        // The same choice as in WalkEntry: a single row stands in for its entry. Otherwise the
        // entry itself is gone through, and its first field, the key, is left out.
        const bool isRow = field.kind == Kind::Entry && value.kind == Kind::Row && !value.repeated;
        AddNames(names, isRow ? *value.message : *field.message, rows, false);
    }
}

}  // namespace

std::string TableRecord::ValueOf(std::string_view lastName) const {
    // The dot keeps "id" from matching "unit.img_id".
    const auto isIt = [&](const Field& field) { return field.name.ends_with('.' + std::string(lastName)); };
    const auto found = std::ranges::find_if(fields, isIt);
    return found == fields.end() ? "0" : found->values.front();
}

std::vector<TableRecord> RecordsOf(const GhRSC& root) {
    Walker walker;
    const Bytes bytes = GhRSCProtocol::ToBytes(root);
    WireReader in(bytes);
    in.NextField();
    in.ReadNested([&] {
        // At the end NextField() gives 0, which no field has as its tag, and the loop stops.
        while (const FieldLayout* table = MessageLayout::Root().FindByTag(in.NextField())) {
            const std::string name(table->name);
            in.ReadNested([&] {
                if (in.NextField() != table->message->includeTag) return;
                in.ReadNested([&] { walker.WalkTable(*table->message, name, in); });
                // Behind the table's own fields may follow its version, which goes into no record.
                if (in.NextField() != 0) in.SkipField();
            });
        }
    });
    return std::move(walker.records);
}

std::vector<std::string> FieldNames() {
    std::vector<std::string> names;
    for (const FieldLayout& table : MessageLayout::Root().fields)
        AddNames(names, *table.message, std::string(table.name), true);
    return names;
}

}  // namespace gh
