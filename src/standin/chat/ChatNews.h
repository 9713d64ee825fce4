#pragma once

#include <memory>

#include "features/chat/CommonChat.h"
#include "standin/people/Person.h"

namespace gh::StandIn {

struct KnownGuild;

// Somebody who speaks, as at the beginning or as that player knows them. Every message tells both records.
struct Speaker {
    Speaker(const Person& person);
    Speaker(Player& listener, const Person& person);

    const Person& person;
    CommonChat::UserData user;
    CommonChat::GuildUserData guild;

private:
    Speaker(const Person& person, JSONRef block, const KnownGuild& known);
};

// What that person announces to all in the chat. Each turn brings another kind of news.
std::unique_ptr<CommonChat> MakeChatNews(const Speaker& speaker, int64_t turn);

}  // namespace gh::StandIn
