#include "features/collection/screens/UnitCollectRewardPopupState.h"

#include <utility>

#include "app/Game.h"
#include "ui/rows/RecordList.h"
#include "ui/widgets/GainedGoods.h"

namespace gh {
namespace {

const PopupClass<UnitCollectRewardPopupState> registered;

}  // namespace

void UnitCollectRewardPopupState::OnOpen(std::vector<QFGoodsTypeInstance> goods) {
    if (!goods.empty()) Game::Push<UnitCollectRewardPopupState>({std::move(goods)});
}

void UnitCollectRewardPopupState::Start() {
    PopupState::Start();
    constexpr int32_t kPlaces = 5;
    for (int32_t place = 0; place < kPlaces; ++place) {
        const std::string path = Format("Icon/{0}", place);
        SetActive(path, place < std::ssize(given.goods));
        if (place < std::ssize(given.goods)) Get<GainedGoods>(path).Show(given.goods[place]);
    }
}

}  // namespace gh
