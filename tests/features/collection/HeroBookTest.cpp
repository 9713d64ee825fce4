#include <gmock/gmock.h>

#include "battle/hero/QFUnitInstance.h"
#include "data/GeneralData.h"
#include "features/collection/screens/CollectionUIPopupState.h"
#include "features/heroes/UnitDB.h"
#include "features/heroes/UnitManager.h"
#include "features/heroes/UnitScrollList.h"
#include "features/social/requests/QFReqMessageReceive.h"
#include "net/QFNetErrorCode.h"
#include "support/PlayerTest.h"

namespace gh {
namespace {

using namespace StandIn;
using testing::AllOf;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::SizeIs;

class HeroBookTest : public SeasonedTest {
protected:
    static constexpr int32_t kMissingFire = 12001, kMissingWater = 12002;

    HeroBookTest() {
        ChangePlayer([](Player& player) {
            player.Of<Mailbox>().letters.clear();
            player.Mail({.goods = {UNIT_APPOINT, 1, kMissingFire}});
            player.Mail({.goods = {UNIT_APPOINT, 1, kMissingWater}});
        });
        EnterVillage();
        RunRequests();
        for (const Letter& letter : TheLetters()) letters_.push_back(letter.id);
    }
    std::list<Letter> TheLetters() {
        std::list<Letter> letters;
        server.WithPlayer([&](Player& player) { letters = player.Of<Mailbox>().letters; });
        return letters;
    }
    void TakeHero(size_t letter) {
        Send<QFReqMessageReceive>(letters_.at(letter), 1);
        Game::ClearSubGameState();
        RunRequests();
    }
    static CollectionUIPopupState& Book() { return Game::Popup<CollectionUIPopupState>(); }
    static bool IsMarked(const char* tab) {
        return Book().Get(std::string("CollectionUI/01Top/02TopMenu/") + tab + "/Flag_NEW").ActiveSelf();
    }
    static void Look(int32_t kind) {
        const auto& heroes = Book().UnitList().GetUnitList()->things;
        const auto hero = std::ranges::find(heroes, kind, &QFUnitInstance::rsc_id);
        Book().UnitList().TapIcon(hero->get());
        RunFor(0.3);
    }

private:
    std::vector<int64_t> letters_;
};

TEST_F(HeroBookTest, ANewHeroKeepsItsMarkUntilItIsLookedAt) {
    TakeHero(0);
    Game::Push<CollectionUIPopupState>();
    RunFor(0.5);
    EXPECT_TRUE(IsMarked("TopMenu01"));
    EXPECT_FALSE(IsMarked("TopMenu02"));
    EXPECT_THAT(ScreenText(), HasSubstr("Fire Heroes: 9 of 9"));

    Tap("TopMenu02");
    EXPECT_THAT(ScreenText(), HasSubstr("Water Heroes"));
    Tap("TopMenu01");
    Tap("Skills");
    RunFor(0.5);
    Look(10001);
    EXPECT_TRUE(IsMarked("TopMenu01"));
    Look(kMissingFire);
    EXPECT_FALSE(IsMarked("TopMenu01"));
    EXPECT_EQ(Book().SelectedUnit()->rsc_id, kMissingFire);
    EXPECT_EQ(Book().SelectedUnit()->quality_now, 6);
    Game::ClearSubGameState();
    ExpectSameAfterLogin();
}

TEST_F(HeroBookTest, ALostReportIsMadeUpForWithTheNext) {
    auto& collected = GeneralData::GetGeneralData().CollectedRscIDs;
    server.FailNext("QFReqUnitCollectionSetting", QFNetErrorCode::FAILURE_NOT_EXIST_UNIT);
    TakeHero(0);
    EXPECT_FALSE(collected.contains(kMissingFire));
    EXPECT_THAT(UnitDB::Instance().newUnitSetForCollection, SizeIs(1));
    TakeHero(1);
    EXPECT_TRUE(collected.contains(kMissingFire));
    EXPECT_THAT(GeneralData::GetGeneralData().NewCollectedRscIDs, ElementsAre(kMissingFire, kMissingWater));
}

}  // namespace
}  // namespace gh
