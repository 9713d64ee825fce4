#include "battle/squads/BattleTargetSet.h"
#include "battle/targeting/SkillAI.h"
#include "support/BattleTest.h"
#include "support/TestBuffs.h"

namespace gh {
namespace {

class BattleSquadTest : public BattleTest {
protected:
    using enum SkillPatternInfo::PATTERN;

    static BattleSquad& Heroes() { return TheBattle().heroSquad; }
};

TEST_F(BattleSquadTest, AnEmptySquadIsBeatenAndReady) {
    const BattleSquad squad;
    EXPECT_TRUE(squad.IsEmptySquad() && squad.IsExterminated() && squad.IsHPTotalZero());
    EXPECT_TRUE(squad.IsPreparedSquadForFighting());
    EXPECT_EQ(squad.GetSlot(int64_t{0}), nullptr);
    EXPECT_THROW(squad.GetCamp(-1), ArgumentError);
}

TEST_F(BattleSquadTest, SlotsAreFoundByPlaceOrderAndLife) {
    Fight({{.place = 1, .row = {.attribute = 1}},
           {.place = 4, .row = {.attribute = 2}},
           {.place = 8, .row = {.attribute = 1}}},
          {{.place = 0}, {.place = 7}});
    BattleSquadSlot &front = Hero(1), &middle = Hero(4), &back = Hero(8);
    EXPECT_EQ(std::pair(front.GetDistance(Enemy(0)), back.GetDistance(Enemy(7))), std::pair(1, 5));

    middle.KillUnit();
    Settle();
    EXPECT_EQ(Heroes().GetAliveSlotByOrder(1), &back);
    EXPECT_EQ(Heroes().GetDiedSlotByOrder(0), &middle);
    EXPECT_EQ(Heroes().GetSlotByOrder(3), nullptr);
    EXPECT_EQ(Heroes().GetAttributeCount(), 2) << "the dead count too";

    front.ownerID = back.unit_id;
    EXPECT_EQ(std::pair(Heroes().IndexOfOrder(&back), Heroes().IndexOfOrderNotSummon(&back)), std::pair(2, 1));
    Heroes().SwapSlot(back, Hero(0));
    EXPECT_EQ(back.GetSlotCampBoardIndex(), 0);
}

TEST_F(BattleSquadTest, ASquadIsBeatenOnlyWhenAllHaveFallenForGood) {
    Fight({{}}, {{}});
    GiveBuff(Hero(0), Build::Boon(REGEN_AND_IF_DIE_HALF_REVIVE));
    Heroes().KillUnitAll();
    EXPECT_FALSE(Heroes().IsHPTotalZero());
    Settle();
    EXPECT_EQ(Hero(0).HP(), 500);

    Heroes().KillUnitAll();
    EXPECT_TRUE(Heroes().IsHPTotalZero());
    EXPECT_FALSE(Heroes().IsExterminated());
    Settle();
    EXPECT_TRUE(Heroes().IsExterminated());
}

TEST_F(BattleSquadTest, OnlyNormalTurnsCountAndCoolTheActingUnitsSkills) {
    const Fighter caster{.atk = 1, .skills = {SkillOf(kFrontEnemy, kPlainHit, 100, 2)}};
    Fight({caster, caster}, {{}});
    for (BattleSquadSlot* hero : Heroes().Living()) {
        hero->GetSkillCooltime(0).Go();
        hero->buttons.DiscoverSkillButtons();
    }

    Cast(Hero(0));
    Attack(Enemy(0));
    Attack(Hero(0));
    EXPECT_EQ(Hero(0).GetCurrentSkillCoolTime(), 1);
    GiveBuff(Hero(0), Build::Bane(STUN, 1));
    Turn(Hero(0));
    EXPECT_TRUE(Hero(0).IsExistSkillWithFullCooltime(0)) << "a sealed turn counts too";
    EXPECT_EQ(Hero(1).GetCurrentSkillCoolTime(), 2);
    EXPECT_EQ(TheBattle().global_total_turn_count_for_heroes, 2);
    EXPECT_EQ(TheBattle().global_total_turn_count_for_all, 3);
}

TEST_F(BattleSquadTest, TheWaveHealAddsUpTheGearAndSkipsTheDoomed) {
    using enum EquipmentOption::OPTION_FUNCTION_TYPE;
    Fight({{}, {}, {}}, {{}});
    for (BattleSquadSlot* hero : {&Hero(0), &Hero(1)}) {
        const auto armor = Build::Piece(Equipment::EQUIPMENT_TYPE::ARMOR,
                                        {{.type = WAVE_HEAL, .value = 7}, {.type = WAVE_HEAL_PER, .value = 5}});
        hero->Unit()->SetEquipment(armor, true);
    }
    for (BattleSquadSlot* hero : Heroes().Living()) hero->SetHP(100);
    GiveBuff(Hero(1), Build::Boon(DIE_AFTER_BLESSING));
    Heroes().CastWaveHeal();
    EXPECT_EQ(Settle(), Events({"H0 +57"}));
}

TEST_F(BattleSquadTest, OnlyReadySkillsOfUnsealedUnitsThatWouldDoSomethingAreOffered) {
    constexpr int32_t kAllAllies = 1047, kCure = 201100;
    const Fighter healer{.skills = {SkillOf(kFrontEnemy, kPlainHit, 100), SkillOf(kAllAllies, kCure, 100)}};
    Fight({healer, healer, healer}, {{}});
    GiveBuff(Hero(1), Build::Bane(SKILL_SEALED));
    Hero(2).GetSkillCooltime(1).Go();
    const auto offered = [](auto put) {
        BattleSquad::Candidates list;
        put(list);
        std::vector<std::pair<int, int>> places;
        for (const auto& skill : list) places.emplace_back(skill.slot->GetSlotCampBoardIndex(), skill.skill_index);
        return places;
    };
    using Offers = std::vector<std::pair<int, int>>;
    const auto cures = [](auto& list) { Heroes().PutUsableCureSkill(list, false); };

    Hero(1).SetHP(501);
    EXPECT_EQ(offered(cures), Offers{});
    Hero(1).SetHP(500);
    EXPECT_EQ(offered(cures), Offers({{0, 1}}));
    EXPECT_EQ(offered([](auto& list) { Heroes().PutUsableETCSkill(list, false, false, false); }),
              Offers({{0, 0}, {2, 0}}));
    EXPECT_EQ(offered([](auto& list) { Heroes().PutUsableETCSkill(list, false, true, false); }),
              Offers({{0, 0}, {0, 1}, {2, 0}}));
    EXPECT_EQ(offered([](auto& list) { Heroes().MakeSortedSkillListByRemainedSkillcooltime(list); }), Offers({{2, 1}}));
}

TEST_F(BattleSquadTest, ATargetSetKeepsOneEntryAUnitAndItsCloneDropsTheDead) {
    using enum BattleTargetSquad::TARGET_TYPE;
    Fight({{}}, {{}, {}, {}});
    BattleTargetSet targets;
    for (const int place : {0, 1, 2}) targets.AddTarget(Enemy(place).unit_id, 0, SUB);
    EXPECT_EQ(targets.mainFirstTarget(), nullptr);
    targets.AddTarget(Enemy(1).unit_id, 0, MAIN).isMiss = true;
    targets.AddPosition(&TheBattle().enemySquad, 0);
    targets.tSkill = &Hero(0).SkillAt(-1);
    EXPECT_EQ(targets.mainFirstTarget(), &targets.targetDic[1]);

    Enemy(0).KillUnit();
    BattleTargetSet clone;
    clone.Clone(targets);
    targets.Clear();
    EXPECT_THAT(clone.TargetSlots(), testing::ElementsAre(&Enemy(1), &Enemy(2)));
    EXPECT_FALSE(clone.FirstTarget()->isMiss);
    EXPECT_EQ(clone.posList[0].JustTargetSlot(), &Enemy(0));
    EXPECT_EQ(clone.tSkill, nullptr);
}

}  // namespace
}  // namespace gh
