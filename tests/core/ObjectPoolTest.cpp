/*
 * Checks three kinds of object pool through the history each Record collects from the callbacks
 * and from its own Init and Reset.
 */
#include "core/ObjectPool.h"

#include <gmock/gmock.h>

namespace gh::MemoryManagement {
namespace {

struct Record {
    std::string history;
    void Init() { history += "Init "; }
    void Reset() { history += "Reset "; }
};

void Reused(Record& record) {
    record.history += "reused ";
}

void Made(Record& record) {
    record.history += "made ";
}

TEST(ObjectPool, HandsOutTheLastStoredObjectAndResetsItOnlyThen) {
    ObjectPool<Record> pool(4, Reused, Made);
    auto first = pool.New(), second = pool.New();
    const Record* last = second.get();
    pool.Store(std::move(first));
    pool.Store(std::move(second));
    // Storing null is ignored, so the count stays at 2.
    pool.Store(nullptr);
    EXPECT_EQ(pool.Count(), 2);
    // Storing leaves the object as it was; the reuse callback waits until New hands it out again.
    EXPECT_EQ(last->history, "made ");

    const auto again = pool.New();
    EXPECT_EQ(again.get(), last);
    EXPECT_EQ(again->history, "made reused ");
}

TEST(ObjectPool, ObjectsPrepareThemselvesBeforeTheCallbacks) {
    ObjectPoolWithReset<Record> pool(1, Reused, Made);
    pool.Store(pool.New());
    EXPECT_EQ(pool.New()->history, "Init made Reset reused ");
}

TEST(ObjectPool, CollectiveResetLendsTheSameObjectsInTheSameOrder) {
    ObjectPoolWithCollectiveReset<Record> pool(1, Reused, Made);
    const Record& first = pool.New();
    const Record& second = pool.New();
    // Makes all lent objects available again without touching them. second keeps its old history
    // until its turn comes, and the third New finds none left and makes one.
    pool.ResetAll();
    EXPECT_EQ(&pool.New(), &first);
    EXPECT_EQ(second.history, "made ");
    EXPECT_EQ(&pool.New(), &second);
    EXPECT_EQ(second.history, "made reused ");
    EXPECT_EQ(pool.New().history, "made ");
}

}  // namespace
}  // namespace gh::MemoryManagement
