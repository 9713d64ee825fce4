/*
 * Draws one hero's icon, name, experience, class, level and stats into a tab panel. The hero comes
 * from SetUnit, update draws it, open prepares the panel and calls update itself, and destroy lets
 * go of the icon and the hero.
 */
#include "cheat/screens/CheatHeroInfoPanel.h"

#include "battle/hero/QFUnitInstance.h"
#include "battle/hero/UnitSys.h"
#include "engine/controls/ProgressBar.h"
#include "features/heroes/UnitIcon.h"
#include "features/heroes/screens/sheet/HeroDisplay.h"

namespace gh {

void CheatHeroInfoPanel::open() {
    Get<UnitIcon>("01HeroInfo/Hero_Icon").SetUseObjectPool(false);
    SetTextById("02DefaultInfo/00Level", "Common_Level");
    // Has to stand before update runs, which writes the stats through it.
    stats_ = StatSheet(Object(), {});
    AbstractTabPanel::open();
    update();
}

void CheatHeroInfoPanel::update() {
    // The panel may open before it has a hero; it then leaves its texts as they are.
    if (!SelectedUnit) return;
    const QFUnitInstance& hero = *SelectedUnit;
    auto& icon = Get<UnitIcon>("01HeroInfo/Hero_Icon");
    icon.SetUnit(SelectedUnit);
    icon.UnSetMark(UnitIcon::MarkType::Mark_Powerup);
    icon.SetSize(145, 145);

    const ObjectPart info(Get("01HeroInfo"));
    const std::string& name = hero.Row().field_name;
    info.SetText("Name_Text", hero.powerup_lv > 0 ? Format("{0} [#ffff00](+{1})", name, hero.powerup_lv) : name);
    info.SetText("Star_Text", UnitIcon::QualityStr(hero, /*isBlessEffectOff=*/false));
    // The gauge takes the rate as a fraction and the text as a whole percentage: 0.25 reads 25%.
    info.Get<ProgressBar>("GaugeBar").value = hero.GetEXP_Rate_UI();
    info.SetText("GaugeBar/EXP_TextNum", Format("{0:F0}%", hero.GetEXP_Rate_UI() * 100));
    HeroDisplay::ShowClassIcon(info.Get("01ClassIcon"), hero.Row());
    info.SetText("Class_Text", UnitSys::CLASS_NAME(hero.Row()));

    SetText("02DefaultInfo/00Level_Num", Format("{0}/{1}", hero.lv, hero.max_lv));
    stats_.ShowOwnAndBonus(hero);
    stats_.ShowBattleChange(hero);
}

void CheatHeroInfoPanel::destroy() {
    Get<UnitIcon>("01HeroInfo/Hero_Icon").Clear();
    SelectedUnit = nullptr;
    AbstractTabPanel::destroy();
}

}  // namespace gh
