/*
 * Turns news of players into chat lines. A notice's Tell gives the text, its words and its
 * subject; ReceiveChat drops repeats, fills in the text and shows it to all, and on the sender's
 * own client sends it on to the guild. ReceiveGuildChat shows the guild's wording of the same
 * news.
 */
#include "features/chat/kinds/FeatureNotice.h"

#include <vector>

#include "battle/hero/QFUnitInstance.h"
#include "core/UtilColor.h"
#include "data/schema/HeroRows.h"
#include "player/PlayerInfo.h"
#include "ui/LocalizedText.h"

namespace gh {

std::string GuildPrefix(Color color) {
    return Util::GetColorTag(color) + "[" + LocalizedText::Get("QFChatUI_GuildChatAbbreviation") + "] ";
}

void TellGuildNews(QFChatUI& chat, const std::string& text, Color color, ChatType type) {
    // The text gets its own colour tag, as the prefix added below ends in white space, not in a
    // new colour for the text.
    const std::string line = Util::GetColorTag(color) + text;
    chat.AddMessageGuildForLight(line);
    chat.CommonMsgProcess(GuildPrefix(color) + line, type);
}

Color NameColorOf(const QFChatUI& chat, const QFUnitInstance& hero) {
    switch (hero.Purpose()) {
        case Unit::PurposeType::HERO_LEGEND: return chat.LegendNameColor;
        case Unit::PurposeType::HERO_GOD: return chat.GodNameColor;
        default: return chat.HeroNameColor;
    }
}

std::string NoticeText::Fill(const NoticeWords& words, bool isForGuild) const {
    std::vector<FormatArg> places;
    for (const NoticeWord word : arguments) {
        // Places that a table leaves out are End, the enumerator of value 0, so a list of four
        // words stops at the fifth place.
        if (word == NoticeWord::End) break;
        const auto said = words.find(word);
        // A word that is not known still takes its place as an empty text, or those after it would
        // move up by one.
        places.emplace_back(said == words.end() ? std::string_view() : std::string_view(said->second));
    }
    return LocalizedText::GetList(isForGuild ? guildKey : key, places);
}

void FeatureNotice::ReceiveChat() {
    QFChatUI* chat = QFChatUI::Instance();
    News news = chat ? Tell(*chat) : News{};
    if (!news.text) return;
    // A thing without an id skips the check for repeats.
    if (news.thingId != 0 && !chat->prev_recv_notify_info.Renew(news.thingId, news.type)) return;
    // Set here for all kinds of notice, so no Tell has to supply it.
    news.words[NoticeWord::System] = Util::GetColorTag(chat->SystemMessageColor);
    chat->CommonMsgProcess(news.text->Fill(news.words, /*isForGuild=*/false), chat_type, news.subject);
    // Only the sender's client passes the news on; otherwise the guild would get it once from each
    // member who heard it.
    if (!news.text->guildKey.empty() && Sender() == PlayerInfo::username)
        chat->SendGuildMemberNoti_V2(chat_type, ForGuild());
}

void FeatureNotice::ReceiveGuildChat() {
    QFChatUI* chat = QFChatUI::Instance();
    News news = chat ? Tell(*chat) : News{};
    // Without a guild text there is nothing to show the guild. Repeats are not checked here.
    if (!news.text || news.text->guildKey.empty()) return;
    news.words[NoticeWord::System] = Util::GetColorTag(chat->SystemMessageColor);
    const std::string line = news.text->Fill(news.words, /*isForGuild=*/true);
    chat->CommonSystemNotify(line, QFChatUI::CHAT_TYPE::GUILD_CHAT, chat_type, news.subject);
    chat->CommonMsgProcess(GuildPrefix(news.guildColor.value_or(chat->SystemMessageColor)) + line, chat_type,
                           news.subject);
}

}  // namespace gh
