/*
 * Checks the bonuses that reach a whole squad: team skills of its members, the party's pet,
 * healing gear and the arena's table. Most tests start a fight with a base attack of 100 and read
 * the attack of the units, so a change of 25 % shows as 25 points. Bonuses from pets and gear
 * added after the start of a fight count only once SetBattleBuff has run again.
 */
#include "app/Game.h"
#include "battle/buffs/ArenaBuffSys.h"
#include "battle/buffs/SquadBuffControls.h"
#include "data/schema/GhRSC.h"
#include "data/schema/PetRows.h"
#include "features/parties/Party.h"
#include "features/pets/QFPetManager.h"
#include "support/BattleTest.h"

namespace gh {
namespace {

class SquadBuffsTest : public BattleTest {
protected:
    using Range = AwakenedSkill::RANGE_TYPE;

    // A monster's skills need no jewels.
    static Fighter Monster(Unit::AttributeType attribute, std::vector<AwakenedSkill> skills = {}) {
        Fighter fighter{.row = {.attribute = static_cast<int32_t>(attribute), .purpose = 3}};
        for (const AwakenedSkill& skill : skills) {
            fighter.row.awakened_skill_id_list.push_back(Build::AwakenedRow(skill).awakened_skill_rsc_id);
        }
        return fighter;
    }
    static AwakenedSkill Banner(Range range, int32_t percent) {
        return {
            .apply_value = percent, .apply_pattern = SkillPatternInfo::ATK_UP, .range = static_cast<int32_t>(range)};
    }
    // The order is that of the squad's units, so an entry can be matched with the list given to
    // Fight.
    static std::vector<int32_t> EnemyAttacks() {
        std::vector<int32_t> attacks;
        for (const QFUnitInstance* unit : TheBattle().enemySquad.Units())
            attacks.push_back(unit->ability.fEnvAbility.ATK());
        return attacks;
    }
};

TEST_F(SquadBuffsTest, TeamSkillsReachTheMatesOfTheirRangeUntilTheBattleEnds) {
    using enum Unit::AttributeType;
    Fight({{}}, {Monster(DARK, {Banner(Range::WHOLE, 25), Banner(Range::DARK_ATTRIBUTE, 50)}), Monster(DARK),
                 Monster(LIGHT)});
    // Percentages are added and not multiplied: 100 + 25 + 50 is 175, where compounding would give
    // 187. The light mate is outside the dark range and gets only 25.
    EXPECT_EQ(EnemyAttacks(), std::vector({175, 175, 125}));
    EXPECT_EQ(Enemy(0).Unit()->TeamBuffCount(), 0) << "the owner has them as its own";

    // The reset takes back what the mates were given. The owner keeps its 175, since its skills
    // are its own.
    TheBattle().enemySquad.ResetSquadBattleBuff();
    EXPECT_EQ(EnemyAttacks(), std::vector({175, 100, 100}));
}

TEST_F(SquadBuffsTest, AnOpponentCanSwitchTheTeamSkillsOff) {
    using enum Unit::AttributeType;
    Fight({{.awakened = {{.apply_target = 2047, .apply_pattern = SkillPatternInfo::REMOVE_TEAM_BUFF}}}},
          {Monster(FIRE, {Banner(Range::WHOLE, 25), Banner(Range::UNIT, 50)}), Monster(FIRE)});
    // The squad-wide 25 % is lost even to its owner, while the skill that covers only the unit
    // still gives its 50 %.
    EXPECT_EQ(EnemyAttacks(), std::vector({150, 100}));
}

TEST_F(SquadBuffsTest, APetsSkillStrengthensItsSquadOrWeakensTheOpponents) {
    constexpr int32_t kPet = 30001, kPetId = 7;
    Game::petManager().MyPetDB.SetJsonToQFPetInstance(JSONObject::Object({{"pet_id", kPetId}, {"pet_rsc_id", kPet}}));
    Fight({{}, {}}, {{}});
    TheBattle().BattleParty().pet_id = kPetId;
    Pet& pet = Game::RSC().pet_info->dic.At(kPet);
    pet.relation_unit_rsc_id = {Hero(0).rsc_id};
    // With the pet's general option at 0, the attacks below can change only through the relation
    // skill.
    pet.party_option_lv1 = pet.party_option_per_lv = 0;

    const auto attacksWith = [&](int32_t pattern, Range range) {
        AwakenedSkill skill = Banner(range, 25);
        skill.apply_pattern = pattern;
        pet.relation_skill_lv = {Build::AwakenedRow(skill).awakened_skill_rsc_id};
        // The squad's own bonuses and those laid on the opponents are set by separate calls, so
        // both are needed. Setting them again replaces the earlier ones: the second result shows
        // the hero back at 100. The hero read is the one the pet is not related to.
        TheBattle().heroSquad.SetBattleBuff();
        TheBattle().heroSquad.SetPetBuffOpponentSquad(TheBattle().enemySquad);
        return std::pair(Hero(1).Unit()->ability.fEnvAbility.ATK(), EnemyAttacks().at(0));
    };
    EXPECT_EQ(attacksWith(SkillPatternInfo::ATK_UP, Range::WHOLE), std::pair(125, 100));
    EXPECT_EQ(attacksWith(SkillPatternInfo::ATK_DOWN, Range::WHOLE_OPPONENT), std::pair(100, 75));
}

TEST_F(SquadBuffsTest, OnlyGearWithHealingByTurnsHealsAtEachTurn) {
    Fight({{.atk = 1}, {.atk = 1}}, {{}});
    const EquipmentOption::OPTION_FUNCTION_TYPE turnHeal = EquipmentOption::OPTION_FUNCTION_TYPE::TURN_HEAL;
    Hero(0).Unit()->SetEquipment(Build::Piece(Equipment::EQUIPMENT_TYPE::ARMOR, {{.type = turnHeal, .value = 5}}),
                                 true);
    TheBattle().heroSquad.SetBattleBuff();
    for (BattleSquadSlot* hero : {&Hero(0), &Hero(1)}) {
        // Far below full health, so that healing has room to show.
        hero->SetHP(100);
        Turn(*hero);
    }
    EXPECT_GT(Hero(0).HP(), 100);
    EXPECT_EQ(Hero(1).HP(), 100);
}

TEST_F(SquadBuffsTest, TheArenaHasARowForEachAttributeAndForNoOther) {
    EXPECT_EQ(ArenaBuffSys::GetArenaBuffInfoAttribute(Unit::AttributeType::WATER)->arena_buff_name, "ArenaBuff_Water");
    EXPECT_FLOAT_EQ(ArenaBuffSys::GetAttributeAdvantageValue(Unit::AttributeType::DARK), 0.1f);
    // An attribute without a row gives 0, and an unknown buff type an empty name, instead of
    // raising.
    EXPECT_EQ(ArenaBuffSys::GetAttributeAdvantageValue(Unit::AttributeType::NONE), 0);
    EXPECT_TRUE(ArenaBuffSys::GetBuffValue(ArenaBuffInfo::BUFF_TYPE::REDUCE_DMG));
    EXPECT_EQ(ArenaBuffSys::GetStrBuffName(static_cast<ArenaBuffInfo::BUFF_TYPE>(7)), "");
}

}  // namespace
}  // namespace gh
