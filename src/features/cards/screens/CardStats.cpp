#include "features/cards/screens/CardStats.h"

#include "features/cards/QFCardInstance.h"
#include "features/equipment/OptionText.h"
#include "ui/ScreenPart.h"

namespace gh {

void ShowCardStats(const ScreenPart& screen, std::string_view path, const QFCardInstance& card) {
    constexpr size_t kRows = 3;
    for (size_t index = 0; index < kRows; ++index) {
        const std::string row = Format("{0}/Stat{1}", path, index + 1);
        screen.SetActive(row, index < card.StatList.size());
        if (index >= card.StatList.size()) continue;
        const EquipmentOption& option = card.StatList[index];
        screen.SetTextById(row + "/Stat", EquipmentOption::GetOptionFunctionTypeTextID(option.type));
        screen.SetText(row + "/Num", OptionAmount(option));
    }
}

}  // namespace gh
