#pragma once

#include <cstdint>
#include <span>

#include "app/GameStateObject.h"

namespace gh {

class Battle;

// How one way into a battle differs from the others. The table stands in BattleStartMode.cpp.
struct BattleStartMode {
    enum class FriendsHero { NotAskedFor, Borrowed, BorrowedIfAllowed };  // By the stage's restriction.

    GAME_STATE state = GAME_STATE::GAME_STATE_MAX;
    SUB_GAME_STATE partyScreen = SUB_GAME_STATE::PARTY_SELECT_UI_POPUP_STATE;
    bool closesAtOnce = true;
    bool alwaysChecksTimeOut = false;
    FriendsHero friendsHero = FriendsHero::NotAskedFor;

    void (*paid)() = nullptr;
    void (*refused)(int32_t code) = nullptr;  // Instead of closing the party screen.

    // --- While the battle is built
    void (*listEnemies)() = nullptr;  // Instead of BattleInfo::MakeBattleDungeonUnitList.
    int32_t (*turnLimit)() = nullptr;
    void (*prepare)(Battle& battle) = nullptr;

    static std::span<const BattleStartMode> All();
    static const BattleStartMode& Of(GAME_STATE state);
};

}  // namespace gh
