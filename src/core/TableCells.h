#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace gh {

struct TableCell {
    std::string row;     // the first cell of its line
    std::string column;  // the header's cell above it
    std::string text;    // in which "\n" has become a line feed
};

// The cells of a built-in text resource, line by line; none without the resource. The header is parted by `split`, the
// other lines always by "|". A line that is longer than the header raises FormatError.
std::vector<TableCell> LoadTableCells(std::string_view path, char split);

}  // namespace gh
