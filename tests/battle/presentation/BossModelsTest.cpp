/*
 * Follows boss models from their entrance to their fall in the dungeon kinds that treat a boss in
 * their own way. One parameterised test takes a sample boss's looks, lets a strong hero win, and
 * checks the model's size and last animation state. A separate test stops halfway through the pet
 * boss's fall, because its death has two stages.
 */
#include "battle/presentation/UnitActor.h"
#include "battle/presentation/ZORCharAnimation.h"
#include "battle/setup/BattleInfo.h"
#include "support/BattleTest.h"

namespace gh {
namespace {

struct BossCase {
    DUNGEON_CATEGORY category;
    int32_t sampleBoss;
    float size;
    CHAR_ANI_STATE lastState;
};

class BossModelsTest : public BattleTest, public testing::WithParamInterface<BossCase> {};

// The battle waits for the ends of these bosses' clips, and for the events in them.
TEST_P(BossModelsTest, ABossEntersAndFallsWithoutLeavingASoul) {
    const BossCase& boss = GetParam();
    const Unit& sample = Game::RSC().unit->dic.At(boss.sampleBoss);
    category = boss.category;
    // Only the image and the purpose come from the sample row; the other values are the fighter's
    // defaults, so a single strong hero can win.
    Fight({{.atk = 5000}}, {{.place = 4, .row = {.img_id = sample.img_id, .purpose = sample.purpose}}});
    constexpr int32_t kCountdown = 901;
    if (category == DUNGEON_CATEGORY::RUNE) GiveBuff(Enemy(4), kCountdown);
    // Taken before the win, because the animation state is read from this model after the boss has
    // fallen.
    const Ref<UnitActor> model = Enemy(4).UA();
    EXPECT_EQ(model->GetMagnification(), boss.size);

    RunTo(BATTLE_STATE::WIN);
    EXPECT_EQ(model->GetCA()->AniState(), boss.lastState);
    EXPECT_EQ(TheBattle().Root()->FindOptional("EnemyCamp/5/0"), nullptr);
}

INSTANTIATE_TEST_SUITE_P(
    Sample, BossModelsTest,
    testing::Values(BossCase{DUNGEON_CATEGORY::WORLD_BOSS, 20102, 1, CHAR_ANI_STATE::CHAR_ANI_NONE},
                    BossCase{DUNGEON_CATEGORY::RUNE, 20103, 0.72f, CHAR_ANI_STATE::CHAR_ANI_NONE},
                    BossCase{DUNGEON_CATEGORY::WORLD_RAID, 20107, 1, CHAR_ANI_STATE::CHAR_ANI_B_DIE_LOOP}));

using PetBossTest = BattleTest;

TEST_F(PetBossTest, ThePetBossFallsOnlyAfterItsLastAttack) {
    constexpr int32_t kLastStand = 119;
    category = DUNGEON_CATEGORY::PET;
    BattleInfo::Instance().CurrentPetFloor = 2;
    Fight({{.atk = 5000}}, {{.place = 4, .row = {.img_id = 20104, .purpose = 100}}});
    GiveBuff(Enemy(4), kLastStand, &Enemy(4));

    Hero(0).actions.HitNormal();
    ASSERT_TRUE(RunUntil([] { return Enemy(4).CA()->AniState() == CHAR_ANI_STATE::CHAR_ANI_B_DIE_2; }));
    // The lethal hit has already brought the falling state, but the boss does not count as dead
    // until its final attack is finished.
    EXPECT_FALSE(TheBattle().isFinishedFinalAttack);
    EXPECT_TRUE(RunUntil([] { return Enemy(4).STATUS() == BattleSquadSlot::STATUS_TYPE::DIED; }));
    EXPECT_TRUE(TheBattle().isFinishedFinalAttack);
}

}  // namespace
}  // namespace gh
