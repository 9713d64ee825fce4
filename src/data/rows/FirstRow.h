#pragma once

#include <algorithm>

namespace gh {

// The first row that matches, or none.
auto* FirstRow(auto&& rows, auto matches) {
    const auto row = std::ranges::find_if(rows, matches);
    return row != rows.end() ? &*row : nullptr;
}

}  // namespace gh
