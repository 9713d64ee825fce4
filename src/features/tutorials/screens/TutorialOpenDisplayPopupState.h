#pragma once

#include <functional>

#include "ui/PopupState.h"

namespace gh {

enum class TutorialOpenType { News = 1, HardMode, BlackMarket, PointMarket, Artifact, TowerHard, Card };

struct OpenedFeature {
    TutorialOpenType open_mode{};
    std::function<void()> callback;  // Once the player has confirmed.
};

// Celebrates over a result that a feature has opened, and leads there. The news of the hard tower leave the player
// where he is: its lesson is dropped, and comes up again in the village.
class TutorialOpenDisplayPopupState : public PopupWith<OpenedFeature> {
public:
    static constexpr auto kId = SUB_GAME_STATE::TUTORIAL_OPEN_DISPLAY_POPUP_STATE;
    using TutorialOpenType = gh::TutorialOpenType;

    static void OpenPopup(TutorialOpenType type, std::function<void()> callback);  // Nothing while it is open.

    void Start() override;
    void OnPressBackKey() override {}

private:
    void ShowButton() const;
    void OnConfirmButton();
    void OnContinueButton();
};

}  // namespace gh
