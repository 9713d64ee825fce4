#pragma once

#include <cstdint>
#include <memory>

#include "data/InstancesByOwner.h"
#include "engine/base/Pending.h"

namespace gh {

class QFUnitInstance;

// Finds, adds and removes the heroes in UnitDB.
class UnitManager {
public:
    static InstanceDic<QFUnitInstance>* GetUnitDic(int64_t user_id);  // None for an id that is no user's.
    static bool IsExist(int64_t unit_id, int64_t user_id) { return GetUnit(unit_id, user_id) != nullptr; }
    // For kAnyOwner, that of the last user who has one.
    static std::shared_ptr<QFUnitInstance> GetUnit(int64_t unit_id, int64_t user_id);

    static std::shared_ptr<QFUnitInstance> GetRepresentUnit();
    static std::shared_ptr<QFUnitInstance> GetSecondUnit() {
        Pending("UnitManager::GetSecondUnit");
        return nullptr;
    }
    // A known id is replaced. Otherwise the player has gained a hero, unless a battle adds it for its own use.
    static void AddUnit(const std::shared_ptr<QFUnitInstance>& unit, int64_t user_id, bool isTemporary = false);
    static void SetUnit(const std::shared_ptr<QFUnitInstance>& unit, int64_t user_id) { AddUnit(unit, user_id); }
    static void RemoveUnit(int64_t unit_id);  // One of the player's.

    static bool IsNewCollectUnit(int32_t rsc_id);  // The collection lacks it.

    static void AddUnitLog(const QFUnitInstance& unit) { Pending("UnitManager::AddUnitLog", unit); }
    static void DeleteUnitLog(int64_t unit_id) { Pending("UnitManager::DeleteUnitLog", unit_id); }

private:
    static void WelcomeUnit(const std::shared_ptr<QFUnitInstance>& unit);
    // Counts the hero towards achievements and quests, and sets up the hero's awakened skills.
    static void ReportGainedUnit(QFUnitInstance& unit) { Pending("UnitManager::ReportGainedUnit", unit); }
};

}  // namespace gh
