#pragma once

#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

namespace gh {

// Makes one text table of the files that the screens and features bring. Each has lines `key|words|...` under its own
// header line, `KEY|ENG` when it has none. Of two texts for the same key and column the first counts.
class TableJoiner {
public:
    // A line with more cells than its header is logged and left out. The text must stay for as long as the joiner.
    void Add(std::string_view text, std::string_view fileName);
    std::string Joined() const;

private:
    using Row = std::vector<std::string_view>;

    std::vector<size_t> PlacesOf(const Row& header);
    void Merge(const Row& cells, const std::vector<size_t>& places);

    Row header_{"KEY"};
    std::vector<Row> rows_;
    std::unordered_map<std::string_view, size_t> rowOfKey_;
};

}  // namespace gh
