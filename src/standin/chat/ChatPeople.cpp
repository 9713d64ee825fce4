// What the other people say on the stand-in chat server.

#include <array>

#include "core/UtilCompression.h"
#include "engine/base/Time.h"
#include "engine/text/JSONRecord.h"
#include "features/chat/kinds/PlayerChats.h"
#include "features/chat/kinds/PlayerNotices.h"
#include "standin/SampleData.h"
#include "standin/StandInAccounts.h"
#include "standin/StandInChatServer.h"
#include "standin/StandInGameServer.h"
#include "standin/chat/ChatNews.h"
#include "standin/rules/Guild.h"

namespace gh {
namespace {

constexpr std::array kAnswers = {
    "Hello there! (smile)",
    "I was wondering about that too.",
    "Good luck out there, the last floor is a hard one.",
    "Ha, well said. (laugh)",
    "Try it with a water hero in front, it worked for me.",
    "My cat has just walked over the keyboard. (sorry)",
    "Who else is waiting for the world boss tonight?",
    "Nice! (cheers)",
};
constexpr std::array kGuildAnswers = {
    "Glad to see you, the lanterns are lit.",  "I can help with that mission after supper.", "Count me in. (like)",
    "Two more deeds and the row is complete!", "Has anybody a spare key for me? (wink)",
};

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
    return {std::move(record), *SampleData::Get().Tables(), Time::WallClock()};
}

StandIn::Speaker StandInChatServer::Met(const StandIn::Person& person) {
    StandIn::Player listener = Listener();
    return {listener, person};
}

// Whoever is in the chat, in turn; of that guild, or of any on the player's server.
const StandIn::Person* StandInChatServer::Somebody(int32_t guild) {
    constexpr int kStep = 11;
    StandIn::Player listener = Listener();
    auto people = people_.All();
    std::erase_if(people, [&](const StandIn::Person* person) {
        return person->ChatChannel() == 0 || person->IsAbroad() ||
               (guild != 0 && GuildOf(listener, *person).id != guild);
    });
    return people.empty() ? nullptr : people[answers_++ * kStep % people.size()];
}

void StandInChatServer::Welcome() {
    constexpr double kPause = 60;
    After(3, [this] { Announce("Welcome! The chat server is open, and everybody is in good spirits."); });
    After(6, [this] { Say(*Somebody(), "Anybody up for the tower today? (hi)"); });
    After(kPause, [this] { Chatter(0); });
    After(8, [this] { TellOfGuild(); });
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

// One piece of news after another, from ever other people.
void StandInChatServer::Chatter(int turn) {
    constexpr double kPause = 60;
    Say(*StandIn::MakeChatNews(Met(*Somebody()), turn));
    TellOfGuild();
    After(kPause, [this, turn] { Chatter(turn + 1); });
}

// Whoever has accepted a player tells them so.
void StandInChatServer::TellOfGuild() {
    StandIn::Player listener = Listener();
    if (!HearOfGuild(listener)) return;
    game_.WithPlayer(StandIn::HearOfGuild);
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
            Say(person, kAnswers[answers_ % kAnswers.size()]);
        });
    }
    if (message.chat_type == ChatType::GuildChat_V2) {
        After(kThinking, [this] {
            if (const auto* mate = Somebody(player_.guild))
                Say(*mate, kGuildAnswers[answers_ % kGuildAnswers.size()], ChatType::GuildChat_V2);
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
