#include "core/TableCells.h"

#include "app/ContentsManager.h"
#include "engine/assets/TextAsset.h"
#include "engine/base/Error.h"
#include "engine/text/Format.h"
#include "engine/text/Strings.h"

namespace gh {

std::vector<TableCell> LoadTableCells(std::string_view path, char split) {
    const auto asset = ContentsManager::Load<TextAsset>(path);
    if (!asset) return {};
    const std::vector<std::string> lines = Strings::Lines(asset->Text());
    ContentsManager::UnloadAsset(asset);
    if (lines.empty()) return {};

    const std::vector<std::string> header = Strings::Split(lines.front(), split);
    std::vector<TableCell> cells;
    for (size_t line = 1; line < lines.size(); ++line) {
        const std::vector<std::string> texts = Strings::Split(lines[line], '|');
        if (texts.size() > header.size()) throw FormatError(Format("{0}:{1}: more cells than names", path, line + 1));
        for (size_t column = 1; column < texts.size(); ++column) {
            cells.push_back({texts.front(), header[column], Strings::Replace(texts[column], "\\n", "\n")});
        }
    }
    return cells;
}

}  // namespace gh
