#pragma once

#include <cstdint>

#include "battle/loop/BattleMember.h"
#include "battle/loop/BattleStates.h"

namespace gh {

enum class DUNGEON_CATEGORY;

// How fast the battle runs and how much of it runs by itself: speed, automatic play, auto-repeat and the pause.
class BattleSpeed : public BattleMember {
public:
    using BattleMember::BattleMember;

    // The player's speeds are 1, 2 and 3, and all faster than the normal one.
    static constexpr int32_t kStopped = -1, kNormal = 0;

    void SetGameSpeed(int32_t value);
    void RestorePlayerSpeed();
    void SetPause(bool pause);

    void ChooseAutoPlay();  // As the player has set it for this kind of battle.
    void SetBattleAuto(AutoStartState mode);
    bool IsBattleAutoStart() const;
    bool StopsForBonusMonster() const;

    static bool IsRepeating();
    void OfferAutoRepeat();
    void SetAutoRepeat(bool on);  // The face of the button.
    void SetAutoRepeatUI();       // The points on it.
    static bool isShowAutoRepeatUI(DUNGEON_CATEGORY category);
    static bool isAutoRepeatPlayStateInDungeon();
    static bool CanRepeat(DUNGEON_CATEGORY category);
};

}  // namespace gh
