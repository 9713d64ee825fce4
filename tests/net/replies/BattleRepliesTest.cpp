/*
 * Feeds hand-made battle replies to their readers and checks what is left behind: enemy waves,
 * summoned units, loot, rewards and experience. The wave readers fill records that belong to Game,
 * so a second parse within a test meets the state of the first, and some checks rest on that. Loot
 * likewise lives in the shared BattleInfo, while rewards go both to the player's stores and to a
 * BattleResult held by the fixture. Static rows that a test adds are set before the reader that
 * looks them up runs.
 */
#include <limits>

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "battle/loop/Battle.h"
#include "battle/result/BattleResult.h"
#include "battle/setup/BattleEnemy.h"
#include "battle/setup/BattleInfo.h"
#include "battle/squads/BattleSquad.h"
#include "data/schema/BuffRows.h"
#include "data/schema/DungeonRows.h"
#include "data/schema/GhRSC.h"
#include "data/schema/SkillRows.h"
#include "features/equipment/EquipmentManager.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/growth/AdvancesSoulInfo.h"
#include "features/heroes/UnitManager.h"
#include "features/items/ItemDB.h"
#include "features/items/QFTicketManager.h"
#include "net/replies/ReplyTest.h"
#include "player/UserStat.h"

namespace gh {

namespace {

using namespace CommonPacket;
using Drop = BattleLoot::DROP_TYPE;
using Rewards = std::vector<BattleResultReward::reward_item>;

class BattleRepliesTest : public ReplyTest {
protected:
    // One enemy on cell 4, wearing equipment 1 of this kind.
    static JSONObject Wave(int32_t waveId, int64_t unitId, int32_t weaponRscId = 1101) {
        // The weapon's id has to agree with atk_equipment_id in the hero record below, since the
        // enemy finds its weapon by that id in the wave's own equipment_list.
        auto weapon = EquipmentJson(1);
        weapon.SetField("equipment_rsc_id", weaponRscId);
        auto placement = Json(R"({"size": 1, "pos": 4, "bonus_num": 2, "bonus_type": 1})");
        placement.AddField("unit_id", unitId);
        // HeroJson(0) is there to be passed over: the tests expect unitId as the wave's sole key,
        // so a record with id 0 must yield no enemy.
        return JSONObject::Object(
            {{"wave_id", waveId},
             {"equipment_list", List({weapon})},
             {"unit_state_list",
              List({HeroJson(0), HeroJson(unitId, R"("atk_mount_state": 1, "atk_equipment_id": 1)")})},
             {"unit_info_list", List({placement})}});
    }
    Rewards Shown() const { return {result.reward.RewardItems().begin(), result.reward.RewardItems().end()}; }

