/*
 * Fills the popup from the given boss when it starts, with name, text, icon and skills, and
 * releases the skill display when it ends.
 */
#include "features/heroes/screens/EnemyInfoPopupState.h"

#include "battle/hero/QFUnitInstance.h"
#include "features/heroes/UnitIcon.h"

namespace gh {

void EnemyInfoPopupState::Start() {
    SetText("00Title_Name", given.unit->Row().field_name);
    SetTextById("02Text/01Att", Format(textKey_, given.unit->rsc_id));
    auto& icon = Get<UnitIcon>("01BossIcon");
    icon.SetUnit(given.unit);
    icon.MarkUnitLv(false);
    icon.MarkCard(false);
    skills_.Bind(*RootObj(), {"02Text/03SkillIcon/", "02Text/05AwakenIcon/", 112, "SkillInfoBox", withNormalSkill_});
    skills_.Show(given.unit);
    // A boss with no awakened skill gets no heading for them.
    SetActive("02Text/04Awaken_Title", given.unit->RealAwakenedSkillCount() > 0);
}

void EnemyInfoPopupState::End() {
    skills_.Release();
}

}  // namespace gh
