#include "features/guides/requests/QFReqGameGuideRewardState.h"

#include "app/Game.h"
#include "features/guides/GameGuideDB.h"

namespace gh {

void QFReqGameGuideRewardState::ReqGameGuideRewardState(JSONRef json, QFNetResult&) {
    Game::gameGuideDB().SetJsonToRewardState(json);
}

}  // namespace gh
