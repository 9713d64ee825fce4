// What the chat recalls by itself to a guild's members.

#include <algorithm>
#include <tuple>
#include <vector>

#include "app/Game.h"
#include "core/UtilColor.h"
#include "core/UtilTimeText.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "data/schema/GuildRows.h"
#include "engine/base/PerRun.h"
#include "engine/base/Random.h"
#include "features/chat/QFChatUI.h"
#include "features/guild/GuildDataManager.h"
#include "features/guild/GuildMissionManager.h"
#include "net/QFNetwork.h"
#include "player/PlayerInfo.h"
#include "ui/LocalizedText.h"

namespace gh {

int64_t GuildMissionManager::NoticeGuildNoticeCheckTime = 0;
int64_t GuildMissionManager::NoticeMissionCheckTime = 0;

namespace {

// The open missions that are the easiest and need the most members.
std::vector<const MissionInfoInstance*> MissionsToRecall() {
    // Sorts by level first and then by the negated goal, so the smallest rank is the lowest level
    // with the largest goal. Of (level 1, goal 10), (1, 30) and (2, 50), the ranks are (1, -10),
    // (1, -30) and (2, -50), and the second wins.
    const auto rankOf = [](const MissionInfoInstance* mission) {
        const int32_t id = mission->mission_info->guild_mission_id;
        return std::tuple(Game::RSC().guild_mission_level_info->GetMissionLevel(id), -mission->mission_goal_count);
    };
    std::vector<const MissionInfoInstance*> missions;
    for (const MissionInfoInstance& mission : GuildDataManager::myGuildInfo().mission_info_list) {
        // The test for mission_info has to come first, because rankOf reads through it. Hidden
        // missions and those with a level of 0 or less are left out.
        const bool isOpen = mission.mission_info && mission.mission_state == QFGuild::MISSION_STATE::NONE;
        if (isOpen && mission.mission_hide_state == 0 && std::get<0>(rankOf(&mission)) > 0)
            missions.push_back(&mission);
    }
    // Without this, min_element would return the end of an empty list and be dereferenced below.
    if (missions.empty()) return missions;
    const auto first = rankOf(*std::ranges::min_element(missions, {}, rankOf));
    // All that tie with the best rank stay, so that the caller can pick one of them at random. The
    // pointers lead into mission_info_list and last only as long as its elements stay in place.
    std::erase_if(missions, [&](const MissionInfoInstance* mission) { return rankOf(mission) != first; });
    return missions;
}

int64_t Pause(int32_t seconds) {
    return seconds + Random::Int(0, Game::RSC().general->guild_noti_random_time);
}

}  // namespace

void GuildMissionManager::GuildNoticeChatBroadcast() {
    if (Game::GameState != Game::PLAY_STATE) return;
    if (!GuildDataManager::myGuildInfo().userInfo.IsMember()) {
        // With 0 the next membership starts again with the first delays.
        NoticeGuildNoticeCheckTime = NoticeMissionCheckTime = 0;
        return;
    }
    const int64_t now = QFNetwork::EstimatedCurrentServerTime();
    const GeneralProtocol& general = *Game::RSC().general;
    // This sets the first delay once per membership, since the checks below then move the time on
    // themselves. At 1000 with a delay of 60, the notice is first due at 1060.
    if (NoticeGuildNoticeCheckTime <= 0) NoticeGuildNoticeCheckTime = now + general.guild_notice_noti_first;
    if (NoticeMissionCheckTime <= 0) NoticeMissionCheckTime = now + general.guild_mission_notice_first;
    if (now >= NoticeGuildNoticeCheckTime) NoticeGuildNoticeCheck(now);
    if (now >= NoticeMissionCheckTime) NoticeMissionCheck(now);
}

void GuildMissionManager::NoticeGuildNoticeCheck(int64_t now) {
    // The next time is set before anything can be skipped, so a missing chat or an empty notice
    // waits a full pause instead of being tried on each tick. It counts from now, so a long battle
    // is followed by one notice, not by all that were missed.
    NoticeGuildNoticeCheckTime = now + Pause(Game::RSC().general->guild_notice_noti);
    const std::string& notice = GuildDataManager::myGuildInfo().guildInfo.guild_notice;
    QFChatUI* chat = QFChatUI::Instance();
    if (chat && !notice.empty()) chat->NotifyMessage(Util::GetColorTag(chat->GuildNoticeColor) + notice);
}

void GuildMissionManager::NoticeMissionCheck(int64_t now) {
    NoticeMissionCheckTime = now + Pause(Game::RSC().general->guild_mission_notice);
    const auto missions = MissionsToRecall();
    QFChatUI* chat = QFChatUI::Instance();
    if (!chat || missions.empty()) return;
    // The list is not empty here, so there is something to pick. For 3 missions the index must be
    // 0 to 2, so this relies on Random::Int leaving out its upper bound.
    const MissionInfoInstance& mission = *missions[Random::Int(0, static_cast<int>(missions.size()))];
    const int32_t left = GuildDataManager::myGuildInfo().guildMissionData.missionRemainTime();
    const std::string message =
        Util::GetColorTag(chat->GuildMissionColor) +
        LocalizedText::Get("GuildMissionManager_GuildMissionGuide", PlayerInfo::username, mission.MissionInfoTitle()) +
        " (" + LocalizedText::Get("Common_RemainTime", Util::TimeStampToTimeString(left, false, 600, "[#f00000]")) +
        ")";
    chat->CommonMsgProcess(message, ChatType::GuildMissionInfo_V2);
    chat->AddMessageGuildForLight(message);
}

}  // namespace gh
