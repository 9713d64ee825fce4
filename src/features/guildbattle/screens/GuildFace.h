#pragma once

#include <cstdint>
#include <string>

#include "net/ServerType.h"

namespace gh {

class ScreenPart;
struct GuildBattleInfo;

// A guild in few words, as the screens of the guild battle show it. The styles `.guild-face` and `.guild-line` bring
// the parts.
//
//     Enemy   .guild-face                GuildFace::Enemy().Show(ObjectPart(Get("Enemy")));
struct GuildFace {
    std::string name;
    int32_t mark = 0, league = 0;  // Without a mark the emblem is empty.
    std::string level, server;

    static GuildFace Mine();
    static GuildFace Enemy();  // Whom the player's guild attacks; one that has been dissolved has only the word for it.
    static GuildFace Dissolved();
    static GuildFace Of(const GuildBattleInfo& guild);
    static GuildFace Of(std::string name, int32_t mark, int32_t league, GS_SEVER_TYPE server);

    void Show(const ScreenPart& place) const;
};

}  // namespace gh
