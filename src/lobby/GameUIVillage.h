#pragma once

namespace gh {
class Sprite;
}

// GameUI's operations on the village's HUD.
namespace gh::GameUI {

void SetActiveGUI_ON_PLAY_STATE(bool active);
void SetUserInfoUI(bool isThumbnailChanged);
void SetUserPicture(Sprite* sprite, bool isThumbnailChanged);
void OptionButton();
void VaneButton();
void OpenVanePRZAlertPopup();
void ComebackHomeButton();

}  // namespace gh::GameUI
