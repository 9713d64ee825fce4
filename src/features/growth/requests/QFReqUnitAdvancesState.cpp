#include "features/growth/requests/QFReqUnitAdvancesState.h"

#include "app/Game.h"
#include "features/growth/AdvancesConditionDB.h"
#include "features/growth/AdvancesSoulInfo.h"
#include "net/RequestKind.h"
#include "player/UserStat.h"

namespace gh {
namespace {

const RegisteredRequest<QFReqUnitAdvancesState> registeredState;

}  // namespace

void QFReqUnitAdvancesState::ReqUnitAdvancesState(JSONRef json, QFNetResult&) {
    Game::advancesConditionDB().SetJsonToData(json["unit_advances_list"]);
    UserStat::MyStat().advances_soul_info->SetJsonToData(json["unit_advances_soul_list"]);
}

}  // namespace gh
