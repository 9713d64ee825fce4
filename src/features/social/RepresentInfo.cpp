#include "features/social/RepresentInfo.h"

#include "battle/hero/QFUnitInstance.h"
#include "features/costumes/CostumeManager.h"
#include "features/costumes/QFCostumeInstance.h"

namespace gh {

RepresentInfo RepresentInfo::Of(const QFUnitInstance& hero) {
    return {.unit_rsc_id = hero.rsc_id,
            .unit_id = hero.id,
            .powerup_lv = hero.powerup_lv,
            .quality_now = hero.quality_now,
            .lv = hero.lv,
            .isAdvanced = hero.isAdvanced,
            .bless = hero.Bless_Cnt(),
            .bless_active = hero.Bless_Active_Cnt(),
            .costume_rsc_id = hero.costume ? hero.costume->rsc_id : 0};
}

void RepresentInfo::ApplyTo(QFUnitInstance& hero) const {
    hero.id = unit_id;
    hero.SetRSC_ID(unit_rsc_id);
    hero.quality_now = quality_now;
    hero.powerup_lv = powerup_lv;
    hero.lv = lv;
    hero.isAdvanced = isAdvanced;
    hero.SetBless_Cnt(bless);
    hero.SetBless_Active_Cnt(bless_active);
    hero.costume = CostumeManager::GetCostumeInstanceByRscId(costume_rsc_id);
}

std::shared_ptr<QFUnitInstance> RepresentInfo::MakeUnit() const {
    auto hero = std::make_shared<QFUnitInstance>();
    ApplyTo(*hero);
    return hero;
}

}  // namespace gh
