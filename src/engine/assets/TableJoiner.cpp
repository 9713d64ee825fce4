/*
 * Joins text tables by key and column name. Add cuts each line into views of the caller's text,
 * PlacesOf turns a file's header into column numbers of the joint header, and Merge puts the cells
 * there; Joined writes the whole out. Rows and columns keep the order in which they first came up,
 * so the order of the Add calls decides the layout as well as which text counts.
 */
#include "engine/assets/TableJoiner.h"

#include <algorithm>

#include "engine/base/Error.h"
#include "engine/base/Log.h"
#include "engine/text/Strings.h"

namespace gh {
namespace {

// Every row may come to have a cell for each column.
constexpr size_t kMostColumns = 64;

}  // namespace

void TableJoiner::Add(std::string_view text, std::string_view fileName) {
    std::vector<size_t> places;
    int lineNumber = 0;
    for (const std::string_view line : Strings::LinesInPlace(text)) {
        ++lineNumber;
        if (Strings::Trim(line).empty() || line.starts_with("# ")) continue;
        const Row cells = Strings::SplitInPlace(line, '|');
        if (places.empty()) {
            const bool isHeader = Strings::EqualsIgnoreCase(cells.front(), header_.front());
            // Without a header the first line is data already, so it goes on to Merge with the
            // places of these two columns.
            places = PlacesOf(isHeader ? cells : Row{header_.front(), "ENG"});
            if (isHeader) continue;
        }
        if (cells.size() <= places.size()) {
            Merge(cells, places);
        } else {
            Log::Error(std::string(fileName) + ":" + std::to_string(lineNumber) + ": more cells than columns");
        }
    }
}

std::string TableJoiner::Joined() const {
    std::string text;
    const auto append = [&](const Row& row) {
        for (size_t i = 0; i < row.size(); ++i) text.append(i > 0 ? "|" : "").append(row[i]);
        text += '\n';
    };
    append(header_);
    for (const Row& row : rows_) append(row);
    return text;
}

std::vector<size_t> TableJoiner::PlacesOf(const Row& header) {
    std::vector<size_t> places{0};
    for (size_t i = 1; i < header.size(); ++i) {
        // For a new column the search ends one past the last, which is the very number push_back
        // then gives it. If KEY|ENG is known, a file with KEY|GER|ENG gets the places 0, 2, 1.
        places.push_back(std::ranges::find(header_, header[i]) - header_.begin());
        if (places.back() == header_.size()) header_.push_back(header[i]);
        if (header_.size() > kMostColumns) throw FormatError("a text table has too many columns");
    }
    return places;
}

void TableJoiner::Merge(const Row& cells, const std::vector<size_t>& places) {
    // The size is taken before the row is added, so it is the new row's index. A known key keeps
    // its old one.
    const auto [entry, isNew] = rowOfKey_.try_emplace(cells.front(), rows_.size());
    Row& row = isNew ? rows_.emplace_back() : rows_[entry->second];
    for (size_t i = 0; i < cells.size(); ++i) {
        row.resize(std::max(row.size(), places[i] + 1));
        // An empty cell counts as no text yet, so a later file may still fill it.
        if (row[places[i]].empty()) row[places[i]] = cells[i];
    }
}

}  // namespace gh
