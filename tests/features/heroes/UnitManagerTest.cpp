#include "features/heroes/UnitManager.h"

#include <gmock/gmock.h>

#include "battle/hero/QFUnitInstance.h"
#include "data/GeneralData.h"
#include "features/equipment/EquipmentManager.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/heroes/UnitDB.h"
#include "features/items/requests/SlotExpandRequests.h"
#include "net/QFNetErrorCode.h"
#include "net/replies/Heroes.h"
#include "player/UserStat.h"
#include "support/DeedWatch.h"
#include "support/PlayerTest.h"

namespace gh {
namespace {

using enum Achievement::PURPOSE_TYPE;
using testing::ElementsAre;
using testing::IsEmpty;

class UnitManagerTest : public SeasonedTest {
protected:
    UnitManagerTest() {
        Game::isFirstLoading = false;
        // Drops the requests sent while the fixture was set up, so that a case sees just its own.
        TakeSentApis();
    }

    static int64_t Me() { return UserStat::MyStat().Userid; }
    static UnitManager::Hero Own(int64_t id) { return UnitManager::GetUnit(id, Me()); }

    // Adds a hero directly to the store under the given owner, with no request to the server. An
    // id already held by that owner is taken over by the new instance.
    static UnitManager::Hero Gain(int64_t id, int32_t rscId, int64_t owner, bool isTemporary = false) {
        auto hero = std::make_shared<QFUnitInstance>();
        hero->id = id;
        hero->SetRSC_ID(rscId);
        hero->quality_now = 5;
        hero->lv = 1;
        UnitManager::AddUnit(hero, owner, isTemporary);
        return hero;
    }

