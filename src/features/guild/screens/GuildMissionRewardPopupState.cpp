#include "features/guild/screens/GuildMissionRewardPopupState.h"

#include <utility>

#include "app/Game.h"
#include "features/guild/screens/GuildPopupState.h"
#include "net/QFNetwork.h"
#include "net/replies/GoodsLists.h"
#include "player/requests/QFReqGoodsState.h"
#include "ui/QFSound.h"
#include "ui/widgets/GoodsLine.h"

namespace gh {
namespace {

const PopupClass<GuildMissionRewardPopupState> registered("Popup_GuildMissionReward");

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

    Get<GoodsLine>("Popup/Reward").Show(CommonPacket::AddUpGoods(given.rewardArr).front());
    QFSound::PlaySE("Guild_Default_Reward_Ani");
}

}  // namespace gh
