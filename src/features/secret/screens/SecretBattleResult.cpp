// The result of an attack on a secret dungeon, and what can follow it.

#include <algorithm>

#include "data/schema/SecretDungeonRows.h"
#include "engine/animation/Animation.h"
#include "engine/words/Says.h"
#include "features/secret/EventSecretDungeonInfo.h"
#include "features/secret/SecretGains.h"
#include "features/secret/requests/QFReqSecretStageEventList.h"
#include "features/secret/requests/QFReqSecretStageList.h"
#include "features/secret/screens/SecretDungeonBattlePopupState.h"
#include "features/secret/screens/SecretRetry.h"
#include "net/QFNetwork.h"
#include "ui/widgets/CurrencyText.h"
#include "ui/widgets/PrizeBox.h"

namespace gh {

const EventSecretDungeonInfo* SecretDungeonBattlePopupState::Event() const {
    return dynamic_cast<const EventSecretDungeonInfo*>(given.dungeonInfo.get());
}

void SecretDungeonBattlePopupState::SetUIText() {
    SetTextById(
        "BattleResult/08Button/02Button/Button_Replay/Text_Button_Replay",
        given.dungeonInfo->IsEnterable() ? "SecretDungeonUIPopupState_RetryDungeon" : "Common_ChallengeCompleted");
}

void SecretDungeonBattlePopupState::BuildResult() {
    BindClick("BattleResult/08Button/01Button/Button_Exit", &SecretDungeonBattlePopupState::OnExitButton);
    BindClick("BattleResult/08Button/02Button/Button_Replay", &SecretDungeonBattlePopupState::OnRetryButton);
    BindClick("EventBattleResult/08Button/01Button/Button_Exit", &SecretDungeonBattlePopupState::OnRewardButton);
    BindClick("EventBattleReward/Button/Button_OK", &SecretDungeonBattlePopupState::OnExitButton);
    if (Event()) {
        std::ranges::for_each(given.event_attend_reward_list, SecretGains::AnnounceLater);
        return ShowNumbers("EventBattleResult");
    }
    given.dungeonInfo->RankByDamage();
    ShowNumbers("BattleResult");
    SetText("BattleResult/09Challenge/Text_Challenge_Num",
            Format("{0}/{1}", given.dungeonInfo->myInfo->AttackCount(), given.dungeonInfo->MostAttacks()));
    SetActive("BattleResult/Defeated", given.dungeonInfo->IsCleared());
    SetActive("BattleResult/08Button/02Button/Button_Replay/Closed", !given.dungeonInfo->IsEnterable());
    ShowNextCost();
}

void SecretDungeonBattlePopupState::ShowNumbers(std::string_view panel) const {
    const SecretDungeonUserInfo& player = *given.dungeonInfo->myInfo;
    const ObjectPart result(Get(panel));
    Says::On(result.Get("00Title/Text_Result"), DeedInWords());
    result.SetTextById("02Score/Text_Number", "Common_ScoreFormat", player.LastDamage());
    result.SetTextById("03Contribution/Text_Number", "Common_ScoreFormat", player.Damage());
    result.SetText("03Contribution/Text_Percent", Format("({0:N3}%)", player.Contribution() * 100));
}

void SecretDungeonBattlePopupState::ShowNextCost() const {
    constexpr std::string_view kCost = "BattleResult/08Button/02Button/Button_Replay/Cost";
    const SecretDungeonTurn* turn = given.dungeonInfo->IsEnterable() ? given.dungeonInfo->NextTurn() : nullptr;
    SetActive(kCost, turn);
    if (turn) Get<CurrencyText>(kCost).SetCost(QFGoodsType::Type{turn->goods_type}, turn->goods_amount);
}

void SecretDungeonBattlePopupState::OnExitButton() {
    QFNetwork::RequestPacket<QFReqSecretStageList>();
    QFNetwork::RequestPacket<QFReqSecretStageEventList>();
    Close(/*immediately=*/false);
}

// The reply opens a new show.
void SecretDungeonBattlePopupState::OnRetryButton() {
    SecretRetry::Ask(
        *given.dungeonInfo, [this] { OnExitButton(); },
        [this] { CloseAndRun([dungeon = given.dungeonInfo] { SecretRetry::Attack(dungeon); }); });
}

// --- What an event pays at once

void SecretDungeonBattlePopupState::OnRewardButton() {
    if (Get<Animation>("EventBattleResult").IsPlaying()) return;
    SetActive("EventBattleResult", false);
    SetActive("EventBattleReward", true);
    StartRoutine(OpenChest());
}

Routine SecretDungeonBattlePopupState::OpenChest() {
    constexpr int kPlainBox = 3;
    co_await Get<PrizeBox>("EventBattleReward/RewardItem").Present(kPlainBox, given.event_attend_reward_list);
    SetActive("EventBattleReward/Button/Button_OK", true);
    SecretGains::Announce();
}

}  // namespace gh