    // The data of the request that waits to be sent, which is then answered; empty when none waits.
    static std::string AnswerWaitingRequest() {
        if (QFNetwork::PacketQueue.empty()) return {};
        // The data has to be read before the queue runs, since answering takes the request out of
        // it. The newest request is the one looked at.
        const std::string data = QFNetwork::PacketQueue.back()->GetJsonDataObj().Print();
        RunRequests();
        Step(2);
        return data;
    }
};

TEST_F(UnitManagerTest, FindsHeroesByOwnerKindAndGear) {
    // Id 101 now exists under two owners, so an id alone does not name one hero. The player's own
    // is fetched first, because a search under any owner finds the other one afterwards.
    const auto own = Own(101), others = Gain(101, 10006, 77);
    EXPECT_EQ(UnitManager::GetUnit(101, kAnyOwner), others);
    EXPECT_TRUE(UnitManager::IsExist(*own, kAnyOwner));
    EXPECT_FALSE(UnitManager::IsExist(*own, 77) || UnitManager::IsExistByRSC(10001, 77));
    EXPECT_EQ(UnitManager::GetUnit(EquipmentManager::GetEquipment(1002, Me()).get(), Me()), Own(103));
    // An owner without heroes yields -1, whereas owner 0 yields 0, so a caller cannot test for one
    // value alone.
    EXPECT_EQ(UnitManager::GetLastID(77), 101);
    EXPECT_EQ(UnitManager::GetLastID(78), -1);
    EXPECT_EQ(UnitManager::GetLastID(0), 0);

    // Heroes 101 and 112 are of the same kind, and the two searches choose differently between
    // them.
    EXPECT_EQ(UnitManager::GetUnitByRSC(10001), own);
    EXPECT_EQ(UnitManager::GetUnitByRscToSort(10001), Own(112));
    EXPECT_EQ(UnitManager::GetSecondUnit(), Own(102));
    EXPECT_EQ(UnitManager::GetThirdUnit(), Own(105));
    EXPECT_EQ(UnitManager::GetFirstLegendUnit(), Own(109));

    // Banning the kinds 10001 and 10002 passes over the heroes in front and leaves 103 as the
    // first allowed. With no rule given the search finds nobody, rather than the first hero.
    GeneralData::GetGeneralData().arenaInfo.currentBanUnitList = {10001, 10002};
    EXPECT_EQ(UnitManager::GetFirstNonLimitRuleUnit(ArenaInfo::RuleEventType::BanUnit), Own(103));
    EXPECT_FALSE(UnitManager::GetFirstNonLimitRuleUnit(ArenaInfo::RuleEventType::None));
}

TEST_F(UnitManagerTest, WelcomesOnlyAHeroThatThePlayerHasReallyGained) {
    // The watch has to exist before the heroes arrive. The first three are no real gains: an id
    // the player already holds, a hero of another owner, and a temporary one. Hero 5002 alone may
    // enter the new set and the log.
    DeedWatch deeds;
    Gain(101, 10009, Me());
    Gain(5000, 10009, 77);
    Gain(5001, 10009, Me(), true);
    const auto gained = Gain(5002, 10009, Me());
    EXPECT_THAT(UnitDB::Instance().newUnitSet, ElementsAre(gained));
    EXPECT_THAT(UnitDB::Instance().unitLogDic.Keys(), ElementsAre(5002));

    // The deeds are reported with a delay, so time has to pass before they can be taken.
    RunFor(3.1);
    EXPECT_EQ(deeds.Take(), (DeedWatch::Deeds{EARNING_7STAR_HERO, EARNING_5STAR_HERO}));

    // Telling of the same hero again replaces the instance. The set must then hold the new one
    // alone, not both, and removing the hero has to clear the set and the log as well.
    const auto toldAgain = Gain(5002, 10009, Me());
    EXPECT_THAT(UnitDB::Instance().newUnitSet, ElementsAre(toldAgain));
    UnitManager::RemoveUnit(5002);
    EXPECT_THAT(UnitDB::Instance().newUnitSet, IsEmpty());
    EXPECT_FALSE(UnitManager::IsExistLog(5002));
}

TEST_F(UnitManagerTest, TheTutorialsHeroesLeaveAndTheOthersStay) {
    const int32_t count = UnitManager::UnitCount(Me());
    Gain(1, 19001, Me(), true);
    Gain(5, 19005, Me(), true);
    UnitManager::ClearTutorialHeroes();
    EXPECT_EQ(UnitManager::UnitCount(Me()), count);
}

TEST_F(UnitManagerTest, ALockedHeroCannotBeSoldAndTheServerIsToldOnce) {
    ASSERT_TRUE(Own(106)->canSell(true));
    UnitManager::SetLockUnit(106, true);
    // The player has no hero 999, so this call must be ignored: the single request expected below
    // belongs to hero 106.
    UnitManager::SetLockUnit(999, true);
    EXPECT_FALSE(Own(106)->canSell(true));
    EXPECT_EQ(ToastText(), "A locked hero cannot be sold.");
    RunRequests();
    EXPECT_THAT(TakeSentApis(), ElementsAre("QFReqUnitMissLockSetting"));

    UnitManager::SetLockUnit(109, false);
    RunRequests();
    ExpectSameAfterLogin();
    EXPECT_TRUE(UnitManager::IsLock(106) && !UnitManager::IsLock(109));

    // The lock takes effect in the client without waiting for the server, and a failed save does
    // not take it back. The representative works the other way round and changes after consent.
    server.FailNext("QFReqUnitMissLockSetting", StandIn::kCannotSave);
    UnitManager::SetLockUnit(109, true);
    RunRequests();
    EXPECT_TRUE(UnitManager::IsLock(109));
}

TEST_F(UnitManagerTest, WhatTheErrorPolicySendsAgainHolds) {
    // Each request fails once with an error that the policy answers by sending again, so both
    // changes still have to be on the server at the next login.
    server.FailNext("QFReqUnitMissLockSetting", QFNetErrorCode::FAILURE_INNER_NETWORK_ERROR);
    server.FailNext("QFReqUnitBossSetting", QFNetErrorCode::FAILURE_INNER_NETWORK_ERROR);
    UnitManager::SetLockUnit(106, true);
    UnitManager::SetRepresentUnit(102);
    ExpectSameAfterLogin();
    EXPECT_TRUE(UnitManager::IsLock(106) && UnitManager::IsRepresentUnit(102));
}

TEST_F(UnitManagerTest, TheRepresentativeChangesOnlyWhenTheServerAgrees) {
    // Hero 101 represents the player already, so choosing it again must queue nothing.
    UnitManager::SetRepresentUnit(101);
    EXPECT_EQ(AnswerWaitingRequest(), "");

    server.FailNext("QFReqUnitBossSetting", QFNetErrorCode::FAILURE_UNIT_BOSS_LIMIT_EXCESS);
    UnitManager::SetRepresentUnit(102);
    RunRequests();
    EXPECT_EQ(UnitManager::GetRepresentUnit(), Own(101));

    UnitManager::SetRepresentUnit(102);
    RunRequests();
    EXPECT_EQ(UnitManager::GetRepresentUnit(), Own(102));
    ExpectSameAfterLogin();
}

TEST_F(UnitManagerTest, SlotsAreBoughtAtThePriceThatTheClientShows) {
    // Sets the slots to the number of heroes held, which fills the hall exactly without adding
    // anyone.
    ChangePlayer([](StandIn::Player& player) { player.slots.heroes = static_cast<int32_t>(player.heroes.size()); });
    EXPECT_TRUE(UnitManager::IsSlotFull());
    // The price is worked out before the purchase, so the server's charge is compared with what
    // the client showed at that moment.
    const int32_t crystalsAfter = UserStat::MyStat().Crystal() - GeneralData::calcSlotExpandCost();

    ASSERT_TRUE(Send<QFReqUnitSlotExpand>()->isSucces);
    EXPECT_EQ(UserStat::MyStat().Crystal(), crystalsAfter);
    // The hall was exactly full, so room for five more but not for six means that one purchase
    // adds five slots.
    EXPECT_FALSE(UnitManager::IsSlotFullByCount(5));
    EXPECT_TRUE(UnitManager::IsSlotFullByCount(6));
    ExpectSameAfterLogin();
}

TEST_F(UnitManagerTest, TheLogReportsEachChangeOfAnAwakeningAndTheLossOfTheHero) {
    const auto weapon = Own(101)->equiped_weapon;
    // The case rests on this weapon awakening the first skill of hero 101. The new hero is of the
    // same kind, so wearing the weapon should awaken it too.
    ASSERT_TRUE(Own(101)->IsAwakening(0));
    const auto hero = Gain(5000, 10001, Me());
    // Changes the gear, lets the log compare, and returns what was sent, or an empty text if the
    // log saw no change.
    const auto wear = [&](bool isOn) {
        hero->SetEquipment(weapon, isOn);
        UnitManager::UpdateUnitLog(*hero);
        return AnswerWaitingRequest();
    };
    // The two reports differ in "atk" alone: 1 when the awakening is gained, 2 when it is lost.
    // The quality reported is 3, although Gain sets quality_now to 5.
    const std::string awakened = R"({"unit_rsc_id":10001,"quality":3,"atk":1,"def":0,"acc":0})";
    const std::string lost = R"({"unit_rsc_id":10001,"quality":3,"atk":2,"def":0,"acc":0})";
    EXPECT_EQ(wear(true), awakened);
    // Wearing the same weapon again changes nothing, so nothing is sent; taking it off and putting
    // it on again are each told once.
    EXPECT_EQ(wear(true), "");
    EXPECT_EQ(wear(false), lost);
    EXPECT_EQ(wear(true), awakened);

    // The hero leaves while awakened, so the removal itself has to report the loss. The request
    // must carry its own data, because the heroes and the log are cleared before it is answered.
    UnitManager::RemoveUnit(5000);
    UnitManager::UpdateUnitLog(*hero);
    EXPECT_EQ(QFNetwork::PacketQueue.size(), 1u) << "nothing more is told of a hero who is gone";
    UnitManager::ClearUnits();  // The log goes while its routine waits.
    EXPECT_EQ(AnswerWaitingRequest(), lost);
}

// What the server names need not be in this client's data.
TEST_F(UnitManagerTest, BearsAHeroOfAnUnknownKindAndOneBeyondTheTables) {
    // Builds a record as the server would send it and passes it through the real parser. The
    // costume, weapon and rune ids have no match in the client, so the hero has to come through
    // without them.
    const auto read = [](int64_t id, int32_t rscId, int32_t quality) {
        auto record = JSONObject::Parse(R"({"exp": 0, "level_now": 1, "level_max": 30, "powerup_bonus_rate": 0,
            "powerup_lv": 0, "breakout_cnt": 0, "missing_lock": 0, "working_state": 0, "costume_id": 424242,
            "atk_mount_state": 1, "atk_equipment_id": 424242, "rune_space1_state": 1, "rune_space1_id": 424242})");
        record.AddField("unit_id", id);
        record.AddField("unit_rsc_id", rscId);
        record.AddField("quality_now", quality);
        const auto list = JSONObject::Array({record});
        CommonPacket::ParserSub__unit_instance_list_array(list, Me(), CommonPacket::GearSources::OfPlayer());
        return Own(id);
    };
    const auto stranger = read(5000, 424242, 3);
    ASSERT_TRUE(stranger);
    EXPECT_FALSE(stranger->equiped_weapon || stranger->costume);
    EXPECT_FALSE(stranger->canSell(false) || stranger->canPartyDeck(false) || stranger->canSkillEnhance(false));
    EXPECT_GE(stranger->ability.fEnvAbility.ATK(), 0);
    // Nothing is compared here: the call has to get past a hero without a row, and an exception
    // would fail the test.
    UnitManager::CheckMasterUnit();

    // Grade 99 lies beyond the experience table, so asking for the limit throws, while the sale
    // price still has to give a usable amount.
    const auto overgrown = read(5001, 10001, 99);
    EXPECT_THROW(overgrown->EXP_Max(), ArgumentError);
    EXPECT_GT(overgrown->sellPrice(), 0);

    EXPECT_EQ(read(5002, 424242, 0)->quality_now, 0) << "neither the record nor a row tells its grade";
}

}  // namespace
}  // namespace gh
