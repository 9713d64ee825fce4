#pragma once

#include <variant>

#include "ui/PresentationPopup.h"

namespace gh {

// The flags that an attack has won. The battle ends with it.
class GuildBattleResultFlagPopupState : public PresentationPopup<std::monostate> {
public:
    static constexpr auto kId = SUB_GAME_STATE::GUILD_BATTLE_RESULT_FLAG_POPUP_STATE;

    void Start() override;
    void End() override;
};

}  // namespace gh
