#pragma once

#include <functional>
#include <set>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "data/schema/QFGoodsType.h"

namespace gh {

struct TableRecord;

// What a field of the static data names: a row, a picture, a model, a sound or a text.
struct Reference {
    struct Kind {
        std::string name;
        std::function<bool(const std::string& id, const TableRecord& record)> exists;
    };

    // The end of the field's full name: "unit_rsc_id" is that field in any table, "unit.img_id" only in one.
    std::string_view field;
    Kind kind;
};

bool IsNamed(std::string_view fullName, std::string_view end);

// A new table joins there with a line for each of its references that the other lines do not cover yet.
std::vector<Reference> ReferencesAmong(const std::vector<TableRecord>& records);

// The kinds of goods, by type and id, that the tables give to players, and those that they take as a price.
struct GoodsNamed {
    std::set<std::pair<QFGoodsType::Type, int>> given, taken;
};
GoodsNamed GoodsAmong(const std::vector<TableRecord>& records);

}  // namespace gh
