#pragma once

#include "battle/setup/BattlePrepareState.h"

namespace gh {

class EnemyStage;
struct BattleStartMode;

// The way into a battle of which the server knows nothing: the client has put its enemies together. It is fought like a
// friendly match, after which nobody is told how it went, and ends on the screen where it began.
class CheatBattleStartState : public BattlePrepareState {
public:
    static constexpr auto kId = GAME_STATE::CHEAT_BATTLE_START_STATE;

    // Against those waves that have enemies, with the party for friendly matches. With the raid's party as the current
    // one, there is a limit of turns.
    static void Fight(const EnemyStage& enemies, SUB_GAME_STATE screen);

protected:
    const BattleStartMode& Mode() const override;
    void InitSpecial(Battle& battle) const override;
};

// The same against three parties, with those for practice battles in the guild.
class CheatGuildBattleStartState : public BattlePrepareState {
public:
    static constexpr auto kId = GAME_STATE::CHEAT_GUILD_BATTLE_START_STATE;

    static void ChooseStage();  // Before the enemies are read: it decides which ids they get.
    static void Fight(SUB_GAME_STATE screen);

protected:
    const BattleStartMode& Mode() const override;
};

}  // namespace gh
