#include "app/Game.h"
#include "battle/buffs/PatternSys.h"
#include "data/schema/GhRSC.h"
#include "support/BattleTest.h"

namespace gh {
namespace {

using HeroSkillsTest = BattleTest;

// A defence that a strike gets through must not stop a skill that tells of more.
TEST_F(HeroSkillsTest, EachBlowOfTheSamplesHeroesHurtsTheirLikeMoreThanAStrike) {
    constexpr int32_t kFirst = 10'001, kLast = 12'003, kGrowth = 10;
    const auto isBlow = [](int32_t skill) {
        const int32_t pattern = Game::RSC().active_skill->dic.At(skill).MainSPI().pattern;
        return PatternSys::GetRSC(pattern)->PatternType() == Pattern::PATTERN_TYPE::ATTACK;
    };
    const auto harm = [](auto&& act) {
        Enemy(0).SetHP_DIR(Enemy(0).MAX_HP());
        act();
        return Enemy(0).MAX_HP() - Enemy(0).HP();
    };
    std::vector<Unit> heroes;
    for (const auto& [id, row] : Game::RSC().unit->dic) {
        if (id >= kFirst && id <= kLast) heroes.push_back(row);
    }
    for (Unit& row : heroes) {
        SCOPED_TRACE(row.unit_rsc_id);
        row.critical = row.dodge = 0;
        const auto grown = [](float stat) { return static_cast<int32_t>(stat) * kGrowth; };
        const Fighter hero{
            .hp = grown(row.hp_lv1) * 100, .atk = grown(row.atk_lv1), .def = grown(row.def_lv1), .row = row};
        Fight({hero}, {hero});
        const int32_t strike = harm([&] { Attack(Hero(0)); });
        for (int index = 0; index < Hero(0).SkillCount(); ++index) {
            if (!isBlow(row.active_skill_id_list[index])) continue;
            EXPECT_GT(harm([&] { Cast(Hero(0), index); }), strike) << row.active_skill_id_list[index];
        }
    }
}

}  // namespace
}  // namespace gh
