#include "data/CSVReader.h"

#include <algorithm>
#include <set>
#include <utility>

#include "app/ContentsManager.h"
#include "engine/assets/TextAsset.h"
#include "engine/base/Error.h"
#include "engine/text/Strings.h"

namespace gh {
namespace {

using Cells = std::vector<std::string>;

// Where the quoted field at the start of the text closes; none when the text starts with no such field.
std::optional<size_t> ClosingQuote(std::string_view text) {
    if (!text.starts_with('"')) return std::nullopt;
    size_t quote = text.find('"', 1);
    while (quote != text.npos && text.substr(quote).starts_with(R"("")")) quote = text.find('"', quote + 2);
    if (quote == text.npos || quote == 1) return std::nullopt;
    return quote;
}

// Takes the next field off the line, with the comma behind it.
std::string TakeField(std::string_view& line) {
    std::string_view field;
    if (line.front() == '\r' || line.front() == '\n') {
        line.remove_prefix(1);
    } else if (const auto quote = ClosingQuote(line)) {
        field = line.substr(1, *quote - 1);
        line.remove_prefix(*quote + 1);
    } else {
        field = line.substr(0, line.find_first_of(",\r\n"));
        line.remove_prefix(field.size());
    }
    if (line.starts_with(',')) line.remove_prefix(1);
    return std::string(field);
}

// The cells of every line, the header first. Even an empty text has a header.
std::vector<Cells> SplitTable(std::string_view text, char split) {
    std::vector<Cells> lines;
    for (const std::string& line : Strings::Lines(text)) lines.push_back(Strings::Split(line, split));
    if (lines.empty()) lines.emplace_back();
    return lines;
}

CSVReader::Row NameCells(const Cells& header, const Cells& cells) {
    CSVReader::Row row;
    for (size_t column = 0; column < cells.size(); ++column) {
        if (cells[column].empty()) continue;
        if (column >= header.size()) throw FormatError("A line of the table is longer than its header");
        if (row.ContainsKey(header[column])) throw FormatError("The table has two columns " + header[column]);
        row.Add(header[column], Strings::Replace(cells[column], "\\n", "\n"));
    }
    return row;
}

std::vector<CSVReader::Row> RowsUnderHeader(const std::vector<Cells>& lines) {
    std::vector<CSVReader::Row> rows;
    for (size_t line = 1; line < lines.size(); ++line) {
        if (auto row = NameCells(lines.front(), lines[line]); row.Count() > 0) rows.push_back(std::move(row));
    }
    return rows;
}

std::optional<std::string> ReadAndRelease(std::string_view path) {
    const auto file = CSVReader::LoadCSVFile(path);
    if (!file) return std::nullopt;
    std::string text = file->Text();
    ContentsManager::UnloadAsset(file);
    return text;
}

}  // namespace

std::shared_ptr<TextAsset> CSVReader::LoadCSVFile(std::string_view path) {
    return ContentsManager::Load<TextAsset>(path);
}

std::vector<std::string> CSVReader::SplitCsvLine(std::string_view line) {
    Cells fields;
    while (!line.empty()) fields.push_back(TakeField(line));
    return fields;
}

CSVReader::Grid CSVReader::SplitCsvGrid(std::string_view text) {
    std::vector<Cells> lines;
    size_t width = 0;
    for (const std::string& line : Strings::Split(text, '\n')) {
        width = std::max(width, lines.emplace_back(SplitCsvLine(line)).size());
    }

    Grid grid(width + 1, Grid::value_type(lines.size() + 1));
    for (size_t row = 0; row < lines.size(); ++row) {
        for (size_t column = 0; column < lines[row].size(); ++column) {
            grid[column][row] = Strings::Replace(lines[row][column], R"("")", R"(")");
        }
    }
    return grid;
}

std::optional<CSVReader::Grid> CSVReader::LoadToArray(std::string_view path) {
    const auto text = ReadAndRelease(path);
    if (!text) return std::nullopt;
    return SplitCsvGrid(*text);
}

std::optional<std::vector<CSVReader::Row>> CSVReader::LoadToObject(std::string_view path, char split) {
    const auto text = ReadAndRelease(path);
    if (!text) return std::nullopt;
    return RowsUnderHeader(SplitTable(*text, split));
}

JSONObjectPool::Node CSVReader::LoadToJSON(std::string_view path, char split) {
    const auto text = ReadAndRelease(path);
    if (!text) return nullptr;
    const std::vector<Cells> lines = SplitTable(*text, split);
    const Cells& header = lines.front();
    if (std::set(header.begin(), header.end()).size() != header.size()) return nullptr;

    JSONObjectPool::Node table = JSONObjectPool::arr();
    for (const Row& row : RowsUnderHeader(lines)) {
        JSONObjectPool::Node object = JSONObjectPool::obj();
        for (const auto& cell : row) object->AddField(cell.Key, JSONObject(cell.Value));
        table->Add(std::move(object));
    }
    return table;
}

}  // namespace gh