    // A view of the global records, not a copy, so checks made through it see what the latest
    // parse wrote.
    std::span<BattleEnemy> waves = Game::BEnemy();
    BattleResult result;
};

// The limit of three counts blocks, not filled records. The empty block uses up one of the three
// but leaves no gap: 11 and 12 land in records 0 and 1, record 2 stays at waveid 0, and wave 13 is
// not read.
TEST_F(BattleRepliesTest, WavesFillTheRecordsInOrderEachWithItsOwnGear) {
    ParserSub__battle_enemy_array(
        List({With(Wave(11, -1), R"("battle_pet_id": 8)"), Json("{}"), Wave(12, -2, 1201), Wave(13, -3)}),
        waves.first(3));

    EXPECT_EQ(std::tuple(waves[0].waveid, waves[1].waveid, waves[2].waveid), std::tuple(11, 12, 0));
    EXPECT_EQ(waves[0].unitDic.Keys(), std::vector<int64_t>{-1});
    // Both weapons have id 1, so 1101 here and 1201 in the next wave show that the lookup stays
    // within one wave's list.
    EXPECT_EQ(waves[0].GetUnit(-1)->equiped_weapon->rsc_id, 1101);
    EXPECT_EQ(waves[1].GetUnit(-2)->equiped_weapon->rsc_id, 1201);
    const BattleEnemyUnitInfo& placement = *waves[1].battleEnemyUnitInfoList.at(0);
    // The placement points back to its record by address, which ties it to the place of that
    // record in the array.
    EXPECT_EQ(std::tuple(placement.connected_be, placement.unitid, placement.pos, placement.bonus_type),
              std::tuple(&waves[1], -2, 4, BattleEnemyUnitInfo::Bonus_Type::BONUS_MOB));

    // Unit objects are reused between parses: the object that was enemy -1 comes back as enemy -9.
    // Whatever it wore before has to be taken off, or the new enemy would fight with the old
    // weapon.
    const auto pooled = waves[0].GetUnit(-1);
    ParserSub__battle_enemy_array(
        List({JSONObject::Object({{"wave_id", 21}, {"unit_state_list", List({HeroJson(-9)})}})}), waves);
    EXPECT_EQ(waves[0].GetUnit(-9), pooled);
    EXPECT_FALSE(pooled->equiped_weapon);
    // The second block has no battle_pet_id, and the record then keeps the pet of the earlier
    // wave.
    EXPECT_EQ(waves[0].pet_id, 8);
}

TEST_F(BattleRepliesTest, AScreenReadsWavesWhileABattleRuns) {
    ParserSub__battle_enemy_array(List({Wave(11, -1)}), waves);
    // The limit again counts blocks: 21, the empty one and 22 are looked at, which gives two shown
    // waves.
    const auto shown = ReadShownWaves(List({Wave(21, -5), Json("{}"), Wave(22, 6), Wave(23, -7)}), 3);

    ASSERT_EQ(shown.size(), 2u);
    EXPECT_EQ(shown[1].waveid, 22);
    const ShownWave::Enemy& enemy = shown[1].enemies.at(0);
    EXPECT_EQ(std::tuple(enemy.unit->id, enemy.unit->rsc_id, enemy.pos, enemy.size), std::tuple(6, 10001, 4, 1));
    // The running battle's enemy still has its weapon, so reading waves for a screen must not draw
    // on the records or units that the battle uses.
    EXPECT_TRUE(waves[0].GetUnit(-1)->equiped_weapon);
}

TEST_F(BattleRepliesTest, OtherPlayersHeroesGetNegativeIds) {
    using enum DUNGEON_CATEGORY;
    Dungeon dungeon;
    // The readers learn the category through this global pointer. It points at a local here, hence
    // the reset at the end of the test.
    BattleInfo::CurrentDungeon = &dungeon;
    for (const auto& [category, id] :
         {std::pair{NORMAL, 5}, {PVP, -5}, {GUILD, -5}, {VIRTUAL_PVP, -5}, {VIRTUAL_GUILD, -5}}) {
        dungeon.type = static_cast<int32_t>(category);
        ParserSub__battle_enemy_array(List({Wave(1, 5)}), waves);
        EXPECT_EQ(waves[0].unitDic.Keys(), std::vector<int64_t>{id});
        // The placement's id is turned negative along with the dictionary key. If only one of them
        // changed, the placement would no longer lead to its unit.
        EXPECT_EQ(waves[0].battleEnemyUnitInfoList.at(0)->unitid, id);
    }
    // The lowest int64 has no positive counterpart, so changing its sign would overflow; an Error
    // is expected instead. The dungeon is still VIRTUAL_GUILD from the last pass of the loop.
    EXPECT_THROW(ParserSub__battle_enemy_array(List({Wave(1, std::numeric_limits<int64_t>::min())}), waves), Error);
    BattleInfo::CurrentDungeon = nullptr;
}

TEST_F(BattleRepliesTest, SummonsAreMadeAheadOfTheBattle) {
    // One summon row asks for two units. Buff 8888 leads to that row, whereas buff 8889 leads to
    // pattern 7778, which has no row.
    Game::RSC().summon->tDic.Set(7777, {{.unit_id = 20001, .summon_number = 2}});
    Game::RSC().buff->dic.Set(8888, {.pattern_rsc_id = 7777});
    Game::RSC().buff->dic.Set(8889, {.pattern_rsc_id = 7778});

    AddSummonUnitBySkill(7777, waves[0]);
    // Buffs 0 and 404 have no row and 8889 has no summon pattern; these must pass without an
    // exception, and only 8888 adds entries.
    for (const int32_t buff : {0, 404, 8889, 8888}) AddSummonUnitByBuff(buff, waves[0]);

    // Ids run downwards from -30. The buff's two entries go into a list of their own and add no
    // further keys here.
    EXPECT_EQ(waves[0].unitDic.Keys(), (std::vector<int64_t>{-30, -31}));
    EXPECT_EQ(waves[0].GetUnit(-31)->rsc_id, 20001);
    EXPECT_EQ(waves[0].battleEnemyUnitSummonedInfoList.at(1)->unitid, -31);
    EXPECT_EQ(waves[0].battleEnemyUnitBuffSummonedInfoList.size(), 2u);
    // A missing pattern is an error when a skill asks for it, though the same pattern reached
    // through buff 8889 was let pass.
    EXPECT_THROW(AddSummonUnitBySkill(7778, waves[0]), Error);

    Game::RSC().summon->tDic.Set(7779,
                                 {{.unit_id = 20001, .summon_number = 20'000}});  // A list of all would take long.
    AddSummonUnitBySkill(7779, waves[0]);
    // Two units came before and 20'000 are added now: -30 - 20'002 = -20'032.
    EXPECT_EQ(waves[0].GetLastSummonPos(), -20'032);
}

TEST_F(BattleRepliesTest, DropsBecomeLoot) {
    const auto drop = [](int32_t goodsType, int32_t rscId) {
        return With(JSONObject::Object({{"type", goodsType}, {"rsc_id", rscId}}),
                    R"("unit_id": -3, "bonus_num": 1, "wave_num": 2, "drop_count": 50)");
    };
    const auto& loot = BattleInfo::Instance().m_battle_loot_list;
    // The incoming rsc_id is 1 in each case. Types 40 to 42 have it looked up and replaced, giving
    // 10002, 1302 and 101, while the others keep it. Type 7 has no drop type and still makes an
    // entry, with NONE.
    const struct {
        int32_t goodsType;
        Drop type;
        int32_t rscId;
    } cases[] = {{1, Drop::CRYSTAL_BOX, 1},
                 {2, Drop::GOLD_BOX, 1},
                 {3, Drop::ENERGY_BOX, 1},
                 {4, Drop::BP_BOX, 1},
                 {5, Drop::FP_BOX, 1},
                 {19, Drop::RUNE, 1},
                 {31, Drop::UNIT, 1},
                 {32, Drop::UNIT_TICKET, 1},
                 {33, Drop::EQUIPMENT, 1},
                 {34, Drop::EQUIPMENT_TICKET, 1},
                 {35, Drop::JEWEL, 1},
                 {36, Drop::JEWEL_TICKET, 1},
                 {37, Drop::UNIT_FRAGMENT, 1},
                 {38, Drop::UNIT_TICKET_FRAGMENT, 1},
                 {40, Drop::UNIT, 10002},
                 {41, Drop::EQUIPMENT, 1302},
                 {42, Drop::JEWEL, 101},
                 {68, Drop::POWERUP_STONE_BREAKOUT, 1},
                 {69, Drop::EQUIPMENT_POWERUP_TICKET, 1},
                 {84, Drop::UNIT_ADVANCES_SOUL, 1},
                 {85, Drop::UNIT_ADVANCES_SOUL, 1},
                 {7, Drop::NONE, 1}};
    for (const auto& [goodsType, type, rscId] : cases) {
        // The empty object adds no loot, and each list replaces the one before, so the size stays
        // at one through all passes.
        ParserSub__drop_array(List({Json("{}"), drop(goodsType, 1)}));
        // An empty argument is not an empty list: it leaves the loot as it was.
        ParserSub__drop_array({});
        ASSERT_EQ(loot.size(), 1u);
        EXPECT_EQ(std::tuple(loot[0].type, loot[0].rsc_id, loot[0].unitid, loot[0].wave_num, loot[0].count),
                  std::tuple(type, rscId, -3, 2, 50))
            << goodsType;
    }
    EXPECT_THROW(ParserSub__drop_array(List({drop(40, 404)})), Error);
}

TEST_F(BattleRepliesTest, RewardsGoIntoTheStoresAndTheResult) {
    UserStat& stat = UserStat::MyStat();
    // Starts at 5 so that the 3 fragments of the reply must be added, giving 8, rather than
    // overwrite the amount.
    stat.SetFragment(QFGoodsType::Type::UNIT_FRAGMENT, 1, 5);
    const auto block =
        With(JSONObject::Object({{"equipment", List({EquipmentJson(6)})}, {"unit", List({HeroJson(5)})}}), R"(
        "unit_exp": 30, "user_gold": 50, "drop_gold": [{"qty": 100}, {}],
        "fragment": [{"fragment_type": 37, "fragment_rsc_id": 1, "fragment_count": 3}],
        "ticket": [{"ticket_type": 32, "ticket_rsc_id": 1}, {"ticket_type": 26, "ticket_rsc_id": 2, "ticket_id": 9}],
        "drop_unit_advances_soul": [{"unit_advances_soul_rsc_id": 2, "unit_advances_soul_type": 84, "unit_advances_soul_count": 4}])");
    ParserSub__battle_result_reward(block, result);
    // Adds to the same result. The last argument comes out as the final field of the crystal entry
    // below.
    ParserSub__battle_result_reward_item(Json(R"({"drop_crystal": [{"qty": 2}]})"), result, true);

    // The order is the reader's, not that of the JSON, where equipment precedes the unit. Gold is
    // one entry: user_gold 50 plus drop_gold 100, with the empty element counting as nothing.
    EXPECT_EQ(Shown(), (Rewards{{5, 10001, Drop::UNIT, 1},
                                {6, 1101, Drop::EQUIPMENT, 1},
                                {0, 1, Drop::UNIT_FRAGMENT, 3},
                                {0, 0, Drop::GOLD_BOX, 150},
                                {0, 1, Drop::UNIT_TICKET, 1},
                                {0, 2, Drop::PET_TICKET, 1},
                                {84, 2, Drop::UNIT_ADVANCES_SOUL, 4},
                                {0, 0, Drop::CRYSTAL_BOX, 2, true}}));
    EXPECT_EQ(result.reward.exp, 30);
    EXPECT_TRUE(UnitManager::IsExist(5, kUserId));
    EXPECT_TRUE(ItemDB::Instance().IsNewExist(*EquipmentManager::GetEquipment(6, kUserId)));
    EXPECT_TRUE(QFTicketManager::GetPetTicket(9));
    // The unit ticket came without a ticket_id, so it is shown in the result but not stored; the
    // pet ticket with id 9 is both.
    EXPECT_EQ(TicketDB::Instance().unitTicketInstanceDic.Count(), 0);
    EXPECT_EQ(stat.GetFragment(QFGoodsType::Type::UNIT_FRAGMENT, 1), 8);
    EXPECT_EQ(stat.advances_soul_info->GetAdvancesSoulAmount(2), 4);
    EXPECT_THROW(
        ParserSub__battle_result_reward(Json(R"({"ticket": [{"ticket_type": 20, "ticket_rsc_id": 1}]})"), result),
        Error);
}

TEST_F(BattleRepliesTest, RewardsBeyondTheTenthAreOwnedThoughNotShown) {
    auto block = Json(R"({"equipment": []})");
    // GetField gives access to the array inside the block, so these additions change the block
    // itself.
    for (int id = 1; id <= 12; ++id) block.GetField("equipment")->Add(EquipmentJson(id));
    ParserSub__battle_result_reward_item(block, result, false);
    EXPECT_EQ(Shown().size(), 10u);
    EXPECT_EQ(EquipmentManager::GetEquipmentDic(kUserId)->Count(), 12);
}

TEST_F(BattleRepliesTest, ExperienceIsNotedForThePlayersOwnHeroesInTheSquad) {
    BattleSquad heroes;
    // The slots get ids 11, 12 and 13, the last of them a friend's hero.
    for (int i = 0; i < 3; ++i) heroes.squad[i]->unit_id = 11 + i;
    heroes.squad[2]->member_type = BattleSquadSlot::MEMBER_TYPE::FRIEND;

    // Only 12 passes: 0 is no hero, 13 belongs to the friend and 14 is not in the squad. Hero 11
    // has no value in the reply and so gets no entry.
    result.reward.SetSyncUnitExpInfo(Json(R"({"0": 1, "12": 340, "13": 5, "14": 6})"), heroes);
    ASSERT_EQ(result.reward.syncUnitExpInfo.size(), 1u);
    EXPECT_EQ(result.reward.syncUnitExpInfo[0].syncExp, 340);
    // An empty reply clears the list, so that experience from an earlier battle is not shown
    // again.
    ParserSub__battle_unit_experience({}, result);
    EXPECT_TRUE(result.reward.syncUnitExpInfo.empty());
}

}  // namespace

}  // namespace gh
