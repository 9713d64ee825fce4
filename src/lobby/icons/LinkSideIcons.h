#pragma once

#include "lobby/icons/SideIconPopup.h"

namespace gh {

// The side icons that lead to a service or a page beside the game.

// Slides out the leaderboard, achievements and quests of the phone's game service.
class GameCenterIcon : public SideIconPopup {
public:
    void UpdateState() override;
    void OnButtonClicked(const POINTER_INFO& pointer) override;
    void PopupOn(bool isOn) override;

    void OnEnable() override;
};

class CafeSideIcon : public SideIconPopup {
public:
    static bool IsbUseable();  // The fan page is Korean.
    static void OpenFanPage(const POINTER_INFO& pointer);

    void UpdateState() override;
    void OnButtonClicked(const POINTER_INFO& pointer) override { OpenFanPage(pointer); }
};

class ForumSideIcon : public SideIconPopup {
public:
    void UpdateState() override;
    void OnButtonClicked(const POINTER_INFO& pointer) override;
};

class GameGuideSideIcon : public SideIconPopup {
public:
    void UpdateState() override;
    void OnButtonClicked(const POINTER_INFO& pointer) override;
};

}  // namespace gh
