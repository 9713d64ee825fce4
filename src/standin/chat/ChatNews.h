#pragma once

#include <memory>

#include "features/chat/CommonChat.h"
#include "standin/people/Person.h"

namespace gh::StandIn {

struct KnownGuild;

// Somebody who speaks for a guild: that of the beginning, or the one in which the player meets them.
struct Speaker {
    Speaker(const Person& person);
    Speaker(const Person& person, const KnownGuild& guild);

    const Person& person;
    CommonChat::GuildUserData guild;
};

CommonChat::UserData SpeakerOf(const Person& person);  // As every message tells.

// What that person announces to all in the chat. Each turn brings another kind of news.
std::unique_ptr<CommonChat> MakeChatNews(const Speaker& speaker, int turn);

}  // namespace gh::StandIn
