#pragma once

#include "battle/loop/BattleMember.h"
#include "battle/loop/BattleStates.h"

namespace gh {

class GameObject;

// The word over the field when the server has judged the battle, and the way from there to the result screen.
class BattleJudge : public BattleMember {
public:
    using BattleMember::BattleMember;

    void HideBattleResultAni(bool bHide, BATTLE_RESULT_STATE judgement = BATTLE_RESULT_STATE::NONE);
    BATTLE_RESULT_STATE Verdict() const;  // The server's: WIN, LOSE or DRAW.
    void AnnounceGuildResult();

    // --- The entries of JUDGE and RESULT, and the frame step between them
    void Announce();
    void AwaitPlayer();
    void ShowResult();

private:
    void HideAll();
    void ShowWin();
    GameObject* PrepareCrystals(GameObject& panel) const;
    GameObject* PrepareClearTime(GameObject& panel);
    void AwaitGuildPlayer();
    bool IsOpening() const;
    bool StaysForTowerRepeat() const;

    Ref<GameObject> clearTime_;  // While a win shows it.
    bool isPressed = false;
};

}  // namespace gh
