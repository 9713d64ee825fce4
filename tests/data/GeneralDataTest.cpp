#include "data/GeneralData.h"

#include "app/Game.h"
#include "battle/setup/BattleInfo.h"
#include "data/RSCSetters.h"
#include "data/schema/GhRSC.h"
#include "data/schema/JewelRows.h"
#include "data/wire/TextForm.h"
#include "features/arena/RankData.h"
#include "features/equipment/EquipmentSys.h"
#include "player/UserCommonData.h"
#include "player/UserDataManager.h"
#include "player/UserStat.h"
#include "support/GameTest.h"

namespace gh {
namespace {

class GeneralDataTest : public GameTest {
protected:
    // Lays these tables over the sample, as if the whole had just been loaded.
    static void Load(const TextForm::Files& tables) {
        TextForm::Files files = TextForm::Print(Game::RSC());
        for (const auto& [name, text] : tables) files[name] = text;
        Game::ghRSC = TextForm::Parse(files);
        TakeOverStaticData();
    }

    GeneralData& data = GeneralData::GetGeneralData();
};

TEST_F(GeneralDataTest, TakesOverTheBalanceValuesInItsOwnUnits) {
    Load({{"general.txt", R"(Normal_Skill_time = 150, turn_delay_time = 250, global_delay_time = 3000, Reduceval1 = 50,
        Reduceval2 = 12, Attribute_bonus = 25, tutorial_unit_4 = 4, tutorial_unit_5 = 5, turn_limit = 60,
        equip_powerup_limit = 15, add_time_action_point = 300, add_time_battle_point = 900, user_max_lv = 60)"}});
    EXPECT_EQ(data.BATTLE_NORMAL_SKILL_TIME(), 1.5f);
    EXPECT_EQ(data.BATTLE_TURN_DELAY_TIME(), 0.25f);
    EXPECT_EQ(data.BATTLE_GLOBAL_DELAY_TIME(), 3);
    EXPECT_EQ(data.BATTLE_REDUCE_VAL1(), 0.5f);
    EXPECT_EQ(data.BATTLE_REDUCE_VAL2, 12);
    EXPECT_EQ(data.BATTLE_ATTRIBUTE_BONUS(), 0.25f);
    EXPECT_EQ(data.tutorial_unit_light, 4);
    EXPECT_EQ(data.tutorial_unit_dark, 5);
    EXPECT_EQ(RankData::Instance().arenaTurnLimit, 60);
    EXPECT_EQ(EquipmentSys::powerup_lv_max, 15);
    EXPECT_EQ(UserStat::MyStat().EnergyPlusTime, 300);
    EXPECT_EQ(UserStat::MyStat().BPPlusTime, 900);
}

TEST_F(GeneralDataTest, EveryShapeGetsItsEmptySockets) {
    Load({{"jewel.txt", "dic = [100: {img_id = 7}, 204: {}]"}});
    TakeOverStaticData();
    const auto& jewels = Game::RSC().jewel->dic;
    EXPECT_EQ(jewels.Count(), 13);
    EXPECT_EQ(jewels.At(100).img_id, 7);
    EXPECT_EQ(jewels.At(610).Shape(), Jewel::JEWEL_SHAPE::RAINBOW);
    EXPECT_EQ(jewels.At(610).Color(), Jewel::JEWEL_COLOR::EMPTY);
}

TEST_F(GeneralDataTest, EachSlotExpansionCostsAStepMoreUpToTheCap) {
    Load({{"init_account.txt", "init_unit_slot = 30, init_item_slot = 40, init_rune_slot = 10, init_card_slot = 20"},
          {"general.txt", R"(user_max_lv = 60
        unit_slot_limit_expand_quantity = 5, unit_slot_balance_A = 100, unit_slot_balance_B = 500
        equipment_slot_limit_expand_quantity = 10, equipment_slot_balance_A = 7, equipment_slot_balance_B = 99
        rune_slot_limit_expand_quality = 2, rune_slot_balance_A = 3, rune_slot_balance_B = 99)"}});
    UserStat& player = UserStat::MyStat();
    for (const auto& [slots, cost] : {std::pair{28, 100}, {30, 100}, {44, 300}, {60, 500}}) {
        player.PaidSlotCount = slots;
        EXPECT_EQ(GeneralData::calcSlotExpandCost(), cost) << slots;
    }
    player.PaidEquipmentSlotCount = 50;
    player.PaidRuneSlotCount = 14;
    EXPECT_EQ(GeneralData::calcEquipmentSlotExpandCost(), 14);
    EXPECT_EQ(GeneralData::calcRuneSlotExpandCost(), 9);
    EXPECT_THROW(GeneralData::calcCardSlotExpandCost(), InvalidOperationError);
}

TEST_F(GeneralDataTest, GrowthCostsNothingBeyondItsLimits) {
    Load({{"general.txt",
           "user_max_lv = 60, unit_powerup_limit = 2, unit_quality_limit = 3, break_out_count_normal = 1, "
           "max_bless_cnt = 2"},
          {"unit_powerup_cost.txt", "unitCostPowerupList = [{list = [10, 11]}, {list = [20, 21]}]"},
          {"unit_powerup_rate.txt", "list = [{rate = 1000}, {rate = 755}, {rate = 5}]"},
          {"unit_evolution_cost.txt", "list = [{}, {nFix = 30, nRandom = 31}]"},
          {"unit_breakout_cost.txt", "list = [40, 41]"},
          {"unit_bless_cost_info.txt", "list = [50]"}});
    EXPECT_EQ(GeneralData::GetUnitPowerupCost(2, 1), 21);
    EXPECT_EQ(GeneralData::GetUnitPowerupCost(2, 2), 0);
    EXPECT_EQ(GeneralData::GetUnitPowerupCost(7, 0), 0);
    EXPECT_THROW(GeneralData::GetUnitPowerupCost(0, 0), ArgumentError);
    EXPECT_EQ(GeneralData::GetUnitPowerupRate(1, 6), 100);
    EXPECT_EQ(GeneralData::GetUnitPowerupRate(4, 3), 75.5f);
    EXPECT_EQ(GeneralData::GetUnitPowerupRate(6, 1), 0.5f);
    EXPECT_EQ(GeneralData::GetUnitEvolutionFixCost(2), 30);
    EXPECT_EQ(GeneralData::GetUnitEvolutionRandomCost(2), 31);
    EXPECT_EQ(GeneralData::GetUnitEvolutionFixCost(3), 0);
    EXPECT_EQ(GeneralData::GetUnitBreakoutCost(0), 40);
    EXPECT_EQ(GeneralData::GetUnitBreakoutCost(1), 0);
    EXPECT_EQ(GeneralData::GetUniBlessCost(0), 50);
    EXPECT_THROW(GeneralData::GetUniBlessCost(1), ArgumentError);
    EXPECT_EQ(GeneralData::GetUniBlessCost(2), 0);
}

TEST_F(GeneralDataTest, CountsTheCollectedHeroesOfAnAttribute) {
    Load({{"unit.txt", "dic = [1: {attribute = 1}, 2: {attribute = 2}, 3: {attribute = 1}, 4: {attribute = 1}]"}});
    data.CollectedRscIDs = {1, 2, 3, 99};
    EXPECT_EQ(data.GetCollectionCountByAttribute(Unit::AttributeType::FIRE), 2);
}

TEST_F(GeneralDataTest, TheSkillBoxFollowsTheLanguage) {
    for (const auto& [language, spacing, scale] : {std::tuple{"THA", 100, 1.1f}, {"POR", 110, 1.5f}}) {
        UserDataManager::CommonData().currentLanguage.Set(language);
        EXPECT_EQ(data.position_per_item(), spacing);
        EXPECT_EQ(data.height_scale_for_skill_detail(), scale);
    }
}

TEST_F(GeneralDataTest, ASecretDungeonIsAnnouncedInBattleAndEndsARepetitionThatMayBeInterrupted) {
    const auto isAnnounced = [] { return TopPopup() == Game::SECRET_DUNGEON_OPEN_DISPLAY_POPUP_STATE; };
    const auto before = Game::GameState;
    data.SetIsOpenableSecretDungeon(20101);
    Game::GameState = Game::BATTLE_STATE;
    data.SetIsOpenableSecretDungeon(0);
    EXPECT_FALSE(isAnnounced());
    data.SetIsOpenableSecretDungeon(20101);
    EXPECT_TRUE(isAnnounced());
    Game::PopSubGameState();

    using Repeat = BattleInfo::AutoRepeatPlayState;
    for (const bool mayInterrupt : {false, true}) {
        UserDataManager::CommonData().SetGameSetting(UserCommonData::GAME_SETTING::AUTO_BATTLE_NOT_SECRET_NOTI,
                                                     mayInterrupt, /*isSave=*/false);
        BattleInfo::Instance().SetAutoRepeatPlay(Repeat::Reserve);
        data.SetIsOpenableSecretDungeon(20101);
        EXPECT_EQ(isAnnounced(), mayInterrupt);
        EXPECT_EQ(BattleInfo::Instance().AutoRepeatPlay() == Repeat::None, mayInterrupt);
    }
    Game::GameState = before;
}

}  // namespace
}  // namespace gh
