// Where notices of the chat may float over the game.

#include "app/Game.h"
#include "features/chat/ChatNotifyFrame.h"
#include "features/chat/QFChatUI.h"
#include "lobby/VillageSideIconManager.h"
#include "lobby/icons/LinkSideIcons.h"
#include "player/PlayerInfo.h"
#include "ui/PopupState.h"

namespace gh {
namespace {

bool IsGameCenterOpen() {
    const auto* gameCenter = VillageSideIconManager::Instance().IconOf<GameCenterIcon>(IconType::GameCenter);
    return gameCenter && gameCenter->IsOpen();
}

}  // namespace

bool QFChatUI::TakesNotices() {
    return Game::GameState == Game::PLAY_STATE || Game::GameState == Game::BATTLE_STATE;
}

// Whoever has no name yet does not talk, and has other things to look at.
bool QFChatUI::IsChatPopupUI() {
    if (!TakesNotices() || PlayerInfo::isTutorial()) return false;
    if (Game::GameState == Game::PLAY_STATE && IsGameCenterOpen()) return false;
    const int popups = Game::CountSubGameStateStack();
    return popups == 0 || (popups == 1 && Game::SubGameStateOBJECT()->NoticeRoom() > 0);
}

void QFChatUI::UpdateNotifyFrame() {
    const auto frame = ChatNotifyFrame::Instance();
    if (!frame) return;
    IsChatPopupUI() ? frame->UpdateMessagePool() : frame->RemoveAllNotify();
}

}  // namespace gh
