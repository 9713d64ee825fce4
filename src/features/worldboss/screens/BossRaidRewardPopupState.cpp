/*
 * Shows the collected rank reward, lets a touch close it after two seconds, and then runs the
 * follow-up. The reward is read from BossRaidInfo in Start, so it must be stored there before
 * OpenPopup.
 */
#include "features/worldboss/screens/BossRaidRewardPopupState.h"

#include "app/Game.h"
#include "engine/input/Input.h"
#include "features/worldboss/BossRaidInfo.h"
#include "player/QFGoodsTypeInstance.h"
#include "ui/QFSound.h"
#include "ui/widgets/GainedGoods.h"

namespace gh {
namespace {

const PopupClass<BossRaidRewardPopupState> registered("Popup_BossRaidRankReward");

}  // namespace

void BossRaidRewardPopupState::OpenPopup(std::function<void()> callbackAction) {
    Game::Push<BossRaidRewardPopupState>({std::move(callbackAction)});
}

void BossRaidRewardPopupState::Start() {
    const BossRaidInfo& info = BossRaidInfo::Instance();
    Get<GainedGoods>("RewardFrame/Reward")
        .Show({static_cast<QFGoodsType::Type>(info.rank_reward_type), info.rank_reward_quantity});
    QFSound::PlaySE("General_PopUp_Good");
    StartRoutine(AwaitShine());
}

Routine BossRaidRewardPopupState::AwaitShine() {
    constexpr float kSeconds = 2;
    co_await Seconds(kSeconds);
    // Until now InputListener ignores touches, so a stray one cannot dismiss the reward unseen;
    // the hint appears together with the permission.
    bCanClose = true;
    SetActive("RewardFrame/Text_Touch", true);
}

void BossRaidRewardPopupState::InputListener() {
    if (bCanClose && Input::PrimaryWentUp()) Close(false);
}

void BossRaidRewardPopupState::End() {
    // The callback is taken out before it runs, so a second End would find it empty and not repeat
    // it.
    const auto next = std::exchange(given.callbackAction, {});
    if (next) next();
}

}  // namespace gh
