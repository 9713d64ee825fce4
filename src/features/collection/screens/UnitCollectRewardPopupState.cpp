#include "features/collection/screens/UnitCollectRewardPopupState.h"

#include <utility>

#include "app/Game.h"
#include "ui/rows/RecordList.h"
#include "ui/widgets/GainedGoods.h"

namespace gh {
namespace {

const PopupClass<UnitCollectRewardPopupState> registered("Popup_HeroCollectReward");

}  // namespace

void UnitCollectRewardPopupState::OnOpen(std::vector<QFGoodsTypeInstance> goods) {
    if (!goods.empty()) Game::Push<UnitCollectRewardPopupState>({std::move(goods)});
}

void UnitCollectRewardPopupState::Start() {
    Records<GainedGoods>("Icon").Show(given.goods);
}

}  // namespace gh
