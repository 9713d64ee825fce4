#pragma once

#include <cstdint>
#include <string>

#include "data/schema/QFGoodsType.h"
#include "data/schema/QuestRows.h"
#include "engine/base/Math.h"
#include "ui/widgets/ZORIconCreater.h"

namespace gh {

// One banner of what has just happened.
struct NoticeGuideData {
    enum class NoticeGuideType {
        Achievement,
        PGSQuest,
        GuildMissionContinue,
        GuildMissionComplete,
        BeTheLegend,
        StarterQuest,
        LevelupPackage,
        AchievementReward = 10,
        TimeBonusReward,
        PetHatch,
        SummonMissionComplete,
        SummonMissionGetUnit,
        UnitTicketSummon,
        FloraEvent,
    };

    NoticeGuideType m_type = NoticeGuideType::Achievement;
    bool m_bRewarable = false;  // The goal is reached.
    int32_t m_nDoCount = 0, m_nGoalCount = 0;
    std::string m_title;
    int32_t m_nIconImgID = 0;
    Vector2 m_iconSize;
    ZORIconCreater::ZOR_TYPE m_iconType = ZORIconCreater::ACHIEVEMENT;
    int32_t m_achievement_rsc_id = 0;  // Of the player's record, for the claim.
    QFGoodsType::Type m_rewardType = QFGoodsType::Type::NONE;
    int32_t m_rewardCount = 0, m_reward_rsc_id = 0;
    int32_t m_achievement_id = 0;  // Of the row.
    Achievement::PURPOSE_TYPE m_achievement_purposeType{};
};

}  // namespace gh
