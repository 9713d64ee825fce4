#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace gh {

struct GhRSC;

// One record of the static data as its list of fields tells it: a row, a part of a row, or a pair of a map.
struct TableRecord {
    struct Field {
        std::string name;  // With the table and all that leads there: "unit.img_id", "dungeon.list.boss".
        std::vector<std::string> values;
    };

    std::string place;  // For people: "dungeon 1, list 3".
    std::vector<Field> fields;

    // By the last part of its name; "0" for one that the file leaves out.
    std::string ValueOf(std::string_view lastName) const;
};

// All records of all tables. A row also has its key in a map as the field "key", or its place in a list as "position".
std::vector<TableRecord> RecordsOf(const GhRSC& root);

// The names of all fields that there can be, but for the first of each row, which is mostly its own id.
std::vector<std::string> FieldNames();

}  // namespace gh
