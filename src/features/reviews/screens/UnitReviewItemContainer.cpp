#include "features/reviews/screens/UnitReviewItemContainer.h"

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "core/UtilTime.h"
#include "data/schema/GhRSC.h"
#include "data/schema/HeroRows.h"
#include "features/heroes/UnitIcon.h"
#include "features/heroes/UnitManager.h"
#include "features/reviews/requests/UnitReviewRequests.h"
#include "net/QFNetwork.h"
#include "ui/GameUI.h"

namespace gh {

void UnitReviewItemContainer::Show(const Review& review) {
    SetActive("Best", review->isBest);
    SetTextById("01UserInfo/Text_Level", "Common_LevelForVorad", review->writer_lv);
    SetText("01UserInfo/Text_ID", review->writer_nickname);
    SetText("01UserInfo/Text_Day", Util::StringFromDateTimeNotSec(Util::OnLocalServerClock(review->write_date)));
    SetText("03Contents/Text", review->comment);

    const Unit* kind = Game::RSC().unit->dic.Find(review->unit_rsc_id);
    const bool isRevealed = review->reveal_unit_info && kind;
    SetActive("HeroThumbnail/UnitInfoBtn", isRevealed);
    SetActive("Private", !isRevealed);
    if (isRevealed) {
        auto& icon = Get<UnitIcon>("HeroThumbnail/UnitInfoBtn/HeroIcon");
        icon.SetPlainUnit(UnitManager::FromCatalogue(*kind));
    }
    BindClick("HeroThumbnail/UnitInfoBtn", [review] {
        QFNetwork::RequestPacket<QFReqBoardUnitReviewUnitInfo>(review->writer_user_id, review->unit_rsc_id);
    });

    SetActive("01Good/Icon_Good_on", review->state_remommend);
    SetActive("01Good/Icon_Good_off", !review->state_remommend);
    SetText("01Good/Text_Number", std::to_string(review->like));
    BindClick("01Good", [review] { OnReviewRecommendButton(*review); });
}

// The row changes with the reply.
void UnitReviewItemContainer::OnReviewRecommendButton(const UnitReviewUserData& review) {
    if (review.IsMine()) return GameUI::ToastPopupMessegeWithTextID("UnitReviewPopupState_CannotReviewMyPublishing");
    QFNetwork::RequestPacket<QFReqBoardUnitReviewRecommend>(review.unit_rsc_id, review.writer_user_id,
                                                            QFReqBoardUnitReviewRecommend::RECOMMEND_REVIEW_TYPE::GOOD);
}

}  // namespace gh
