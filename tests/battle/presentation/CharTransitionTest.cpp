/*
 * Checks how heroes move about on the map outside battle: ordered walks, free strolls, stepping
 * aside and picking up tiles. Villager puts each hero on a shared layer, where the heroes can find
 * and avoid one another. The number of strolling heroes is one static count for all of them, so
 * what one hero may do depends on the rest. Positions are compared after an exact number of frames
 * or a fixed time.
 */
#include "battle/presentation/CharTransition.h"

#include "battle/hero/QFUnitInstance.h"
#include "battle/presentation/FixedSizeUI.h"
#include "battle/presentation/UnitActor.h"
#include "engine/controls/SpriteText.h"
#include "support/AsWritten.h"
#include "support/GameTest.h"
#include "support/HeroBuilder.h"

namespace gh {
namespace {

class CharTransitionTest : public GameTest {
protected:
    using enum CHAR_ANI_STATE;

    CharTransitionTest() { Game::GameState = Game::PLAY_STATE; }

    CharTransition& Villager(float x, float y) {
        const auto hero = Build::Hero({.img_id = 10003, .field_name = "Burr"});
        UnitActor& actor = *QFUnitInstance::CreateUnitActor_ForMap(*hero, ActorFacing::F_LEFT_T_RIGHT);
        // The number of heroes already on the layer becomes the name, so it must be read before
        // this one is added: the first is "0", the next "1".
        actor.Object().name = std::to_string(layer_.ChildCount());
        actor.Object().SetParent(&layer_);
        actor.GetCT()->SetPosition(x, y);
        actor.GetCA()->SetAniState(CHAR_ANI_IDLE);
        Step();
        return *actor.GetCT();
    }

    GameObject& layer_ = Make("UnitsLayer");
    // Heroes placed at x from -900 to 900 stand on this ground, while those at 3000 are off it and
    // find nowhere to stroll.
    GameObject& ground_ =
        Make("Ground at=0,0,300 tag=tag_Ground collider 2000x1200 ColliderTileInfo position=-0.5,3.9");
};

TEST_F(CharTransitionTest, AHeroWalksToItsPlaceInTheLineUpAndSwingsItsWeapon) {
    CharTransition& hero = Villager(0, 100);
    EXPECT_EQ(hero.unitActor().FsUI->Get<SpriteText>("Name").Text(), "Lv.1 Burr");
    EXPECT_EQ(hero.unitActor().Object().localPosition, (Vector3{0, 100, 60}));

    hero.SetForcedCharWalkAction({-400, 100, 0}, 1);
    Step(47);
    EXPECT_EQ(hero.charAni().AniState(), CHAR_ANI_WALK);
    EXPECT_NEAR(hero.Object().localRotation.EulerAngles().y, 180, 0.1);
    Step();
    // The walk ends on the 48th frame at -392, because coming within 8 units of the goal at -400
    // counts as arriving.
    EXPECT_EQ(hero.GetPosition(), (Vector2{-392, 100}));
    EXPECT_EQ(hero.charAni().AniState(), CHAR_ANI_B_ATTACK);
    RunFor(1.1);
    EXPECT_EQ(hero.charAni().AniState(), CHAR_ANI_IDLE);
}

TEST_F(CharTransitionTest, HeroesStrollOnTheGroundAndAtMostThreeAtATime) {
    std::vector<CharTransition*> heroes;
    for (const float x : {-900, -300, 300, 900}) heroes.push_back(&Villager(x, 500));
    for (CharTransition* hero : heroes) hero->SetCharWalkAction();
    EXPECT_EQ(CharTransition::walkingCharCnt, 3);
    // Three heroes have used up the shared limit, so the fourth gets no destination yet. The 90
    // seconds below are long enough for it to have its turn too, as its changed height shows.
    EXPECT_FALSE(heroes[3]->IsExistDestination());

    RunFor(90);
    for (const CharTransition* hero : heroes) {
        EXPECT_TRUE(CharTransition::IsWalkByGround(hero->GetPosition()));
        EXPECT_NE(hero->GetPosition().y, 500);
    }
    ExpectAsWritten(TakeShow() + "\n");
}

TEST_F(CharTransitionTest, WhoeverStandsUnderAHeroThatIsPutDownStepsAside) {
    CharTransition &under = Villager(0, 0), &apart = Villager(400, 0), &dropped = Villager(30, 0);
    // Despite its name this call does more than ask: it sends away the hero that overlaps the
    // dropped one. At 0 and 30 the two overlap, while the hero at 400 is far enough away to stay.
    QFActor::IsCrashWidthOherActorBySelectDown(&dropped.unitActor());
    EXPECT_TRUE(under.IsExistDestination());
    EXPECT_FALSE(apart.IsExistDestination() || dropped.IsExistDestination());
    EXPECT_TRUE(QFActor::IsCrashWithOtherActorByCharTransition(&dropped.unitActor().Object()).empty());
    // Stepping aside does not count as a stroll, so it takes none of the three places.
    EXPECT_EQ(CharTransition::walkingCharCnt, 0);
}

TEST_F(CharTransitionTest, HeroesThatOverlapOffTheGroundTryAgainFrameByFrame) {
    CharTransition& stuck = Villager(3000, 0);
    Villager(3000, 0);
    stuck.SetCharWalkAction();
    Step(30);
    EXPECT_EQ(stuck.GetPosition(), (Vector2{3000, 0}));
    // A hero that finds no way out must not keep a place among the strollers, or it would block
    // the others.
    EXPECT_EQ(CharTransition::walkingCharCnt, 0);
}

TEST_F(CharTransitionTest, AnActorTakesItsTileAndAFreeDropNumberWhileThereIsOne) {
    UnitActor& actor = Villager(0, 0).unitActor();
    EXPECT_TRUE(actor.MoveActor_ByPickup());
    EXPECT_EQ(actor.Y_Index0X0Collider, 3);
    // The actor is still on the same tile, so there is nothing new to take and the answer is
    // false, just as it is without any ground.
    EXPECT_FALSE(actor.MoveActor_ByPickup());
    ground_.DestroyImmediate();
    EXPECT_FALSE(actor.MoveActor_ByPickup());

    for (int number = 1; number <= 15; ++number) actor.DroppedItemAniNumberList.push_back(number);
    // With 1 to 15 in use, 16 is the one number left. Once that is taken as well, the call must
    // still return a number instead of searching on.
    EXPECT_EQ(actor.CreateDropItemAniNumber(), 16);
    actor.DroppedItemAniNumberList.push_back(16);
    EXPECT_GE(actor.CreateDropItemAniNumber(), 1);
}

}  // namespace
}  // namespace gh
