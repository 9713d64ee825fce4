#pragma once

#include "battle/presentation/BattleBundle.h"

namespace gh {

class SkillPreviewPopupState;
struct Unit;

// The bundle of the skill preview: one hero, its ghost and its summons against dummies, on a field inside the popup.
class PreviewBundle : public BattleBundle {
public:
    static constexpr int SCARECROW_UNIT_MAX = 6;

    static SkillPreviewPopupState& SkillPreview();
    static bool HasResurrection(const QFUnitInstance& hero);  // Then the preview has a fallen ally for it.

    void Init() override;
    void InitEffectAndUIs() override;
    void AddHeroModelInPool() override;
    void AddEnemyModelInPool() override;
    void AddEXModelInPool() const;  // That ally, and souls.
    static void ClearSquad();

private:
    void InitBattleEF_Hero();
    static void AddPreviewModel(const ScenePool& pool, const Unit& row, ActorSetting setting);
};

}  // namespace gh
