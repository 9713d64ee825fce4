#include "features/heroes/SetUnitIcon.h"

#include <memory>

#include "battle/hero/QFUnitInstance.h"
#include "engine/scene/FieldList.h"
#include "features/heroes/UnitIcon.h"

namespace gh {
namespace {

const TemplateComponent<SetUnitIcon> registered("SetUnitIcon");

}  // namespace

void SetUnitIcon::Start() {
    if (rsc_id > 0) SetUnitInfo();
}

void SetUnitIcon::SetUnitInfo() {
    auto& unit_icon = Object().GetOrAddComponent<UnitIcon>();
    const auto hero = std::make_shared<QFUnitInstance>();
    hero->SetRSC_ID(rsc_id);
    hero->lv = lv;
    hero->quality_now = quality;
    hero->powerup_lv = powerup_lv;
    if (!hero->RSC()) return;

    unit_icon.SetUnit(hero);
    unit_icon.MarkUnitLv(isShowLevel);
    unit_icon.MarkUnitQuality(isShowQuality);
    unit_icon.MarkPowerupLv(isShowPowerup);
    unit_icon.SetSize(size.x, size.y);
}

void SetUnitIcon::Fields(FieldList& field) {
    field("rsc_id", rsc_id);
    field("isShowLevel", isShowLevel);
    field("lv", lv);
    field("isShowQuality", isShowQuality);
    field("quality", quality);
    field("isShowPowerup", isShowPowerup);
    field("powerup_lv", powerup_lv);
    field("size", size);
}

}  // namespace gh
