#pragma once

#include <cstdint>

#include "battle/loop/BattleMember.h"
#include "battle/loop/BattleStates.h"

namespace gh {

class GameObject;
class GuildBattleBaseData;

// The result of one wave of a guild battle: a star for each wave won, and the life that the attacked base has left.
class GuildWaveResult : public BattleMember {
public:
    using BattleMember::BattleMember;

    void HideBattleResultAniForGuildBattle(bool bHide, BATTLE_RESULT_STATE judgement = BATTLE_RESULT_STATE::NONE);
    bool IsPlaying(BATTLE_RESULT_STATE judgement) const;

    // Three bars of ten points each, of which one is shown.
    static void SetTripleProgressBarForGuildBattleBaseLife(const GameObject& panel, int32_t current);

private:
    void TakeLife(GameObject& panel, const GuildBattleBaseData& base);
    GameObject* Panel(BATTLE_RESULT_STATE judgement) const;

    int32_t m_prevBaseLife = 0;
};

}  // namespace gh
