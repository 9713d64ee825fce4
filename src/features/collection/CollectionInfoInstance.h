#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "data/schema/CollectionRows.h"
#include "features/collection/CollectionManager.h"
#include "player/QFGoodsTypeInstance.h"

namespace gh {

// One collection of a book: heroes or pets to collect, and the reward for having them all. Times are the server's.
class CollectionInfoInstance {
public:
    using State = CollectionManager::COLLECTION_STATE;

    enum class BlessType { ALL, NORMAL, BLESS };
    enum class CollectionType {
        NONE,
        UNIT_RSC_ID_NORMAL,
        UNIT_RSC_ID_SECRET,  // Not named before it is collected.
        ATTRIBUTE,
        TOTAL_REWARD = 10,  // Stands for another mission.
    };
    enum class MissionType { NONE, UNIT_CHECK, TOTAL_REWARD };

    // One hero whom a summon mission asks for.
    struct CollectInfo {
        CollectionType collectionType = CollectionType::NONE;
        int32_t quality = 0, rsc_id = 0;
        BlessType bless = BlessType::ALL;
        int32_t attribute = 0;
        int32_t missionID = 0;         // The mission that it stands for.
        int32_t collectMissionId = 0;  // The mission that it belongs to,
        int32_t index = 0;             // and its place there, from 1.
        int64_t dateCollect = -1;      // -1 until it is met.
        int32_t collect_rsc_id = 0;    // Who has met a wish for any hero of an element.
        bool isInstant = false;        // The player has paid instead.

        void SetJsonToInfo(JSONRef json, int32_t mission, int32_t place);
        bool IsAchieveSummonMission() const { return isInstant || dateCollect >= 0; }
        bool IsGetMissionUnit(const QFUnitInstance& unit) const;
        int32_t GetCompletionCost() const;  // For paying instead; 0 without a price.
    };

    CollectionInfoInstance() = default;
    explicit CollectionInfoInstance(CollectionInfoData row) : data(std::move(row)) {}
    virtual ~CollectionInfoInstance() = default;

    // --- Its definition

    const std::optional<CollectionInfoData>& GetData() const { return data; }  // None for a summon mission.
    int32_t GetIndex() const { return data ? data->index : 0; }
    std::string GetCollectionName() const { return data ? data->collection_name.value_or("") : ""; }
    virtual int64_t GetEventId() const { return 0; }
    virtual int64_t EventStartTime() const { return 0; }
    virtual int64_t EventEndTime() const { return 0; }
    virtual bool IsProgress() const { return true; }  // It is running.
    virtual int32_t GetRemainTime() const { return 0; }

    bool IsSameAs(const CollectionInfoInstance& other) const {
        return GetIndex() == other.GetIndex() && GetEventId() == other.GetEventId() &&
               GetMissionID() == other.GetMissionID();
    }

    // --- The player's progress

    void Init(State state);              // Without anything collected.
    void SetJsonToData(JSONRef record);  // One of another collection leaves it READY.
    State GetState() const { return m_state; }
    int32_t GetStateInt() const { return data ? static_cast<int32_t>(m_state) : 0; }
    bool IsRewarded() const { return m_date_reward > 0; }
    bool AddUnit(const QFUnitInstance& unit) const;  // Whether it is still missing.
    bool AddPet(const QFPetInstance& pet) const;

    // --- Of a summon mission

    virtual State GetSummonState() const { return State::READY; }
    virtual const std::vector<CollectInfo>* GetCollectInfoList() const { return nullptr; }
    virtual MissionType GetMissionType() const { return MissionType::NONE; }
    virtual int32_t GetMissionID() const { return 0; }
    virtual int32_t RewardCount() const { return 0; }
    virtual bool IsSummonMissionRewarded() const { return false; }

protected:
    std::optional<CollectionInfoData> data;  // A copy, whose goods remember what is collected.

private:
    void UpdateState();
    bool IsMissing(QFGoodsType::Type type, int32_t rscId, bool isBlessed) const;

    State m_state = State::READY;
    int64_t m_date_reward = 0;
    std::vector<QFGoodsTypeInstance> m_collect_goods_list;
};

// A collection that the server has opened for a time.
class CollectionEventInfoInstance : public CollectionInfoInstance {
public:
    void SetJsonToCollectData(JSONRef event);

    int64_t GetEventId() const override { return m_event_id; }
    int64_t EventStartTime() const override { return m_date_start; }
    int64_t EventEndTime() const override { return m_date_finish; }
    bool IsProgress() const override;
    int32_t GetRemainTime() const override;

private:
    int64_t m_event_id = 0, m_date_start = 0, m_date_finish = 0;
};

// A mission to summon certain heroes. One of a set stands for all others.
class CollectionSummonMissionInfoInstance : public CollectionInfoInstance {
public:
    void SetJsonToCollectData(JSONRef mission);

    State GetSummonState() const override;
    const std::vector<CollectInfo>* GetCollectInfoList() const override { return &collectInfoList; }
    MissionType GetMissionType() const override { return missionType; }
    int32_t GetMissionID() const override { return missionID; }
    int32_t RewardCount() const override;
    int32_t GetRemainTime() const override;  // Until there are new missions; negative once that is over.
    bool IsSummonMissionRewarded() const override { return date_rewarded >= 0; }

    int32_t GetMissionCountDone() const { return count_done; }
    int32_t GetMissionCountGoal() const { return count_goal; }

private:
    int32_t missionID = 0;
    MissionType missionType = MissionType::NONE;
    int32_t count_done = 0, count_goal = 0;
    int64_t date_next_init = 0, date_rewarded = -1;
    std::vector<CollectInfo> collectInfoList;
};

}  // namespace gh
