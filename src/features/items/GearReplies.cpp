#include "features/items/GearReplies.h"

#include "app/Game.h"
#include "features/heroes/UnitManager.h"
#include "features/heroes/screens/HeroPubUIPopupState.h"
#include "features/items/GearInstance.h"
#include "features/items/ItemDB.h"
#include "player/UserStat.h"

namespace gh::GearReplies {

std::shared_ptr<QFUnitInstance> OwnHero(int64_t unitId) {
    return UnitManager::GetUnit(unitId, UserStat::MyStat().Userid);
}

void TellListChanged() {
    ItemDB::Instance().NotifyViewObserver(ItemDB::SubDB::Base);
}

void TellMounted(bool isMounted, GearInstance* gear) {
    ItemDB::Instance().NotifyViewObserver(ItemDB::SubDB::Mount, {isMounted, gear});
}

void TellChanged(GearInstance* gear) {
    ItemDB::Instance().NotifyViewObserver(ItemDB::SubDB::ChangeStatus, {gear});
}

void TellSlotsExpanded(QFGoodsType::Type inventory) {
    ItemDB::Instance().NotifyViewObserver(ItemDB::SubDB::SlotExpand, {inventory});
}

void RunHallAction(const std::any& result) {
    if (!Game::IsStackedSubGameState(HeroPubUIPopupState::kId)) return;
    auto& hall = Game::Popup<HeroPubUIPopupState>();
    if (const auto action = hall.callbackAction) action(result);  // A copy, since the action may replace itself.
    hall.callbackAction = nullptr;
}

}  // namespace gh::GearReplies
