/*
 * Claims the rewards of guild missions and shows what they brought. The answer carries the reward
 * type back, and ReceivePacket chooses its branch by that. The branches put the outcome into the
 * shared guild record before they look at the panel, so it holds even when the player has left the
 * mission tab. With the panel shown, the reward then goes to the board or a popup; without it, a
 * banner, the goods state or the reward mark has to do.
 */
#include <algorithm>
#include <iterator>

#include "core/SaturatingAdd.h"
#include "features/guides/NoticeGuideData.h"
#include "features/guides/NoticeGuideManager.h"
#include "features/guild/GuildDataManager.h"
#include "features/guild/requests/GuildMissionRequests.h"
#include "features/guild/screens/GuildMissionPanel.h"
#include "features/guild/screens/GuildMissionRewardPopupState.h"
#include "features/social/requests/QFReqMessageList.h"
#include "net/replies/GoodsLists.h"
#include "net/replies/GoodsState.h"
#include "net/replies/Reading.h"
#include "player/QFGoodsTypeInstance.h"
#include "ui/GameUI.h"

namespace gh {
namespace {

using enum QFGuild::MISSION_REWARD_TYPE;

// The reward of completed missions.
struct MissionGain {
    int32_t points = 0, experience = 0;
};

// Marks the claimed missions and adds up what they gave, so that the caller can tell it all in one
// message. Two units with 100 and 150 points and 10 and 20 experience make a gain of 250 points
// and 30 experience.
MissionGain TakeMissions(JSONRef json) {
    MyGuildInfo& guild = GuildDataManager::myGuildInfo();
    CommonPacket::ReadGoodsState(json);
    MissionGain gain;
    for (const JSONRef reward : CommonPacket::Elements(json["mission_reward_unit"])) {
        // The sums stop at the limit of the type, where a plain signed addition would overflow.
        gain.points = SaturatingAdd(gain.points, reward["reward_guild_point"].Int32());
        gain.experience = SaturatingAdd(gain.experience, reward["reward_guild_experience"].Int32());
    }
    for (const JSONRef number : CommonPacket::Elements(json["mission_index_list"])) {
        // The server counts from 1 and the record from 0, so number 5 is the mission at index 4. A
        // number without a mission is passed over.
        if (MissionInfoInstance* mission = guild.GetMissionInfoInstanceByIndex(number.Int32() - 1))
            mission->SetUpdateState(1, 1);
    }
    guild.ShowRewardMark();
    return gain;
}

// The player has taken it from the banner, or has left the mission tab since.
void TellInBanner(const MissionGain& gain) {
    MyGuildInfo& guild = GuildDataManager::myGuildInfo();
    // A player who has left the guild meanwhile has no guild to credit with the experience, but
    // still gets the banner for the points.
    if (guild.userInfo.IsMember())
        guild.guildInfo.guild_experience = SaturatingAdd(guild.guildInfo.guild_experience, gain.experience);
    NoticeGuideManager::EnqueueNoticeGuideOnReward({.m_type = NoticeGuideData::NoticeGuideType::AchievementReward,
                                                    .m_title = LocalizedText::Get("Common_GetRewardNoticeGuide"),
                                                    .m_nIconImgID = 1101,
                                                    .m_iconSize = {117, 105},
                                                    .m_rewardType = QFGoodsType::Type::GUILD_POINT,
                                                    .m_rewardCount = gain.points});
}

// Unlike TellInBanner this leaves the guild's experience in the record alone and hands the gain to
// the panel: directly to GuildLevelUpAni while isMissionBingoAni() holds, otherwise inside the
// step of the fade-out.
void TellOnBoard(GuildMissionPanel& panel, const MissionGain& gain) {
    GameUI::ToastPopupMessege(LocalizedText::Get("GuildMissionBingo_ParticipationRewardGuildPoint", gain.points));
    panel.isMissionBingoAni()
        ? panel.GuildLevelUpAni(gain.experience)
        : panel.SetBingoState(GuildMissionBingo::PARTICIPATION_REWARD_FADEOUT, {.experience = gain.experience});
}

// --- A line's reward waits in the mailbox, and the board draws which of the five it is.

std::vector<QFGoodsTypeInstance> DrawnGoods(JSONRef reward) {
    std::vector<QFGoodsTypeInstance> goods;
    for (const JSONRef entry : CommonPacket::Elements(reward["message_list"])) {
        const auto type = entry["goods_type"].Enum<QFGoodsType::Type>();
        // Entries of type NONE are left out, so the result can be shorter than the message list.
        if (type != QFGoodsType::Type::NONE)
            goods.emplace_back(type, entry["goods_quantity"].Int32(), entry["goods_id"].Int32());
    }
    return goods;
}

// Finds which block of which line was drawn. The answer keys the block by the line's number: with
// 3 in mission_index_list and an entry {"3": 2}, the line at index 2 is marked as rewarded, and
// the step gets index 2 and rewardBlock 1.
GuildMissionBingo::Step TakeLine(JSONRef json) {
    MyGuildInfo& guild = GuildDataManager::myGuildInfo();
    GuildMissionBingo::Step step{.goods = DrawnGoods(json["mission_reward_line"])};
    for (const JSONRef entry : CommonPacket::Elements(json["mission_reward_line_index"])) {
        for (const JSONRef number : CommonPacket::Elements(json["mission_index_list"])) {
            const JSONRef block = entry[std::to_string(number.Int32())];
            // The entry belongs to another number of the list, so the next one is tried.
            if (block.IsNull()) continue;
            GuildMissionLineInfo* line = guild.GetMissionLineInfoByIndex(number.Int32() - 1);
            if (!line) break;
            line->SetRewarded();
            // With several entries each line found is marked, but the step has room for one and
            // keeps the last.
            step.index = number.Int32() - 1;
            step.rewardBlock = block.Int32() - 1;
            break;
        }
    }
    guild.ShowRewardMark();
    // ReceivePacket makes the same test before the draw, so a step whose block is not on its line
    // neither counts as a deed nor reaches the board.
    if (GuildMissionBingo::IsOnLine(step.index, step.rewardBlock))
        GuildMissionManager::ReportDeed(QFGuild::MISSION_TYPE::GUILD_MISSION_LINE_REWARD);
    return step;
}

// Needs the streak to be marked as done already, which ReceivePacket does just before.
void TakeParticipation(GuildMissionPanel& panel, JSONRef json) {
    std::vector<QFGoodsTypeInstance> goods;
    CommonPacket::ParserSub__goods_itemlist(goods, json["mission_reward_streak"], false);
    GuildMissionRewardPopupState::Open({GuildMissionRewardPopupState::STREAK_REWARD, std::move(goods)});
    panel.SetParticipationBtn();
}

}  // namespace

// The numbers go out unchanged, so callers give the server's own, counted from 1. The list may be
// empty, as its default is, and the field is sent all the same.
void QFReqGuildMemberMissionReward::MakePacket(JSONObject& json, QFGuild::MISSION_REWARD_TYPE type,
                                               const std::vector<int32_t>& numbers) {
    RequestOfOwnGuild::MakePacket(json);
    json.AddField("mission_type", type);
    json.AddField("mission_index_list", numbers);
}

void QFReqGuildMemberMissionReward::ReceivePacket(JSONRef json, QFNetResult&) {
    // A value that is none of the three types matches no branch below, and then only the messages
    // are fetched.
    const auto type = QFGuild::MISSION_REWARD_TYPE{json["mission_type"].Int32()};
    GuildMissionPanel* panel = GuildMissionPanel::Shown();  // None when the player has left it meanwhile.
    if (type == MISSION_UNIT_REWARD) {
        const MissionGain gain = TakeMissions(json);
        if (!panel) return TellInBanner(gain);
        TellOnBoard(*panel, gain);
    } else if (type == MISSION_LINE_REWARD) {
        // Comes before the test of the panel, so that the line counts as rewarded even when there
        // is no board left to draw on.
        GuildMissionBingo::Step step = TakeLine(json);
        // With no draw to show, the goods state is all that is left to read from the answer.
        if (!panel) return CommonPacket::ReadGoodsState(json);
        if (!GuildMissionBingo::IsOnLine(step.index, step.rewardBlock)) return;
        panel->SetBingoState(GuildMissionBingo::BINGO_LINE_GACHA, std::move(step));
    } else if (type == MISSION_STREAK) {
        CommonPacket::ReadGoodsState(json);
        // Has to come before ShowRewardMark and the participation button, which follow the
        // streak's new state.
        GuildDataManager::myGuildInfo().userInfo.SetMissionStreakDone();
        if (!panel) return GuildDataManager::myGuildInfo().ShowRewardMark();
        TakeParticipation(*panel, json);
    }
    QFReqMessageList::Fetch();
}

}  // namespace gh
