#include "features/summons/screens/ClassUpUIPopupState.h"

#include "app/AtLogout.h"
#include "features/items/QFTicketManager.h"
#include "player/UserStat.h"

namespace gh {
namespace {

const ResetAtRunEnd oneMoreReset(ClassUpUIPopupState::oneMore);
const AtLogout registered(ClassUpUIPopupState::oneMore);

}  // namespace

void ClassUpUIPopupState::setTicketInfo(int32_t ticketRscId) {
    oneMore = {QFGoodsType::Type::UNIT_TICKET, ticketRscId, 0, QFTicketManager::GetUnitTicketbyCount(ticketRscId), 0};
}

void ClassUpUIPopupState::setTicketFragmentinfo(int32_t fragmentRscId, int32_t offerId) {
    constexpr auto kFragments = QFGoodsType::Type::UNIT_TICKET_FRAGMENT;
    oneMore = {kFragments, oneMore.ticketId, fragmentRscId, UserStat::MyStat().GetFragment(kFragments, fragmentRscId),
               offerId};
}

}  // namespace gh
