#include "features/collection/screens/SummonCollectionRewardInfoPopupState.h"

#include <vector>

#include "app/Game.h"
#include "data/schema/CollectionRows.h"
#include "player/GoodsRows.h"
#include "ui/rows/RecordList.h"
#include "ui/widgets/GoodsLine.h"

namespace gh {
namespace {

const PopupClass<SummonCollectionRewardInfoPopupState> registered("Popup_HeroCollect_RewardBoxInfo");

struct BoxRow : ScreenComponent<> {
    void Show(const SummonCollectionRewardDetail* goods) const {
        Get<GoodsLine>("").Show(static_cast<QFGoodsType::Type>(goods->type), goods->maximum, goods->rsc_id);
    }
};

}  // namespace

void SummonCollectionRewardInfoPopupState::OnOpen(int32_t missionID) {
    Game::Push<SummonCollectionRewardInfoPopupState>({missionID});
}

void SummonCollectionRewardInfoPopupState::Start() {
    const auto* prize = FindGoodsRow(&GhRSC::summon_collection_reward, given.missionID);
    const auto* goods = prize ? FindGoodsRow(&GhRSC::summon_collection_reward_detail, prize->reward_id_1) : nullptr;
    std::vector<const SummonCollectionRewardDetail*> rows;
    if (goods) {
        for (const SummonCollectionRewardDetail& row : *goods) rows.push_back(&row);
    }
    Records<BoxRow>("02List").Show(std::move(rows));
}

}  // namespace gh
