#include "features/runes/screens/RuneSheet.h"

#include <string>

#include "engine/controls/ScrollList.h"
#include "engine/controls/SpriteText.h"
#include "features/items/ItemIcon.h"
#include "features/items/requests/LockRequests.h"
#include "features/runes/QFRuneInstance.h"
#include "features/runes/RuneManager.h"
#include "features/runes/screens/RuneTextListItemContainer.h"
#include "net/QFNetwork.h"
#include "player/PlayerInfo.h"

namespace gh {
namespace {

void SwitchLock(const QFRuneInstance& rune) {
    if (!PlayerInfo::isTutorial() && RuneManager::IsExist(rune.id, kAnyOwner))
        QFNetwork::RequestPacket<QFReqRuneMissLockSetting>(rune.id, rune.isLock ? 0 : 1);
}

}  // namespace

void RuneSheet::Show(const ScreenPart& sheet, const std::shared_ptr<QFRuneInstance>& rune) {
    using enum RuneStatBtn::STAT_STATE;
    constexpr float kIconSize = 142;
    auto& icon = sheet.Get<ItemIcon>("EquipFrame");
    icon.SetItem(rune);
    icon.SetSize(kIconSize, kIconSize);
    icon.MarkLock(rune->isLock);

    sheet.Get<SpriteText>("01Name").color = rune->GetNameColor();
    sheet.SetText("01Name", rune->GetName() + (rune->IsMounted() ? LocalizedText::Get("Common_Equiping") : ""));
    RuneTextListItemContainer::ShowOptions(sheet.Get<ScrollList>("ScrollList"), *rune);
    for (const auto stat : {POTENTIAL, BLESS, CURSE}) {
        sheet.SetText(Format("RuneEffectGroup/RuneEffect{0}/LevelMark", static_cast<int>(stat) + 1),
                      std::to_string(RuneStatBtn::LevelOf(*rune, stat)));
    }
    sheet.SetActive("Lock_Button_On", !rune->isLock);
    sheet.SetActive("Lock_Button_Off", rune->isLock);
    for (const std::string_view button : {"Lock_Button_On", "Lock_Button_Off"})
        sheet.BindClick(button, [rune] { SwitchLock(*rune); });
}

}  // namespace gh
