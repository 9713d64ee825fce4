#include "features/tutorials/requests/QFReqTutorialAction.h"

#include <algorithm>
#include <vector>

#include "app/Game.h"
#include "features/tutorials/TutorialInstance.h"
#include "features/tutorials/TutorialType.h"
#include "net/QFNetwork.h"
#include "net/replies/GoodsLists.h"
#include "player/QFGoodsTypeInstance.h"
#include "player/requests/QFReqGoodsState.h"

namespace gh {
namespace {

// Later lessons lead the player to these very things.
constexpr TutorialType kHeroGivers[] = {TutorialType::BattleForExplore, TutorialType::UnitMixRandomTarget,
                                        TutorialType::UnitMixRandomMaterial};

}  // namespace

void QFReqTutorialAction::MakePacket(JSONObject& json, int32_t tutorialId) {
    if (Game::tutorialInstanceDic().ContainsKey(tutorialId)) json.AddField("tutorial_rsc_id", tutorialId);
}

void QFReqTutorialAction::ReceivePacket(JSONRef json, QFNetResult&) {
    const int32_t id = json["tutorial_now"].Int32();
    if (const auto* record = Game::tutorialInstanceDic().Find(id)) (*record)->isDone = 1;
    ParserSub__tutorial_reward(json["tutorial_reward"], id);
}

void QFReqTutorialAction::ParserSub__tutorial_reward(JSONRef goods, int32_t tutorialId) {
    if (goods.Count() == 0) return;
    std::vector<QFGoodsTypeInstance> gains;
    CommonPacket::ParserSub__goods_itemlist(gains, goods, /*isSummonMission=*/false);

    const auto* record = Game::tutorialInstanceDic().Find(tutorialId);
    const TutorialType tutorial{tutorialId};
    for (const QFGoodsTypeInstance& gain : gains) {
        if (gain.GoodsType == QFGoodsType::Type::UNIT_APPOINT) {
            if (record && std::ranges::count(kHeroGivers, tutorial) > 0) (*record)->reward_id = gain.GoodsID;
        } else if (gain.GoodsType == QFGoodsType::Type::RUNE_FIXED) {
            if (record && tutorial == TutorialType::RuneReward) (*record)->reward_id = gain.GoodsID;
        } else {
            QFNetwork::RequestPacket<QFReqGoodsState>();
        }
    }
}

}  // namespace gh
