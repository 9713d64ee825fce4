/*
 * Sets up the icons that lead to the game service, the fan page, the forum and the guide.
 * UpdateState prepares the button and its label, and a click goes to the matching service. Only
 * the game service icon uses the sliding panel, and it hides itself while the service is
 * unavailable.
 */
#include "lobby/icons/LinkSideIcons.h"

#include "data/schema/DungeonRows.h"
#include "engine/controls/POINTER_INFO.h"
#include "engine/io/Settings.h"
#include "features/chat/QFChatUI.h"
#include "features/guides/screens/GameGuidePopupState.h"
#include "features/tutorials/TutorialManager.h"
#include "lobby/VillageRules.h"
#include "net/QFServerManager.h"
#include "platform/CinnabarManager.h"
#include "platform/GameCenterManager.h"
#include "platform/QFWebView.h"
#include "player/UserCommonData.h"
#include "player/UserDataManager.h"

namespace gh {
namespace {

// Milder than IsFreeTap: an open guide does not block these links. The sound plays only for a tap
// that counts.
bool TakeLinkTap(const POINTER_INFO& pointer) {
    if (!pointer.IsTap() || TutorialManager::IsTutorialPlaying()) return false;
    VillageRules::PlayChoose();
    return true;
}

}  // namespace

void GameCenterIcon::UpdateState() {
    Object().SetActive(GameCenterManager::GetGameCenterAvailable());
    // An unavailable service leaves the icon off with nothing bound; a later call can switch it on
    // again.
    if (!Object().ActiveSelf()) return;
    HidePopup();
    SideIconPopup::UpdateState();
    SetType(IconType::GameCenter);
    BindTap("Popup/01Leaderboards", GameCenterManager::ShowLeaderBoard, kChoose);
    BindTap("Popup/02Achievements", GameCenterManager::ShowAch, kChoose);
    BindTap("Popup/03Quests", GameCenterManager::ShowQuest, kChoose);
}

void GameCenterIcon::OnButtonClicked(const POINTER_INFO& pointer) {
    // Tested here as well because the login path below does not pass through the base handler.
    if (!IsFreeTap(pointer)) return;
    if (GameCenterManager::IsAuth()) return SideIconPopup::OnButtonClicked(pointer);
    HidePopup();
    GameCenterManager::GameCenterLogin();
}

// The chat's notices would float over the panel.
void GameCenterIcon::PopupOn(bool isOn) {
    SideIconPopup::PopupOn(isOn);
    QFChatUI::UpdateNotifyFrame();
}

// The service may have failed while a screen hid the HUD.
void GameCenterIcon::OnEnable() {
    ForcedHide();
    // Only switches off; UpdateState is what switches the icon on.
    if (!GameCenterManager::GetGameCenterAvailable()) Object().SetActive(false);
}

bool CafeSideIcon::IsbUseable() {
    // Both must hold: the server is not the Chinese one, and the game's language is set to Korean.
    return !QFServerManager::IsChinaUser() && UserDataManager::CommonData().currentLanguage() == "KOR";
}

void CafeSideIcon::OpenFanPage(const POINTER_INFO& pointer) {
    if (!TakeLinkTap(pointer)) return;
    QFWebView::Instance().OpenWithURLString(Settings::Get("fan-page", "https://fans.glimmerhold.example/"));
}

void CafeSideIcon::UpdateState() {
    type = IconType::Cafe;
    // Calls ISideIcon directly, passing over SideIconPopup's own UpdateState.
    ISideIcon::UpdateState();
    SetTextById("Button/Text_Cafe", "NoticeSideIcon_Cafe");
}

void ForumSideIcon::UpdateState() {
    type = IconType::Forum;
    ISideIcon::UpdateState();
    SetTextById("Button/Text", "NoticeSideIcon_Forum");
}

void ForumSideIcon::OnButtonClicked(const POINTER_INFO& pointer) {
    // The pointer is handed on as it came; neither the tap test nor the sound happens here.
    CinnabarManager::OnButtonForum(pointer);
}

void GameGuideSideIcon::UpdateState() {
    ISideIcon::UpdateState();
}

void GameGuideSideIcon::OnButtonClicked(const POINTER_INFO& pointer) {
    if (TakeLinkTap(pointer)) GameGuidePopupState::OnOpen(DUNGEON_CATEGORY::NORMAL);
}

}  // namespace gh
