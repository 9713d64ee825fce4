#include "features/heroes/screens/sheet/ShownHero.h"

#include "battle/hero/QFUnitInstance.h"
#include "battle/hero/UnitSys.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/heroes/UnitIcon.h"
#include "features/heroes/screens/sheet/GrowthTexts.h"
#include "features/heroes/screens/sheet/StatSheet.h"
#include "features/items/ItemIcon.h"

namespace gh {

void ShownHero::ShowTotals(const ScreenPart& screen, const std::shared_ptr<QFUnitInstance>& hero,
                           const ArtifactInfo* artifacts) {
    const ObjectPart info(screen.Get("Hero/01HeroInfo"));
    info.SetText("Name_Text", hero->powerup_lv > 0 ? Format("{0} [#ffff00](+{1})", hero->GetName(), hero->powerup_lv)
                                                   : hero->GetName());
    info.SetText("Class_Text", UnitSys::CLASS_NAME(hero->Row()));
    info.SetText("Level_Num_Text", GrowthTexts::Level(*hero));
    info.SetText("Transcend_Num_Text", Format("{0}/{1}", hero->TotalBreakOutAcitveCount(), hero->TotalBreakOutCount()));
    auto& icon = info.Get<UnitIcon>("Hero_Icon");
    icon.SetUnit(hero);
    icon.MarkPowerupLv(false);
    icon.MarkUnitLv(false);
    StatSheet(screen.Get("Hero/02Text/00Stat"), {}).ShowTotals(*hero, artifacts, StatSheet::SpecialForm::Plain);
}

void ShownHero::ShowSlot(const ScreenPart& screen, const std::string& path, const std::shared_ptr<QFElementSO>& thing,
                         std::string_view closedKey, std::function<void()> onTap) {
    constexpr float kIconSize = 118;
    screen.SetActive(path + "/Empty", !thing);
    screen.SetActive(path + "/Icon", thing != nullptr);
    if (thing) {
        auto& icon = screen.Get<ItemIcon>(path + "/Icon");
        icon.SetItem(thing);
        icon.SetSize(kIconSize, kIconSize);
    }
    screen.BindClick(path, std::move(onTap));
    screen.CloseFor(path, thing || closedKey.empty() ? "" : LocalizedText::Get(closedKey));
}

void ShownHero::ShowEquipment(const ScreenPart& screen, std::string_view path, const QFUnitInstance& hero,
                              std::function<void(const std::shared_ptr<QFElementSO>&)> onTap) {
    const std::shared_ptr<QFEquipmentInstance> pieces[] = {hero.equiped_weapon, hero.equiped_armor,
                                                           hero.equiped_accessory};
    for (int32_t slot = 1; const auto& piece : pieces) {
        ShowSlot(screen, Format("{0}/{1}", path, slot++), piece,
                 hero.canEquipItem() ? "" : "ItemMiniPopup_HeroWearsNothing", [piece, onTap] { onTap(piece); });
    }
}

}  // namespace gh
