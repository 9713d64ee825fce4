#pragma once

#include <cstdint>
#include <memory>
#include <span>

#include "battle/preview/PreviewCast.h"
#include "engine/scene/Layers.h"
#include "ui/PopupState.h"

namespace gh {

class BattleBundle;
class BattleLog;
class BattleSquad;
class PreviewStage;

// Plays one of a hero's skills against dummies, again and again, with the machinery of a real battle.
//
//     Game::Popup<SkillPreviewPopupState>().OpenSkillPreview(hero, 1, hero.IsAdvanced());
class SkillPreviewPopupState : public PopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::SKILL_PREVIEW_POPUP_STATE;
    enum class SKILL_PLAY_STATE { STOP, FLOW, FINISH };

    SkillPreviewPopupState();
    ~SkillPreviewPopupState() override;

    // Begins with the normal attack for index 0, else with the first or the second active skill.
    void OpenSkillPreview(const QFUnitInstance& hero, int index, bool bAdvanced);

    // --- For the battle's machinery, while it is open

    BattleLog* battleLog = nullptr;  // Of the action that plays.

    BattleSquad& HeroSquad();
    BattleSquad& EnemySquad();
    static BattleBundle& Bundle();
    QFUnitInstance* GetPreviewUnit(int64_t unitId) const { return cast_.GetPreviewUnit(unitId); }
    QFUnitInstance& HeroUnit() const;
    QFUnitInstance* GhostUnit() const { return GetPreviewUnit(PreviewCast::ghost_unit_id); }
    QFUnitInstance* ScarecrowUnitWithId(int64_t id) const { return id < 0 ? GetPreviewUnit(id) : nullptr; }
    QFUnitInstance* GetUnitSummon(int32_t rscId, std::span<QFUnitInstance* const> summoned) const {
        return cast_.GetUnitSummon(rscId, summoned);
    }
    ActiveSkill* SelectedSkill() const { return selectedSkill; }
    SKILL_PLAY_STATE PlayState() const { return m_SkillPlayState; }

    void SetUIText() override;
    void Start() override;
    void OnTop() override;
    void InputListener() override;
    void End() override;
    void OnWindowSizeChanged(int, int) override { FitCameras(); }

private:
    ActiveSkill* SkillOfButton(int index) const;
    void SetUpCameras();
    void FitCameras() const;
    void SetUpButtons();
    void EnableButtons(bool enabled) const;
    Routine Load();
    void OnSkillButton(int index);
    void OnCloseButton();

    bool IsRunOver() const;
    Routine Replay(bool hasHeroFallen);
    void SelectPreviewSkill(ActiveSkill& skill);
    void PreviewStart();
    void PreviewStop();

    PreviewCast cast_;
    std::unique_ptr<PreviewStage> stage_;
    std::shared_ptr<const QFUnitInstance> real_unit;  // When somebody owns it: its skills may be enhanced.
    int init_preview_index = 0;
    ActiveSkill *selectedSkill = nullptr, *reservedSkill = nullptr;
    SKILL_PLAY_STATE m_SkillPlayState = SKILL_PLAY_STATE::STOP;
    RoutineHandle loading_, replay_;
    LayerMask usualLayers_ = 0;  // Those of the main camera.
};

}  // namespace gh
