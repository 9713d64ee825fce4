#include "features/achievements/AchievementInstance.h"

#include "app/Game.h"
#include "features/achievements/screens/AchieveRewardPopupState.h"
#include "features/guides/NoticeGuideData.h"
#include "features/guides/NoticeGuideManager.h"
#include "features/stages/screens/WorldMapUIPopupState.h"
#include "player/GoodsRows.h"
#include "player/UserStat.h"
#include "ui/LocalizedText.h"

namespace gh {

const Achievement* AchievementInstance::RSC() const {
    return FindGoodsRow(&GhRSC::achievement, rsc_id);
}

void AchievementInstance::Init() {
    do_cnt = rewarded = 0;
    locked = RSC() ? RSC()->initial_state : 0;
}

// The last step has no next one, but the step before it, which has the id below, leads to it.
bool AchievementInstance::isContinuous() const {
    if (RSC() && RSC()->next_id > 0) return true;
    const Achievement* before = FindGoodsRow(&GhRSC::achievement, rsc_id - 1);
    return before && before->next_id == rsc_id;
}

bool AchievementInstance::IsShown() const {
    return RSC() && RSC()->show_level <= UserStat::MyStat().Level();
}

bool AchievementInstance::Rewardable() const {
    return RSC() && do_cnt >= RSC()->count;
}

// A banner tells it unless the player has claimed it on a screen about achievements.
void AchievementInstance::HaveReward() const {
    const auto& map = Game::Popup<WorldMapUIPopupState>();
    const bool isClaimedOnMap = map.IsOpen() && map.uiDungeonClearAchInfo.isGetRewardDungeon;
    if (isClaimedOnMap || Game::IsStackedSubGameState(Game::ACHIEVEMENT_POPUP_STATE)) {
        AchieveRewardPopupState::OpenPopup(*this);
        NoticeGuideManager::SetEnableRewardButton(rsc_id, false);
    } else if (const Achievement* row = RSC()) {
        NoticeGuideManager::EnqueueNoticeGuideOnReward(
            {.m_type = NoticeGuideData::NoticeGuideType::AchievementReward,
             .m_title = LocalizedText::Get("Common_GetRewardNoticeGuide"),
             .m_nIconImgID = row->imgid,
             .m_iconSize = {148.5f, 133.5f},
             .m_achievement_rsc_id = rsc_id,
             .m_rewardType = static_cast<QFGoodsType::Type>(row->reward_type),
             .m_rewardCount = row->reward_amount,
             .m_reward_rsc_id = row->reward_rsc_id});
    }
}

}  // namespace gh
