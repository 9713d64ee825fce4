#include "features/arena/screens/ArenaRankRewardPopupState.h"

#include <algorithm>

#include "app/Game.h"
#include "data/schema/ArenaRows.h"
#include "data/schema/GhRSC.h"
#include "features/arena/ArenaRankIcon.h"
#include "features/arena/screens/ArenaUIPopupState.h"
#include "ui/QFSound.h"
#include "ui/widgets/GoodsPicture.h"

namespace gh {
namespace {

const PopupClass<ArenaRankRewardPopupState> registered("Popup_ArenaRankReward");

}  // namespace

void ArenaRankRewardPopupState::OpenPopup(RankerInfo::ArenaGrade grade, std::function<void()> onClosed) {
    const auto& rows = Game::RSC().reward_rank_arena->list;
    const auto row = std::ranges::find(rows, static_cast<int32_t>(grade), &RewardRankArena::rsc_id);
    if (row != rows.end()) Game::Push<ArenaRankRewardPopupState>({&*row, std::move(onClosed)});
}

void ArenaRankRewardPopupState::Start() {
    constexpr float kGradeIconScale = 1.5f;
    const RewardRankArena& reward = *given.row;
    const auto grade = static_cast<RankerInfo::ArenaGrade>(reward.rsc_id);
    SetText("RewardFrame/TEXT_Class", ArenaUIPopupState::GetStringForGrade(grade));
    ArenaRankIcon::CreateArenaRankIcon(Find("RewardFrame/ClassIcon"), grade, kGradeIconScale, /*raidWinner=*/0);
    if (reward.RewardType() == QFGoodsType::Type::CRYSTAL)
        GoodsPicture::On(Get("RewardFrame/ItemIcon")).Show(QFGoodsType::Type::CRYSTAL);
    SetText("RewardFrame/TEXT_Quantity", "x " + LocalizedText::Get("Common_Acquire", reward.reward_qty));
    Present("RewardFrame", "Popup_ArenaRankReward");
    QFSound::PlaySE("General_PopUp_Good");
}

}  // namespace gh
