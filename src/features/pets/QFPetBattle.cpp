/*
 * Brings the pets of both sides into a battle, shows their entrances and exits, and removes them
 * afterwards. LoadPet makes the models and parks them, suspended, in a pool for each side;
 * SetPetByType takes one to its summon point and wakes it; SummonPetByType gives it its size with
 * sound and effect. Withdraw shrinks it to nothing and puts it back in the pool, and Clear ends it
 * all. The scene objects of each side are found by CampOf and kept in camps_, and a missing one
 * makes the calls that need it do nothing.
 */
#include "features/pets/QFPetBattle.h"

#include "app/Game.h"
#include "battle/loop/Battle.h"
#include "battle/setup/BattleEnemy.h"
#include "battle/setup/BattleInfo.h"
#include "battle/squads/BattleSquad.h"
#include "core/UtilEffect.h"
#include "data/schema/DungeonRows.h"
#include "engine/base/Log.h"
#include "features/parties/Party.h"
#include "features/pets/QFPetInstance.h"
#include "features/pets/QFPetManager.h"
#include "ui/QFSound.h"

namespace gh {
namespace {

constexpr SquadSide kPetSides[] = {SquadSide::HERO, SquadSide::ENEMY};
constexpr Vector3 m_petInvisibleVector{-2000, 0, 0};
constexpr Color m_darkColor{0.25f, 0.25f, 0.25f, 1}, m_originColor{1, 1, 1, 1};

// The hero's pet is named by the party and looked up among the player's own, the enemy's by the
// current enemy and in a separate store. Without a battle there is none.
std::shared_ptr<QFPetInstance> PetOfSide(SquadSide side) {
    const Battle* battle = Battle::Instance();
    if (!battle) return nullptr;
    return side == SquadSide::HERO
               ? Game::petManager().MyPetDB.GetQFPetInstanceById(battle->BattleParty().pet_id)
               : Game::petManager().EnemyPetDB.GetQFPetInstanceById(battle->CurrentBattleEnemy().pet_id);
}

// In these the heroes, too, are called onto the field rather than walk there.
bool AreHeroesSummoned() {
    using enum DUNGEON_CATEGORY;
    // With no current dungeon the category is NONE, and the heroes count as walking on.
    const DUNGEON_CATEGORY category = BattleInfo::CurrentDungeon ? BattleInfo::CurrentDungeon->DungeonCategory() : NONE;
    return category == SKY_CASTLE || category == GUILD || category == VIRTUAL_GUILD;
}

void PlayPetSound(const QFPetActor& actor, std::string_view sound) {
    // An actor has no audio source to give when its model came with one, and then nothing is
    // played.
    if (actor.Audio()) QFSound::PlaySE_AC_Given(sound, false, actor.Audio());
}

}  // namespace

QFPetBattle::Camp& QFPetBattle::CampOf(PET_BATTLE_TYPE side) {
    const bool isHero = side == SquadSide::HERO;
    Camp& own = camps_[isHero ? 0 : 1];
    // The scene is searched only until the camp has been found; after that the kept objects are
    // returned. Before the battle scene exists all of them stay null, and the next call searches
    // again.
    if (const GameObject* root = own.camp ? nullptr : GameObject::FindInScenes("Battle")) {
        own.camp = root->Find(isHero ? "HeroPetSummonCamp" : "EnemyPetSummonCamp");
        own.pool = root->Find(isHero ? "HeroPetModelPool" : "EnemyPetModelPool");
        own.summonPoint = own.camp ? own.camp->Find("SummonPoint") : nullptr;
        own.effects = own.summonPoint ? own.summonPoint->Find("PetEF") : nullptr;
    }
    return own;
}

// --- From the pool to the field and back

// A pet whose model is missing stays at home; the battle goes on without it.
void QFPetBattle::LoadPet() {
    for (const SquadSide side : kPetSides) {
        const auto pet = PetOfSide(side);
        GameObject* pool = CampOf(side).pool;
        if (!pet || !pool) continue;
        Guarded("Loading a pet", [&] {
            using Actor = QFPetActor;
            Actor* actor =
                side == SquadSide::HERO
                    ? pet->CreatePetActor(Actor::FLIP_TYPE::F_LEFT_T_RIGHT, Actor::PET_SETTING_TYPE::BATTLE_MY)
                    : pet->CreatePetActor(Actor::FLIP_TYPE::F_RIGHT_T_LEFT, Actor::PET_SETTING_TYPE::BATTLE_ENEMY);
            actor->Object().SetParent(pool);
            // The place is local to the pool, so it is set after the parent. It keeps the waiting
            // model far off to the side.
            actor->Object().localPosition = m_petInvisibleVector;
        });
    }
}

void QFPetBattle::SetCampPositionByType(PET_BATTLE_TYPE side, Vector3 camp, Vector3 summonPoint) {
    const Camp& own = CampOf(side);
    if (own.camp) own.camp->localPosition = camp;
    if (own.summonPoint) own.summonPoint->localPosition = summonPoint;
}

void QFPetBattle::SetPetByType(PET_BATTLE_TYPE side) {
    const auto pet = PetOfSide(side);
    QFPetActor* actor = pet ? SetActorByImgIDByType(side, pet->ImgId()) : nullptr;
    // Enemy pets, and hero pets where the heroes are summoned too, stand ready with no size until
    // SummonPetByType. A hero's pet in other battles is visible at once.
    if (actor && (side != SquadSide::HERO || AreHeroesSummoned())) actor->Object().localScale = {};
}

QFPetActor* QFPetBattle::SetActorByImgIDByType(PET_BATTLE_TYPE side, int32_t imgId) {
    Camp& own = CampOf(side);
    // The model is looked up in the pool under its image id as a name, "12" for 12. One that
    // already stands at the summon point is not found, and own.actor then stays as it is.
    auto* actor = own.pool && own.summonPoint ? own.pool->FindOptional<QFPetActor>(std::to_string(imgId)) : nullptr;
    if (!actor) return nullptr;
    actor->Object().SetParent(own.summonPoint);
    actor->Object().localPosition = {};
    actor->Object().localRotation = {};
    // This ends the suspension that MakeSetting left the battle actor in, before the idle clip is
    // asked for.
    actor->Resume();
    // Only the clip is started; a DEFEAT state from before lasts until SummonPetByType clears it.
    actor->PlayAction(QFPetActor::ACTOR_TRANSITION_STATE::IDLE);
    return own.actor = actor;
}

void QFPetBattle::SummonPetByType(PET_BATTLE_TYPE side) {
    QFPetActor* actor = GetPetActorByType(side);
    if (!actor) return;
    PlayPetSound(*actor, "Battle_Character_Appear");
    // IDLE clears an earlier DEFEAT, so that the pet can be withdrawn again. It also starts the
    // idle clip, so the summon clip has to follow it.
    actor->SetActorState(QFPetActor::ACTOR_TRANSITION_STATE::IDLE);
    actor->PlayAnimationByAniState(PET_ANI_STATE::PET_ANI_SUMMON);
    PlayEffByType(side, EFF_TYPE::SUMMON);
}

void QFPetBattle::ReturnPetByType(PET_BATTLE_TYPE side) {
    Withdraw(side, "Battle_Character_Appear", EFF_TYPE::SUMMON);
}

void QFPetBattle::DefeatPet(PET_BATTLE_TYPE side) {
    // The state is set only after Withdraw, which refuses a pet already in DEFEAT; a second defeat
    // therefore makes no sound or effect. Its true answer also proves that the actor exists.
    if (Withdraw(side, "Battle_Character_Death", EFF_TYPE::DEFEAT))
        GetPetActorByType(side)->SetActorState(QFPetActor::ACTOR_TRANSITION_STATE::DEFEAT);
}

// Answers whether there was a pet to leave. It keeps its place, so that a summons brings it back there.
bool QFPetBattle::Withdraw(PET_BATTLE_TYPE side, std::string_view sound, EFF_TYPE effect) {
    using enum QFPetActor::ACTOR_TRANSITION_STATE;
    QFPetActor* actor = GetPetActorByType(side);
    if (!actor || actor->GetActorState() == DEFEAT || actor->GetActorState() == RETURN) return false;
    PlayPetSound(*actor, sound);
    actor->PlayEff(false);
    // The effect belongs to the summon point and not to the pet, so it plays on after the pet has
    // lost its size.
    PlayEffByType(side, effect);
    actor->Object().SetParent(CampOf(side).pool);
    actor->Object().localScale = {};
    return true;
}

void QFPetBattle::DestroyPetModelInPool() {
    for (const SquadSide side : kPetSides) {
        const GameObject* pool = CampOf(side).pool;
        if (!pool) continue;
        for (QFPetActor* actor : pool->GetComponentsInChildren<QFPetActor>()) actor->Delete();
    }
}

void QFPetBattle::Clear() {
    DestroyPetModelInPool();
    for (Camp& own : camps_) {
        // A pet on the field hangs under the summon point, where clearing the pool does not reach
        // it.
        if (own.actor) own.actor->Object().Destroy();
        // Emptying the camp makes CampOf search the scene anew for the next battle.
        own = {};
    }
}

// --- On the field

void QFPetBattle::PlayAnimationByType(PET_BATTLE_TYPE side, PET_ANI_STATE state) {
    if (QFPetActor* actor = GetPetActorByType(side)) actor->PlayAnimationByAniState(state);
}

void QFPetBattle::PlayEffByType(PET_BATTLE_TYPE side, EFF_TYPE effect) {
    // EFF_TYPE is the index into these names, so their order must match it. MAX is turned away by
    // the test below.
    constexpr std::string_view kEffects[] = {"Summon", "Defeat", "Petcasting"};
    if (const GameObject* effects = CampOf(side).effects; effects && effect < EFF_TYPE::MAX)
        Util::PlayBattleEF(effects->Find(kEffects[static_cast<size_t>(effect)]));
}

void QFPetBattle::SetPetDarkColor(PET_BATTLE_TYPE side) {
    if (QFPetActor* actor = GetPetActorByType(side)) actor->SetPetColor(m_darkColor);
}

void QFPetBattle::SetPetOriginColor() {
    // This goes over the kept camps directly, so it touches only pets that have been put on the
    // field and searches no scene.
    for (const Camp& own : camps_) {
        if (own.actor) own.actor->SetPetColor(m_originColor);
    }
}

void QFPetBattle::SelectUpPetInfo(QFPetActor* actor) {
    if (!actor) return;
    // No actor state is set here; QFPetAnimation sets OTHER at its next update, when it passes to
    // the loop.
    actor->PlayAnimationByAniState(PET_ANI_STATE::PET_ANI_SELECT_UP);
    PlayPetSound(*actor, "UI_Character_Catched");
}

void QFPetBattle::SelectDownPetInfo(QFPetActor* actor) {
    if (actor) actor->PlayAnimationByAniState(PET_ANI_STATE::PET_ANI_SELECT_DOWN);
}

int32_t QFPetBattle::GetPetRelationSkillID(const BattleSquad& squad) {
    const auto pet = PetOfSide(squad.type);
    // The squad decides the relation level, and that level picks the skill. A side without a pet
    // gives 0.
    return pet ? pet->RelationSkillIdBySkillLv(pet->GetRelationSkillLvByBattleSquad(&squad)) : 0;
}

}  // namespace gh
