#pragma once

#include "battle/loop/BattleMember.h"

namespace gh {

class Control;
struct POINTER_INFO;

// The tutorials that a wave's start brings up, and the button that skips a new player's three guided battles.
class BattleTutorial : public BattleMember {
public:
    using BattleMember::BattleMember;

    static bool IsLeadingPlayer();  // A tutorial has the word, so the battle shows no hints of its own.
    static void AdvanceTutorial();

    void CheckWaveTutorial();
    bool PointAtBonusMonster();           // The first time that one is there. Answers whether it has.
    bool IsContainsWaveTutorial() const;  // Such a wave does not start by itself.

    void ShowTutorialSkipButton(bool show);
    bool IsClickedSkipButton() const;
    static void LeavePrologue();  // For the first stage. The lent heroes stay behind.
    void OnSkipTutorialBattle(const POINTER_INFO& pointer);

private:
    bool TellStory();
    bool OpenDungeonPage();
    Control* SkipButton() const;
};

}  // namespace gh
