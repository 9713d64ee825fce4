#pragma once

namespace gh {
class Sprite;
class User;
}  // namespace gh

// GameUI's operations on the village's HUD.
namespace gh::GameUI {

// --- The HUD's two faces: at home, and on a visit (GameUIVillageInfo.cpp)
void SetActiveGUI_ON_PLAY_STATE(bool active);
void SetUserInfoUI(bool isThumbnailChanged);
void SetUserPicture(Sprite* sprite, bool isThumbnailChanged);
void SetFriendUserInfoUI(User& data);
void SetActiveToggleVisitFriendMenu();
void SetInactiveToggleVisitFriendMenu();
void SetNewIconForVillageBackground();

// --- The main menu
void openDungeonUI_Button();
void openDungeonUI();
void FriendButton();
void openHeroPubUI_Button();  // From a battle's result, it leads there through the village.
void HerobookButton();
void AchievementButton();
void openGuildUI_Button();
void openPetUI_Button();
void openHeroAltarUI_Button();
void OptionButton();

// --- The buildings
void openExploreUI_Button();
void OpenArtifact();
void OpenCard();
void WhistleButton();

// --- For side icons and other screens
void CloseArtifactButton();
void OpenArenaButton();
void CloseArenaButton();
void WorldBossButton(bool bSound);
void WorldRaidButton(bool bSound);
void openPostPopup_Button();
void PostUICloseButton();
void gotoVillageFromBattle_Button();
void VaneButton();
void OpenVanePRZAlertPopup();

// --- In another player's village (GameUIVillageVisit.cpp)
void FriendHeroButton();
void FriendlyMatchButton();
void ComebackHomeButton();
void CallBackFadeOut();
void CallBackFadeIn();

}  // namespace gh::GameUI
