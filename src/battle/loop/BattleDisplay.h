#pragma once

#include <string_view>

#include "battle/loop/BattleMember.h"

namespace gh {

class GameObject;
enum class BattleHUDKind;

// Shows and hides the groups of the HUD as the kind of battle asks for it.
class BattleDisplay : public BattleMember {
public:
    using BattleMember::BattleMember;

    static BattleHUDKind HUDKind();
    GameObject* FindInCommonHUD(std::string_view path) const;
    GameObject* FindInKindHUD(std::string_view path) const;  // None in the prologue, which has a HUD of its own.

    void HideUpperHUD_ByBattleType(bool bHide);
    void HideBattlePresentation_ByBattleType(bool bHide);
    void HideBattleResultUI_ByBattleType(bool bHide);
    void SetStageBoard();

    void HideSkillBtn(bool bHide);
    void HideSpeedBtn(bool bHide);  // With the auto and repeat buttons.
    void HideConfiqureButtons(bool bHide);
    void ContinualButtonControlIsEnabled(bool onoff);
    void SetBattleStart(bool show);  // The start button.
    void PromptStart(bool show);     // How to begin the wave.

    void HideBSUIs(bool bHide);  // The status bars of both squads.
    static void HideSkillGuide();
    static void EndSkillGuide();
};

}  // namespace gh
