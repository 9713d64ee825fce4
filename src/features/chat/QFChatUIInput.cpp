// What the player writes in the chat window, and what becomes of it.

#include <algorithm>

#include "app/Game.h"
#include "core/UtilColor.h"
#include "data/schema/GeneralRows.h"
#include "engine/base/Time.h"
#include "engine/controls/TextField.h"
#include "engine/text/Parse.h"
#include "engine/text/Strings.h"
#include "features/chat/ChatText.h"
#include "features/chat/Emoticon.h"
#include "features/chat/QFChatUI.h"
#include "features/chat/QFMessenger.h"
#include "features/chat/kinds/PlayerChats.h"
#include "features/chat/screens/EmoticonChatPopup.h"
#include "features/guild/GuildDataManager.h"
#include "features/guild/GuildMissionManager.h"
#include "ui/GameUI.h"
#include "ui/widgets/UIDynamicLabel.h"

namespace gh {
namespace {

constexpr const char* kMessageField = "Body/01Top/Chattion_Frame/Text_Field";
constexpr const char* kChannelField = "Body/01Top/Channel_Frame/Text_Field";
constexpr int32_t kLastChannel = 999'999;

// Reads the line from its start, taking off one code or one byte at a time, and reports each
// emoticon as a guild mission deed. The same emoticon written twice is reported twice.
void ReportEmoticons(std::string_view line) {
    while (!line.empty()) {
        const size_t length = Emoticon::CodeLength(line);
        if (length > 0) {
            const auto emoticon = static_cast<int32_t>(Emoticon::GetTypeByText(line.substr(0, length)));
            GuildMissionManager::ReportDeed(QFGuild::MISSION_TYPE::CHAT_EMOTICON_USE,
                                            {{QFGuild::CONDITION_TYPE::CHAT_EMOTICON_INDEX, emoticon}});
        }
        // Where no code begins, the length is 0 and one byte is still taken off; without that the
        // loop would never end.
        line.remove_prefix(std::max<size_t>(length, 1));
    }
}

template <class Kind>
Kind LineOf(ChatType type, std::string text) {
    Kind message;
    message.chat_type = type;
    message.language_code = LocalizedText::GetLanguageCode();
    message.msg = std::move(text);
    message.user_data.SetPlayer();
    message.guild_user_data.SetData(GuildDataManager::myGuildInfo());
    return message;
}

}  // namespace

void QFChatUI::BindInputs() {
    auto& message = Get<TextField>(kMessageField);
    message.onCommit.Set(this, &QFChatUI::OnMsgCommit);
    message.maxLength = Game::RSC().general->limit_letter_chat;
    auto& channel = Get<TextField>(kChannelField);
    channel.keyboard = KeyboardKind::NumberPad;
    channel.onCommit.Set(this, &QFChatUI::OnChannelCommit);
    // The check only sees what is typed, so it needs nothing from the field or the position. It
    // reads m_lastChannelNum through the window at each call.
    channel.validate = [this](TextField&, const std::string& typed, int&) { return CheckedChannel(typed); };
    BindTap("Body/01Top/Emoticon_Button", &QFChatUI::OnEmoticon);
}

void QFChatUI::OnEmoticon() {
    if (auto* picker = SubPopup<EmoticonChatPopup>()) picker->OpenPopup(Get<TextField>(kMessageField));
}

// --- A line

void QFChatUI::OnMsgCommit() {
    auto& field = Get<TextField>(kMessageField);
    std::string line(Strings::Trim(field.Text()));
    if (line.empty()) return;
    field.SetText("");
    line = Game::GetFilteredStringWithoutEmoticon(line);
    // Remembered before the replacement, because the toast comes only after the line has been
    // sent.
    const bool isMended = UIDynamicLabel::IsUnSupportCharacter(line);
    if (isMended) line = UIDynamicLabel::ReplaceUnSupportCharacter(line, "?");
    line = ChatText::Shortened(UIDynamicLabel::IsEmoticonMaxStr(line));
    // The order matters: HasToWait starts the delay anew when it lets a line through, so it must
    // not be asked for a line that has no channel to go to.
    if (!IsChannelReady() || HasToWait()) return;
    // Must come before SendLine, which takes the text away by move.
    ReportEmoticons(line);
    SendLine(std::move(line));
    if (isMended) GameUI::ToastPopupMessegeWithTextID("Common_InculdeUnsupportedCharacter");
}

bool QFChatUI::IsChannelReady() const {
    const bool isWorld = m_currentChatType == CHAT_TYPE::NORMAL_CHAT;
    // Both channels need the connection to the chat server; the guild's also needs its own flag.
    // The messenger must already have been made.
    if (QFMessenger::IfMade()->IsConnected() && (isWorld || m_isGuildChatConnected)) return true;
    GameUI::ToastPopupMessegeWithTextID(isWorld ? "QFChat_CannotUseChatServer" : "QFChatUI_CannotUseGuildChat");
    return false;
}

// Otherwise the time begins anew.
bool QFChatUI::HasToWait() {
    const bool isWorld = m_currentChatType == CHAT_TYPE::NORMAL_CHAT;
    // The two channels have separate clocks, so a line to the world does not delay one to the
    // guild.
    float& last = isWorld ? m_lastChatTime : m_lastChatTimeGuild;
    const float now = Time::RealtimeSinceStartup(), elapsed = now - last;
    if (elapsed >= ChattingDelayTime) {
        // Only a line that may go sets the clock. Trying too early does not lengthen the wait.
        last = now;
        return false;
    }
    // The added 1 turns the cut of the cast into rounding up. With a delay of 5 and 3.2 seconds
    // gone, 5 + 1 - 3.2 = 2.8 becomes 2, and the player never reads 0.
    const std::string text =
        Util::GetColorTag(SystemMessageColor) +
        LocalizedText::Get("QFChatUI_WaitChatting", static_cast<int32_t>(ChattingDelayTime + 1 - elapsed));
    isWorld ? AddMessageForLight(text) : AddMessageGuildForLight(text);
    return true;
}

// No line is added here: the server sends it back to everybody.
void QFChatUI::SendLine(std::string line) {
    QFMessenger& messenger = *QFMessenger::IfMade();
    if (m_currentChatType == CHAT_TYPE::NORMAL_CHAT) {
        messenger.SendUserChat2(LineOf<NormalChat>(ChatType::NormalChat_V2, std::move(line)));
    } else {
        messenger.SendUserGuildChat2(LineOf<GuildChat>(ChatType::GuildChat_V2, std::move(line)));
    }
}

// --- The channel

std::string QFChatUI::CheckedChannel(const std::string& typed) const {
    if (typed.empty()) return typed;
    // Text that is not a number falls back to the last channel, and the limits apply to that as
    // well: a last channel of 0 gives 1. "0" becomes "1", and "1000000" becomes "999999".
    return std::to_string(std::clamp(TryParseNumber<int32_t>(typed).value_or(m_lastChannelNum), 1, kLastChannel));
}

void QFChatUI::OnChannelCommit() {
    QFMessenger& messenger = *QFMessenger::IfMade();
    if (!messenger.IsConnected()) return GameUI::ToastPopupMessegeWithTextID("QFChat_CannotUseChatServer");
    auto& field = Get<TextField>(kChannelField);
    const auto channel = TryParseNumber<int32_t>(Strings::Trim(field.Text()));
    // An empty field, which CheckedChannel lets pass, ends here and shows the last channel again.
    // A new number is only requested from the server; m_lastChannelNum is not changed here.
    if (!channel) {
        field.SetText(std::to_string(m_lastChannelNum));
    } else if (*channel != m_lastChannelNum) {
        messenger.SendChangeGroup(*channel);
    }
}

}  // namespace gh
