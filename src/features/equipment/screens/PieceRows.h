#pragma once

#include <memory>
#include <string_view>
#include <vector>

namespace gh {

class QFElementSO;
class ScreenPart;

// What dialogs that give gear up show: the pieces, and the kinds of goods that extracting them can bring. Their places
// come from the styles `.piece-rows` and `.goods-kinds`.
namespace PieceRows {

void ShowPieces(const ScreenPart& screen, std::string_view path,
                const std::vector<std::shared_ptr<QFElementSO>>& pieces);
void ShowExtractionGoods(const ScreenPart& screen, std::string_view path,
                         const std::vector<std::shared_ptr<QFElementSO>>& pieces);

}  // namespace PieceRows
}  // namespace gh
