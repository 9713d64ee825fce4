/*
 * Hangs up to three particle effects on a pet's model, each following a bone of its skeleton. Init
 * looks up the "core" object that carries them and fills the list; playing, turning, layering and
 * scaling then go over that list. These calls reach only effects already loaded, so they belong
 * after Init and have to be repeated after another one.
 */
#include "features/pets/QFPetEffect.h"

#include "app/ContentsManager.h"
#include "battle/presentation/UnitEffect.h"
#include "core/UtilScene.h"
#include "engine/animation/BoneFollower.h"
#include "engine/animation/SkeletonAnimation.h"
#include "engine/scene/Template.h"

namespace gh {

void QFPetEffect::Init(const QFPetEffectInfo& info) {
    Clear();
    m_coreTrans = Object().FindOptional("core");
    LoadEff(info.ef_body_id, "Particle_body");
    LoadEff(info.ef_weapon_1_id, "Particle_weapon");
    LoadEff(info.ef_weapon_2_id, "Particle_weapon2");
}

void QFPetEffect::LoadEff(int32_t id, std::string_view bone) {
    auto* skeleton = Object().FindOptional<SkeletonAnimation>("spr_manager_spine");
    // An id of 0 means no effect. Without a skeleton or a core there is nothing to follow or to
    // hang it on.
    if (id == 0 || !skeleton || !m_coreTrans) return;
    const std::string name = std::to_string(id);
    const auto model = ContentsManager::LoadExcepted<Template>(
        "Prefabs/PetEffect/", AssetBundleManager::GetBundleObjectName(name, AssetBundleManager::PREFAB), true);
    if (!model) return;

    GameObject& effect = model->Instantiate(m_coreTrans);
    // An effect whose bone can't be followed is destroyed before it enters the list.
    if (!effect.GetOrAddComponent<BoneFollower>().Follow(skeleton, bone)) return effect.DestroyImmediate();
    effect.name = name;
    effect.localPosition = {0, 1, 0};
    effect.localRotation = {};
    effect.localScale = Vector3::One();
    effects_.emplace_back(effect);
}

void QFPetEffect::Clear() {
    // The list is emptied before the first effect is destroyed, so it never holds one that is
    // already gone.
    for (GameObject* effect : std::exchange(effects_, {})) effect->Destroy();
    m_coreTrans = nullptr;
}

void QFPetEffect::PlayEffect(bool on) {
    SetEnabled(on);
    for (GameObject* effect : effects_) {
        effect->SetActive(on);
        if (on) UnitEffect::PlayEffect(*effect);
    }
}

// The particles stay in front of the pet, whichever way it looks.
void QFPetEffect::SetDirection(QFPetActor::FLIP_TYPE flip) {
    if (!m_coreTrans) return;
    const bool facesLeft = flip == QFPetActor::FLIP_TYPE::F_RIGHT_T_LEFT;
    m_coreTrans->localPosition = {};
    m_coreTrans->localRotation = Quaternion::Euler({0, facesLeft ? 180.f : 0, 0});
    for (GameObject* effect : effects_) {
        // The half turn around y reverses the z axis, so the sign flips with it: 1 under the
        // turned core lies on the same side as -1 under the unturned one.
        if (GameObject* particle = effect->FindOptional("particle"))
            particle->localPosition = {0, 0, facesLeft ? 1.f : -1.f};
    }
}

void QFPetEffect::SetLayer(int layer) {
    for (GameObject* effect : effects_) Util::SetLayer_ChildrenObjects(*effect, layer);
}

void QFPetEffect::SetMagnification(float factor) {
    for (GameObject* effect : effects_) UnitEffect::MagnifyEffect(*effect, factor);
}

}  // namespace gh
