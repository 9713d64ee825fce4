#pragma once

#include <cstdint>

#include "battle/loop/BattleMember.h"

namespace gh {

// Small displays at the edge of the HUD: running boosters, a secret dungeon that has opened, the arena's buffs.
class BattleNotices : public BattleMember {
public:
    using BattleMember::BattleMember;

    // Once a tick of the game loop.
    void BoosterUpdateTimer();
    void UpdateSecretDungeonOpenNotice();

    void HideArenaBuffInfo(bool bHide, int32_t descriptionLine, float fViewX);  // At -1 the box has its usual place.
    void DestroyArenaBuff();

private:
    void OnSecretButton();
};

}  // namespace gh
