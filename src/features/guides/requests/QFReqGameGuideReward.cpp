#include "features/guides/requests/QFReqGameGuideReward.h"

#include "app/Game.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "features/guides/GameGuideDB.h"
#include "net/replies/GoodsState.h"
#include "ui/GameUI.h"
#include "ui/LocalizedText.h"

namespace gh {

void QFReqGameGuideReward::MakePacket(JSONObject& json, int32_t guideCategory) {
    json.AddField("battle_type", guideCategory);
}

void QFReqGameGuideReward::ReceivePacket(JSONRef json, QFNetResult&) {
    GameUI::ToastPopupMessege(
        LocalizedText::Get("QFReqGameGuideReward_GetReward", Game::RSC().general->game_guide_reward));
    Game::gameGuideDB().SetJsonToRewardState(json);
    CommonPacket::ReadGoodsState(json);
}

}  // namespace gh
