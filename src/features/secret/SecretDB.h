#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "core/QFDictionary.h"
#include "data/AbstractDB.h"
#include "engine/base/PerRun.h"

namespace gh {

class EventSecretDungeonInfo;
class QFUnitInstance;
class SecretDungeonInfo;

// The secret dungeons that are open to the player, or hold a reward. Every list reply brings new records.
class SecretDB : public AbstractDB {
public:
    enum class SubDB { State, ListDetail, EventState, EventDetail, Max };
    using Dungeon = std::shared_ptr<SecretDungeonInfo>;
    using Dungeons = std::vector<Dungeon>;
    using EventDungeon = std::shared_ptr<EventSecretDungeonInfo>;

    Dungeons myStageList, stageList;           // Which the player has found, and which friends share.
    std::vector<EventDungeon> eventStageList;  // These survive Init, but no logout.
    Dungeons notChallengedStageList;           // New to the player, the most notable first.
    Dungeons confirmedStageList;               // Those of which the player has taken notice.
    QFDictionary<int64_t, std::shared_ptr<QFUnitInstance>> mySecretUnitDic;  // Other players' heroes, by their ids.

    static SecretDB& Instance() { return PerRun<SecretDB>(); }

    SecretDB();
    void Init() override;

    // --- One dungeon, or none

    Dungeon GetByID(int64_t stageId) const;  // The player's own come first.
    EventDungeon GetByEventID(int64_t eventId) const;

    std::shared_ptr<QFUnitInstance> GetUnitByID(int64_t id) const { return mySecretUnitDic[id]; }
    void AddSecretUnit(const std::shared_ptr<QFUnitInstance>& hero);
    void ForgetUnit(int64_t unitId);                         // An own hero who is gone leaves the parties.
    static float GetMissionUnitMultyply(int32_t heroRscId);  // What a mission hero's power is multiplied with.

    // --- Those that have opened, until the player has taken notice

    void UpdateNotChallengedStageList();
    void ClearNotChallengedStageList();
    int32_t NotChallengedStageCount() const { return static_cast<int32_t>(notChallengedStageList.size()); }
    int32_t FirstNotChallengedStageBossRSCID() const;  // 0 for none.

    // --- Counts, as they are at this moment

    int32_t TotalStageCount() const;
    int32_t MyEnterableCount() const;
    int32_t EnterableEventCount() const;
    int32_t EnterableCount() const;
    int32_t RewardableCount() const;
    bool IsExistEventDungeon() const;    // The turn of one runs.
    int64_t MyDungeonClearTime() const;  // When the last of the player's own has closed; 0 for never.
};

}  // namespace gh
