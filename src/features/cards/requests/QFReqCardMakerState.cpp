/*
 * Hands the reply on to CardMakeDB, which holds the player's maker slots.
 */
#include "features/cards/requests/QFReqCardMakerState.h"

#include "app/Game.h"
#include "features/cards/CardMakeDB.h"

namespace gh {

void QFReqCardMakerState::ReqCardMakerState(JSONRef json, QFNetResult&) {
    Game::cardMakeDB().SetJsonToData(json);
}

}  // namespace gh
