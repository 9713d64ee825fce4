#include "data/AbstractDB.h"

#include <functional>
#include <optional>
#include <string>
#include <vector>

#include "app/Game.h"
#include "data/QFElementSO.h"
#include "features/arena/RankData.h"
#include "features/items/ItemDB.h"
#include "features/social/UserDB.h"
#include "support/EngineTest.h"

namespace gh {
namespace {

using testing::ElementsAre;

class AbstractDBTest : public EngineTest {
protected:
    struct Screen : ViewObserver {
        Screen(std::string name, std::vector<std::string>& heard) : name(std::move(name)), heard(heard) {}

        void UpdateItemDB() override {
            heard.push_back(name);
            if (reaction) reaction();
        }
        void UpdateItemDB_MountItem(bool mounted, QFElementSO* item) override {
            heard.push_back((mounted ? "on " : "off ") + item->displayName);
        }

        std::string name;
        std::vector<std::string>& heard;
        std::function<void()> reaction;
    };

    static void Tick(AbstractDB& cache, int ticks) {
        Game::IntervalGameLoopTime = 1;
        for (int i = 0; i < ticks; ++i) cache.UpdateTimer();
    }

    std::vector<std::string> heard;
    Screen first{"first", heard}, second{"second", heard};
    ItemDB items;
};

TEST_F(AbstractDBTest, TellsEachObserverOnceUntilItIsReset) {
    for (Screen* screen : {&second, &first, &second}) items.ResisterViewObserver(*screen);
    items.NotifyViewObserver(ItemDB::SubDB::Base);
    items.Init();
    items.NotifyViewObserver(ItemDB::SubDB::Base);
    EXPECT_THAT(heard, ElementsAre("second", "first"));
}

TEST_F(AbstractDBTest, BearsObserversThatLeaveOrDie) {
    std::optional<Screen> destroyed(std::in_place, "destroyed", heard);
    Screen last("last", heard);
    for (Screen* screen : {&first, &second, &*destroyed, &last}) items.ResisterViewObserver(*screen);
    first.reaction = [&] {
        items.RemoveViewObserver(first);
        items.RemoveViewObserver(second);
        destroyed.reset();
    };
    items.NotifyViewObserver(ItemDB::SubDB::Base);
    EXPECT_THAT(heard, ElementsAre("first", "last"));
}

TEST_F(AbstractDBTest, ANoticeCarriesItsValues) {
    QFElementSO sword;
    sword.displayName = "sword";
    items.ResisterViewObserver(first);
    items.NotifyViewObserver(ItemDB::SubDB::Mount, {true, &sword});
    EXPECT_THROW(items.NotifyViewObserver(ItemDB::SubDB::Mount, {&sword}), InvalidCastError);
    EXPECT_THROW(items.NotifyViewObserver(ItemDB::SubDB::Max), ArgumentError);
    EXPECT_THAT(heard, ElementsAre("on sword"));
}

TEST_F(AbstractDBTest, ASubCacheGoesStaleAfterItsPeriod) {
    using enum RankData::SubDB;
    RankData arena;
    arena.SetMaxTimer(State, 0);
    arena.SetMaxTimer(Max, 5);
    arena.Init();
    EXPECT_TRUE(arena.IsbNeedUpdate(State));

    Tick(arena, 10);
    arena.SetExist(State);
    arena.SetExist(UserInfo);
    Tick(arena, 29);
    EXPECT_FALSE(arena.IsbNeedUpdate(State));
    Tick(arena, 1);
    EXPECT_TRUE(arena.IsbNeedUpdate(State));
    EXPECT_TRUE(arena.IsbExist(State));
    EXPECT_FALSE(arena.IsbNeedUpdate(UserInfo));
}

TEST_F(AbstractDBTest, OnlyMarkedSubCachesAreUrgent) {
    using enum UserDB::SubDB;
    UserDB users;
    EXPECT_FALSE(users.IsbNeedUpdateImmediately(RequestRecvList));
    users.SetNeedUpdate(RequestRecvList);
    users.SetNeedUpdate(FriendList);
    EXPECT_TRUE(users.IsbNeedUpdateImmediately(RequestRecvList));
    EXPECT_FALSE(users.IsbNeedUpdateImmediately(FriendList));
}

}  // namespace
}  // namespace gh
