#pragma once

#include <cstdint>
#include <string_view>

#include "engine/base/Pending.h"
#include "features/guild/GuildMissionData.h"
#include "features/guild/GuildRefreshTimeInfo.h"
#include "features/guild/GuildUserInfo.h"

namespace gh {

struct GuildMember;

// The player's own guild. As a record it stands for the missions; GuildPacketData stands for the members.
class MyGuildInfo : public GuildRefreshTimeInfo {
public:
    GuildUserInfo userInfo;
    GuildMissionData guildMissionData;
    GuildRefreshTimeInfo GuildPacketData;

    void RequestPacket() override { Pending("MyGuildInfo::RequestPacket"); }
    void GuildInfoRequestPacket() { Pending("MyGuildInfo::GuildInfoRequestPacket"); }
    void MissionDataClear() { Pending("MyGuildInfo::MissionDataClear"); }
    void SetAmbrelUrl(int64_t platformUid, std::string_view address) {
        Pending("MyGuildInfo::SetAmbrelUrl", platformUid, address);
    }
    int32_t GuildRewardCount() const {
        Pending("MyGuildInfo::GuildRewardCount");
        return 0;
    }
    GuildMember* GetMemberInfoByUserId(int64_t userId) const {
        Pending("MyGuildInfo::GetMemberInfoByUserId", userId);
        return nullptr;
    }
};

}  // namespace gh
