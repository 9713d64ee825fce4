/*
 * Maps each animation state to a clip of the skeleton, plays it, and watches for its end. Update
 * is where clips lead on: the end of a cheer or of being set down is reported to the actor, which
 * answers by asking for the idle clip, while a summons passes to idle right here.
 */
#include "features/pets/QFPetAnimation.h"

#include "engine/animation/SkeletonAnimation.h"

namespace gh {
namespace {

struct PetClip {
    std::string_view name;
    bool loops = false;
};

PetClip ClipOf(PET_ANI_STATE state) {
    // The rows follow the numbers of PET_ANI_STATE, so a new state needs its row at the same
    // index. NONE and values past the table have an empty name.
    constexpr PetClip kClips[] = {{},           {"idle", true},       {"walk", true},
                                  {"selectup"}, {"selectloop", true}, {"selectdown"},
                                  {"cheer"},    {"summon"},           {"cheer", true}};
    const auto index = static_cast<size_t>(state);
    return index < std::size(kClips) ? kClips[index] : PetClip{};
}

}  // namespace

void QFPetAnimation::Init(PET_ANI_STATE first) {
    m_petActor = GetComponent<QFPetActor>();
    m_skeletonAni = Object().FindOptional<SkeletonAnimation>("spr_manager_spine");
    SetAniState(first);
}

void QFPetAnimation::SetAniState(PET_ANI_STATE state) {
    // The test comes before the state is stored, so m_aniState names the last clip that was really
    // started.
    if (!m_skeletonAni || !m_skeletonAni->HasAnimation(GetAniName(state))) return;
    m_aniState = state;
    m_skeletonAni->SetAnimation(0, GetAniName(state), GetAniWrapMode(state));
}

std::string_view QFPetAnimation::GetAniName(PET_ANI_STATE state) {
    return ClipOf(state).name;
}

bool QFPetAnimation::GetAniWrapMode(PET_ANI_STATE state) {
    return ClipOf(state).loops;
}

void QFPetAnimation::SetFlip(QFPetActor::FLIP_TYPE flip) {
    if (!m_skeletonAni) return;
    const bool facesLeft = flip == QFPetActor::FLIP_TYPE::F_RIGHT_T_LEFT;
    m_skeletonAni->Object().localRotation = Quaternion::Euler({0, facesLeft ? 180.f : 0, 0});
}

void QFPetAnimation::SetColor(Color color) {
    if (m_skeletonAni) m_skeletonAni->color = color;
}

void QFPetAnimation::SetRunning(bool running) {
    SetEnabled(running);
    if (m_skeletonAni) m_skeletonAni->SetEnabled(running);
}

void QFPetAnimation::Update() {
    using enum PET_ANI_STATE;
    using State = QFPetActor::ACTOR_TRANSITION_STATE;
    const TrackEntry* playing = m_skeletonAni ? m_skeletonAni->Current(0) : nullptr;
    if (!playing || !m_petActor) return;

    if (m_aniState == PET_ANI_SELECT_UP) {
        SetAniState(PET_ANI_SELECT_LOOP);
        // OTHER plays no clip of its own, so the loop just started goes on while the pet is held.
        return m_petActor->SetActorState(State::OTHER);
    }
    if (!playing->IsComplete()) return;
    switch (m_aniState) {
        case PET_ANI_SELECT_DOWN: return m_petActor->SetActorState(State::FINISH_LAST_OTHER);
        // The actor's move to IDLE calls SetAniState in turn, which changes m_aniState, so the end
        // is reported once.
        case PET_ANI_CHEER: return m_petActor->SetActorState(State::FINISH_LAST_ACTION);
        case PET_ANI_SUMMON: return SetAniState(PET_ANI_IDLE);
        default: return;
    }
}

}  // namespace gh
