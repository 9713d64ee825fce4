#pragma once

#include <cstdint>

#include "features/collection/CollectionManager.h"

namespace gh {

// One book of collections. Of two entries with the same id, the first stays.
class ICollectionDB {
public:
    using Category = CollectionManager::COLLECTION_CATEGORY;
    using Entries = CollectionManager::Entries;

    virtual ~ICollectionDB() = default;

    virtual void SetJsonToData(Category category, JSONRef json) = 0;
    virtual bool AddPet(const QFPetInstance& pet) = 0;  // Whether an entry still lacks it.
    virtual bool AddUnit(const QFUnitInstance& unit) = 0;
    virtual int32_t GetCompletedCount() const = 0;
    virtual int32_t GetTotalCount() const = 0;
    virtual bool IsNew() const = 0;  // A reward waits.

    const Entries& GetCollectionInfo() const { return entries_; }

protected:
    Entries entries_;
};

// Collections of the static data. The categories of heroes and of pets have one each.
class RegularCollectionDB : public ICollectionDB {
public:
    void SetJsonToData(Category category, JSONRef json) override;
    bool AddPet(const QFPetInstance& pet) override;
    bool AddUnit(const QFUnitInstance& unit) override;
    int32_t GetCompletedCount() const override;
    int32_t GetTotalCount() const override;
    bool IsNew() const override;
};

// Collections that the server opens for a time. Only those that are running can be worked on.
class EventCollectionDB : public RegularCollectionDB {
public:
    void SetJsonToData(Category category, JSONRef json) override;
};

// Missions to summon certain heroes. The last one is done when the rewards of all others are claimed.
class SummonMissionDB : public ICollectionDB {
public:
    void SetJsonToData(Category category, JSONRef json) override;
    bool AddPet(const QFPetInstance&) override { return false; }
    bool AddUnit(const QFUnitInstance& unit) override;  // It queues a banner for each place that the hero fills.
    int32_t GetCompletedCount() const override;
    int32_t GetTotalCount() const override;
    bool IsNew() const override;
};

}  // namespace gh
