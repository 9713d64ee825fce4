#include "features/guild/screens/GuildMissionRewardPopupState.h"

#include <utility>

#include "app/Game.h"
#include "features/guild/screens/GuildPopupState.h"
#include "net/QFNetwork.h"
#include "player/requests/QFReqGoodsState.h"
#include "ui/QFSound.h"
#include "ui/widgets/GoodsLine.h"

namespace gh {
namespace {

const PopupClass<GuildMissionRewardPopupState> registered;

}  // namespace

void GuildMissionRewardPopupState::Open(GuildMissionReward reward) {
    QFNetwork::RequestPacket<QFReqGoodsState>()->delSuccessCallback =
        [reward = std::move(reward)](const QFNetResult& result) {
            if (result.isSucces)
                Game::Push<GuildMissionRewardPopupState>(reward);
            else if (Game::IsStackedSubGameState(GuildPopupState::kId))
                Game::PopSubGameState(GuildPopupState::kId, true);
        };
}

void GuildMissionRewardPopupState::Start() {
    SetTextById("Popup/Text_Title", given.reward_type == STREAK_REWARD ? "GuildMissionRewardPopupState_StreakReward"
                                                                       : "GuildMissionRewardPopupState_LineReward");
    BindTap("Popup/Button", &GuildMissionRewardPopupState::OnConfirm, kChoose);
    if (given.rewardArr.empty()) return;

    const QFGoodsTypeInstance& first = given.rewardArr.front();
    int32_t amount = 0;
    for (const QFGoodsTypeInstance& goods : given.rewardArr) {
        if (goods.GoodsType == first.GoodsType && goods.GoodsRSCID == first.GoodsRSCID) amount += goods.GoodsQty;
    }
    Get<GoodsLine>("Popup/Reward").Show(first.GoodsType, amount, first.GoodsRSCID);
    QFSound::PlaySE("Guild_Default_Reward_Ani");
}

}  // namespace gh
