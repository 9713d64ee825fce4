#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "features/chat/CommonChat.h"

namespace gh {
struct ChatUserInfo;
}

// The chat server passes on whatever another client has sent. These make it fit to be shown: a stranger's message must
// do no more than show a line.
namespace gh::FromPeer {

// On one line, without colour tags, and as long as the game lets players write them.
std::string Line(std::string_view text);
std::string Name(std::string_view nickname);
std::string GuildNotice(std::string_view notice);
std::string Unpacked(std::string_view text);  // By Util::Compression; empty when it is broken or far too long.

// Brings the hero's growth into the ranges of the static data. False for a hero, or a skill, that these do not know.
bool Hero(CommonChat::UnitData& hero);

// The sender of a line. Anybody can name anybody there, so a line tells nothing of a profile on the account platform.
// None without an id and a name.
std::shared_ptr<ChatUserInfo> Sender(CommonChat::UserData user, const CommonChat::GuildUserData& guild = {});

}  // namespace gh::FromPeer
