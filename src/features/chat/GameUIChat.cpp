/*
 * Connects the game's screens with the chat window: its button, the button's depth, the clock in
 * the window and the emoticon popup. A press on the button passes two gates, a silent one for
 * moments when the chat is shut and RefuseChat, which tells the player the reason. The functions
 * look up the chat or the button anew on each call and do nothing when it is not there.
 */
#include "features/chat/GameUIChat.h"

#include <algorithm>

#include "app/Game.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "engine/text/Format.h"
#include "features/chat/QFChatUI.h"
#include "features/chat/QFMessenger.h"
#include "features/equipment/screens/EquipmentTabPanel.h"
#include "features/items/screens/StoreHousePopupState.h"
#include "net/QFNetwork.h"
#include "net/QFServerManager.h"
#include "player/PlayerInfo.h"
#include "player/UserStat.h"
#include "ui/GameUI.h"
#include "ui/LocalizedText.h"

namespace gh {
namespace {

// Ties the operation names to their handlers; a name changed here must change wherever it is used.
const GameUI::NamedOperations registered{{"ChattingButton", GameUI::ChattingButton},
                                         {"EmoticonPopupOn", GameUI::EmoticonPopupOn}};

// They end by a step of their own, which the chat would hide.
bool IsUnderShuttingPopup() {
    constexpr SUB_GAME_STATE kShutting[] = {
        Game::DUNGEON_GUIDE_POPUP, Game::EXPLAIN_POPUP,           Game::JEWEL_BATCH_POWER_UP_RESULT_POPUP_STATE,
        Game::OPTION_POPUP_STATE,  Game::OPTION_LIST_POPUP_STATE, Game::SECRET_DUNGEON_BATTLE_POPUP_STATE};
    return std::ranges::any_of(kShutting, Game::IsStackedSubGameState);
}

// One true condition is enough. The two animation flags shut the chat while an extraction or a
// storehouse animation is marked as running.
bool IsChatShut() {
    return IsUnderShuttingPopup() || GameUI::TopChattingButtonLock || EquipmentTabPanel::extractionAni ||
           StoreHousePopupState::storeHouseAni;
}

}  // namespace

// True means that the chat is refused and a toast has been shown, so a call is not a mere
// question. The level rule holds for China users alone: with a limit of 10, level 9 is refused and
// level 10 passes.
bool GameUI::RefuseChat() {
    const int32_t level = Game::RSC().general->limit_chat_use_lv_china;
    if (PlayerInfo::isTutorial()) {
        ToastPopupMessegeWithTextID("Common_TutorialProcessingNotChatting");
    } else if (QFServerManager::IsChinaUser() && UserStat::MyStat().Level() < level) {
        ToastPopupMessege(LocalizedText::Get("Common_UserLevelMinNotChatting", level));
    } else {
        return false;
    }
    return true;
}

void GameUI::ChattingButton() {
    QFMessenger* messenger = QFMessenger::Instance();
    // RefuseChat stands last because of its toast: while the chat is shut, a press stays silent.
    // The same gates hold for closing, as Toggle does both.
    if (messenger && !IsChatShut() && !RefuseChat()) messenger->Window().Toggle();
}

// The button stays in reach while the window is open, and over every popup that doesn't shut the chat.
void GameUI::ChattingButtonTransformZ() {
    const bool isOpen = QFChatUI::IsWindowOpen();
    if (Game::GameState == Game::PLAY_STATE) {
        // An open window takes precedence over a shutting popup: -7000 when open, else 0 under
        // such a popup, else -1200.
        if (GameObject* button = uiCommonUI()->Find("InfoUIGroup/IconGroup/Group/ChattingGroup"))
            button->localPosition.z = isOpen ? -7000 : IsUnderShuttingPopup() ? 0 : -1200;
    } else if (Game::GameState == Game::BATTLE_STATE) {
        if (GameObject* button = GameObject::FindInScenes("Battle/BattleHUD/Common/BattleUIGroup_T_R/Button_chatting"))
            button->localPosition.z = isOpen ? -1000 : 0;
    }
}

void GameUI::UpdateCurrentTime() {
    const QFChatUI* chat = QFChatUI::Instance();
    if (!chat) return;
    const DateTime now = QFNetwork::LocalServerDateTimeWithTimeZone();
    // Minutes and seconds are padded to two digits, the hour is not: 9:05:03.
    chat->SetTextById("Body/00BG/Text_Time", "Common_CurrentTime",
                      Format("{0}:{1:00}:{2:00}", now.Hour(), now.Minute(), now.Second()));
}

void GameUI::EmoticonPopupOn() {
    if (QFChatUI* chat = QFChatUI::Instance()) chat->OnEmoticon();
}

}  // namespace gh
