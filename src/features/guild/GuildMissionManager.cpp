/*
 * Passes the player's deeds on to the guild's missions and reports the completed ones to the
 * server. A deed goes from CheckMission through DoMissions to each MissionInfoInstance, which
 * decides for itself whether it is now COMPLETED. RequestCompletedMission marks those as SEND and
 * reports them, and a failed reply turns them back to COMPLETED. A deed that comes when the period
 * has no time left waits in saveCheckMission until LoadCheckMission counts or drops it.
 */
#include "features/guild/GuildMissionManager.h"

#include "app/AtLogout.h"
#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "data/schema/GuildRows.h"
#include "engine/base/PerRun.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/guild/GuildDataManager.h"
#include "features/guild/requests/GuildMissionRequests.h"
#include "features/guild/requests/QFReqGuildMemberState.h"
#include "features/jewels/QFJewelInstance.h"
#include "net/QFNetwork.h"
#include "net/Refusals.h"

namespace gh {

using QFGuild::CONDITION_CATEGORY;
using QFGuild::MISSION_STATE;

std::deque<GuildMissionManager::MissionRewardBannerInfo> GuildMissionManager::guildMissionBannerQue;
std::optional<GuildMissionManager::SaveCheckMission> GuildMissionManager::saveCheckMission;
// The queue and the held deed are defined above, so they exist before this object takes them. The
// two chat times are defined in another source file, but with constants, so they are set even
// earlier.
const AtLogout GuildMissionManager::forget_(guildMissionBannerQue, saveCheckMission, NoticeGuildNoticeCheckTime,
                                            NoticeMissionCheckTime);

namespace {

MyGuildInfo& MyGuild() {
    return GuildDataManager::myGuildInfo();
}

}  // namespace

// The hero must already be owned by a shared_ptr, or shared_from_this throws. The pointer kept
// here lets the hero outlive its other owners while the deed is held.
GuildMissionManager::ConditionValue::ConditionValue(QFUnitInstance& hero)
    : condition_category(CONDITION_CATEGORY::HERO_CONDITION), condition_obj(hero.shared_from_this()) {}

GuildMissionManager::ConditionValue::ConditionValue(QFJewelInstance& jewel)
    : condition_category(CONDITION_CATEGORY::JEWEL_CONDITION), condition_obj(jewel.shared_from_this()) {}

GuildMissionManager::ConditionValue::ConditionValue(QFEquipmentInstance& piece)
    : condition_category(CONDITION_CATEGORY::EQUIP_CONDITION), condition_obj(piece.shared_from_this()) {}

// --- For the features

void GuildMissionManager::CheckMission(QFGuild::MISSION_TYPE type, ConditionValues list) {
    MyGuildInfo& guild = MyGuild();
    // A deed that comes before the guild data is set up is dropped, not held.
    if (!guild.guildInfoInit) return;
    if (!guild.userInfo.IsMember()) return guild.MissionState.Init();
    const GuildMissionData& period = guild.guildMissionData;
    if (period.missionRemainTime() > 0) {
        DoMissions(type, list);
        // This has to follow DoMissions, so that the progress just made is saved too.
        guild.MissionState.SaveMissionState(guild.mission_info_list, period.mission_next_update_time);
    } else if (!saveCheckMission) {
        // Only the first deed is held. While it waits, later ones are dropped and no further
        // request goes out.
        saveCheckMission = {type, std::move(list), QFNetwork::EstimatedCurrentServerTime(),
                            period.mission_next_update_time};
        QFNetwork::RequestPacketByUnLock<QFReqGuildMemberState>();
    }
}

void GuildMissionManager::DoMissions(QFGuild::MISSION_TYPE type, const ConditionValues& list) {
    for (MissionInfoInstance& mission : MyGuild().mission_info_list) mission.DoMission(type, list);
}

void GuildMissionManager::ClearMissionInfoInstance(QFGuild::MISSION_TYPE type) {
    for (MissionInfoInstance& mission : MyGuild().mission_info_list) {
        if (mission.mission_info && QFGuild::MISSION_TYPE{mission.mission_info->mission_type} == type)
            mission.ClearMission();
    }
}

void GuildMissionManager::LoadCheckMission() {
    // The slot is emptied whatever the outcome, so that CheckMission can hold another deed. With
    // next_time 1000, a deed from 1005 counts and one from 990 is dropped.
    const auto held = std::exchange(saveCheckMission, std::nullopt);
    if (held && held->check_time >= held->next_time) DoMissions(held->mission_type, held->value_list);
}

// --- What the player has met, on its way to the server

void GuildMissionManager::RequestCompletedMission() {
    const bool isPlaying = Game::GameState == Game::PLAY_STATE || Game::GameState == Game::BATTLE_STATE;
    auto& missions = MyGuild().mission_info_list;
    const auto countIn = [&](QFGuild::MISSION_STATE state) {
        return std::ranges::count(missions, state, &MissionInfoInstance::mission_state);
    };
    // No new report starts while a mission is still SEND, so a failure can simply take back all
    // that are SEND.
    if (!isPlaying || Refusals::Instance().Rests(RequestName<QFReqGuildMemberMissionAction>()) ||
        !MyGuild().userInfo.IsMember() || countIn(MISSION_STATE::SEND) > 0 || countIn(MISSION_STATE::COMPLETED) == 0)
        return;
    std::vector<int32_t> numbers;
    for (int32_t number = 1; MissionInfoInstance & mission : missions) {
        if (mission.mission_state == MISSION_STATE::COMPLETED) {
            mission.mission_state = MISSION_STATE::SEND;
            numbers.push_back(number);
        }
        // The number is the place in the list, counted from 1, so it advances for skipped missions
        // too: if the first and third are completed, 1 and 3 are sent.
        ++number;
    }
    QFNetwork::RequestPacketByUnLock<QFReqGuildMemberMissionAction>(numbers)->delSuccessCallback =
        [](const QFNetResult& result) {
            if (!result.isSucces) SetSendToCompleted();
        };
}

void GuildMissionManager::SetSendToCompleted() {
    for (MissionInfoInstance& mission : MyGuild().mission_info_list) {
        if (mission.mission_state == MISSION_STATE::SEND) mission.mission_state = MISSION_STATE::COMPLETED;
    }
}

}  // namespace gh
