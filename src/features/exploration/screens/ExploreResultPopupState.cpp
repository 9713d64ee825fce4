#include "features/exploration/screens/ExploreResultPopupState.h"

#include "app/Game.h"
#include "features/exploration/screens/ExploreRewards.h"
#include "ui/rows/RecordList.h"

namespace gh {
namespace {

const PopupClass<ExploreResultPopupState> registeredResult("Popup_ExploreListResult");
const PopupClass<ExploreExpPopupState> registeredRewards("Popup_Explore");

}  // namespace

void ExploreResultPopupState::Open(std::vector<ExploreRewardItem> rewards) {
    if (!rewards.empty()) Game::Push<ExploreResultPopupState>(std::move(rewards));
}

void ExploreResultPopupState::Start() {
    BindTap("Popup/Button_OK", [this] { Close(); });
    Records<BroughtReward>("Popup/IconList").Show(given);
}

void ExploreExpPopupState::Open(const Explore& area) {
    Game::Push<ExploreExpPopupState>(&area);
}

void ExploreExpPopupState::Start() {
    BindTap("Popup/02Cancel_Button", [this] { Close(); });
    std::vector<const ExploreRewardItem*> rewards;
    for (const ExploreRewardItem& reward : given->rewardItems) rewards.push_back(&reward);
    Records<PromisedReward>("Popup/Rewards").Show(std::move(rewards));
}

}  // namespace gh
