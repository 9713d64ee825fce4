// The battle's context, its layout, its waves, and the ways in that are not the story's.

#include <gmock/gmock.h>

#include "app/SceneLoadState.h"
#include "battle/hero/QFUnitInstance.h"
#include "battle/presentation/hud/BattleHUD.h"
#include "battle/setup/BattleEnemy.h"
#include "battle/setup/BattlePrepareState.h"
#include "battle/setup/requests/BattleReplySteps.h"
#include "battle/setup/requests/BattleStartRequests.h"
#include "battle/squads/BattleSquad.h"
#include "data/GeneralData.h"
#include "data/schema/GeneralRows.h"
#include "data/schema/GhRSC.h"
#include "engine/display/Painter.h"
#include "engine/text/Format.h"
#include "features/parties/PartyDB.h"
#include "features/pets/QFPetActor.h"
#include "features/pets/QFPetBattle.h"
#include "features/pets/QFPetManager.h"
#include "net/replies/BattleEnemies.h"
#include "net/replies/SmallStates.h"
#include "player/requests/QFReqGoodsState.h"
#include "standin/people/People.h"
#include "standin/player/Blocks.h"
#include "standin/rules/Battles.h"
#include "support/StageTest.h"

namespace gh {

namespace {

class BattleSetupTest : public StageTest {};
using Ids = std::vector<int64_t>;

Ids IdsOf(const std::vector<BattleEnemyUnitInfo*>& records) {
    Ids ids;
    for (const BattleEnemyUnitInfo* record : records) ids.push_back(record->unitid);
    return ids;
}

struct SentEnemy {
    int64_t id;
    int32_t kind, pos;
};

JSONObject WaveOf(const StandIn::Player& player, std::initializer_list<SentEnemy> enemies) {
    auto units = JSONObject::Array(), places = JSONObject::Array();
    for (const auto& [id, kind, pos] : enemies) {
        if (kind != 0) units.Add(Block(player, StandIn::OwnedHero{.id = id, .rsc_id = kind, .quality = 5}));
        places.Add(
            JSONObject::Object({{"unit_id", id}, {"pos", pos}, {"size", 1}, {"bonus_num", 0}, {"bonus_type", 0}}));
    }
    return JSONObject::Object({{"wave_id", 1}, {"unit_state_list", units}, {"unit_info_list", places}});
}

int32_t SampleSummoner() {
    for (const auto& [id, row] : Game::RSC().unit->dic) {
        QFUnitInstance unit;
        unit.SetRSC_ID(id);
        if (id < 20000 && unit.IsHaveActiveSkillPattern(9700000)) return id;
    }
    throw Error("no sample hero summons");
}

TEST_F(BattleSetupTest, TheContextKeepsOneStepOfHistoryAndOneOpponent) {
    BattleInfo& info = BattleInfo::Instance();
    Stage& first = Choose(150101);
    Stage& second = Choose(150102);
    EXPECT_EQ(std::pair(info.PrevEquipFloor, info.CurrentEquipFloor), std::pair(1, 2));
    BattleInfo::CurrentEventDungeonType = BattleInfo::EventDungeonType::PowerupStone;
    Choose(250201);
    EXPECT_EQ(std::pair(info.CurrentGoldFloor, info.CurrentPowerupStoneFloor), std::pair(0, 1));

    GeneralData::GetGeneralData().weekDay = GeneralData::WEEKDAY::MON;
    info.SetStageInfoPVP(&first, 77, 2, 0);
    EXPECT_EQ(BattleInfo::PrevStage, &second);
    EXPECT_EQ(info.CurrentPVPAttribute, static_cast<int32_t>(Unit::AttributeType::DARK));
    info.SetStageInfoGuild(&first, 5, 6, 7, 8, 9);
    EXPECT_EQ(info.CurrentPVPUID + info.CurrentPVPAttribute, 0);
    BattleInfo::SetStageInfo(&first);
    EXPECT_EQ(std::pair(info.CurrentDefGuildID, info.CurrentDefGuildServerID), std::pair(int64_t{0}, 8));
}

TEST(BattleLayout, OddCellsHaveTheirMeanings) {
    BattleInfo::CampInfo layouts;
    layouts._3x2[1].hero_camp.x = 3;
    layouts.Read(
        "3:2|hero|camp|z|99\n"
        "16:9|enemy|unit|2| +8 |-40\n"
        "5:4|Hero|dog|w|1|2|3|4|5|6|7|8|9|10|11|12\n"
        "||||5||12.5\n");
    EXPECT_EQ(layouts._16x9[0].enemy_unit.y, 8);
    EXPECT_EQ(layouts._16x9[1].enemy_unit.y, -40);
    EXPECT_EQ(layouts._2x1[10].enemy_pet.x, 11);
    EXPECT_EQ(layouts._3x2[0].hero_camp, Vector3(5, 0, 0));
    EXPECT_EQ(layouts._3x2[1].hero_camp.x, 3);
    EXPECT_EQ(layouts._3x2[2].hero_camp.x, 0);
}

TEST_F(BattleSetupTest, ModelsAreListedByTheFullestWaveAndBadPlacesAreSkipped) {
    Choose(101);
    JSONObject waves;
    server.WithPlayer([&](StandIn::Player& player) {
        waves = JSONObject::Array({WaveOf(player, {{-1, 20001, 1}, {-2, 20001, 2}, {-3, 0, 3}, {-4, 20003, 10}}),
                                   WaveOf(player, {{-1, 20002, 1}, {-2, 20001, 2}, {-3, 20001, 3}, {-4, 20001, 4}})});
    });
    CommonPacket::ParserSub__battle_enemy_array(waves, Game::BEnemy());
    BattleInfo::Instance().MakeBattleDungeonUnitList();
    using testing::FieldsAre, testing::_;
    EXPECT_THAT(BattleInfo::Instance().BattleDungeonUnitList,
                testing::ElementsAre(FieldsAre(20001, 3, _, false), FieldsAre(20002, 1, _, false)));

    QFNetResult result(std::make_unique<JSONObject>());
    EXPECT_THROW(QFReqBattleStartNormal().ReceivePacket(JSONObject::Object({{"battle_enemy", waves}}), result),
                 FormatError);
}

TEST_F(BattleSetupTest, AnotherPlayersPartyStandsAsItsOwnerHasPlacedIt) {
    StandIn::People people(Game::RSC());
    const StandIn::Player& rival = people.All().front()->player;
    const auto read = [](const JSONObject& reply) {
        QFNetResult result(std::make_unique<JSONObject>());
        BattleReplies::Read({reply, result}, {BattleReplies::OpponentAndDrops, BattleReplies::EnemyPets});
    };
    Choose(190101);
    read(OpponentBlock(rival, {14, 15, 16}));
    EXPECT_EQ(Game::BEnemy()[2].ListedUnits().size(), 5u);

    BattleInfo::Instance().SetStageInfoPVP(&Choose(120101), rival.user_id, 1, 0);
    read(OpponentBlock(rival, {8}));
    BattlePrepareState::Of(Game::PVP_BATTLE_START_STATE).Begin(StartRequest::Of<QFReqGoodsState>());
    AwaitBattle();
    RunTo(BATTLE_STATE::WAVE_MOVE_STANDBY, 30);
    EXPECT_THAT(ScreenTexts(), testing::Contains(rival.nickname));
    for (size_t place = 0; const int64_t hero : rival.parties.at(8).members) {
        const QFUnitInstance* enemy = TheBattle().enemySquad.squad[place++]->Unit();
        EXPECT_EQ(enemy ? enemy->id : 0, -hero);
        EXPECT_TRUE(!enemy || (enemy->equiped_weapon && enemy->equiped_card));
    }
    EXPECT_TRUE(TheBattle().petBattleInfo.GetPetActorByType(SquadSide::ENEMY));
}

struct SeasonedSetupTest : StageTest {
    SeasonedSetupTest() : StageTest("seasoned") {}
};

TEST_F(SeasonedSetupTest, MonstersGetNothingFromThePetsOfWhomThePlayerHasLookedAt) {
    StandIn::People people(Game::RSC());
    const JSONObject defence = OpponentBlock(people.All().front()->player, {8});
    for (const int32_t stage : {110201, 110301, 170101}) {
        CommonPacket::ParserSub_BattleEnemeyPet(defence);
        EXPECT_FALSE(Game::petManager().EnemyPetDB.GetOwnPetInstanceArray().empty());
        Choose(stage);
        StartRequest::OfCurrentStage().send();
        RunRequests();
        EXPECT_EQ(ErrorDialogText(), std::nullopt);
        EXPECT_TRUE(Game::petManager().EnemyPetDB.GetOwnPetInstanceArray().empty()) << stage;
    }
}

TEST_F(BattleSetupTest, AnOpponentWhoseHeroesHaveTheIds30And31FieldsThemAndTheirSummons) {
    BattleInfo::Instance().SetStageInfoPVP(&Choose(120101), 77, 1, 0);
    BattleInfo::Instance().EnemyName = "Rook";
    JSONObject waves;
    const int32_t summoner = SampleSummoner();
    server.WithPlayer([&](StandIn::Player& player) {
        waves =
            JSONObject::Array({WaveOf(player, {{7, summoner, 1}, {30, 10001, 2}, {31, 10002, 3}, {8, summoner, 4}})});
    });
    CommonPacket::ParserSub__battle_enemy_array(waves, Game::BEnemy());
    BattlePrepareState::Of(Game::PVP_BATTLE_START_STATE).Begin(StartRequest::Of<QFReqGoodsState>());
    AwaitBattle();
    RunTo(BATTLE_STATE::WAVE_MOVE_STANDBY, 30);

    const BattleEnemy& wave = Game::BEnemy()[0];
    const BattleSquad& enemies = TheBattle().enemySquad;
    EXPECT_EQ(enemies.squad[1]->Unit()->rsc_id, 10001);
    EXPECT_EQ(enemies.squad[2]->Unit()->rsc_id, 10002);
    EXPECT_EQ(wave.GetUnitSummon(10001, *enemies.squad[0]), nullptr);
    EXPECT_THAT(ScreenTexts(), testing::Contains("Rook"));
    EXPECT_EQ(TheBattle().global_turn_limit_per_wave, Game::RSC().general->turn_limit);
    if (const char* folder = std::getenv("POPUP_PICTURES")) SavePicture(std::string(folder) + "/arena.png");

    // Each summoner brings in a unit of its own.
    TheBattle().StartFighting();
    ASSERT_TRUE(RunUntil(
        [&] {
            for (const BattleSquad* squad : {&TheBattle().heroSquad, &TheBattle().enemySquad}) {
                for (BattleSquadSlot* slot : squad->Occupied()) slot->SetHP(slot->MAX_HP());
            }
            return !enemies.squad[0]->summonedIDs.empty() && !enemies.squad[3]->summonedIDs.empty();
        },
        200));
    EXPECT_THAT(Ids({enemies.squad[0]->summonedIDs[0].nID, enemies.squad[3]->summonedIDs[0].nID}),
                testing::UnorderedElementsAre(-32, -33));

    TheBattle().hud.HideArenaDrawButton(false);
    RunFor(1);
    Tap("VS/Draw");
    RunRequests();
    EXPECT_EQ(TheBattle().battleResultState, BATTLE_RESULT_STATE::DRAW);
    EXPECT_THAT(TakeSentApis(), testing::Contains("QFReqBattleFinishPVP"));
}

TEST_F(BattleSetupTest, GuildBossAndRaidBattlesGetTheirTurnLimits) {
    for (const auto& [stage, state, limit] : {std::tuple{190101, Game::GUILD_BATTLE_START_STATE, 50},
                                              {240101, Game::WORLD_BATTLE_START_STATE, 40},
                                              {270101, Game::WORLD_RAID_BATTLE_START_STATE, 40}}) {
        const int32_t boss = Choose(stage).boss;
        JSONObject waves;
        server.WithPlayer([&](StandIn::Player& player) {
            waves = JSONObject::Array({WaveOf(player, {boss ? SentEnemy{-5, boss, 5} : SentEnemy{5, 10001, 5}})});
        });
        CommonPacket::ParserSub__battle_enemy_array(waves, Game::BEnemy());
        BattlePrepareState::Of(state).Begin(StartRequest::Of<QFReqGoodsState>());
        AwaitBattle();
        RunTo(BATTLE_STATE::WAVE_MOVE_STANDBY, 30);
        EXPECT_EQ(TheBattle().global_turn_limit_per_wave, limit) << stage;
        if (const char* folder = std::getenv("POPUP_PICTURES")) SavePicture(Format("{0}/{1}.png", folder, stage));
        TheBattle().BattleEnd();
        AwaitVillage();
    }
}

TEST_F(BattleSetupTest, TheAdvanceDungeonBeginsWithBareCopiesOfTheParty) {
    ChangePlayer([](StandIn::Player& player) { player.Grant({StandIn::ADVANCES_FARMING, 3}); });
    Game::RSC().general->doppelganger_unit_level_1 = 30;
    StartStage(170101);
    const BattleEnemy& wave = Game::BEnemy()[0];
    EXPECT_EQ(IdsOf(wave.battleEnemyUnitInfoList), Ids({-103, -101, -102}));
    EXPECT_EQ(wave.battleEnemyUnitInfoList[1]->pos, 5);
    EXPECT_EQ(wave.GetUnit(-101)->lv, 30);
    EXPECT_FALSE(wave.GetUnit(-101)->equiped_weapon);
    EXPECT_EQ(IdsOf(wave.battleEnemyUnitSummonedInfoList), Ids({-30, -31, -32}));
    EXPECT_EQ(Game::BEnemy()[1].GetQuantityOfBattleNotSummonUnit_ByRscID(20106), 1);
    RunTo(BATTLE_STATE::WAVE_MOVE_STANDBY, 30);
}

TEST_F(BattleSetupTest, ABagGrowsWithItsAmount) {
    for (const auto& [amount, bag] : {std::pair{50, "100"}, {51, "101"}, {1000, "102"}, {5000, "104"}, {5001, "105"}})
        EXPECT_THAT(BattleLoot::CreateGoldBoxSprite(amount, 50, 50, "BATTLE_HUD", false).name,
                    testing::StartsWith(bag));
    EXPECT_THROW(BattleLoot::CreateGoldBoxSprite(0, 50, 50, "BATTLE_HUD", false), ArgumentError);
}

}  // namespace

}  // namespace gh
