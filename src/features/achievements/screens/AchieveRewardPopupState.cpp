#include "features/achievements/screens/AchieveRewardPopupState.h"

#include "app/Game.h"
#include "data/schema/QuestRows.h"
#include "features/achievements/AchievementInstance.h"
#include "player/QFGoodsTypeInstance.h"

namespace gh {
namespace {

const PopupClass<AchieveRewardPopupState> registered("Popup_Reward");

}  // namespace

void AchieveRewardPopupState::OpenPopup(const AchievementInstance& achievement) {
    using Goods = QFGoodsTypeInstance;
    const Achievement* row = achievement.RSC();
    if (!row) return;
    const auto type = static_cast<QFGoodsType::Type>(row->reward_type);
    Game::Push<AchieveRewardPopupState>({.title = row->achievement_name,
                                         .product = Goods::GetCountedName(type, row->reward_amount, row->reward_rsc_id),
                                         .info = row->achievement_detail,
                                         .type = type,
                                         .rscId = row->reward_rsc_id});
}

}  // namespace gh
