#pragma once

#include <memory>

#include "features/heroes/screens/sheet/BossSkills.h"
#include "ui/PopupState.h"

namespace gh {

class QFUnitInstance;

struct BossInfoOpening {
    std::shared_ptr<QFUnitInstance> unit;
};

// Tells about a boss of the tower, with all its skills.
class UnitBossInfoPopupState : public PopupWith<BossInfoOpening> {
public:
    static constexpr auto kId = SUB_GAME_STATE::UNIT_BOSS_INFO_POPUPSTATE;
    static constexpr int32_t awakendSkillCount = 3;  // An enemy with no more than these gets the ordinary account.

    static void OnOpen(const std::shared_ptr<QFUnitInstance>& boss);  // Nothing without one.

    void Start() override;
    void End() override;

private:
    BossSkills skills_;
};

}  // namespace gh
