#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "data/InstancesByOwner.h"
#include "features/arena/ArenaInfo.h"

namespace gh {

class BattleSquad;
class QFEquipmentInstance;
class QFUnitInstance;
struct Unit;

// Finds, adds and removes the heroes in UnitDB. Where several heroes fit, the one that arrived first is the answer.
class UnitManager {
public:
    using Hero = std::shared_ptr<QFUnitInstance>;

    // --- The heroes of any user. The first four also take kAnyOwner.

    static bool IsExist(int64_t unit_id, int64_t user_id) { return GetUnit(unit_id, user_id) != nullptr; }
    static bool IsExist(const QFUnitInstance& unit, int64_t user_id);  // This very object.
    static bool IsExistByRSC(int32_t rsc_id, int64_t user_id);
    static Hero GetUnit(int64_t unit_id, int64_t user_id);  // For any owner, that of the last user who has one.
    static Hero GetUnit(const QFEquipmentInstance* equipment, int64_t user_id);  // Its wearer.
    static InstanceDic<QFUnitInstance>* GetUnitDic(int64_t user_id);             // None for an id that is no user's.
    static int64_t GetLastID(int64_t user_id);  // The largest hero id; -1 for an unknown user.
    static int32_t UnitCount(int64_t user_id);

    // --- The player's heroes

    static Hero GetUnitByRSC(int32_t rsc_id);
    static std::vector<Hero> GetUnitListByRSC(int32_t rsc_id);
    static Hero GetUnitByRscToSort(int32_t rsc_id);                 // The most grown of that kind.
    static Hero MostGrown(const std::vector<Hero>& heroes);         // Or none of none.
    static Hero GetUnit(const BattleSquad& squad, int32_t rsc_id);  // A summon that is not in the squad.

    static bool IsRepresentUnit(int64_t unit_id);
    static Hero GetRepresentUnit();
    static Hero GetSecondUnit();       // Any but the representative.
    static Hero GetThirdUnit();        // The one that the beginner pack gives.
    static Hero GetFirstLegendUnit();  // One of the five legends that a beginner may be given.
    static Hero GetFirstNonLimitRuleUnit(ArenaInfo::RuleEventType rule);  // One who may defend under that rule.

    // --- The player's slots

    static bool IsSlotFull() { return GetBlackSlotCount() <= 0; }
    static bool IsSlotFullByCount(int32_t count) { return GetBlackSlotCount() < count; }  // So many more do not fit.
    static int32_t GetBlackSlotCount();  // The free ones; negative with more heroes than slots.
    static bool IsSummonable();          // The player has fewer heroes than there can ever be slots.

    // --- Adding and removing. A removed hero lives on for as long as somebody holds it.

    // A known id is replaced. Otherwise the player has gained a hero, unless a battle adds it for its own use.
    static void AddUnit(const Hero& unit, int64_t user_id, bool isTemporary = false);
    static void SetUnit(const Hero& unit, int64_t user_id) { AddUnit(unit, user_id); }
    // These remove the player's own.
    static void RemoveUnit(int64_t unit_id);
    static void ClearUnits();
    static void ClearSummonUnit();
    static void ClearTutorialHeroes();

    // --- Telling the server

    static void SetRepresentUnit(int64_t unit_id);          // It holds once the server has agreed.
    static void SetLockUnit(int64_t unit_id, bool isLock);  // It holds at once, even if the server refuses.
    static bool IsLock(int64_t unit_id);

    // --- The collection

    // As the player would first get it, to be looked at. It belongs to no one, and its id is that of no owned hero.
    static Hero FromCatalogue(const Unit& row, int32_t level = 1);
    static bool IsNewCollectUnit(int32_t rsc_id);     // The collection lacks it.
    static bool IsNewCollectionUnit(int32_t rsc_id);  // It has just come into the collection.
    static void RemoveFromNewCollection(int32_t rsc_id);
    static void CheckMasterUnit();
    // The heroes that an account begins with were never gained, so nothing else reports them.
    static void CollectFirstHeroes();

    // --- The logs of the heroes gained since the login (UnitLog.h). For a hero without one, these do nothing.

    static void AddUnitLog(const QFUnitInstance& unit);
    static void UpdateUnitLog(const QFUnitInstance& unit);  // After the hero's gear has changed.
    static void DeleteUnitLog(int64_t unit_id);             // Reports the loss, and then removes the log.
    static void RemoveUnitLog(int64_t unit_id);
    static bool IsExistLog(int64_t unit_id);
};

}  // namespace gh
