#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace gh {

struct MessageLayout;

struct FieldLayout {
    // An enumeration is an Int32. A map is a repeated Entry, whose message has the key and the value as its fields.
    enum class Kind { Int32, Int64, Byte, Bool, Float, Text, ProtectedInt, ProtectedFloat, Row, Entry, Table };

    int tag = 0;
    std::string_view name;
    Kind kind = Kind::Int32;
    bool repeated = false;
    const MessageLayout* message = nullptr;  // of a Row, an Entry or a Table
};

// A message's list of fields as data, for code that treats all messages alike and need not be fast.
struct MessageLayout {
    static const MessageLayout& Root();

    const FieldLayout* FindByTag(int tag) const;
    const FieldLayout* FindByName(std::string_view fieldName) const;

    std::string name;
    int includeTag = 0;  // of the root and the tables
    std::vector<FieldLayout> fields;
};

}  // namespace gh
