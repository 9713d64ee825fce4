/*
 * Follows one guild mission from its table row to completion and words it for the player.
 * CreateMissionInfo looks up the row and builds the conditions, and SetUpdateState takes over what
 * the server says about joining and reward. DoMission feeds the player's deeds to the conditions
 * and sets COMPLETED, which GuildMissionManager later reports. The remaining methods derive
 * points, block colors and texts from the state and the counts. Without a table row mission_info
 * is null, and most methods then do nothing or return an empty value.
 */
#include "features/guild/MissionInfoInstance.h"

#include <algorithm>

#include "app/Game.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "features/guild/ConditionInfoInstance.h"
#include "ui/LocalizedText.h"

namespace gh {

using QFGuild::BINGO_BLOCK_TYPE;
using QFGuild::MISSION_HIDE_STATE;

// --- From the server

void MissionInfoInstance::CreateMissionInfo(int32_t index, int32_t missionId, int32_t goal, int32_t done,
                                            int32_t hide) {
    mission_unit_index = index;
    mission_info = Game::RSC().guild_mission_info->GetMissionInfo(missionId);
    if (!mission_info) return;
    mission_state = MISSION_STATE::NONE;
    conditionList.clear();
    const GuildMissionInfo& row = *mission_info;
    for (const int32_t id : {row.condition_1, row.condition_2, row.condition_3, row.condition_4}) {
        // IDs that the table does not know are skipped, so a mission may have fewer than four
        // conditions.
        if (const auto* condition = Game::RSC().guild_condition_info->GetCondtionInfo(id))
            conditionList.push_back(std::make_shared<ConditionInfoInstance>(*condition));
    }
    SetMissionInfo(goal, done, hide);
}

void MissionInfoInstance::SetMissionInfo(int32_t goal, int32_t done, int32_t hide) {
    mission_goal_count = goal;
    mission_done_count = done;
    mission_hide_state = hide;
}

void MissionInfoInstance::SetUpdateState(int32_t joined, int32_t rewarded) {
    mission_join = joined;
    mission_reward = rewarded;
    // Other combinations leave the state as it is, so progress made here is not lost when the
    // player has not joined yet.
    if (joined == 1 && rewarded == 0) mission_state = MISSION_STATE::CLEAR;
    if (joined == 1 && rewarded == 1) mission_state = MISSION_STATE::REWARDED;
}

// --- Its progress

void MissionInfoInstance::DoMission(QFGuild::MISSION_TYPE type, const GuildMissionManager::ConditionValues& details) {
    // Once the state has left NONE, further deeds no longer count, so a mission is completed only
    // once.
    if (!mission_info || QFGuild::MISSION_TYPE{mission_info->mission_type} != type ||
        mission_state != MISSION_STATE::NONE)
        return;
    if (details.empty() || conditionList.empty()) return;
    // The condition sees each detail that concerns it, in the order given, before it is judged.
    const auto isMet = [&details](ConditionInfoInstance& condition) {
        for (const auto& detail : details) {
            if (condition.Concerns(detail)) condition.DoCondition(detail);
        }
        return condition.IsCompleted();
    };
    // Only a deed that meets all else adds to the sums: gold does not count where honor points are asked for.
    for (const auto& condition : conditionList) {
        if (condition->IsSum()) continue;
        // Cleared first, so that these conditions are judged by this deed alone and not by an
        // earlier one.
        condition->ClearCondition();
        if (isMet(*condition)) continue;
        if (!condition->IsOfNumber()) ClearMission();  // Another hero than it asks for ends a streak.
        // A number that does not fit ends here without clearing, so the sums keep what they have
        // gathered.
        return;
    }
    bool isCompleted = true;
    for (const auto& condition : conditionList) {
        // There is no early exit, because isMet also adds the deed to the sum: stopping at the
        // first unfinished sum would lose progress in those after it. Without any sums,
        // isCompleted stays true and a single fitting deed is enough.
        if (condition->IsSum() && !isMet(*condition)) isCompleted = false;
    }
    if (isCompleted)
        mission_state = MISSION_STATE::COMPLETED;
    else if (std::ranges::any_of(conditionList, [](const auto& condition) { return condition->IsProgrss(); }))
        GuildMissionManager::guildMissionBannerQue.push_back({GetMissionBannerText()});
}

void MissionInfoInstance::ClearMission() {
    for (const auto& condition : conditionList) condition->ClearCondition();
}

void MissionInfoInstance::Copy(const MissionInfoInstance& other) {
    mission_info = other.mission_info;
    mission_unit_index = other.mission_unit_index;
    mission_state = other.mission_state;
    mission_hide_state = other.mission_hide_state;
    // The pointers are copied, not the conditions, so progress made through one instance shows in
    // the other.
    conditionList = other.conditionList;
}

// --- As the player sees it

// A hidden mission is shown once the player has met it.
MISSION_HIDE_STATE MissionInfoInstance::GetHideState() const {
    if (mission_hide_state == 0) return MISSION_HIDE_STATE::NOT_HIDE;
    const bool isKnown = mission_state == MISSION_STATE::COMPLETED || mission_state == MISSION_STATE::REWARDED;
    return isKnown ? MISSION_HIDE_STATE::HIDE_OPEN : MISSION_HIDE_STATE::HIDE;
}

int32_t MissionInfoInstance::MissionGuildPoint() const {
    if (!mission_info) return 0;
    // For 50 points and a bonus of 3, a hidden mission gives 150 and an open one 50.
    const int32_t bonus = mission_hide_state == 1 ? Game::RSC().general->guild_mission_hidden_bonus : 1;
    return mission_info->guild_point_amount * bonus;
}

BINGO_BLOCK_TYPE MissionInfoInstance::BingonBlockType() const {
    // For a goal of 5, 2 done is BROWN because 4 is less than 5, 3 is SILVER and 5 is GOLD.
    // Doubling in 64 bits cannot overflow, and with nothing done the block is BROWN even for a
    // goal of 0.
    if (mission_done_count <= 0 || mission_done_count * int64_t{2} < mission_goal_count) return BINGO_BLOCK_TYPE::BROWN;
    return mission_done_count < mission_goal_count ? BINGO_BLOCK_TYPE::SILVER : BINGO_BLOCK_TYPE::GOLD;
}

std::string MissionInfoInstance::GetMissionProgress() const {
    // The count is capped at the goal, so 12 of 10 reads (10/10), while MissionInfoTitle shows the
    // count as it is.
    return Format("({0}/{1})", std::min(mission_done_count, mission_goal_count), mission_goal_count);
}

std::string MissionInfoInstance::MissionInfoTitle() const {
    if (!mission_info) return {};
    const std::string title = Format("{0} ({1}/{2})", mission_info->title_text, mission_done_count, mission_goal_count);
    const MISSION_HIDE_STATE hiding = GetHideState();
    if (hiding == MISSION_HIDE_STATE::NOT_HIDE) return title;
    // While the mission is hidden, the question marks replace the counts as well as the name.
    return Format("[#FF9600FF][{0}] [#FFFF00FF]{1}", LocalizedText::Get("Common_Hidden"),
                  hiding == MISSION_HIDE_STATE::HIDE ? "???" : title);
}

std::string MissionInfoInstance::MissionInfoSummary() const {
    if (!mission_info) return {};
    return GetHideState() == MISSION_HIDE_STATE::HIDE
               ? LocalizedText::Get("GuildMissionManager_GuildMissionHiddenSummary",
                                    Game::RSC().general->guild_mission_hidden_bonus)
               : mission_info->summary_text;
}

std::string MissionInfoInstance::GetMissionBannerText() const {
    std::string text = mission_hide_state == 0 ? "" : "[#FF9600FF][" + LocalizedText::Get("Common_Hidden") + "]";
    // Needs mission_info to be set; DoMission has checked that before it calls this.
    text += "[#FFFFFFFF]" + mission_info->title_text;
    const auto running =
        std::ranges::find_if(conditionList, [](const auto& condition) { return condition->IsProgrss(); });
    // Only the first condition in progress is shown, even if several are running.
    if (running != conditionList.end())
        text += Format("({0}/{1})", (*running)->continue_value, (*running)->conditionInfo.condition_value);
    return text;
}

}  // namespace gh
