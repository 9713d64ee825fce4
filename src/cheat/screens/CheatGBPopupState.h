#pragma once

#include <array>
#include <string_view>

#include "features/parties/Party.h"
#include "ui/PopupState.h"

namespace gh {

class GuildBattleDecks;

// Where a developer fights a guild battle against the own heroes, without the server: three parties attack, and three
// defend. They last as long as the screen.
class CheatGBPopupState : public PopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::CHEAT_GB_POPUP_STATE;

    void Start() override;
    void End() override;

private:
    GuildBattleDecks& Decks(bool attack) const;
    void BuildDecks(bool attack);
    void SetUI();
    bool IsReady() const;
    void OnStart();
    void SetGuildBattleEnemyInfo() const;  // The defenders become the enemies.

    bool isAttack = true;  // The list fills the attacking parties.
    std::array<Party, 3> attackers_, defenders_;
};

}  // namespace gh
