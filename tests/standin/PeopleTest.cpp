#include "standin/people/People.h"

#include <map>
#include <ranges>
#include <set>

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "data/schema/HeroRows.h"
#include "data/schema/PetRows.h"
#include "data/schema/RaidRows.h"
#include "features/heroes/UnitManager.h"
#include "features/social/QFSocial.h"
#include "features/social/User.h"
#include "features/social/requests/QFReqFriendUnitInfo.h"
#include "features/worldboss/requests/BossStateRequests.h"
#include "features/worldraid/requests/RaidGroupRequests.h"
#include "features/worldraid/requests/RaidUserRequests.h"
#include "standin/SampleData.h"
#include "standin/player/Blocks.h"
#include "standin/rules/WorldRaid.h"
#include "support/PlayerTest.h"

namespace gh::StandIn {
namespace {

class PeopleTest : public SeasonedTest {
protected:
    People people{Game::RSC()};
};

TEST_F(PeopleTest, EveryClientMeetsTheSameOnesUnderIdsOfTheirOwn) {
    People others(Game::RSC());
    std::map<int32_t, int> members;
    std::set<int64_t> ids;
    const auto note = [&](int64_t id) {
        EXPECT_TRUE(ids.insert(id).second) << id;
        EXPECT_LT(id, PlayerRecord().next_id) << "the player may gain a thing of that id";
        EXPECT_FALSE(Game::RSC().unit->dic.Find(static_cast<int32_t>(id))) << id;
    };
    for (const Person* person : people.All()) {
        const Player& player = person->player;
        EXPECT_TRUE(others.At(player.user_id).player == player) << player.nickname;
        EXPECT_EQ(others.Find(player.nickname)->LastLogin(1'700'000'000, false),
                  person->LastLogin(1'700'000'000, false));
        note(player.user_id);
        const auto noteAll = [&](const auto&... kinds) {
            (std::ranges::for_each(kinds, [&](auto& x) { note(x.id); }), ...);
        };
        noteAll(player.heroes, player.equipment, player.jewels, player.runes, player.cards, player.pets,
                player.costumes);
        if (person->guild) ++members[person->guild->id];
    }
    EXPECT_THAT(members, testing::ElementsAre(testing::Pair(501, 14), testing::Pair(502, 14), testing::Pair(503, 5),
                                              testing::Pair(504, 2)));
    EXPECT_THROW(people.At(1001), Refusal);
}

TEST_F(PeopleTest, TheirPartiesCanFightInEveryMode) {
    const auto& kinds = Game::RSC().unit->dic;
    for (const Person* person : people.All()) {
        SCOPED_TRACE(person->player.nickname);
        std::set<int64_t> defenders, kindsSeen;
        for (const auto& [id, size] :
             std::map<int32_t, int>{{8, 5}, {14, 3}, {15, 4}, {16, 5}, {17, 3}, {18, 4}, {19, 5}, {22, 3}}) {
            int myths = 0, members = 0;
            for (const int64_t member : person->player.parties.at(id).members) {
                if (member == 0) continue;
                ++members;
                const OwnedHero& hero = person->player.heroes.At(member);
                EXPECT_TRUE(hero.weapon && hero.armor && hero.accessory && hero.rune1 && hero.card);
                myths += kinds.At(hero.rsc_id).Purpose() == Unit::PurposeType::HERO_GOD;
                if (id < 14 || id > 16) continue;
                EXPECT_TRUE(defenders.insert(member).second && kindsSeen.insert(hero.rsc_id).second);
            }
            EXPECT_EQ(members, size);
            EXPECT_LE(myths, 1);
        }
    }
}

TEST_F(PeopleTest, TheyHaveGrownNoFurtherThanAPlayerCan) {
    const GhRSC& tables = Game::RSC();
    for (const Person* person : people.All()) {
        for (const OwnedHero& hero : person->player.heroes)
            EXPECT_TRUE(hero.breakouts == 0 || hero.quality == tables.general->unit_quality_limit);
        for (const OwnedPet& pet : person->player.pets)
            EXPECT_LE(pet.level, std::ssize(tables.pet_level_up->dic.At(tables.pet_info->dic.At(pet.rsc_id).rarity)));
    }
}

TEST_F(PeopleTest, TheClientReadsThemAllWithWhatTheyWear) {
    for (const Person* person : people.All()) {
        const Player& owner = person->player;
        User user;
        user.SetByJSON(PersonBlock(*person, 1'700'000'000));
        EXPECT_EQ(user.username, owner.nickname);
        EXPECT_EQ(user.guildInfo.guild_id, person->guild ? person->guild->id : 0);
        const JSONObject heroes = HeroesBlock(owner, owner.village_heroes);
        user.SetJewelsByJSON(heroes["jewel_list"]);
        user.SetEquipmentsByJSON(heroes["equipment_list"]);
        user.SetRunesByJSON(heroes["rune_list"]);
        user.SetCardsByJSON(heroes["card_list"]);
        for (const JSONRef hero : heroes["unit_list"]) user.SetUnitByJson(hero, false);
        const auto hero = UnitManager::GetUnit(owner.village_heroes.at(1), owner.user_id);
        EXPECT_TRUE(hero->equiped_weapon && hero->equiped_card) << owner.nickname;
    }

    const auto friendly = QFSocial::Instance().getByUsername("Rowan");
    ASSERT_TRUE(friendly);
    ASSERT_TRUE(Send<QFReqFriendUnitInfo>(friendly->userid, friendly->representer.unit_id)->isSucces);
    EXPECT_TRUE(UnitManager::GetUnit(friendly->representer.unit_id, friendly->userid)->equiped_armor);
}

// Not all tables are the sample's.
TEST_F(PeopleTest, TheyDoWithoutRewardsForRanksAndWithMorePlacesThanHeroes) {
    const GhRSC& tables = *SampleData::Get().Tables();
    const auto bossRewards = std::exchange(tables.reward_rank_boss_raid->list, {});
    const auto raidRewards = std::exchange(tables.reward_world_raid->list, {});
    EXPECT_TRUE(Send<QFReqBossRankStateTop>()->isSucces);
    EXPECT_TRUE(Send<QFReqCommonRaidRankStateTop>()->isSucces);
    server.WithPlayer([](Player& player) { player.Of<WorldRaid>() = {.owed = RaidResult()}; });
    EXPECT_TRUE(Send<QFReqRaidUserState>()->isSucces);
    tables.reward_rank_boss_raid->list = bossRewards;
    tables.reward_world_raid->list = raidRewards;

    Game::RSC().general->unit_boss_count = 50;
    EXPECT_GT(People(Game::RSC()).At(people.All().front()->player.user_id).player.village_heroes.size(), 5u);
}

}  // namespace
}  // namespace gh::StandIn
