#pragma once

#include <string_view>

#include "engine/base/Pending.h"

namespace gh {

class GameObject;

// A guild's mark in the frame of its league.
class GuildEmblem {
public:
    static void CreateGuildEmblem(GameObject* parent, std::string_view guildMark, int32_t league) {
        Pending("GuildEmblem::CreateGuildEmblem", parent, guildMark, league);
    }
};

}  // namespace gh
