#include "features/cards/screens/CardStats.h"

#include "battle/targeting/SkillIcon.h"
#include "engine/controls/Sprite.h"
#include "engine/controls/SpriteText.h"
#include "engine/text/Format.h"
#include "engine/words/Says.h"
#include "features/cards/QFCardInstance.h"
#include "features/equipment/OptionText.h"
#include "features/items/ItemIcon.h"
#include "ui/ScreenPart.h"

namespace gh {

void ShowCardStats(const ScreenPart& view, const QFCardInstance& card) {
    constexpr size_t kRows = 3;
    for (size_t index = 0; index < kRows; ++index) {
        const std::string row = Format("Stat{0}", index + 1);
        view.SetActive(row, index < card.StatList.size());
        if (index >= card.StatList.size()) continue;
        const EquipmentOption& option = card.StatList[index];
        view.SetTextById(row + "/Stat", EquipmentOption::GetOptionFunctionTypeTextID(option.type));
        view.SetText(row + "/Num", OptionAmount(option));
        Says::On(view.Get(row),
                 Format("{0} {1}", view.Get<SpriteText>(row + "/Stat").PlainText(), OptionAmount(option)));
    }
}

void ShowCardSheet(const ScreenPart& sheet, const std::shared_ptr<QFCardInstance>& card) {
    auto& icon = sheet.Get<ItemIcon>("CardIcon");
    icon.SetItem(card);
    icon.MarkLock(card->isLock);
    const auto& skill = sheet.Get<Sprite>("SkillIcon");
    ZORIconCreater::SetZORArrayIcon(SkillIcon::SKILL_ICONS_ARRAY_BY_ZOR, &skill.Object(), card->SkillImgID(),
                                    skill.width, skill.height);
    sheet.SetText("01Name", card->GetName());
    sheet.SetText("05Name", card->SkillName());
    sheet.SetText("06Option", card->SkillComments());
    ShowCardStats(sheet, *card);
}

}  // namespace gh
