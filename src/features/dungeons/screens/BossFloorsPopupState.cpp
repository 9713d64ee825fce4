/*
 * Adds a boss panel to the floors screen. Start binds the skill icons and sets the fixed boss
 * text, ShowFloor fills in the portrait and skills whenever a floor is chosen, and End releases
 * the skills again.
 */
#include "features/dungeons/screens/BossFloorsPopupState.h"

#include "battle/hero/QFUnitInstance.h"
#include "data/schema/DungeonRows.h"
#include "features/heroes/UnitIcon.h"
#include "features/parties/SimplePartySlot.h"

namespace gh {

namespace {

constexpr std::string_view kBoss = "03Middle_SubPanel/01DungeonInfoPanel/02BossInfo";

}  // namespace

void BossFloorsPopupState::Start() {
    FloorsPopupState::Start();
    skills_.Bind(Get(In(kBoss)),
                 {"SkillInfo/01SkillGroup/SkillIcon", "SkillInfo/02AwakenGroup/SkillIcon", 94, "SkillInfoBox"});
    // No floor is chosen yet, so the panel starts without a boss.
    skills_.Show(nullptr);
    SetTextById(In(kBoss) + "/TextBox/BossInfoText", bossTextKey_);
}

// A floor without a boss leaves the former one.
void BossFloorsPopupState::ShowFloor(const DungeonFloor& floor) {
    if (floor.stage->boss == 0) return;
    const auto boss = SimplePartySlot::Of({.rsc_id = floor.stage->boss, .lv = 1}).unit;
    auto& icon = Get<UnitIcon>(In(kBoss) + "/BossIcon/BossPreviewIcon");
    icon.SetPlainUnit(boss);
    icon.SetSize(148, 148);
    skills_.Show(boss);
    // The unit can be null here, so it is tested before its awakened skills are counted.
    SetActive(In(kBoss) + "/SkillInfo/02AwakenGroup", boss && boss->RealAwakenedSkillCount() > 0);
}

void BossFloorsPopupState::End() {
    skills_.Release();
}

}  // namespace gh
