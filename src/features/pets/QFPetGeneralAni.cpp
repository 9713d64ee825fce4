/*
 * Plays a shared summon clip on the pet object's Animation component, which is created on first
 * use. Init disables the component and makes sure the clip is there; Resume has to enable it
 * again.
 */
#include "features/pets/QFPetGeneralAni.h"

#include "app/ContentsManager.h"
#include "engine/animation/Animation.h"

namespace gh {

void QFPetGeneralAni::Init() {
    Suspend();
    Ani().playAutomatically = false;
    const std::string_view name = GetAniNameByType(GENERAL_ANI_TYPE::SUMMON);
    // A repeated Init on the same object finds the clip and skips the loading.
    if (Ani().HasClip(name)) return;
    const auto clip = ContentsManager::LoadExcepted<AnimationClip>(
        "UnitActorAnis/", AssetBundleManager::GetBundleObjectName(name, AssetBundleManager::ANIM), true);
    if (clip) Ani().AddClip(clip, name);
}

void QFPetGeneralAni::PlayActionByType(GENERAL_ANI_TYPE type) {
    Ani().Play(GetAniNameByType(type));
}

std::string_view QFPetGeneralAni::GetAniNameByType(GENERAL_ANI_TYPE type) {
    return type == GENERAL_ANI_TYPE::SUMMON ? "HeroSummon" : "";
}

void QFPetGeneralAni::Suspend() {
    Ani().SetEnabled(false);
}

void QFPetGeneralAni::Resume() {
    Ani().SetEnabled(true);
}

Animation& QFPetGeneralAni::Ani() {
    return Object().GetOrAddComponent<Animation>();
}

}  // namespace gh
