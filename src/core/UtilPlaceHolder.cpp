/*
 * Chooses the localized hint for a text input from what is on screen. An open chat window decides
 * first; otherwise the topmost sub-state does, and the two guild popups are asked further which
 * tab or field is in use. Limits quoted in the hints are read from the general table at the time
 * of the call.
 */
#include "app/Game.h"
#include "core/UtilUI.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "features/chat/QFChatUI.h"
#include "features/guild/screens/GuildCreatePanel.h"
#include "features/guild/screens/GuildOptionPopupState.h"
#include "features/guild/screens/GuildPopupState.h"
#include "ui/LocalizedText.h"

namespace gh::Util {
namespace {

// The limits of inputs are bytes of UTF-16, but the player is told characters.
constexpr int32_t kBytesPerCharacter = 2;
// Shared by the creation and the option popup, as the hint for when their other field has no
// focus.
constexpr std::string_view kGuildIntroduction = "Util_PlaceHolderCreateGuildIntroduction";

// The general table must be loaded before a hint that quotes a limit is asked for.
const GeneralProtocol& Limits() {
    return *Game::RSC().general;
}

// A chat type other than NORMAL_CHAT gets the guild hint. This limit is passed on undivided,
// unlike the byte limits further down.
std::string ChatPlaceHolder(const QFChatUI& chat) {
    const bool normal = chat.CurrentChatType() == QFChatUI::CHAT_TYPE::NORMAL_CHAT;
    return LocalizedText::Get(normal ? "Util_PlaceHolderChatNormal" : "Util_PlaceHolderChatGuild",
                              Limits().limit_letter_chat);
}

std::string GuildPlaceHolder() {
    using enum GuildPopupState::GUILD_TAB;
    if (GuildPopupState::IsUpdateUI(FIND_GUILD)) return LocalizedText::Get("Util_PlaceHolderFindGuild");
    if (!GuildPopupState::IsUpdateUI(CREATE_GUILD)) return "";
    // The cast gives null when the current panel is of another type, and the hint then stays
    // empty.
    const auto* panel = dynamic_cast<const GuildCreatePanel*>(Game::Popup<GuildPopupState>().GetCurrentPanel());
    if (!panel) return "";
    return LocalizedText::Get(panel->IsFocusName() ? "Util_PlaceHolderCreateGuildName" : kGuildIntroduction);
}

std::string GuildOptionPlaceHolder() {
    const bool onNotice = Game::Popup<GuildOptionPopupState>().IsFocusNotice();
    return LocalizedText::Get(onNotice ? "Util_PlaceHolderModifyGuildNotice" : kGuildIntroduction);
}

}  // namespace

std::string GetPlaceHolderByPopupState() {
    if (QFChatUI::IsWindowOpen()) return ChatPlaceHolder(*QFChatUI::Instance());
    switch (Game::TopSubGameState()) {
        case Game::SOCIAL_POPUP_STATE: return LocalizedText::Get("Util_PlaceHolderSocial");
        case Game::OPTION_RESET_ACCOUNT_POPUP_STATE: return LocalizedText::Get("Util_PlaceHolderAccountInit");
        case Game::GUILD_UI_POPUP_STATE: return GuildPlaceHolder();
        case Game::GUILD_UI_OPTION_POPUP_STATE: return GuildOptionPlaceHolder();
        case Game::NICKNAME_POPUP_STATE:
            // The text receives two numbers in this order, characters and then bytes: a limit of
            // 24 bytes is passed as 12 and 24.
            return LocalizedText::Get("Util_PlaceHolderNickname", Limits().limit_byte_nickname / kBytesPerCharacter,
                                      Limits().limit_byte_nickname);
        case Game::UNIT_REVIEW_EXTEND_POPUP_STATE:
            return LocalizedText::Get("Util_PlaceHolderUnitReview", Limits().limit_byte_review / kBytesPerCharacter);
        case Game::GUILD_BOARD_POPUP_STATE:
            return LocalizedText::Get("Util_PlaceHolderGuildBoard",
                                      Limits().guild_board_limit_byte / kBytesPerCharacter);
        default: return LocalizedText::Get("Util_PlaceHolderDefault");
    }
}

}  // namespace gh::Util
