#pragma once

#include <cstdint>

#include "engine/scene/Routine.h"

namespace gh {

class User;

// Lists of players tell only who is in them. What else there is to show is gathered here, and fetched for all of them
// together: the ranks from the server that all regions share, names and parties from each player's own server. The
// answers go into the records of UserDB and RankData, whose observers are told.
class CommonArenaServerManager {
public:
    // A player who waits already is not added twice.
    static void AddRequestRankerInfoToCommonServer(const User& user);
    static void AddRequestGuildRankInfoToCommonServer(int32_t serverId, int64_t userId);  // 0 is the player's server.
    static void AddRequestUserInfoToLocalServer(const User& user);
    static void AddRequestPartyInfoToLocalServer(const User& user);  // The names too.

    static int32_t UserInfoLocalServerPacketCount();
    static int32_t PartyInfoLocalServerPacketCount();

    static void UpdateSendRoutine();  // On each tick: sends what has gathered, unless the last round still runs.

private:
    static Routine SendPacket();
};

}  // namespace gh
