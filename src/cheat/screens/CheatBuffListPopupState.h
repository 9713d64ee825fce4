#pragma once

#include "ui/PopupState.h"

namespace gh {

class BattleSquad;

// All buffs and debuffs. In a battle they can be cast on either side.
class CheatBuffListPopupState : public PopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::CHEAT_BUFF_LIST_POPUP_STATE;

    void Start() override;

private:
    void Cast(int32_t buffId, BattleSquad& squad) const;
};

}  // namespace gh
