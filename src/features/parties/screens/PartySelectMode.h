#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "features/parties/PartySet.h"
#include "lobby/CostEnergy.h"
#include "player/UserData.h"
#include "ui/ScreenBars.h"

namespace gh {

enum class DUNGEON_CATEGORY;
enum class GAME_STATE;
class UserStat;

// What a battle costs, and what the player is told when it cannot be paid.
struct BattlePrice {
    CostEnergy::ENERGY_TYPE type;
    std::string_view icon;                         // On the start button.
    int32_t (UserStat::*held)() const = nullptr;   // None when the screen does not check it.
    void (UserStat::*setHeld)(int32_t) = nullptr;  // For points that fall before the server has answered.
    ScreenBars::ShowPoints showInBar = nullptr;    // For points that only some screens show.
    void (*tellShortage)() = nullptr;
    bool shortageEndsRepeat = true;

    static const BattlePrice kEnergy, kFarmingPoints;

    bool IsAffordable(int32_t amount) const;
    std::string TextOf(int32_t amount) const;  // Red while the player has less.
};

// How the party screen differs by the kind of battle.
struct PartySelectMode {
    using FriendSkill = decltype(UserData::enable_FriendSkill_Normal) UserData::*;

    DUNGEON_CATEGORY category;
    PartySet::ServerParty::Type party;
    GAME_STATE startState;
    const BattlePrice* price;
    bool offersRepeat = false;
    FriendSkill friendSkill = nullptr;  // Only where friends lend their heroes.

    bool LendsHeroes() const { return friendSkill != nullptr; }

    static const PartySelectMode* Find(DUNGEON_CATEGORY category);  // None for a battle with a screen of its own.
    static const PartySelectMode& Current();
    static bool RepeatsWith(PartySet::ServerParty::Type party);
    static void OfferRepeatPoints();
};

}  // namespace gh
