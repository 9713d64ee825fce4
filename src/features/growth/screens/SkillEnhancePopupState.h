#pragma once

#include <functional>
#include <memory>

#include "ui/PopupState.h"

namespace gh {

class QFUnitInstance;

struct SkillEnhanceQuestion {
    std::shared_ptr<QFUnitInstance> m_targetUnit, m_materialUnit;
    std::function<void()> m_onCallback;
};

// Asks before a hero is used up to enhance the skills of another.
class SkillEnhancePopupState : public PopupWith<SkillEnhanceQuestion> {
public:
    static constexpr auto kId = SUB_GAME_STATE::SKILL_ENHANCE_POPUP_STATE;

    void Start() override;

private:
    void ShowSkill(int32_t order) const;
    void OnEnhanceButton();
};

}  // namespace gh
