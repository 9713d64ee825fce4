#pragma once

#include <string>

#include "features/chat/ChatMessage.h"

namespace gh {

// What players write to each other.
template <class Kind>
struct WrittenChat : ChatMessage<Kind> {
    std::string language_code, msg;
    CommonChat::UserData user_data;
    CommonChat::GuildUserData guild_user_data;

    void Fields(auto&& f) {
        CommonChat::Fields(f), f("language_code", language_code), f("msg", msg), f("user_data", user_data);
        f("guild_user_data", guild_user_data);
    }
};

// To all on a chat channel.
struct NormalChat : WrittenChat<NormalChat> {
    void ReceiveChat() override;
};

// To the guild.
struct GuildChat : WrittenChat<GuildChat> {
    void ReceiveChat() override;
};

// The guild's notice has been changed to this.
struct GuildNoticeChat : ChatMessage<GuildNoticeChat> {
    std::string language_code, user_name;
    std::string msg;  // By Util::Compression.

    void ReceiveChat() override;
    void Fields(auto&& f) {
        CommonChat::Fields(f), f("language_code", language_code), f("user_name", user_name), f("msg", msg);
    }
};

}  // namespace gh
