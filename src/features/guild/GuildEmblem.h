#pragma once

#include <cstdint>

namespace gh {

class GameObject;

// A guild's mark in the frame of its league. It is 96 units wide; the holder's scale makes it smaller.
//     GuildMark   w=96 h=96            GuildEmblem::CreateGuildEmblem(Find("GuildMark"), guild.GuildMark(),
//     guild.league);
class GuildEmblem {
public:
    // In place of the one that the parent has. Without a parent it does nothing.
    static void CreateGuildEmblem(GameObject* parent, int32_t guildMark, int32_t league);
};

}  // namespace gh
