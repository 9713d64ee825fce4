#include "battle/loop/WorldBossSkillView.h"

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "battle/loop/Battle.h"
#include "battle/loop/BattleATB.h"
#include "battle/loop/BattleDisplay.h"
#include "battle/loop/BattleKind.h"
#include "battle/loop/HudObjects.h"
#include "battle/presentation/BattleBundle.h"
#include "battle/targeting/SkillIcon.h"
#include "core/UtilUI.h"
#include "engine/controls/Button.h"
#include "engine/text/Format.h"

namespace gh {

void WorldBossSkillView::InitWorldBossSkillView(QFUnitInstance& worldbossUnit) {
    constexpr float kSpacing = 70;
    if (!battle.IsTutorialBattle() && battle.Kind().hud != BattleHUDKind::WorldBoss) return;
    const std::string path = Format("{0}/BattleUIGroup_T_L/BattleUI_L/Icon_Skill", NameOf(BattleDisplay::HUDKind()));
    const GameObject* root = Hud::Find(battle.bundle.battleHUDObject, path);
    GameObject* center = Hud::Find(root, "SkillIconCenter");
    GameObject* pool = Hud::Find(root, "SkillIconPool");
    if (!center || !pool) return;
    for (Button* button : center->GetComponentsInChildren<Button>())
        Hud::Attach(&button->Object(), pool, Hud::hideVector);  // This wave may need fewer.

    const int actives = worldbossUnit.RealActiveSkillCount();
    const int awakened = worldbossUnit.RealAwakenedSkillCount();
    int index = 0;
    for (Button* button : pool->GetComponentsInChildren<Button>()) {
        GameObject& object = button->Object();
        button->onInput.Set(&battle.ATB.press, &SkillButtonPress::OnWorldBossSkillButton);
        object.localScale = Vector3::One();

        SkillIcon& icon = object.GetOrAddComponent<SkillIcon>();
        if (index < actives + awakened) icon.SetUseObjectPool(false);
        if (index < actives) {
            icon.SetSkill(worldbossUnit.GetRealActiveSkill(index, true), nullptr);
            Hud::Attach(&object, center, {kSpacing * index, 0, 0});
        } else if (index < actives + awakened) {
            icon.SetSkill(worldbossUnit.GetRealAwakendSkill(index - actives), nullptr);
            object.localPosition = {kSpacing * (index - actives), -kSpacing, 0};
        }
        object.localScale = {0.5f, 0.5f, 1};
        Util::SetLayer_UI_Stuff(object, Game::battleUILayer);
        ++index;
    }
}

}  // namespace gh
