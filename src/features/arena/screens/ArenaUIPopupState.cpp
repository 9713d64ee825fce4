#include "features/arena/screens/ArenaUIPopupState.h"

#include <algorithm>

#include "app/Game.h"
#include "data/schema/ArenaRows.h"
#include "data/schema/GhRSC.h"

namespace gh {

int32_t ArenaUIPopupState::GetGradeIconImgID(RankerInfo::ArenaGrade grade) {
    constexpr int32_t kNoGrade = 701;
    const auto& rows = Game::RSC().reward_rank_arena->list;
    const auto row = std::ranges::find(rows, static_cast<int32_t>(grade), &RewardRankArena::rsc_id);
    return row == rows.end() ? kNoGrade : row->img_id;
}

}  // namespace gh
