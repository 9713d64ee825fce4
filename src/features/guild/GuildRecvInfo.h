#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "features/guild/GuildMember.h"
#include "features/guild/GuildRefreshTimeInfo.h"

namespace gh {

// A player who wants to join the player's guild.
struct GuildRecvUserInfo : GuildMember {
    int64_t request_time = 0;
};

// All of them, for those who lead the guild.
class GuildRecvInfo : public GuildRefreshTimeInfo {
public:
    using Applicant = std::shared_ptr<GuildRecvUserInfo>;

    GuildRecvInfo();

    std::vector<Applicant> RecvUserList;
    bool isNew = false;  // Somebody has asked since the player last looked.

    void Init();
    void SetRecvUserList(JSONRef reply);
    void SetMemberOrder(GuildState::GUILD_MEMBER_SORT_TYPE order);

    void DeleteRecvUser(int64_t userId);        // Refused.
    void RemoveRecvUserAccept(int64_t userId);  // Accepted, and once the server says so,
    void AddRecvUserAccept(int64_t userId);     // a member.

private:
    Applicant Take(std::vector<Applicant>& list, int64_t userId);

    std::vector<Applicant> accepted_;
};

}  // namespace gh
