// What the other people say on the stand-in chat server.

#include <algorithm>
#include <string>

#include "core/UtilCompression.h"
#include "engine/base/Folders.h"
#include "engine/base/Time.h"
#include "engine/io/Files.h"
#include "engine/text/JSONRecord.h"
#include "features/chat/kinds/PlayerChats.h"
#include "features/chat/kinds/PlayerNotices.h"
#include "standin/SampleData.h"
#include "standin/StandInAccounts.h"
#include "standin/StandInChatServer.h"
#include "standin/StandInGameServer.h"
#include "standin/chat/ChatNews.h"
#include "standin/player/ServerClock.h"
#include "standin/rules/Friends.h"
#include "standin/rules/Guild.h"

namespace gh {
namespace {

// What they say of that: content/chat.json, one line after the other. Some are lists, with a line for each weekday.
std::string LineOf(std::string_view subject, int64_t turn, int64_t now) {
    const auto talk = JSONObject::Parse(Files::ReadText(Folders::Get().content / "chat.json").value_or(""));
    const JSONRef lines = talk[subject], line = lines[turn % std::max(lines.Count(), 1)];
    const auto today = static_cast<int>(StandIn::TimeIn(StandIn::dayZone, now).Weekday());
    return line.Count() > 0 ? line[today].Str() : line.Str();
}

template <class Kind>
Kind LineBy(const StandIn::Speaker& speaker, ChatType channel, std::string_view text) {
    Kind line;
    line.chat_type = channel;
    line.language_code = "ENG";
    line.msg = text;
    line.user_data = speaker.user;
    line.guild_user_data = speaker.guild;
    return line;
}

}  // namespace

void StandInChatServer::Say(const StandIn::Person& person, std::string_view line, ChatType channel) {
    const StandIn::Speaker speaker = Met(person);
    channel == ChatType::GuildChat_V2 ? Say(LineBy<GuildChat>(speaker, channel, line))
                                      : Say(LineBy<NormalChat>(speaker, channel, line));
}

void StandInChatServer::After(double seconds, std::function<void()> act) {
    if (!isQuiet) plans_.push_back({Time::ExactRealtime() + seconds, std::move(act)});
}

// A copy of what the game server knows.
StandIn::Player StandInChatServer::Listener() {
    StandIn::PlayerRecord record;
    game_.WithAccounts([&](const StandInAccounts& accounts) { record = *accounts.Current(); });
    return {std::move(record), *SampleData::Get().Tables(), game_.Now()};
}

StandIn::Speaker StandInChatServer::Met(const StandIn::Person& person) {
    StandIn::Player listener = Listener();
    return {listener, person};
}

// Whoever is in the chat, in turn; of that guild, or of any on the player's server.
const StandIn::Person* StandInChatServer::Somebody(int32_t guild) {
    StandIn::Player listener = Listener();
    auto people = people_.All();
    std::erase_if(people, [&](const StandIn::Person* person) {
        return person->ChatChannel() == 0 || person->IsAbroad() ||
               (guild != 0 && GuildOf(listener, *person).id != guild);
    });
    return people.empty() ? nullptr : people[answers_++ % people.size()];
}

void StandInChatServer::Welcome() {
    After(3, [this] { Announce("Welcome! The chat server is open, and everybody is in good spirits."); });
    After(6, [this] { Chatter(Time::WallClock() / StandIn::kMinute); });
    if (player_.guild == 0) return;
    After(9, [this] {
        if (const auto* mate = Somebody(player_.guild))
            Say(*mate, "Welcome back! Tea is ready. (happy)", ChatType::GuildChat_V2);
    });
    After(14, [this] {
        if (const auto* mate = Somebody(player_.guild))
            Whisper(*mate, "Psst, just to you: I have kept a seat by the fire.");
    });
}

// Talk and news in turn, from ever other people. By the clock, so that nobody who comes back hears the same again.
void StandInChatServer::Chatter(int64_t minute) {
    const int64_t turn = minute / 2;
    const StandIn::Person& person = *Somebody();
    minute % 2 == 0 ? Say(person, LineOf("talk", turn, game_.Now())) : Say(*StandIn::MakeChatNews(Met(person), turn));
    TellOfGuild();
    After(StandIn::kMinute, [this, minute] { Chatter(minute + 1); });
}

// Whoever has accepted a player tells them so.
void StandInChatServer::TellOfGuild() {
    bool isNews = false;
    game_.WithPlayer([&](StandIn::Player& player) { isNews = HearOfGuild(player); });
    if (!isNews) return;
    SocialNotifyChat news;
    news.chat_type = ChatType::GuildUserSend_V2;
    news.msg = "QFChatUI_GuildUserAccept";
    Say(news);
}

void StandInChatServer::Answer(const CommonChat& message) {
    constexpr double kThinking = 2.5;
    if (message.chat_type == ChatType::NormalChat_V2) {
        After(kThinking, [this] {
            const StandIn::Person& person = *Somebody();
            Say(person, LineOf("answers", answers_, game_.Now()));
        });
    }
    if (message.chat_type == ChatType::GuildChat_V2) {
        After(kThinking, [this] {
            if (const auto* mate = Somebody(player_.guild))
                Say(*mate, LineOf("guild answers", answers_, game_.Now()), ChatType::GuildChat_V2);
        });
    }
    if (message.chat_type == ChatType::FriendRequest_V2) {
        After(kThinking, [this] {
            StandIn::Player listener = Listener();
            SocialNotifyChat news;
            news.chat_type = ChatType::FriendAccepted_V2;
            if (StandIn::HasFewHelpers(listener)) Say(news);
        });
    }
}

void StandInChatServer::Whisper(const StandIn::Person& person, std::string_view text) {
    const StandIn::Speaker speaker = Met(person);
    const auto whisper = JSONObject::Object({{"language_code", "ENG"},
                                             {"msg", Util::Compression(text)},
                                             {"user_data", Util::CompressionByJson(ToJSON(speaker.user))},
                                             {"guild_user_data", Util::CompressionByJson(ToJSON(speaker.guild))}});
    SendText(PACKET_ID_USER_WHISPER_NOTIFY, AsBytes(whisper.Print()));
}

}  // namespace gh
