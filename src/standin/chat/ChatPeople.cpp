// What the other people say on the stand-in chat server.

#include <array>

#include "core/UtilCompression.h"
#include "engine/base/Time.h"
#include "engine/text/JSONRecord.h"
#include "features/chat/kinds/PlayerChats.h"
#include "standin/StandInChatServer.h"
#include "standin/chat/ChatNews.h"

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
    "Nice! (congrats)",
};
constexpr std::array kGuildAnswers = {
    "Glad to see you, the lanterns are lit.",  "I can help with that mission after supper.", "Count me in. (like)",
    "Two more deeds and the row is complete!", "Has anybody a spare key for me? (wink)",
};

template <class Kind>
Kind LineBy(const StandIn::Person& person, ChatType channel, std::string_view text) {
    Kind line;
    line.chat_type = channel;
    line.language_code = "ENG";
    line.msg = text;
    line.user_data = StandIn::SpeakerOf(person);
    line.guild_user_data = StandIn::SpeakersGuild(person);
    return line;
}

}  // namespace

void StandInChatServer::Say(const StandIn::Person& person, std::string_view line, ChatType channel) {
    channel == ChatType::GuildChat_V2 ? Say(LineBy<GuildChat>(person, channel, line))
                                      : Say(LineBy<NormalChat>(person, channel, line));
}

void StandInChatServer::After(double seconds, std::function<void()> act) {
    if (!isQuiet) plans_.push_back({Time::ExactRealtime() + seconds, std::move(act)});
}

// In turn; of that guild, or of any on the player's server.
const StandIn::Person& StandInChatServer::Somebody(const StandIn::Guild* guild) {
    const auto all = people_.All();
    for (;;) {
        const StandIn::Person& person = *all[answers_++ * 7 % all.size()];
        if (!person.isAway && !person.IsAbroad() && (!guild || person.guild == guild)) return person;
    }
}

void StandInChatServer::Welcome() {
    constexpr double kPause = 60;
    After(3, [this] { Announce("Welcome! The chat server is open, and everybody is in good spirits."); });
    After(6, [this] { Say(Somebody(nullptr), "Anybody up for the tower today? (hi)"); });
    After(kPause, [this] { Chatter(0); });
    if (const StandIn::Guild* guild = StandIn::People::FindGuild(player_.guild)) {
        After(9,
              [this, guild] { Say(Somebody(guild), "Welcome back! Tea is ready. (happy)", ChatType::GuildChat_V2); });
        After(14, [this, guild] { Whisper(Somebody(guild), "Psst, the guild master has changed the notice."); });
    }
}

// One piece of news after another, from ever other people.
void StandInChatServer::Chatter(int turn) {
    constexpr double kPause = 60;
    if (const auto news = StandIn::MakeChatNews(Somebody(nullptr), turn)) Say(*news);
    After(kPause, [this, turn] { Chatter(turn + 1); });
}

void StandInChatServer::Answer(const CommonChat& message) {
    constexpr double kThinking = 2.5;
    if (message.chat_type == ChatType::NormalChat_V2) {
        After(kThinking, [this] {
            const StandIn::Person& person = Somebody(nullptr);
            Say(person, kAnswers[answers_ % kAnswers.size()]);
        });
    }
    const StandIn::Guild* guild = StandIn::People::FindGuild(player_.guild);
    if (message.chat_type == ChatType::GuildChat_V2 && guild) {
        After(kThinking, [this, guild] {
            const StandIn::Person& person = Somebody(guild);
            Say(person, kGuildAnswers[answers_ % kGuildAnswers.size()], ChatType::GuildChat_V2);
        });
    }
}

void StandInChatServer::Whisper(const StandIn::Person& person, std::string_view text) {
    const auto whisper =
        JSONObject::Object({{"language_code", "ENG"},
                            {"msg", Util::Compression(text)},
                            {"user_data", Util::CompressionByJson(ToJSON(StandIn::SpeakerOf(person)))},
                            {"guild_user_data", Util::CompressionByJson(ToJSON(StandIn::SpeakersGuild(person)))}});
    SendText(PACKET_ID_USER_WHISPER_NOTIFY, AsBytes(whisper.Print()));
}

}  // namespace gh
