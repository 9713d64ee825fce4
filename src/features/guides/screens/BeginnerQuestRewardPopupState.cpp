#include "features/guides/screens/BeginnerQuestRewardPopupState.h"

#include <utility>

#include "app/Game.h"
#include "ui/rows/RecordList.h"
#include "ui/widgets/GainedGoods.h"

namespace gh {
namespace {

const PopupClass<BeginnerQuestRewardPopupState> registered("Popup_HeroCollectReward");

}  // namespace

void BeginnerQuestRewardPopupState::OnOpen(std::vector<QFGoodsTypeInstance> rewards) {
    if (!rewards.empty()) Game::Push<BeginnerQuestRewardPopupState>(std::move(rewards));
}

void BeginnerQuestRewardPopupState::Start() {
    Records<GainedGoods>("Icon").Show(given);
}

}  // namespace gh
