/*
 * Builds a pet's model for the place it is shown in and then drives its animation, effect, label
 * and movement together. MakeSetting must run first, since later calls use the animation
 * components it adds without a check, while the effect, the label and the transition may be
 * missing and are tested at each use. States go through SetActorState, which keeps the state and
 * plays the matching clip. When a clip ends, QFPetAnimation reports a FINISH state back here, and
 * that returns the pet to IDLE. In the village, Update also steps the transition, which sets
 * states in its turn.
 */
#include "features/pets/QFPetActor.h"

#include "app/CachingListIndexableAssetBundle.h"
#include "app/ContentsManager.h"
#include "app/Game.h"
#include "battle/presentation/FixedSizeUI.h"
#include "engine/animation/SkeletonAnimation.h"
#include "engine/assets/TextAsset.h"
#include "engine/audio/AudioSource.h"
#include "engine/scene/Layers.h"
#include "engine/view/BoxCollider.h"
#include "features/pets/QFPetActorTransition.h"
#include "features/pets/QFPetAnimation.h"
#include "features/pets/QFPetEffect.h"
#include "features/pets/QFPetGeneralAni.h"
#include "features/pets/QFPetInstance.h"
#include "ui/ScreenPart.h"

namespace gh {
namespace {

using PetState = QFPetActor::ACTOR_TRANSITION_STATE;

// The order is that of PET_SETTING_TYPE: 1.4 for UI, 1.1 for VILLAGE, 0.6 for both battle sides
// and 1.7 for SUMMON.
constexpr float m_magnifications[] = {1.4f, 1.1f, 0.6f, 0.6f, 1.7f};  // By setting.

}  // namespace

void QFPetActor::MakeSetting(FLIP_TYPE flip, PET_SETTING_TYPE settingType, std::shared_ptr<QFPetInstance> pet) {
    m_petInstance = std::move(pet);
    m_petSetting = settingType;
    m_petAni = Object().GetOrAddComponent<QFPetAnimation>();
    m_petAni->Init(PET_ANI_STATE::PET_ANI_IDLE);
    if (m_petInstance && m_petAni->SkeletonAni()) m_petAni->SkeletonAni()->caption = m_petInstance->Name();
    // The effect comes before the scale, the flip and the layer, because each of these is handed
    // on to it only if it already exists.
    SetEffect();
    SetMagnification();
    if (m_petEffect) m_petEffect->SetMagnification(GetMagnification(settingType));
    SetFlipType(flip);
    if (!GetComponent<AudioSource>()) m_audioSource = Object().AddComponent<AudioSource>();
    m_generalAni = Object().GetOrAddComponent<QFPetGeneralAni>();
    m_generalAni->Init();

    switch (settingType) {
        case PET_SETTING_TYPE::VILLAGE:
            SetPetInfo();
            m_actorTransition = Object().GetOrAddComponent<QFPetActorTransition>();
            // StartAction finds this actor on the object and may turn it at random, which needs
            // m_petAni, so the flip asked for above need not last in the village.
            m_actorTransition->StartAction();
            SetBoxColliderTag("tag_WorkingActor");
            return SetLayer("VILLAGE_WORLD");
        case PET_SETTING_TYPE::BATTLE_MY:
        case PET_SETTING_TYPE::BATTLE_ENEMY:
            SetBoxColliderTag("tag_BattleUnit");
            // Suspending reaches into m_petAni and m_generalAni, so both must exist by now.
            // QFPetBattle resumes the actor when it puts it on the field.
            Suspend();
            return SetLayer("BATTLE_WORLD");
        default: return SetLayer("MODELESS");
    }
}

float QFPetActor::GetMagnification(PET_SETTING_TYPE settingType) {
    const auto index = static_cast<size_t>(settingType);
    // A value outside the table gives 1, and a negative one becomes a huge index and ends there
    // too. VILLAGE, with index 1, gives 1.1.
    return index < std::size(m_magnifications) ? m_magnifications[index] : 1;
}

// The effect is described by a JSON text in the folder of the pet's image id, so id 12 reads from
// "Prefabs/PetGroup/12/". Without a pet or that text m_petEffect stays empty.
void QFPetActor::SetEffect() {
    if (!m_petInstance) return;
    const auto meta = ContentsManager::LoadExcepted<TextAsset>(
        "Prefabs/PetGroup/" + std::to_string(m_petInstance->ImgId()) + "/",
        AssetBundleManager::GetBundleObjectName("meta", AssetBundleManager::TXT), true);
    if (!meta) return;
    const JSONObject record = JSONObject::Parse(meta->Text());
    m_petEffect = Object().GetOrAddComponent<QFPetEffect>();
    m_petEffect->Init(FromJSON<QFPetEffectInfo>(record));
    m_petEffect->PlayEffect(true);
}

void QFPetActor::SetMagnification() {
    const float factor = GetMagnification(m_petSetting);
    Object().localScale = {factor, factor, 1};
}

void QFPetActor::SetPetInfo() {
    const GameObject* anchor = Object().FindOptional("ui_anchor");
    // A model without the anchor gets its label at the origin of the local coordinates.
    m_petInfoUI = CreateNameLabel("Prefabs/Pet/PetInfo", anchor ? anchor->localPosition : Vector3{});
    SetPetInfoUpdate();
}

void QFPetActor::SetPetInfoUpdate() {
    if (!m_petInfoUI || !m_petInstance) return;
    ObjectPart(m_petInfoUI->Object())
        .SetText("Name/Text_PetName", m_petInstance->LvText() + " " + m_petInstance->Name());
}

void QFPetActor::SetBoxColliderTag(std::string_view tag) {
    BoxCollider* collider = GetBoxColliderObject();
    if (!collider) return;
    // The collider is switched on here, and the tag goes on the object that carries it, which need
    // not be the root.
    collider->SetEnabled(true);
    collider->Object().tag = tag;
}

void QFPetActor::SetLayer(std::string_view layerName) {
    const int layer = NameToLayer(layerName);
    // Only objects with a renderer change their layer. The effect is told separately.
    Object().ForEachInChildren<Renderer>([layer](Renderer& renderer) { renderer.Object().layer = layer; });
    if (m_petEffect) m_petEffect->SetLayer(layer);
}

void QFPetActor::OnDestroy() {
    // The cache is reached only while the game instance exists, as actors may be destroyed while
    // the game itself shuts down.
    if (m_petInstance && Game::Instance()) Game::petCache().Remove(m_petInstance->ImgId());
}

// --- What it does

void QFPetActor::SetActorState(ACTOR_TRANSITION_STATE state) {
    // Both FINISH states are turned into IDLE before anything is stored. After a cheer,
    // FINISH_LAST_ACTION thus draws new waits for walking and cheering and plays the idle clip.
    const bool isFinish = state == PetState::FINISH_LAST_ACTION || state == PetState::FINISH_LAST_OTHER;
    m_actorState = isFinish ? PetState::IDLE : state;
    if (isFinish && m_actorTransition) {
        m_actorTransition->InitActionWalk();
        m_actorTransition->InitOtherAction();
    }
    PlayAction(m_actorState);
}

void QFPetActor::PlayAction(ACTOR_TRANSITION_STATE state) {
    switch (state) {
        case PetState::IDLE: return m_petAni->SetAniState(PET_ANI_STATE::PET_ANI_IDLE);
        case PetState::WALK:
        case PetState::FORCED_WALK: return m_petAni->SetAniState(PET_ANI_STATE::PET_ANI_WALK);
        case PetState::ACTION:
        case PetState::LAST_ACTION: return m_petAni->SetAniState(PET_ANI_STATE::PET_ANI_CHEER);
        // OTHER, DEFEAT and RETURN leave the current clip running, which lets React choose its
        // own.
        default: return;
    }
}

// A pet that is away has no size; the summons gives it back.
void QFPetActor::PlayAnimationByAniState(PET_ANI_STATE state) {
    // Only the clip changes here; m_actorState stays as it was.
    m_petAni->SetAniState(state);
    if (state != PET_ANI_STATE::PET_ANI_SUMMON) return;
    SetMagnification();
    m_generalAni->PlayActionByType(QFPetGeneralAni::GENERAL_ANI_TYPE::SUMMON);
}

void QFPetActor::SetPosition(float x, float y) {
    if (!m_actorTransition) return;
    m_actorTransition->SetPosition(x, y);
    // Going to IDLE ends a walk under way, so the pet stays where it was put until its wait runs
    // out.
    SetActorState(PetState::IDLE);
}

// All parts stop and start together, so that no label, effect or movement goes on without the
// model. Resuming turns the effect on even if PlayEff had turned it off before.
void QFPetActor::SetRunning(bool running) {
    SetEnabled(running);
    if (m_petInfoUI) m_petInfoUI->SetEnabled(running);
    if (m_actorTransition) m_actorTransition->SetEnabled(running);
    running ? m_petAni->Resume() : m_petAni->Suspend();
    PlayEff(running);
    running ? m_generalAni->Resume() : m_generalAni->Suspend();
}

void QFPetActor::Update() {
    if (m_actorTransition) m_actorTransition->UpdateCharacterAction();
}

// --- How it looks

void QFPetActor::SetFlipType(FLIP_TYPE flip) {
    m_petAni->SetFlip(flip);
    if (m_petEffect) m_petEffect->SetDirection(flip);
}

void QFPetActor::SetPetColor(Color color) {
    m_petAni->SetColor(color);
}

void QFPetActor::PlayEff(bool on) {
    if (m_petEffect) m_petEffect->PlayEffect(on);
}

void QFPetActor::UpdateUI(Vector3 position) {
    if (m_petInfoUI) m_petInfoUI->UpdateUI(position);
}

// --- Under the finger, and among the others

void QFPetActor::React(PET_ANI_STATE animation) {
    // OTHER comes first and plays nothing itself. It also holds the pet in place, since the
    // transition moves only a pet that is idle or walking.
    SetActorState(PetState::OTHER);
    m_petAni->SetAniState(animation);
}

void QFPetActor::SelectUp() {
    // Cancelling sets IDLE and plays its clip, so it must precede React, or it would overwrite
    // both the state and the clip chosen there.
    if (m_actorTransition) m_actorTransition->CancelAction();
    React(PET_ANI_STATE::PET_ANI_SELECT_UP);
}

void QFPetActor::SelectDown() {
    if (m_actorTransition) m_actorTransition->CancelAction();
    React(PET_ANI_STATE::PET_ANI_SELECT_DOWN);
}

void QFPetActor::ResponseByClicked() {
    React(PET_ANI_STATE::PET_ANI_CHEER);
}

void QFPetActor::SetActorWalkAsideAction() {
    if (m_actorTransition) m_actorTransition->SetAsideWalkAction();
}

// One that only steps aside still counts as standing in the way.
bool QFPetActor::IsWalking() {
    return m_actorState == PetState::WALK;
}

std::optional<Vector2> QFPetActor::Destination() {
    // A pet that is standing or stepping aside has no destination to give, and CrowdAround then
    // counts it where it is.
    if (!IsWalking() || !m_actorTransition || !m_actorTransition->IsExistDestination()) return std::nullopt;
    return m_actorTransition->purposePosition();
}

}  // namespace gh
