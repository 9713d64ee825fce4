#include "../SampleOpening.h"
#include "app/Game.h"
#include "features/collection/CollectionManager.h"
#include "features/collection/screens/MasterUnitRewardPopupState.h"
#include "features/collection/screens/SummonCollectionResetPopupState.h"
#include "features/collection/screens/SummonCollectionRewardInfoPopupState.h"
#include "features/collection/screens/UnitCollectRewardPopupState.h"
#include "features/heroes/UnitManager.h"

namespace gh {
namespace {

using enum QFGoodsType::Type;

const SampleOpening collectionReward(Game::UNIT_COLLECTION_REWARD_POPUP_STATE, [] {
    UnitCollectRewardPopupState::OnOpen({{CRYSTAL, 500},
                                         {UNIT_TICKET, 3, 2},
                                         {GOLD, 200000},
                                         {DIAMOND, 20},
                                         {ACTION_POINT, 30},
                                         {HONORS_POINT, 100},
                                         {UNIT_TICKET, 1, 4003}});
});

const SampleOpening missionBox(Game::SUMMON_COLLECTION_REWARD_INFO_POPUP_STATE,
                               [] { SummonCollectionRewardInfoPopupState::OnOpen(4); });

const SampleOpening newSummonMissions(Game::SUMMON_COLLECTION_RESET_POPUP_STATE, [] {
    const auto missions =
        Game::collectionManager().GetCollectionInfoByCollectionCategory(CollectionManager::Category::SUMMON);
    SummonCollectionResetPopupState::OnOpen(missions.back());
});

const SampleOpening masteredHero(Game::MASTER_UNIT_REWARD_POPUP_STATE, [] {
    MasterUnitRewardPopupState::OpenPopup(UnitManager::GetUnit(112, kAnyOwner), CRYSTAL, 40, /*isFast=*/false);
});

}  // namespace
}  // namespace gh
