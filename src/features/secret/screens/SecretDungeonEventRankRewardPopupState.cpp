#include "features/secret/screens/SecretDungeonEventRankRewardPopupState.h"

#include "app/Game.h"
#include "features/secret/EventRankRewards.h"
#include "features/secret/EventSecretDungeonInfo.h"
#include "features/secret/SecretGains.h"
#include "ui/QFSound.h"
#include "ui/widgets/PrizeBox.h"

namespace gh {

namespace {

const PopupClass<SecretDungeonEventRankRewardPopupState> registered("SecretDungeon/Popup_EventDungeon_RankReward");

constexpr std::string_view kConfirm = "RewardFrame/Button/Button_OK";

}  // namespace

void SecretDungeonEventRankRewardPopupState::Open(std::vector<QFGoodsTypeInstance> goods_list,
                                                  const EventSecretDungeonInfo& event) {
    Game::Push<SecretDungeonEventRankRewardPopupState>({.goods_list = std::move(goods_list),
                                                        .rank = event.myInfo->Rank(),
                                                        .percentage = event.myInfo->Percentage,
                                                        .isSuccess = event.isSuccess,
                                                        .boss_rsc_id = event.boss_rsc_id});
    SecretGains::Announce();
}

void SecretDungeonEventRankRewardPopupState::SetUIText() {
    const auto bracket = EventRankRewards::BracketFor(given.boss_rsc_id, given.rank, given.percentage);
    SetTextById("RewardFrame/TEXT_Rank", "SecretDungeonEventRankRewardPopupState_RankOfAllServer", given.rank);
    SetActive("RewardFrame/TEXT_Quantity", bracket);
    if (!bracket) return;
    if (!given.isSuccess)
        return SetTextById("RewardFrame/TEXT_Quantity",
                           "SecretDungeonEventRewardPreviewPopupState_ClearRewardBoxOfZeded",
                           bracket->fail_reward_amount);
    SetTextById("RewardFrame/TEXT_Quantity",
                EventRankRewards::HoldsMyth(given.boss_rsc_id)
                    ? "SecretDungeonEventRewardPreviewPopupState_ClearRewardGodBoxOfZeded"
                    : "SecretDungeonEventRewardPreviewPopupState_ClearRewardLegendBoxOfZeded",
                bracket->clear_reward_amount);
}

void SecretDungeonEventRankRewardPopupState::Start() {
    BindTap(kConfirm, &SecretDungeonEventRankRewardPopupState::OnClose);
    StartRoutine(Present());
}

Routine SecretDungeonEventRankRewardPopupState::Present() {
    constexpr int kMythBox = 1, kLegendBox = 2, kPlainBox = 3;
    const int box = !given.isSuccess                                 ? kPlainBox
                    : EventRankRewards::HoldsMyth(given.boss_rsc_id) ? kMythBox
                                                                     : kLegendBox;
    co_await Get<PrizeBox>("RewardFrame/RewardItemList").Present(box, given.goods_list);
    SetActive(kConfirm, true);
}

void SecretDungeonEventRankRewardPopupState::OnClose() {
    QFSound::StopSE();
    Close(/*immediately=*/false);
}

}  // namespace gh
