/*
 * Moves a model on from one state to the next, one step per frame. SetAni picks the step by state,
 * and most steps wait for IsFinished, which asks the skeleton or the core's clip. Lasting hits
 * wait for the actor's motion, and deaths and souls also wait for a fade. Entrances, deaths and
 * revivals change the status of the squad slot, which Slot looks up through the actor; without a
 * slot that part is skipped. States with nothing to wait for disable the component until
 * SetAniState wakes it.
 */
#include "app/Game.h"
#include "battle/loop/Battle.h"
#include "battle/presentation/UnitActor.h"
#include "battle/presentation/ZORCharAnimation.h"
#include "battle/squads/BattleLogManager.h"
#include "battle/squads/BattleSquad.h"
#include "battle/squads/Battlefield.h"
#include "data/schema/HeroRows.h"
#include "engine/animation/Animation.h"
#include "engine/animation/SkeletonAnimation.h"

namespace gh {

// A state whose clip has ended leads on to the next.
void ZORCharAnimation::SetAni() {
    using enum CHAR_ANI_STATE;
    switch (aniState) {
        case CHAR_ANI_SELECT_UP:
            // Either sign is enough here, so a skeletal model goes on as soon as the core's clip
            // is not playing, even if its skeleton is not done.
            if (!IsClipPlaying() || IsFinished()) SetAniState(CHAR_ANI_SELECT_LOOP);
            break;
        case CHAR_ANI_SELECT_DOWN:
        case CHAR_ANI_B_ATTACK:
        case CHAR_ANI_B_DAMAGE:
        case CHAR_ANI_B_BUFF:
        case CHAR_ANI_B_SKILL:
        case CHAR_ANI_B_SKILL2:
        case CHAR_ANI_B_SKILL3:
        case CHAR_ANI_B_SKILL4:
        case CHAR_ANI_B_SKILL5:
        // While bStun is set, Settle asks for this same state and SetAniState ignores it, so the
        // stun goes on; otherwise the unit goes to idle.
        case CHAR_ANI_B_STUN:
            if (IsFinished()) Settle();
            break;
        case CHAR_ANI_CHEER:
        case CHAR_ANI_CHEER_1:
        case CHAR_ANI_CHEER_2:
        case CHAR_ANI_CHEER_3: StepCheer(); break;
        case CHAR_ANI_B_SUMMON:
        case CHAR_ANI_B_SUMMON2:
            if (IsFinished()) EndSummon();
            break;
        case CHAR_ANI_B_FINAL_DAMAGE:
        case CHAR_ANI_B_FINAL_CONTINUE_DAMAGE:
            if (IsFinished()) StartDying();
            break;
        case CHAR_ANI_B_DIE:
        case CHAR_ANI_B_DIE_1:
        case CHAR_ANI_B_DIE_2:
        case CHAR_ANI_B_DIE_3: StepDeath(); break;
        case CHAR_ANI_B_GHOST_SUMMON:
            if (!IsClipPlaying()) ReviveByBuff();
            break;
        case CHAR_ANI_B_BLOW_SOUL:
            // The fade alone times this state; its clip is not asked.
            if (!DieChangeColorForSoul()) EndSoul();
            break;
        case CHAR_ANI_B_CONTINUE_DAMAGE:
            if (GetUA() && GetUA()->IsPlaying(Strings::UnitActorAnis::DAMAGE)) break;
            SetOriginColor();
            Settle();
            break;
        case CHAR_ANI_B_REBIRTH:
            // A model without a skeleton stays in this state until something else sets another.
            if (isSpine_ && IsFinished()) SetAniState(CHAR_ANI_IDLE);
            break;
        default: SetEnabled(false);  // Until its next state: most models stand by, or lie in a pool.
    }
}

bool ZORCharAnimation::IsClipPlaying() {
    return GetAnimation() && zorAnimation->IsPlaying(GetAnimationName(aniState));
}

// A skeleton that plays nothing has nothing to wait for.
bool ZORCharAnimation::IsFinished() {
    if (!isSpine_) return !IsClipPlaying();
    // A model marked as skeletal whose skeleton was not found never counts as finished.
    return spineAnimation && (!spineAnimation->Current(0) || spineAnimation->Current(0)->IsComplete());
}

void ZORCharAnimation::Settle() {
    SetAniState(bStun ? CHAR_ANI_STATE::CHAR_ANI_B_STUN : CHAR_ANI_STATE::CHAR_ANI_IDLE);
}

// Outside battles a cheer is ended by whoever began it.
void ZORCharAnimation::StepCheer() {
    if (Game::GameState != Game::BATTLE_STATE && Battlefield::CurrentUse() != SquadUse::FOR_PREVIEW) return;
    if (!IsFinished()) return;
    const TrackEntry* entry = spineAnimation ? spineAnimation->Current(0) : nullptr;
    // A looping cheer of a skeleton goes on; one that plays once, or a model without a skeleton,
    // returns to idle.
    if (!entry || !entry->loop) SetAniState(CHAR_ANI_STATE::CHAR_ANI_IDLE);
}

void ZORCharAnimation::EndSummon() {
    SetAniState(CHAR_ANI_STATE::CHAR_ANI_IDLE);
    if (spineAnimation) {
        const TrackEntry* entry = spineAnimation->Current(0);
        // SetAniState leaves the skeleton alone when its track is empty or the core lacks the
        // clip, so "idle" is made sure of here.
        if (!entry || entry->Name() != "idle") spineAnimation->SetAnimation(0, "idle", true);
    }
    BattleSquadSlot* slot = Slot();
    if (!slot) return;
    slot->SetSTATUS(BattleSquadSlot::STATUS_TYPE::ALIVE);
    if (slot->IsHeroSide()) slot->bar.BSUI_visible(true);
    // The actor needs no test, since Slot found the slot by way of it.
    GetUA()->UpdateMagnification();
}

// A creature that acts or is hit while it enters is there all the same.
void ZORCharAnimation::CutEntranceShort() const {
    using enum BattleSquadSlot::STATUS_TYPE;
    // Only a slot still being summoned is changed, so one that is already dying or dead is not
    // brought back.
    if (BattleSquadSlot* slot = Slot(); slot && slot->STATUS() == SUMMONNING) slot->SetSTATUS(ALIVE);
}

// The slot picks the death of a pet boss in its first wave.
void ZORCharAnimation::StartDying() {
    if (BattleSquadSlot* slot = Slot()) slot->SetSTATUS(BattleSquadSlot::STATUS_TYPE::DYING);
    const Unit* row = GetUA() ? GetUA()->Row() : nullptr;
    if (!(row && row->IsPetBoss() && Battlefield::IsFirstWave())) SetAniState(CHAR_ANI_STATE::CHAR_ANI_B_DIE);
    // Loads the full tint that StepDeath then fades. A skeletal world raid boss keeps its colours.
    if (!(row && row->IsWorldRaidBoss() && isSpine_)) DieOriginColor();
}

// A boss does not fade, and plays its death to the end.
void ZORCharAnimation::StepDeath() {
    const bool isPlaying = spineAnimation ? !IsFinished() : IsClipPlaying();
    BattleSquadSlot* slot = Slot();
    const Unit* row = slot ? slot->UnitRSC() : nullptr;
    const bool isBoss = UnitActor::IsBoss(row);
    // The order matters: a boss never reaches the fade step, while others take one step of it on
    // each call and stop here until it is over.
    if ((!isBoss && DieChangeColor()) || !slot) return;

    // Only the core's clip is stopped. The status waits at least one more frame, and for a
    // skeleton until its own track has ended.
    if (isPlaying && !isBoss) zorAnimation->Stop(GetAnimationName(aniState));
    if (isPlaying || slot->drop.IsPlayingDropItem()) return;
    if (slot->IsFirstWavePetBoss() && !Battlefield::Running().isFinishedFinalAttack) return;

    slot->SetSTATUS(BattleSquadSlot::STATUS_TYPE::DIED);
    if (slot->UA() == GetUA() && slot->IsLivingUnit()) return;  // A buff has raised the boss, in a state of its own.
    if (row && row->IsWorldRaidBoss()) return SetAniState(CHAR_ANI_STATE::CHAR_ANI_B_DIE_LOOP);
    SetAniState(CHAR_ANI_STATE::CHAR_ANI_NONE);
    // The fade left the alpha below 0, so it is made full again; otherwise the model would still
    // be invisible at its next use.
    DieOriginColor();
}

void ZORCharAnimation::ReviveByBuff() {
    BattleSquadSlot* slot = Slot();
    // If the slot refuses the rebirth, the stun flag stays and nothing is listed, but the model
    // still goes to idle.
    if (slot && slot->RebirthByBuff(true)) {
        if (Battle* battle = Battle::Instance()) battle->logManager.haveRevivalBuffList.push_back(slot);
        bStun = false;
    }
    SetAniState(CHAR_ANI_STATE::CHAR_ANI_IDLE);
}

void ZORCharAnimation::EndSoul() {
    if (BattleSquadSlot* slot = Slot()) slot->Init();
    SetAniState(CHAR_ANI_STATE::CHAR_ANI_NONE);
    // Refills the soul's tint, so that its next fade starts from full and does not end on its
    // first step.
    DieOriginColorForSoul();
}

// None in the village and on the screens.
BattleSquadSlot* ZORCharAnimation::Slot() const {
    const UnitActor* actor = GetUA();
    // Looks through the squads of the current use, the enemy's first, for the slot that holds this
    // very actor. The result is not kept, so each call sees the slots as they are now.
    for (const SquadSide side : {SquadSide::ENEMY, SquadSide::HERO}) {
        const BattleSquad* squad = actor ? Battlefield::Squad(Battlefield::CurrentUse(), side) : nullptr;
        if (BattleSquadSlot* slot = squad ? squad->GetSlotOfUnitActor(actor) : nullptr) return slot;
    }
    return nullptr;
}

}  // namespace gh
