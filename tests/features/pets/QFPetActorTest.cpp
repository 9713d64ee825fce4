#include "features/pets/QFPetActor.h"

#include "battle/hero/QFUnitInstance.h"
#include "battle/presentation/CharTransition.h"
#include "battle/presentation/FixedSizeUI.h"
#include "battle/presentation/UnitActor.h"
#include "engine/animation/ParticleSystem.h"
#include "engine/controls/SpriteText.h"
#include "features/parties/Party.h"
#include "features/pets/QFPetActorTransition.h"
#include "features/pets/QFPetBattle.h"
#include "features/pets/QFPetInstance.h"
#include "features/pets/QFPetManager.h"
#include "features/pets/screens/PetGetPopupState.h"
#include "support/BattleTest.h"
#include "support/HeroBuilder.h"

namespace gh {
namespace {

using Doing = QFPetActor::ACTOR_TRANSITION_STATE;

std::shared_ptr<QFPetInstance> GivePet(int64_t id, int32_t kind) {
    auto pet = std::make_shared<QFPetInstance>();
    pet->id = id;
    pet->rsc_id = kind;
    Game::petManager().MyPetDB.SetQFPetInstanceToQFPetInstance(pet);
    return Game::petManager().MyPetDB.GetQFPetInstanceById(id);
}

class VillagePetTest : public GameTest {
protected:
    VillagePetTest() { Game::GameState = Game::PLAY_STATE; }

    QFPetActor& Villager(int32_t kind, Vector2 place) {
        QFPetActor& actor =
            *GivePet(kind, kind)
                 ->CreatePetActor(QFPetActor::FLIP_TYPE::F_RIGHT_T_LEFT, QFPetActor::PET_SETTING_TYPE::VILLAGE);
        actor.Object().SetParent(&layer_);
        actor.SetPosition(place.x, place.y);
        return actor;
    }

    GameObject& heroes_ = Make("UnitsLayer");
    GameObject& layer_ = Make("PetLayer");
    GameObject& ground_ = Make("Ground at=0,0,300 tag=tag_Ground collider 900x500");
};

TEST_F(VillagePetTest, StrollsOnTheGroundAndStandsStillWhileSuspended) {
    QFPetActor& pet = Villager(30004, {400, 200});
    EXPECT_THAT(pet.PetInfoUI()->Get<SpriteText>("Name/Text_PetName").Text(), testing::StartsWith("Lv.1 "));
    EXPECT_FLOAT_EQ(pet.Get<ParticleSystem>("core/1/particle").startSizeMultiplier, 121);

    ASSERT_TRUE(RunUntil([&] { return pet.IsWalking(); }, 41));
    pet.Suspend();
    const Vector3 place = pet.Object().localPosition;
    RunFor(1);
    EXPECT_EQ(pet.Object().localPosition, place);

    pet.Resume();
    EXPECT_FALSE(RunUntil([&] { return !CharTransition::IsWalkByGround(pet.Object().localPosition.XY()); }, 120));
    EXPECT_NE(pet.Object().localPosition, place);
}

TEST_F(VillagePetTest, ItsNamePlateFollowsItsLevel) {
    const QFPetActor& pet = Villager(30004, {400, 200});
    const auto grown = QFPetInstance::OfKind(30004, 2);
    grown->id = 30004;
    PetGetPopupState::OnOpen(PetGetPopupState::PET_GET_STATE::MAIL, grown);
    EXPECT_THAT(pet.PetInfoUI()->Get<SpriteText>("Name/Text_PetName").Text(), testing::StartsWith("Lv.2 "));
}

TEST_F(VillagePetTest, OneThatIsDroppedOnAnotherSendsItAside) {
    QFPetActor &dropped = Villager(30001, {0, 0}), &other = Villager(30002, {0, 0});
    dropped.SelectUp();
    Step(2);
    EXPECT_EQ(dropped.GetComponent<QFPetAnimation>()->AniState(), PET_ANI_STATE::PET_ANI_SELECT_LOOP);

    dropped.SelectDown();
    QFActor::IsCrashWidthOherActorBySelectDown(&dropped);
    EXPECT_EQ(other.GetActorState(), Doing::FORCED_WALK);
    RunFor(0.5);
    EXPECT_EQ(dropped.GetActorState(), Doing::IDLE);
    ASSERT_TRUE(RunUntil([&] { return other.GetActorState() == Doing::IDLE; }));
    EXPECT_GT(other.Object().localPosition.XY().Length(), 30);
}

TEST_F(VillagePetTest, HeroesStrollAwayFromPets) {
    const auto hero = Build::Hero({.img_id = 10003});
    UnitActor& actor = *QFUnitInstance::CreateUnitActor_ForMap(*hero, ActorFacing::F_LEFT_T_RIGHT);
    actor.Object().SetParent(&heroes_);
    actor.GetCT()->SetPosition(0, 0);
    Villager(30001, {300, 0});
    for (int draw = 0; draw < 50; ++draw) EXPECT_LE(actor.GetCT()->GetDirectionCheck(300, 0).x, 0);
}

using BattlePetTest = BattleTest;

TEST_F(BattlePetTest, ThePartysPetStandsByFallsOnceAndComesBackWithASummons) {
    Arrange({{}}, {{{}}});
    Load();
    TheBattle().BattleParty().pet_id = GivePet(77, 30001)->id;
    QFPetBattle& pets = TheBattle().petBattleInfo;
    pets.LoadPet();
    Start();
    SkipToStandby();
    const Ref<QFPetActor> pet = pets.GetPetActorByType(SquadSide::HERO);
    ASSERT_TRUE(pet);
    EXPECT_EQ(pets.GetPetActorByType(SquadSide::ENEMY), nullptr);
    const Vector3 place = pet->Object().Position();
    TakeSounds();

    pets.DefeatPet(SquadSide::HERO);
    pets.DefeatPet(SquadSide::HERO);
    EXPECT_THAT(TakeSounds(), testing::ElementsAre("Battle_Character_Death"));
    EXPECT_EQ(pet->Object().localScale.x, 0);

    pets.SummonPetByType(SquadSide::HERO);
    RunFor(1);
    EXPECT_FLOAT_EQ(pet->Object().localScale.x, 0.6f);
    EXPECT_LT((pet->Object().Position() - place).Length(), 0.1);
    EXPECT_EQ(pet->GetActorState(), Doing::IDLE);
}

}  // namespace
}  // namespace gh
