/*
 * Pins the order of fifteen made-up heroes for a table of sort types, written as a string with one
 * letter for each hero. The constructor turns the roster into heroes, SortedBy sorts that one list
 * in place, and Names translates the ids back into letters. The orders by attack, defence and
 * health are checked against a key reckoned from each hero's own ability instead. The last test
 * shows an order that also depends on whether a certain screen has been opened.
 */
#include <algorithm>
#include <string>

#include "battle/hero/QFUnitInstance.h"
#include "data/schema/GhRSC.h"
#include "features/heroes/UnitScrollList.h"
#include "features/secret/screens/SecretPartySelectPopupState.h"
#include "net/QFNetwork.h"
#include "support/IconTest.h"
#include "support/SecretDungeons.h"

namespace gh {
namespace {

// They differ so that nearly every key of every order decides between some two. The last three have the ids of the
// player's representative, of a party member and of an idle hero. 10009 is a legend, 10010 a myth, 18002 a material.
constexpr struct {
    // Names finds a letter by its id, so ids must be unique. Rows g and h differ in nothing but
    // letter and id, so only the id can part them; some orders put g first and others h.
    char name;
    int64_t id;
    int32_t kind, level, maxLevel, stars, powerUp;
    bool locked;
    int32_t battlePower;
    bool onMission;
} kRoster[] = {
    {'a', 1, 10010, 30, 30, 6, 0, false, 0, false},   {'b', 2, 10002, 30, 40, 5, 0, true, 500, false},
    {'c', 3, 10008, 10, 30, 6, 0, true, 500, false},  {'d', 4, 10005, 30, 30, 5, 2, true, 0, true},
    {'e', 5, 10009, 10, 40, 5, 2, true, 500, false},  {'f', 6, 18002, 30, 40, 6, 0, true, 500, true},
    {'g', 7, 18002, 10, 40, 5, 0, false, 500, true},  {'h', 8, 18002, 10, 40, 5, 0, false, 500, true},
    {'i', 9, 10002, 10, 30, 5, 2, true, 500, false},  {'j', 10, 10005, 10, 30, 5, 2, true, 0, false},
    {'k', 11, 10007, 10, 40, 6, 0, true, 0, true},    {'l', 12, 10002, 10, 30, 5, 0, true, 500, false},
    {'m', 101, 10007, 30, 40, 5, 0, true, 0, false},  {'n', 102, 10001, 10, 30, 5, 2, false, 0, true},
    {'o', 106, 10002, 30, 30, 5, 2, false, 0, false},
};

class UnitSortOrdersTest : public IconTest {
protected:
    using Type = UnitScrollList::UNIT_SORT_TYPE;
    using enum UnitScrollList::UNIT_SORT_TYPE;

    UnitSortOrdersTest() {
        // Only c is of this kind, so the flag tells on no other hero in the roster.
        Game::RSC().unit->dic.At(10008).advances = true;
        for (const auto& row : kRoster) {
            QFUnitInstance& hero = *heroes->things.emplace_back(std::make_shared<QFUnitInstance>());
            hero.id = row.id;
            hero.SetRSC_ID(row.kind);
            hero.lv = row.level;
            hero.max_lv = row.maxLevel;
            hero.quality_now = row.stars;
            hero.powerup_lv = row.powerUp;
            hero.isLock = row.locked;
            hero.UncryptedBattlePowerValue = row.battlePower;
            hero.IsSecretDungeonMissionHero = row.onMission;
        }
    }

    std::string Names() const {
        std::string names;
        for (const auto& hero : heroes->things)
            names += std::ranges::find(kRoster, hero->id, [](const auto& row) { return row.id; })->name;
        return names;
    }
    std::string SortedBy(Type type) {
        UnitScrollList::SortUnitList(*heroes, type);
        return Names();
    }

    const std::shared_ptr<UnitList> heroes = UnitList::Of();
};

TEST_F(UnitSortOrdersTest, EachOrderHasItsKeys) {
    // LEVEL_TYPE puts the six heroes of level 30 (f, a, o, d, m, b) before the nine of level 10.
    // RATING_TYPE_REVERSE is the mirror image of RATING_TYPE_NORMAL_DUNGEON and not of
    // RATING_TYPE, so a change to one order need not suit its namesake.
    const std::pair<Type, std::string_view> cases[] = {
        {RATING_TYPE, "fakcgheodmbnijl"},
        {TIME_TYPE, "abcdefghijklmno"},
        {LEVEL_TYPE, "faodmbkcghenijl"},
        {JOB_TYPE, "mnfkcedbijlagho"},
        {RSCID_TYPE, "fackghenbilodjm"},
        {HAVE_TYPE, "nomfakcghebildj"},
        {RATING_TYPE_REVERSE_NORMAL_DUNGEON, "ljincehgkbmfdoa"},
        {QUALITY_INIT_4, "cfbmdokljinhgea"},
        {QUALITY_INIT_5, "fhgbmdockljinea"},
        {QUALITY_INIT_6, "fbmdockljinhgea"},
        {RATING_TYPE_NORMAL_DUNGEON, "fakcodmbghenijl"},
        {RATING_TYPE_REVERSE, "ljinehgbmdockaf"},
        {POWERUP_LV_TYPE, "odenijfambkcghl"},
        {POWERUP_LV_TYPE_REVERSE, "lhgckbmafjinedo"},
        {SECRET_DUNGEON_DEFAULT_TYPE, "cebilkdnamojfgh"},
    };
    for (const auto& [type, expected] : cases) EXPECT_EQ(SortedBy(type), expected) << static_cast<int>(type);

    using Stats = UnitAbility::MiddleEnvironment;
    for (const auto& [type, stat] :
         {std::pair{ATTACK_TYPE, &Stats::ATK_UI}, {DEFENCE_TYPE, &Stats::DEF_UI}, {HP_TYPE, &Stats::FULL_HP_UI}}) {
        SortedBy(type);
        const auto rank = [&](const auto& hero) {
            // Negating the stat and the kind makes both descend within an ascending tuple, while
            // the id still ascends and settles ties.
            return std::tuple(-(hero->ability.midEnvAbility.*stat)(), -hero->rsc_id, hero->id);
        };
        EXPECT_TRUE(std::ranges::is_sorted(heroes->things, {}, rank)) << static_cast<int>(type);
    }
}

TEST_F(UnitSortOrdersTest, ARestFromTheSecretDungeonCountsOnlyOnItsPartyScreen) {
    // Index 2 is c only while the list has the constructor's order, so this must come before the
    // first sort.
    heroes->things[2]->secretDungeonCooltime = QFNetwork::EstimatedCurrentServerTime() + 600;
    EXPECT_EQ(SortedBy(SECRET_DUNGEON_DEFAULT_TYPE), "cebilkdnamojfgh");
    SecretPartySelectPopupState::Open(SampleSecretDungeon());
    // With the screen open, c drops from first place to just ahead of the materials f, g and h.
    EXPECT_EQ(SortedBy(SECRET_DUNGEON_DEFAULT_TYPE), "ebilkdnamojcfgh");
}

}  // namespace
}  // namespace gh
