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
    explicit EnemyInfoPopupState(std::string_view textKey) : textKey_(textKey) {}  // With the boss's id as {0}.

private:
    std::string_view textKey_;
    BossSkills skills_;
};

}  // namespace gh
