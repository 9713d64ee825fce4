#include "features/reviews/UnitReviewUserData.h"

#include "app/Game.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "player/UserStat.h"

namespace gh {

void UnitReviewUserData::SetJsonToData(JSONRef json, bool asBest) {
    ReadJSON(json, *this);
    isBest = asBest && like >= Game::RSC().general->best_review_point_limit;
}

bool UnitReviewUserData::IsMine() const {
    return writer_user_id == UserStat::MyStat().Userid;
}

}  // namespace gh
