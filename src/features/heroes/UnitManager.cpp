#include "features/heroes/UnitManager.h"
#include "player/PlayerInfo.h"

#include <algorithm>
#include <vector>

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "data/GeneralData.h"
#include "features/heroes/UnitDB.h"
#include "player/UserStat.h"

namespace gh {

namespace {

void AddOnce(std::vector<std::shared_ptr<QFUnitInstance>>& units, const std::shared_ptr<QFUnitInstance>& unit) {
    if (std::ranges::find(units, unit) == units.end()) units.push_back(unit);
}

}  // namespace

InstanceDic<QFUnitInstance>* UnitManager::GetUnitDic(int64_t user_id) {
    return UnitDB::Instance().unitInstanceDic.Of(user_id);
}

std::shared_ptr<QFUnitInstance> UnitManager::GetUnit(int64_t unit_id, int64_t user_id) {
    const auto& store = UnitDB::Instance().unitInstanceDic;
    if (user_id > 0) return store.Find(unit_id, user_id);
    std::shared_ptr<QFUnitInstance> last;
    for (const auto& units : store.All()) {
        if (const auto& unit = units.Value[unit_id]) last = unit;
    }
    return last;
}

std::shared_ptr<QFUnitInstance> UnitManager::GetRepresentUnit() {
    return GetUnit(PlayerInfo::represent_unit_id, kAnyOwner);
}

void UnitManager::AddUnit(const std::shared_ptr<QFUnitInstance>& unit, int64_t user_id, bool isTemporary) {
    if (!unit) return;
    const bool isNew = UnitDB::Instance().unitInstanceDic.Put(unit, user_id);
    if (isNew && user_id == UserStat::MyStat().Userid && !isTemporary && !Game::isFirstLoading) WelcomeUnit(unit);
}

void UnitManager::WelcomeUnit(const std::shared_ptr<QFUnitInstance>& unit) {
    AddUnitLog(*unit);
    ReportGainedUnit(*unit);
    AddOnce(UnitDB::Instance().newUnitSet, unit);
    if (IsNewCollectUnit(unit->rsc_id)) AddOnce(UnitDB::Instance().newUnitSetForCollection, unit);
}

void UnitManager::RemoveUnit(int64_t unit_id) {
    if (UnitDB::Instance().unitInstanceDic.Remove(unit_id, UserStat::MyStat().Userid)) DeleteUnitLog(unit_id);
}

bool UnitManager::IsNewCollectUnit(int32_t rsc_id) {
    return !GeneralData::GetGeneralData().CollectedRscIDs.contains(rsc_id);
}

}  // namespace gh
