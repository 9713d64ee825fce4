#include "features/guild/screens/GuildMissionInfoPopup.h"

#include <algorithm>
#include <tuple>
#include <vector>

#include "app/Game.h"
#include "data/schema/ArtifactRows.h"
#include "data/schema/GuildRows.h"
#include "features/guild/GuildDataManager.h"
#include "features/guild/GuildMember.h"
#include "features/guild/requests/QFReqOpenGuildManageState.h"
#include "features/runes/ArtifactInfo.h"
#include "net/QFNetwork.h"
#include "player/QFGoodsTypeInstance.h"
#include "player/UserStat.h"
#include "ui/rows/RecordList.h"
#include "ui/widgets/GoodsPicture.h"

namespace gh {
namespace {
namespace missioninfo {

using enum QFGoodsTypeInstance::AMOUNT_DISPLAY_TYPE;
using QFGuild::BINGO_BLOCK_TYPE;

struct NameRow : ScreenComponent<> {
    void Show(const MyGuildInfo::Member& member) {
        SetText("Name", member->username);
        SetActive("Own", member->userid == UserStat::MyStat().Userid);
    }
};

const MissionInfoInstance* MissionAt(int32_t index) {
    const auto* mission = GuildDataManager::myGuildInfo().GetMissionInfoInstanceByIndex(index);
    return mission && mission->mission_info ? mission : nullptr;
}

int32_t WithArtifact(int32_t points) {
    return points + Game::artifact().ShareOf(Artifact::ArtifactType::GuildPointUp_Mission, points);
}

// Whoever has completed the mission in this period, in that order.
std::vector<MyGuildInfo::Member> DoersOf(const MissionInfoInstance& mission) {
    const MyGuildInfo& guild = GuildDataManager::myGuildInfo();
    const int32_t number = mission.mission_unit_index + 1;
    std::vector<MyGuildInfo::Member> doers;
    for (const MyGuildInfo::Member& member : guild.MemberList) {
        const auto* part = member->GetMissionUnitInfo(number);
        if (part && part->join_time >= guild.guildMissionData.mission_update_time) doers.push_back(member);
    }
    std::ranges::sort(doers, {}, [number](const MyGuildInfo::Member& member) {
        return std::tuple(member->GetMissionUnitInfo(number)->join_time, member->userid);
    });
    const int32_t most = std::clamp(std::min(mission.mission_done_count, mission.mission_goal_count), 0,
                                    static_cast<int32_t>(doers.size()));
    doers.resize(most);
    return doers;
}

}  // namespace missioninfo
}  // namespace

void GuildMissionInfoPopup::Init(std::function<void()> onClosed) {
    OnCloseCallBack = std::move(onClosed);
    BindTap(
        "ButtonClose",
        [this] {
            Close();
            OnCloseCallBack();
        },
        kChoose);
    BindTap("Button_Members", &GuildMissionInfoPopup::OnMemberInfo, kChoose);
    BindTap("Mission_MemberList/Button", [this] { ShowList(false); }, kChoose);
    Close();
}

void GuildMissionInfoPopup::Open(int32_t index) {
    using namespace missioninfo;
    const MissionInfoInstance* mission = MissionAt(index);
    if (!mission) return Close();
    currnet_mission_unit_index = index;
    Object().SetActive(true);
    ShowList(false);

    const GuildMissionInfo& row = *mission->mission_info;
    const auto type = static_cast<QFGoodsType::Type>(row.reward_type);
    const bool isSecret = mission->GetHideState() == QFGuild::MISSION_HIDE_STATE::HIDE;
    const int32_t amount = type == QFGoodsType::Type::GUILD_POINT ? WithArtifact(row.reward_amount) : row.reward_amount;
    SetText("Title", mission->MissionInfoTitle());
    SetText("Summary", mission->MissionInfoSummary());
    SetText("Gpoint_num", isSecret ? "+???"
                                   : QFGoodsTypeInstance::GetGoodsAmountDisplay(
                                         PLUS_AMOUNT, WithArtifact(mission->MissionGuildPoint())));
    SetText("Reward_num", isSecret ? "???" : QFGoodsTypeInstance::GetGoodsAmountDisplay(MUL_AMOUNT, amount));
    GoodsPicture::On(Get("ItemFrame")).Show(type, row.reward_rsc_id);
    SetActive("ItemFrame", !isSecret);
    SetActive("Reward_icons_Hidden", isSecret);

    const BINGO_BLOCK_TYPE colour = mission->BingonBlockType();
    SetActive("Mission_Icon/Gold", colour == BINGO_BLOCK_TYPE::GOLD);
    SetActive("Mission_Icon/Silver", colour == BINGO_BLOCK_TYPE::SILVER);
    SetActive("Mission_Icon/Brown", colour == BINGO_BLOCK_TYPE::BROWN);
    SetActive("Button_Members/Done", mission->mission_state == QFGuild::MISSION_STATE::REWARDED);
}

void GuildMissionInfoPopup::Close() {
    currnet_mission_unit_index = -1;
    Object().SetActive(false);
}

// --- Who has completed it

void GuildMissionInfoPopup::OnMemberInfo() {
    ShowList(true);
    if (GuildDataManager::myGuildInfo().guildMemberMissionUnitInfoUpdate) return ShowMembers();
    SetActive("Mission_MemberList/Loading", true);
    QFReqOpenGuildManageState::infoType = GUILD_INFO_TYPE::GUILD_MEMBER_MISSION;
    QFNetwork::RequestPacket<QFReqOpenGuildManageState>(GuildDataManager::myGuildInfo().guildInfo.guild_id)
        ->SetCallback(*this, [this](const QFNetResult& result) {
            if (currnet_mission_unit_index >= 0) result.isSucces ? ShowMembers() : ShowList(false);
        });
}

void GuildMissionInfoPopup::ShowMembers() const {
    const MissionInfoInstance* mission = missioninfo::MissionAt(currnet_mission_unit_index);
    if (!mission) return ShowList(false);
    SetActive("Mission_MemberList/Loading", false);
    SetActive("Mission_MemberList/Done", mission->IsGone());
    Records<missioninfo::NameRow>("Mission_MemberList/Members").Show(missioninfo::DoersOf(*mission));
}

void GuildMissionInfoPopup::ShowList(bool shown) const {
    SetActive("Mission_MemberList", shown);
}

}  // namespace gh
