#pragma once

#include <memory>
#include <string_view>

#include "features/heroes/screens/sheet/BossSkills.h"
#include "ui/PopupState.h"

namespace gh {

struct EnemyInfoOpening {
    std::shared_ptr<QFUnitInstance> unit;
};

// Base of the popups that tell about a boss: what the player should know of it, and all its skills. Their templates
// have the style .enemy-info. A finished one is UnitBossInfoPopupState.
class EnemyInfoPopupState : public PopupWith<EnemyInfoOpening> {
public:
    void Start() override;
    void End() override;

protected:
    static constexpr bool kWithNormalSkill = true;

    // The key has the boss's id as {0}.
    explicit EnemyInfoPopupState(std::string_view textKey, bool withNormalSkill = false)
        : textKey_(textKey), withNormalSkill_(withNormalSkill) {}

private:
    std::string_view textKey_;
    bool withNormalSkill_;
    BossSkills skills_;
};

}  // namespace gh
