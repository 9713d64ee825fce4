#include "battle/buffs/ArenaBuffSys.h"
#include "battle/buffs/SquadBuffControls.h"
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
    EXPECT_EQ(EnemyAttacks(), std::vector({175, 175, 125}));
    EXPECT_EQ(Enemy(0).Unit()->TeamBuffCount(), 0) << "the owner has them as its own";

    TheBattle().enemySquad.ResetSquadBattleBuff();
    EXPECT_EQ(EnemyAttacks(), std::vector({175, 100, 100}));
}

TEST_F(SquadBuffsTest, AnOpponentCanSwitchTheTeamSkillsOff) {
    using enum Unit::AttributeType;
    Fight({{.awakened = {{.apply_target = 2047, .apply_pattern = SkillPatternInfo::REMOVE_TEAM_BUFF}}}},
          {Monster(FIRE, {Banner(Range::WHOLE, 25), Banner(Range::UNIT, 50)}), Monster(FIRE)});
    EXPECT_EQ(EnemyAttacks(), std::vector({150, 100}));
}

TEST_F(SquadBuffsTest, TheArenaHasARowForEachAttributeAndForNoOther) {
    EXPECT_EQ(ArenaBuffSys::GetArenaBuffInfoAttribute(Unit::AttributeType::WATER)->arena_buff_name, "ArenaBuff_Water");
    EXPECT_FLOAT_EQ(ArenaBuffSys::GetAttributeAdvantageValue(Unit::AttributeType::DARK), 0.1f);
    EXPECT_EQ(ArenaBuffSys::GetAttributeAdvantageValue(Unit::AttributeType::NONE), 0);
    EXPECT_TRUE(ArenaBuffSys::GetBuffValue(ArenaBuffInfo::BUFF_TYPE::REDUCE_DMG));
    EXPECT_EQ(ArenaBuffSys::GetStrBuffName(static_cast<ArenaBuffInfo::BUFF_TYPE>(7)), "");
}

}  // namespace
}  // namespace gh
