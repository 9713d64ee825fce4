/*
 * Turns battle events such as summoning, dying and returning into what a unit's model shows. One
 * event can combine up to three things: a scale clip on the actor's own Animation, a state of the
 * ZORCharAnimation below it, and an effect found under the actor's parent. Bosses take separate
 * branches, chosen by the unit's row. The magnification type sets the actor's scale and also
 * selects the summon, casting and return clips, so it should be set before they are played. Parts
 * are looked up on first use, and several are then kept.
 */
#include "battle/presentation/UnitActor.h"

#include "battle/hero/QFUnitInstance.h"
#include "battle/presentation/CharTransition.h"
#include "battle/presentation/UnitEffect.h"
#include "battle/presentation/ZORCharAnimation.h"
#include "battle/setup/BattleInfo.h"
#include "battle/squads/Battlefield.h"
#include "core/UtilEffect.h"
#include "data/schema/DungeonRows.h"
#include "engine/animation/Animation.h"
#include "engine/animation/SkeletonAnimation.h"
#include "engine/base/Random.h"
#include "engine/controls/SpriteBatch.h"

namespace gh {
namespace {

namespace Anis = Strings::UnitActorAnis;

constexpr float magnifications[] = {0.72f, 1.1f, 1, 2, 1.2f, 1.5f, 1.3f};  // By MAGNIFICATION_TYPE.

template <class T>
T* KeptPart(Ref<T>& kept, const GameObject& root) {
    // Inactive children are searched too. A part that was not found is looked for again on the
    // next call, so it may be added later.
    if (!kept) kept = root.GetComponentInChildren<T>(Inactive::Included);
    return kept;
}

}  // namespace

const Unit* UnitActor::Row() const {
    return base_unit ? base_unit->RSC() : nullptr;
}

bool UnitActor::IsBoss(const Unit* row) {
    // No row means no boss. PlaySummon and PlayDie rely on this when they dereference Row() after
    // a true answer.
    return row && (row->IsWorldBoss() || row->IsPetBoss() || row->IsRuneBoss() || row->IsWorldRaidBoss() ||
                   row->IsAdvanceBoss());
}

// --- Playing

void UnitActor::PlayUnitActorAni(ANI_TYPE animation) {
    using enum CHAR_ANI_STATE;
    switch (animation) {
        case ANI_TYPE::SUMMON: PlaySummon(); break;
        case ANI_TYPE::DIE: PlayDie(); break;
        case ANI_TYPE::GHOST_SUMMON:
            PlaySummonClip();
            GetCA()->SetAniState(CHAR_ANI_B_GHOST_SUMMON);
            break;
        case ANI_TYPE::BLOW_GHOST:
            // For a boss this event changes neither state nor colour.
            if (IsBoss(Row())) break;
            GetCA()->SetAniState(CHAR_ANI_B_BLOW_SOUL);
            GetCA()->DieOriginColorForSoul();
            break;
        case ANI_TYPE::CONTINUE_DAMAGE: Play(Anis::DAMAGE); break;
        case ANI_TYPE::RETURN:
            Play(Anis::CLEAR);
            GetCA()->SetAniState(CHAR_ANI_SELECT_UP);
            PlayEffect("EF/Clear");
            break;
    }
}

void UnitActor::PlayUnitActorAni_ByCoroutine(ANI_TYPE animation) {
    StartRoutine(PlayAfterAMoment(animation));
}

Routine UnitActor::PlayAfterAMoment(ANI_TYPE animation) {
    // Each call waits its own random time of up to half a second, so units told to play together
    // start apart.
    co_await Seconds(Random::Real(0, 0.5f));
    if (animation == ANI_TYPE::SUMMON && GetCA()->IsFalling()) co_return;  // It has been struck down meanwhile.
    PlayUnitActorAni(animation);
}

void UnitActor::PlaySummon() {
    if (IsBoss(Row())) return PlayBossSummon(*Row());
    // Enemies in a RUNE dungeon skip the summon clip and get the NORMAL size at once. They still
    // take the summon state and effect below.
    if (type == SETTING_TYPE::BATTLE_ENEMY && Battlefield::IsIn(DUNGEON_CATEGORY::RUNE)) {
        SetMagnificationType(MAGNIFICATION_TYPE::NORMAL);
    } else {
        PlaySummonClip();
        // Once keeps the summon from looping.
        if (AnimationState* clip = GetCA()->GetAnimation()->State("B_summon")) clip->wrapMode = WrapMode::Once;
    }
    GetCA()->SetAniState(CHAR_ANI_STATE::CHAR_ANI_B_SUMMON);
    PlayEffect("EF/Summon");
}

void UnitActor::PlayBossSummon(const Unit& row) {
    const bool isGiant = row.IsWorldBoss() || row.IsWorldRaidBoss();
    // A world boss takes the second summon state from the second wave on. A world raid boss is as
    // large but uses the first state in every wave.
    const bool risesAgain = row.IsWorldBoss() && !Battlefield::IsFirstWave();
    SetMagnificationType(isGiant ? MAGNIFICATION_TYPE::WORLDBOSS : MAGNIFICATION_TYPE::NORMAL);
    GetCA()->SetAniState(risesAgain ? CHAR_ANI_STATE::CHAR_ANI_B_SUMMON2 : CHAR_ANI_STATE::CHAR_ANI_B_SUMMON);
    if (row.IsRuneBoss()) PlayEffect("EF/Summon");
}

// Only the NORMAL and BOSS sizes have a summon clip; with another size nothing is played here.
void UnitActor::PlaySummonClip() {
    if (mag_type == MAGNIFICATION_TYPE::NORMAL) Play(Anis::SUMMON);
    if (mag_type == MAGNIFICATION_TYPE::BOSS) Play(Anis::SUMMON_1);
}

// The driver goes on to the fall by itself; only the pet boss has one for each floor.
void UnitActor::PlayDie() {
    using enum CHAR_ANI_STATE;
    constexpr CHAR_ANI_STATE kPetBossDeaths[] = {CHAR_ANI_B_DIE_1, CHAR_ANI_B_DIE_2, CHAR_ANI_B_DIE_3};
    if (!IsBoss(Row())) return PlayEffect("EF/Die");
    const int32_t floor = BattleInfo::Instance().CurrentPetFloor;
    // Floor 2 reads index 1 and gives CHAR_ANI_B_DIE_2. A floor outside 1 to 3, a later wave or
    // another kind of boss leaves the state untouched, and the range check also guards the array
    // access.
    if (Row()->IsPetBoss() && Battlefield::IsFirstWave() && floor >= 1 && floor <= std::ssize(kPetBossDeaths))
        GetCA()->SetAniState(kPetBossDeaths[floor - 1]);
}

// The effect object of its slot stands beside it.
void UnitActor::PlayEffect(std::string_view path) const {
    if (const GameObject* board = Object().Parent()) Util::PlayBattleEF(board->FindOptional(path));
}

void UnitActor::PlayCastScale() {
    Play(mag_type == MAGNIFICATION_TYPE::NORMAL ? Anis::CASTING : Anis::CASTING_BOSS);
}

// Playing and asking share this choice. If the magnification type changes while the clip runs,
// IsPlayReturnScale asks about the other clip.
Anis::ANI UnitActor::ReturnClip() const {
    return mag_type == MAGNIFICATION_TYPE::NORMAL ? Anis::CASTING_RETURN : Anis::CASTING_RETURN_BOSS;
}

void UnitActor::PlayReturnScale() {
    Play(ReturnClip());
}

bool UnitActor::IsPlayReturnScale() {
    return IsPlaying(ReturnClip());
}

// An actor without an Animation component ignores the call, and IsPlaying then answers false.
void UnitActor::Play(Anis::ANI clip) {
    if (GetAnimation()) uaAnimation->Play(Anis::GetClipName(clip));
}

bool UnitActor::IsPlaying(Anis::ANI clip) {
    return GetAnimation() && uaAnimation->IsPlaying(Anis::GetClipName(clip));
}

void UnitActor::StopAnimation() {
    if (GetAnimation()) uaAnimation->Stop();
}

void UnitActor::Introduce(std::string_view name) const {
    if (auto* figure = Object().GetComponentInChildren<SkeletonAnimation>()) figure->caption = name;
}

// --- Its size

void UnitActor::SetMagnificationType(MAGNIFICATION_TYPE magnification) {
    mag_type = magnification;
    // The enum value is the index, so the table needs one entry for each type in the order of the
    // enum.
    size_magnification = magnifications[static_cast<int>(magnification)];
    UpdateMagnification();
}

// Depth stays at 1. This can be called alone to restore the last chosen size after something else
// has changed the scale.
void UnitActor::UpdateMagnification() {
    Object().localScale = {size_magnification, size_magnification, 1};
}

// --- Its parts

ZORCharAnimation* UnitActor::GetCA() {
    return KeptPart(m_CA, Object());
}

CharTransition* UnitActor::GetCT() {
    return KeptPart(m_CT, Object());
}

UnitEffect* UnitActor::GetUT() {
    return KeptPart(m_UE, Object());
}

GameObject* UnitActor::GetST() const {
    // core/Spine serves only as the sign that the model has a skeleton. The object answered is a
    // different one, spr_manager_spine.
    return Object().FindOptional("core/Spine") ? Object().FindOptional("spr_manager_spine") : nullptr;
}

SkeletonAnimation* UnitActor::GetSA() const {
    const GameObject* skeleton = GetST();
    return skeleton ? skeleton->GetComponent<SkeletonAnimation>() : nullptr;
}

Animation* UnitActor::GetAnimation() {
    // Only the actor's own object is searched, unlike the parts above, which may sit on a child.
    if (!uaAnimation) uaAnimation = GetComponent<Animation>();
    return uaAnimation;
}

Renderer* UnitActor::GetSkinnedMeshRenderer() const {
    return Object().GetComponentInChildren<SpriteBatch>();
}

GameObject* UnitActor::UI_ANCHOR_TRANS() {
    if (!ui_anchorTransform) ui_anchorTransform = Object().FindOptional("ui_anchor");
    // A model without an anchor gets one as a direct child. It is kept, so later calls answer the
    // same object.
    if (!ui_anchorTransform) ui_anchorTransform = GameObject::Create("ui_anchor", &Object());
    return ui_anchorTransform;
}

UnitActor* UnitActor::GetUnitActor_AsMasterOfCollider(const GameObject& collider) {
    // The collider may belong to another kind of actor, or to none; both give null.
    return dynamic_cast<UnitActor*>(GetQFActor_OfColliderObject(collider));
}

UnitActor* UnitActor::GetUnitActor_AsCharTransition(const GameObject& core) {
    // Only the direct parent is asked, so core must sit immediately below the actor's object.
    return core.Parent() ? core.Parent()->GetComponent<UnitActor>() : nullptr;
}

}  // namespace gh
