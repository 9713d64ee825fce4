/*
 * Holds what the server last told about the player's own guild and decides when to ask for it
 * again. A reply about the whole guild empties the object and rebuilds it; one about the missions
 * alone updates them in place and leaves the members be. Both read the missions first, then lay
 * the progress stored in MissionState over them, then set the reward mark, since each step uses
 * what the one before has left. The object itself keeps track of the mission request, and
 * GuildPacketData of the one for the whole guild.
 */
#include "features/guild/MyGuildInfo.h"

#include <algorithm>
#include <ranges>
#include <tuple>

#include "app/Game.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "features/guild/GuildMember.h"
#include "features/guild/requests/GuildMissionRequests.h"
#include "features/guild/requests/QFReqGuildMemberState.h"
#include "lobby/VillageNotificationMarkCenter.h"
#include "net/QFNetwork.h"
#include "net/replies/Reading.h"
#include "player/UserStat.h"

namespace gh {
namespace {

using JoinState = GuildState::GUILD_JOIN_STATE;

// Makes a plain function of each request type, which the constructor can hand to a refresh record
// as its way of asking.
template <class Request>
QFNetResultPtr AskFor() {
    return QFNetwork::RequestPacketByUnLock<Request>();
}

// The members of {"1": {...}, "2": {...}}.
void ForEachNumbered(JSONRef block, auto&& read) {
    for (const auto [key, part] : block.Members()) {
        // A key that is no number is passed over. The others reach the reader as they stand,
        // counted from 1, so the callers subtract 1 to get an index.
        if (const auto number = TryParseNumber<int32_t>(key)) read(*number, part);
    }
}

// Shared by the search for the first waiting line and by their count, so that the two agree.
bool IsRewardWaiting(const GuildMissionLineInfo& line) {
    return line.isMissionLineDone() && line.isMissionLineReward();
}

// Both sides of the comparison are signed, so the -1 that a server number of 0 turns into fails
// the first test and yields null.
auto* ElementAt(auto& list, int32_t index) {
    return index >= 0 && index < std::ssize(list) ? &list[index] : nullptr;
}

}  // namespace

MyGuildInfo::MyGuildInfo()
    : GuildRefreshTimeInfo(AskFor<QFReqGuildMissionState>, &GeneralProtocol::guild_mission_refresh_time),
      GuildPacketData(AskFor<QFReqGuildMemberState>, &GeneralProtocol::guild_refresh_member_info) {
    Init();
}

// MissionState stays untouched, for SetMyGuildInfo calls this and then restores the player's
// progress from it. Whoever wants that gone too has to call MissionState.Init.
void MyGuildInfo::Init() {
    userInfo.guild_id = 0;
    userInfo.join_state = JoinState::NONE;
    guildInfo.Init();
    leaderInfo = nullptr;
    MemberList.clear();
    // The old update time is read before the assignment and so outlives the reset; SetMemberOrder
    // compares each member's last_join with it.
    guildMissionData = {.mission_update_time = guildMissionData.mission_update_time};
    mission_info_list = {};
    mission_line_list = {};
    guildMemberAvataUrl.clear();
    guildRejoinLimit.clear();
    guildMemberMissionUnitInfoUpdate = isChangeMissonData = false;
    GuildRefreshTimeInfo::Init();
    GuildPacketData.Init();
    guildForcedMemberStateCall = 0;
}

// --- From the server

void MyGuildInfo::SetMyGuildInfo(JSONRef reply) {
    constexpr int64_t kPause = 8 * 3600;
    Init();
    // One reply answers both requests, so both records take note of it. This has to follow Init,
    // which resets them.
    ReceivePacket();
    GuildPacketData.ReceivePacket();
    guildInfo.SetJsonToData(reply, "guild_guild_info");
    ReadMissions(reply);
    SetMemberInfo(reply["guild_guild_unit"]);
    for (const JSONRef left : CommonPacket::Elements(reply["guild_user_log_withdraw_info"]))
        guildRejoinLimit[left["n_guild_id"].Int32()] = CommonPacket::TimeStampOr(left["s_date_withdraw"], 0);

    // ReadMissions has filled userInfo by now. For a player without a guild the stored progress
    // goes before SetMissionState could copy it.
    if (!userInfo.IsMember()) MissionState.Init();
    MissionState.SetMissionState(mission_info_list, guildMissionData.mission_next_update_time);
    ShowRewardMark();
    // With a last_join of 1,000,000 the limit becomes 1,000,000 + 28,800 = 1,028,800. A player
    // missing from the list keeps the 0 from Init, and IsForcedGuildMemberState holds at once.
    if (const GuildMember* self = GetMemberInfoByUserId(UserStat::MyStat().Userid))
        guildForcedMemberStateCall = self->last_join + kPause;
    isChangeMissonData = false;
}

// There is no Init here: members, leader and rejoin times stay, and isChangeMissonData records
// that the missions have moved ahead of them.
void MyGuildInfo::SetMyMissionInfo(JSONRef reply) {
    ReceivePacket();
    ReadMissions(reply);
    isChangeMissonData = true;
    MissionState.SetMissionState(mission_info_list, guildMissionData.mission_next_update_time);
    ShowRewardMark();
}

void MyGuildInfo::ReadMissions(JSONRef reply) {
    for (const JSONRef block : CommonPacket::Elements(reply["guild_mission_unit"])) {
        // The server counts the blocks from 1, so its 1 is index 0 here. A number outside the list
        // finds no mission and its block is skipped.
        const int32_t index = block["mission_unit_index"].Int32() - 1;
        MissionInfoInstance* mission = GetMissionInfoInstanceByIndex(index);
        if (!mission) continue;
        const int32_t goal = block["mission_goal_count"].Int32(), done = block["mission_done_count"].Int32();
        const int32_t hide = block["mission_hide_state"].Int32();
        // The mission's id is read only while the block has none. A known mission just gets new
        // counts, so putting a different one in its place takes an Init or MissionDataClear first.
        mission->mission_info ? mission->SetMissionInfo(goal, done, hide)
                              : mission->CreateMissionInfo(index, block["mission_rsc_id"].Int32(), goal, done, hide);
    }
    for (const JSONRef block : CommonPacket::Elements(reply["guild_mission_line"])) {
        const int32_t index = block["mission_unit_index"].Int32() - 1;
        if (auto* line = GetMissionLineInfoByIndex(index))
            line->SetMissionDoneCount(index, block["mission_done_count"].Int32());
    }
    ReadOwnPart(reply["guild_user_info"]);
    // Both callers pass the mission_next_update_time read here to SetMissionState as the period's
    // end, so it has to be in place when this returns.
    ReadJSON(reply["guild_mission_info"], guildMissionData);
}

void MyGuildInfo::ReadOwnPart(JSONRef membership) {
    ReadJSON(membership, userInfo);
    ForEachNumbered(membership["mission_unit"], [this](int32_t number, JSONRef part) {
        if (MissionInfoInstance* mission = GetMissionInfoInstanceByIndex(number - 1))
            mission->SetUpdateState(part["joined"].Int32(), part["reward"].Int32());
    });
    ForEachNumbered(membership["mission_line"], [this](int32_t number, JSONRef part) {
        if (GuildMissionLineInfo* line = GetMissionLineInfoByIndex(number - 1))
            line->mission_line_reward = part["reward"].Int32();
    });
}

// Builds new member objects, so a raw pointer taken from the old list must not be used afterwards.
// leaderInfo changes only if the new list names a leader.
void MyGuildInfo::SetMemberInfo(JSONRef members) {
    MemberList.clear();
    guildMemberMissionUnitInfoUpdate = true;
    for (const JSONRef block : CommonPacket::Elements(members)) {
        const auto member = std::make_shared<GuildMember>();
        member->SetJsonToData(block);
        MemberList.push_back(member);
        if (member->join_state == JoinState::LEADER) leaderInfo = member;
    }
}

// --- Asking for it anew

void MyGuildInfo::RequestPacket() {
    GuildRefreshTimeInfo::RequestPacket();
    // The members' part falls behind the missions from here on, until SetMemberInfo raises the
    // flag again.
    guildMemberMissionUnitInfoUpdate = false;
}

// The reply about the whole guild tells its missions too, so only one of the two goes out.
void MyGuildInfo::UpdatePacketByBackGround() {
    if (!GuildPacketData.IsRequested()) return GuildRefreshTimeInfo::UpdatePacketByBackGround();
    if (Game::IsStackedSubGameState(Game::GUILD_UI_POPUP_STATE)) return GuildPacketInfo::RequestPacket();
    GuildPacketData.SendPacket();
    if (IsRequested()) ForgetRequest();
}

void MyGuildInfo::GuildInfoRequestPacket() {
    if (IsRequested()) ForgetRequest();
    GuildPacketData.RequestPacket();
}

bool MyGuildInfo::IsForcedGuildMemberState() const {
    return QFNetwork::EstimatedCurrentServerTime() > guildForcedMemberStateCall;
}

// --- Members

void MyGuildInfo::AddMember(const Member& member) {
    // Null and a userid already listed are ignored, which keeps a lookup by userid unambiguous.
    if (member && !GetMemberInfoByUserId(member->userid)) MemberList.push_back(member);
}

void MyGuildInfo::RemoveMemeber(int64_t userId) {
    std::erase_if(MemberList, [userId](const Member& member) { return member->userid == userId; });
}

// Null for a player who is not listed. The list owns the result, so use it at once and do not keep
// it.
GuildMember* MyGuildInfo::GetMemberInfoByUserId(int64_t userId) const {
    const auto found = std::ranges::find(MemberList, userId, [](const Member& member) { return member->userid; });
    return found == MemberList.end() ? nullptr : found->get();
}

GuildMember* MyGuildInfo::GetMemberInfoByPlatformId(int64_t platformId) const {
    const auto found =
        std::ranges::find(MemberList, platformId, [](const Member& member) { return member->platform_uid; });
    return found == MemberList.end() ? nullptr : found->get();
}

void MyGuildInfo::SetUserJoinStateByUserId(int64_t userId, GuildState::GUILD_JOIN_STATE state) {
    if (GuildMember* member = GetMemberInfoByUserId(userId)) member->join_state = state;
}

int32_t MyGuildInfo::SeniorCount() const {
    return static_cast<int32_t>(std::ranges::count_if(
        MemberList, [](const Member& member) { return member->join_state == JoinState::SENIOR; }));
}

void MyGuildInfo::SetMemberOrder(GuildState::GUILD_MEMBER_SORT_TYPE order) {
    using enum GuildState::GUILD_MEMBER_SORT_TYPE;
    // Sorts upwards, so the negated keys below put the greatest first. The userid settles ties,
    // which std::ranges::sort would otherwise leave in no certain order.
    const auto sortBy = [this](auto key) {
        std::ranges::sort(MemberList, {},
                          [&](const Member& member) { return std::tuple(key(*member), member->userid); });
    };
    if (order == TIME_PRORITY) sortBy([](const GuildMember& member) { return -member.LastLogin(); });
    if (order == LEVEL_PRORITY) sortBy([](const GuildMember& member) { return -member.user_level; });
    if (order == MISSIION_PRORITY) {
        sortBy([this](const GuildMember& member) {
            // false sorts before true, so idle members come last whatever their count: active ones
            // with 5 and 3 and an idle one with 9 end up as 5, 3, 9.
            const bool isIdle = member.last_join < guildMissionData.mission_update_time;
            return std::tuple(isIdle, -member.MissionCompletedCount());
        });
    }
}

int32_t MyGuildInfo::GetGuildRejoinLimitTime(int32_t guildId) const {
    const auto left = guildRejoinLimit.find(guildId);
    if (left == guildRejoinLimit.end()) return 0;
    // Having left at 10,000 with a limit of 86,400, the player has 96,400 - 50,000 = 46,400
    // seconds to wait at 50,000. Once the end is past, the result is 0.
    const int64_t end = left->second + Game::RSC().general->guild_rejoin_limit_time;
    return static_cast<int32_t>(std::max<int64_t>(end - QFNetwork::EstimatedCurrentServerTime(), 0));
}

std::string MyGuildInfo::GetAmbrelUrl(int64_t platformUid) const {
    const auto found = guildMemberAvataUrl.find(platformUid);
    return found == guildMemberAvataUrl.end() ? std::string() : found->second;
}

// --- Missions

MissionInfoInstance* MyGuildInfo::GetMissionInfoInstanceByIndex(int32_t index) {
    return ElementAt(mission_info_list, index);
}

GuildMissionLineInfo* MyGuildInfo::GetMissionLineInfoByIndex(int32_t index) {
    return ElementAt(mission_line_list, index);
}

const GuildMissionLineInfo* MyGuildInfo::GetMissionLineInfoByFirst() const {
    const auto line = std::ranges::find_if(mission_line_list, IsRewardWaiting);
    return line == mission_line_list.end() ? nullptr : &*line;
}

int32_t MyGuildInfo::MissionLineDoneCount() const {
    return static_cast<int32_t>(std::ranges::count_if(mission_line_list, &GuildMissionLineInfo::isMissionLineDone));
}

int32_t MyGuildInfo::MissionLineDoneRewardCount() const {
    return static_cast<int32_t>(std::ranges::count_if(mission_line_list, IsRewardWaiting));
}

int32_t MyGuildInfo::GetMissionUnitJoinCount() const {
    return static_cast<int32_t>(std::ranges::count(mission_info_list, 1, &MissionInfoInstance::mission_join));
}

// A flag rather than a number: three cleared missions and two waiting lines still give 1.
int32_t MyGuildInfo::GuildRewardCount() const {
    if (!userInfo.IsMember()) return 0;
    const bool isMissionClear =
        std::ranges::count(mission_info_list, QFGuild::MISSION_STATE::CLEAR, &MissionInfoInstance::mission_state) > 0;
    return isMissionClear || GetMissionLineInfoByFirst() ? 1 : 0;
}

void MyGuildInfo::ShowRewardMark() const {
    using enum VillageNotificationMarkCenter::NotificationType;
    // The mark is set for a 0 as well, so it also learns that nothing waits any more.
    if (Game::GameState == Game::PLAY_STATE)
        VillageNotificationMarkCenter::Instance().SetMarkByType(Guild_Reward, GuildRewardCount());
}

// Unlike Init this drops the stored progress too, while members, membership and pending requests
// stay. The next ReadMissions then creates the missions anew.
void MyGuildInfo::MissionDataClear() {
    guildMissionData = {.mission_update_time = guildMissionData.mission_update_time};
    mission_info_list = {};
    mission_line_list = {};
    MissionState.Init();
}

}  // namespace gh
