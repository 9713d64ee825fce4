/*
 * Hands the reply with the stage statistics to the game guide's data, which does the reading.
 */
#include "features/stages/requests/QFReqStatisticStageInfo.h"

#include "app/Game.h"
#include "features/guides/GameGuideDB.h"
#include "net/RequestKind.h"

namespace gh {
namespace {

const RegisteredRequest<QFReqStatisticStageInfo> registered;

}  // namespace

void QFReqStatisticStageInfo::ReceivePacket(JSONRef json, QFNetResult&) {
    // Without a game instance the reply is dropped.
    if (Game::Instance()) Game::gameGuideDB().SetJsonToStatisticStageInfo(json);
}

}  // namespace gh
