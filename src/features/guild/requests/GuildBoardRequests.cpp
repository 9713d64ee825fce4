/*
 * Sends the player's posts to the guild's board and shows the posts that come back. Text travels
 * as Base64, and replies go to GuildBoardPopupState, which holds the list. The reply to
 * QFReqBoardGuildList is handed over in any case and also renews the marks on the buttons; the
 * other three count only while the board is open.
 */
#include "features/guild/requests/GuildBoardRequests.h"

#include "app/Game.h"
#include "core/UtilText.h"
#include "features/guild/screens/GuildBoardPopupState.h"
#include "features/guild/screens/GuildPopupState.h"
#include "features/guildbattle/screens/GuildBattleMapUIPopupState.h"

namespace gh {
namespace {

void ShowWhileOpen(JSONRef json, bool scrollInit) {
    if (Game::IsStackedSubGameState(GuildBoardPopupState::kId))
        Game::Popup<GuildBoardPopupState>().SetJsonToData(json, scrollInit);
}

// On the screen's button that opens the board.
template <typename Screen>
void ShowNewMark(std::string_view path) {
    // A screen that is not open is left alone, since there is no button of it to mark.
    if (Game::IsStackedSubGameState(Screen::kId))
        Game::Popup<Screen>().SetActive(path, GuildBoardPopupState::NewDataCount() > 0);
}

}  // namespace

void QFReqBoardGuildList::ReceivePacket(JSONRef json, QFNetResult&) {
    // The popup takes the posts before the marks are set, for these depend on its NewDataCount.
    Game::Popup<GuildBoardPopupState>().SetJsonToData(json, /*scrollInit=*/true);
    ShowNewMark<GuildPopupState>("GuildUI/03Middle_SubPanel/3_MISSION/Contents/Button_GuildBoard/Icon_New");
    ShowNewMark<GuildBattleMapUIPopupState>("MainHUD/MainUI_LEFT_BOTTOM/COMMON_UI/03GuildBoard/Icon_New");
}

void QFReqBoardGuildWrite::MakePacket(JSONObject& json, std::string_view text) {
    // Base64 leaves plain ASCII, so quotes or line breaks in a post cannot disturb the JSON: "hi"
    // goes out as "aGk=".
    json.AddField("comment", Util::Base64Encode(text));
}

void QFReqBoardGuildWrite::ReceivePacket(JSONRef json, QFNetResult&) {
    ShowWhileOpen(json, /*scrollInit=*/true);
}

void QFReqBoardGuildEdit::MakePacket(JSONObject& json, int64_t textId, std::string_view text) {
    json.AddField("text_id", textId);
    json.AddField("comment", Util::Base64Encode(text));
}

void QFReqBoardGuildEdit::ReceivePacket(JSONRef json, QFNetResult&) {
    ShowWhileOpen(json, /*scrollInit=*/true);
}

void QFReqBoardGuildDelete::ReceivePacket(JSONRef json, QFNetResult&) {
    ShowWhileOpen(json, /*scrollInit=*/false);
}

}  // namespace gh
