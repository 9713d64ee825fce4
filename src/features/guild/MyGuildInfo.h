#pragma once

#include <array>
#include <cstdint>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/text/JSONObject.h"
#include "features/guild/GuildInfo.h"
#include "features/guild/GuildMissionData.h"
#include "features/guild/GuildMissionLineInfo.h"
#include "features/guild/GuildRefreshTimeInfo.h"
#include "features/guild/GuildUserInfo.h"
#include "features/guild/MissionState.h"

namespace gh {

struct GuildMember;

// The player's own guild. As a record it stands for the missions; GuildPacketData stands for all of it.
class MyGuildInfo : public GuildRefreshTimeInfo {
public:
    using Member = std::shared_ptr<GuildMember>;

    MyGuildInfo();

    GuildUserInfo userInfo;
    GuildInfo guildInfo;
    std::vector<Member> MemberList;
    Member leaderInfo;
    GuildMissionData guildMissionData;
    GuildMissions mission_info_list;
    std::array<GuildMissionLineInfo, GuildMissionManager::mission_line_count> mission_line_list;
    gh::MissionState MissionState;

    GuildRefreshTimeInfo GuildPacketData;
    bool guildInfoInit = false;                     // The server has told the player's guild since the login.
    bool isChangeMissonData = false;                // The missions are newer than the members.
    bool guildBattleServerLogin = false;            // The guild battle's data are those of this guild.
    bool guildMemberMissionUnitInfoUpdate = false;  // The members' part in the missions is as new as the missions.

    void Init();

    // --- From the server

    void SetMyGuildInfo(JSONRef reply);
    void SetMyMissionInfo(JSONRef reply);  // The missions alone.
    void SetMemberInfo(JSONRef members);

    // --- Asking for it anew

    void RequestPacket() override;
    void UpdatePacketByBackGround() override;
    void GuildInfoRequestPacket();
    bool IsForcedGuildMemberState() const;  // The player's last deed for the missions is hours ago.

    // --- Members

    void AddMember(const Member& member);
    void RemoveMemeber(int64_t userId);
    GuildMember* GetMemberInfoByUserId(int64_t userId) const;
    GuildMember* GetMemberInfoByPlatformId(int64_t platformId) const;
    void SetUserJoinStateByUserId(int64_t userId, GuildState::GUILD_JOIN_STATE state);
    int32_t SeniorCount() const;
    void SetMemberOrder(GuildState::GUILD_MEMBER_SORT_TYPE order);
    int32_t GetGuildRejoinLimitTime(int32_t guildId) const;  // The seconds until the player may join it again.

    void SetAmbrelUrl(int64_t platformUid, std::string_view address) { guildMemberAvataUrl[platformUid] = address; }
    std::string GetAmbrelUrl(int64_t platformUid) const;

    // --- Missions

    MissionInfoInstance* GetMissionInfoInstanceByIndex(int32_t index);
    GuildMissionLineInfo* GetMissionLineInfoByIndex(int32_t index);
    const GuildMissionLineInfo* GetMissionLineInfoByFirst() const;  // The first whose reward waits, or none.
    int32_t MissionLineDoneCount() const;
    int32_t MissionLineDoneRewardCount() const;  // Those whose reward waits.
    int32_t GetMissionUnitJoinCount() const;
    int32_t GuildRewardCount() const;  // 1 while any reward waits.
    void ShowRewardMark() const;       // In the village.
    void MissionDataClear();

private:
    void ReadMissions(JSONRef reply);
    void ReadOwnPart(JSONRef membership);

    std::map<int64_t, std::string> guildMemberAvataUrl;  // By platform id.
    std::map<int32_t, int64_t> guildRejoinLimit;         // When the player has left a guild, by its id.
    int64_t guildForcedMemberStateCall = 0;
};

}  // namespace gh
