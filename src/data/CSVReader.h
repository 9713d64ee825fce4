#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "core/JSONObjectPool.h"
#include "core/QFDictionary.h"

namespace gh {

class TextAsset;

// Reads comma-separated tables from the built-in resources. A missing resource gives none. The game has
// no such table at present: new ones join GhRSC.
class CSVReader {
public:
    // By [column][row], with one column and one row to spare. A cell that no field fills is none.
    using Grid = std::vector<std::vector<std::optional<std::string>>>;
    // A line's cells by the names of their columns, without the empty ones.
    using Row = QFDictionary<std::string, std::string>;

    static std::shared_ptr<TextAsset> LoadCSVFile(std::string_view path);  // It stays loaded.

    // --- As a grid. A field in double quotes may hold commas; two double quotes stand for one.

    static std::optional<Grid> LoadToArray(std::string_view path);
    static Grid SplitCsvGrid(std::string_view text);
    static std::vector<std::string> SplitCsvLine(std::string_view line);  // Doubled quotes stay doubled.

    // --- As rows under a header line. Quotes mean nothing, and "\n" stands for a line break. A filled cell beyond the
    // header, or two under one name, raise a FormatError.

    static std::optional<std::vector<Row>> LoadToObject(std::string_view path, char split = ',');
    // An array of objects; none when two columns have the same name.
    static JSONObjectPool::Node LoadToJSON(std::string_view path, char split = ',');
};

}  // namespace gh
