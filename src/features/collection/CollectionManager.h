#pragma once

#include <cstdint>
#include <deque>
#include <memory>
#include <span>
#include <string>
#include <vector>

#include "engine/text/JSONObject.h"

namespace gh {

class CollectionInfoInstance;
class ICollectionDB;
class QFPetInstance;
class QFUnitInstance;

// The books of heroes and pets to collect: those that are always there, those of events, and the missions for summons.
// The server keeps the player's progress. Whatever the player gains is shown to the books, and when it is one that
// they lack, the server is asked again.
class CollectionManager {
public:
    enum class COLLECTION_CATEGORY { NONE, UNIT, PET, EVENT, SUMMON, MAX };
    enum class COLLECTION_STATE { COMPLTED, PROGRESS, REWARDED, READY };  // The reward waits; nothing is known yet.
    enum class COLLECTION_SETTING_STATE { SUMMON_MISSION, NOT_SUMMON_MISSION };  // Which books a reply fills.

    using Category = COLLECTION_CATEGORY;
    using Entries = std::vector<std::shared_ptr<CollectionInfoInstance>>;

    struct MissionBannerInfo {
        std::string title;
    };

    std::vector<std::shared_ptr<QFUnitInstance>> unitList;  // The player's heroes in the reply that is being read.
    std::deque<MissionBannerInfo> collectMissionBannerQue;
    bool isSummonMissionLast = false;  // The player has been told that all summon missions are done.

    CollectionManager();
    ~CollectionManager();
    CollectionManager& operator=(CollectionManager&&) noexcept;

    void Clear() { *this = CollectionManager(); }
    void SetJsonToData(JSONRef json, COLLECTION_SETTING_STATE books);

    // --- The books. Before the first reply there are none.

    ICollectionDB* GetCollectionDBByCollectCategory(Category category) const;
    Entries GetCollectionInfoByCollectionCategory(Category category) const;
    int32_t GetCompletedCountByCollectionCategory(Category category) const;
    int32_t GetTotalCountByCollectionCategory(Category category) const;
    bool IsNewByCollectionCategory(Category category) const;  // A reward waits.
    bool IsNew() const;
    bool IsDataCompleted() const { return m_isDataCompleted; }  // They are up to date.
    bool IsAchieveSummonMission() const;                        // The reward for all summon missions waits.
    static Category CurrentTab();                               // Of the open screen, or none.

    // --- What the player has gained. A list stops at the first that some book lacks.

    void AddUnitList(std::span<const std::shared_ptr<QFUnitInstance>> units, int64_t userId, bool isSummonMission);
    bool AddUnit(const std::shared_ptr<QFUnitInstance>& unit, int64_t userId, bool isSummonMission);
    void AddPetList(std::span<const std::shared_ptr<QFPetInstance>> pets, int64_t userId);
    bool AddPet(const std::shared_ptr<QFPetInstance>& pet);

    // --- Asking the server again

    // Outside the village it waits until the player is back. With the check, nothing while the screen is open.
    void SendRefreshPacket(bool popupCheck);
    void UpdateCollection();  // Once a second: events begin and end.

    int32_t GetRemainTime() const;  // Of the running event that ends first; 0 without one.
    std::string GetRemainTimeText() const;

private:
    std::vector<std::unique_ptr<ICollectionDB>> m_dicCollectionDB;  // By category, from UNIT on.
    bool m_isDataCompleted = false;
    bool m_isOutdated = false;     // A battle has brought what they lack.
    int64_t m_nextEventCheck = 0;  // The server may go on listing an event that is over.
};

}  // namespace gh
