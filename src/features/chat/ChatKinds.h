#pragma once

#include <memory>

#include "engine/codes/Bytes.h"
#include "features/chat/CommonChat.h"

namespace gh {

class JSONRef;

enum class ChatChannel { World, Guild };

// What is to be known of a chat type: the channel on which it comes, and the record that reads it.
struct ChatKind {
    ChatType type;
    ChatChannel channel;
    std::unique_ptr<CommonChat> (*read)(ChatType type, JSONRef body);
    bool isRelayed = false;  // Whoever announces it passes it on to the guild.

    static const ChatKind* Find(ChatType type);  // None for a type that no client sends.
};

// The message in a payload (CommonChat::GetBytesWithType). None when it is broken, or does not belong on that channel.
std::unique_ptr<CommonChat> ReadChat(ByteView payload, ChatChannel channel);

}  // namespace gh
