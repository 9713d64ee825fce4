#pragma once

#include <memory>

#include "features/chat/CommonChat.h"
#include "standin/people/Person.h"

namespace gh::StandIn {

// Who speaks, as every message tells.
CommonChat::UserData SpeakerOf(const Person& person);
CommonChat::GuildUserData SpeakersGuild(const Person& person);

// What that person announces to all in the chat. Each turn brings another kind of news.
std::unique_ptr<CommonChat> MakeChatNews(const Person& person, int turn);

}  // namespace gh::StandIn
