#pragma once

#include "features/heroes/screens/UnitInfoPopupState.h"
#include "features/heroes/screens/sheet/BossSkills.h"

namespace gh {

// The short account of an enemy who may have up to four skills of each kind.
class BossUnitInfoPopupState : public UnitInfoPopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::BOSS_4SKILL_INFO_POPUP_STATE;

    static void OpenPopup(Hero boss, PopupPosition position, bool hideStats = false, CloseAction onClose = {});
    static void OpenPopup_Buy(Hero boss, PopupPosition position, bool hideStats, CloseAction onClose,
                              CloseAction onBuy);

    void End() override;

protected:
    void ShowSkills() override;

private:
    BossSkills bossSkills_;
};

}  // namespace gh
