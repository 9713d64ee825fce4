/*
 * Flies one projectile from where it rests to a point above its target. Leave fixes the
 * destination, detaches the bolt and starts a routine that waits, fires the visuals and moves it
 * until it is near enough. Arrival is reported only through a flag, which the shooting handler
 * polls. ReturnOrigin can break off the flight at any stage.
 */
#include "battle/presentation/Bolt.h"

#include <algorithm>

#include "app/Game.h"
#include "battle/presentation/BattleEffectHandler.h"
#include "battle/presentation/BattleEffectSound.h"
#include "core/UtilEffect.h"
#include "engine/animation/BoneFollower.h"
#include "engine/animation/SkeletonAnimation.h"

namespace gh {

void Bolt::Leave(const Shot& shot) {
    const GameObject& target = *Ref(shot.target);
    const Vector3 aim = target.localPosition + positonVector;
    // The destination is worked out once, so a target that moves later is not followed.
    const Vector3 destinationPosition = target.Parent() ? target.Parent()->LocalToWorld(aim) : aim;

    Object().SetParent(nullptr);
    Object().localScale = Vector3::One();
    Object().localRotation = Quaternion::LookRotation(destinationPosition - Object().Position());
    isDestination = bFired = false;
    StopAllRoutines();
    StartRoutine(DelayProc(shot, destinationPosition));
}

Routine Bolt::DelayProc(Shot shot, Vector3 destinationPosition) {
    constexpr float kReach = 10;
    GameObject& bolt = Object();
    // Kept as a Ref because the start object may go while the bolt waits or flies.
    const Ref<GameObject> startObject = shot.start;
    const Vector3 originPosition = bolt.Position();
    // A distance of 600 in 0.5 seconds gives 1200 a second; a duration of 0 is raised to 0.33333
    // and gives about 1800.
    const float movePerSec = Distance(destinationPosition, originPosition) / std::max(shot.duration, duration_default);

    // Even the first shot waits one step: with a delay of 0.2 and steps of 0.1, index 0 leaves
    // after 0.3 seconds and index 2 after 0.5.
    co_await Seconds(std::max(shot.delay + static_cast<float>(shot.index + 1) * shot.multipleDelay, 0.f));
    // A hopping bolt starts its visuals on the first hop only, as they are not stopped between
    // hops.
    if (!shot.splash || shot.index == 0) Fire(shot.multiple, shot.index);
    while (true) {
        bolt.SetPosition(MoveTowards(bolt.Position(), destinationPosition, movePerSec * Game::avgFrameTime));
        if (Distance(bolt.Position(), destinationPosition) <= kReach) break;
        co_await Seconds(BattleEffectHandler::DELAY_VALUE);
    }

    bFired = false;
    isDestination = true;
    if (!shot.splash) {
        Util::StopAll_OfChildrenEffect_ForBoltType(bolt);
        bolt.SetPosition(originPosition);
        if (startObject) bolt.SetParent(startObject);
    }
    if (!startObject) DestroyComponent();
}

void Bolt::Fire(bool multiple, int index) {
    bFired = true;
    ChooseSpineEffect(index);
    Util::PlayAll_OfChildrenEffect_ForBoltType(Object(), multiple, index);
    BattleEffectSound::PlayAllOn(Object());
}

// A skeletal bolt has an effect for each shot of a volley, on a bone of the same name.
void Bolt::ChooseSpineEffect(int index) const {
    constexpr int kEffects = 6;
    const GameObject* spine = Object().FindOptional("spr_manager_spine");
    const GameObject* core = Object().FindOptional("core");
    for (int number = 1; spine && core && number <= kEffects; ++number) {
        GameObject* effect = core->FindOptional("effect_" + std::to_string(number));
        if (!effect) continue;
        // Effects are numbered from 1 and shots from 0, so index 2 shows "effect_3". From index 6
        // on, none is shown.
        effect->SetActive(number == index + 1);
        if (!effect->ActiveSelf()) continue;
        auto& follower = effect->GetOrAddComponent<BoneFollower>();
        follower.followLocalScale = true;
        follower.Follow(spine->GetComponent<SkeletonAnimation>(), effect->name);
    }
}

// One that is still on its way is called back.
void Bolt::ReturnOrigin() {
    StopAllRoutines();
    Util::StopAll_OfChildrenEffect_ForBoltType(Object());
    Object().localPosition = positonVector;
    isDestination = bFired = false;
}

}  // namespace gh
