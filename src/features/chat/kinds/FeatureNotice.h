#pragma once

#include <array>
#include <cstdint>
#include <map>
#include <optional>
#include <span>
#include <string>
#include <string_view>

#include "engine/base/Math.h"
#include "engine/base/PerRun.h"
#include "engine/scene/Routine.h"
#include "engine/text/JSONRecord.h"
#include "features/chat/ChatSubject.h"
#include "features/chat/CommonChat.h"
#include "features/chat/QFChatUI.h"
#include "features/chat/QFMessenger.h"
#include "net/QFNetwork.h"

namespace gh {

// What a notice's text can name.
enum class NoticeWord {
    End,
    Player,
    Thing,
    System,  // The colour of system lines,
    Paint,   // and that of the thing's name.
    Quality,
    Level,
    MaxLevel,
    Count,
    Skill,
    Origin,
};
using NoticeWords = std::map<NoticeWord, std::string>;

// One kind of news: the text for all, the one for the player's guild, and what stands in their places.
struct NoticeText {
    int32_t occasion;  // A QFChatUI::GotType, or a ChatType.
    std::string_view key, guildKey;
    std::array<NoticeWord, 6> arguments;

    template <class Occasion>
    constexpr NoticeText(Occasion on, std::string_view forAll, std::string_view forGuild,
                         std::array<NoticeWord, 6> places)
        : occasion(static_cast<int32_t>(on)), key(forAll), guildKey(forGuild), arguments(places) {}

    static const NoticeText* Find(std::span<const NoticeText> texts, auto occasion) {
        for (const NoticeText& text : texts) {
            if (text.occasion == static_cast<int32_t>(occasion)) return &text;
        }
        return nullptr;
    }
    std::string Fill(const NoticeWords& words, bool isForGuild) const;
};

// The news of what a player has achieved. All on the player's channel hear it; then the player's own client passes the
// message on to the guild.
struct FeatureNotice : CommonChat {
    void ReceiveChat() override;
    void ReceiveGuildChat() override;

protected:
    struct News {
        const NoticeText* text = nullptr;  // Without one nothing is shown.
        NoticeWords words;
        ChatSubject subject;
        // What has been gained, and how. The same again within two seconds is no news.
        int64_t thingId = 0;
        QFChatUI::GotType type = QFChatUI::GotType::None;
        std::optional<Color> guildColor;  // Of the guild's sign before the line; that of system lines by default.
    };
    // Nothing for a message that is broken, or tells of what this client does not know.
    virtual News Tell(const QFChatUI& chat) const = 0;
    virtual const std::string& Sender() const = 0;
    virtual std::string ForGuild() const { return GetJson(); }
};

template <class Kind>
struct FeatureNoticeOf : FeatureNotice {
    JSONObject Body() const override { return ToJSON(static_cast<const Kind&>(*this)); }
};

// The sign of the guild that stands before its lines in the world's history.
std::string GuildPrefix(Color color);
// A line in the guild's history, and with that sign in the world's.
void TellGuildNews(QFChatUI& chat, const std::string& text, Color color, ChatType type);

// The colour of a hero's name, by what it is.
Color NameColorOf(const QFChatUI& chat, const QFUnitInstance& hero);

// Asks anew for what a message says has changed. Strangers may send any number of those, so one request at a time waits
// in the queue, and one more for the news that have come since.
template <class Request>
void AskForNews() {
    struct Waiting {
        RoutineHandle routine;
    };
    RoutineHandle& waiting = PerRun<Waiting>().routine;
    QFMessenger* messenger = waiting.IsRunning() ? nullptr : QFMessenger::IfMade();
    if (!messenger) return;
    waiting = messenger->StartRoutine([]() -> Routine {
        co_await Until([] { return !QFNetwork::IsExistPacketQueue<Request>(); });
        QFNetwork::RequestPacketByUnLock<Request>();
    });
}

}  // namespace gh
