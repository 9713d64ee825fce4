#include "lobby/VillageTouch.h"

#include <array>

#include "app/CameraConfig.h"
#include "app/Game.h"
#include "battle/presentation/CharTransition.h"
#include "battle/presentation/FixedSizeUI.h"
#include "battle/presentation/ZORCharAnimation.h"
#include "core/UtilScene.h"
#include "engine/audio/AudioSource.h"
#include "engine/input/Input.h"
#include "engine/view/BoxCollider.h"
#include "engine/view/Camera.h"
#include "features/pets/QFPetActor.h"
#include "lobby/VillageSideIconManager.h"
#include "ui/QFSound.h"

namespace gh {
namespace {

constexpr float kDragPixels = 20, kFollowShare = 0.3f;

struct GroundBox {
    Vector3 position, rotation, size;
};
using Ground = std::array<GroundBox, 4>;

// clang-format off
constexpr Ground kGround3x2{{{{-100, -92}, {}, {200, 380, 1}}, {{0, -185}, {}, {1100, 200, 1}},
                             {{-200, -85}, {60, 0, 45}, {500, 500, 1}}, {{0, -85}, {71, 0, 45}, {780, 780, 1}}}};
constexpr Ground kGround4x3{{{{-100, -100}, {}, {200, 400, 1}}, {{0, -210}, {}, {1100, 250, 1}},
                             {{-200, -85}, {60, 0, 45}, {500, 500, 1}}, {{0, -85}, {71.5f, 0, 45}, {780, 780, 1}}}};
constexpr Ground kGroundWide{{{{-95, -115}, {}, {190, 400, 1}}, {{-10, -225}, {}, {1360, 210, 1}},
                              {{-200, -120}, {65, 0, 45}, {690, 690, 1}}, {{0, -120}, {72, 0, 45}, {950, 950, 1}}}};
constexpr Ground kGroundOther{{{{-100, -100}, {}, {230, 360, 1}}, {{0, -200}, {}, {1150, 200, 1}},
                               {{-220, -100}, {60, 0, 45}, {500, 500, 1}}, {{20, -100}, {71, 0, 45}, {780, 780, 1}}}};
// clang-format on
constexpr const Ground* kGroundByAspect[] = {&kGround3x2, &kGround4x3, &kGroundWide, &kGroundWide, &kGroundOther};

void SetColliderInfo(BoxCollider* collider, const GroundBox& box) {
    if (!collider) return;
    collider->Object().localPosition = box.position;
    collider->Object().localRotation = Quaternion::Euler(box.rotation);
    collider->Object().localScale = Vector3::One();
    collider->SetSize(box.size);
}

GameObject* BubbleAt(Vector2 point) {
    return Util::SearchRaycastObjectByTag(Game::guiCam->ScreenPointToRay(point), "tag_Bubble");
}

GameObject* ActorAt(Vector2 point) {
    const GameObject* collider =
        Util::SearchRaycastObjectByTag(Game::fieldCam->ScreenPointToRay(point), "tag_WorkingActor");
    return collider ? QFActor::GetActorObjectOfCollider(*collider) : nullptr;
}

void PlayOnActor(const QFActor& actor, std::string_view sound) {
    QFSound::PlaySE_AC_Given(sound, false, actor.GetComponent<AudioSource>());
}

}  // namespace

void VillageTouch::InitCollider() {
    const GameObject* ground = GameObject::FindInScenes("Village/CollidersGroup");
    if (!ground) return;
    int number = 0;
    for (const GroundBox& box : *kGroundByAspect[static_cast<int>(CameraConfig::Instance()->Aspect())])
        SetColliderInfo(ground->Find<BoxCollider>(Format("Collider{0}", ++number)), box);
}

void VillageTouch::TIM() {
    if (Game::DidAnyHitUI() && !Carried()) return;  // Whoever is let go over a button must not stay in the air.
    Input::MousePresent() ? FollowMouse() : FollowFingers();
}

void VillageTouch::FollowMouse() {
    const Vector2 point = Input::PointerPosition();
    if (Input::PrimaryWentDown()) {
        Press(point);
    } else if (Input::PrimaryHeld()) {
        Hold(point);
    } else if (Input::PrimaryWentUp()) {
        Release(point);
    }
    if (!Input::PrimaryHeld()) PutDown();
}

void VillageTouch::FollowFingers() {
    if (Input::TouchCount() != 1) {
        TouchMode = false;
        ForgetPress();
        PutDown();
        return;
    }
    const Touch& touch = Input::Touches().front();
    if (touch.phase == TouchPhase::Began) {
        TouchMode = true;
        Press(touch.position);
    } else if (touch.phase == TouchPhase::Moved) {
        if (TouchMode) Hold(touch.position);
    } else if (touch.phase != TouchPhase::Stationary) {
        if (TouchMode && Game::GameState == Game::PLAY_STATE) Release(touch.position);
        ForgetPress();
    }
}

void VillageTouch::Press(Vector2 point) {
    ClickedBubbleObject = BubbleAt(point);
    ClickedQFActorObject = ClickedBubbleObject ? nullptr : ActorAt(point);
    bPressWorkingActor = ClickedQFActorObject != nullptr;
    pressedMousePosition = point;
    VillageSideIconManager::Instance().HideAllSideIconPopup();
}

void VillageTouch::Hold(Vector2 point) {
    if (QFActor* actor = Carried()) return Carry(*actor, point);
    if (bPressWorkingActor && ClickedQFActorObject && (point - pressedMousePosition).Length() >= kDragPixels)
        PickUp(ClickedQFActorObject->Get<QFActor>(""));
}

void VillageTouch::Release(Vector2 point) {
    if (QFActor* dropped = PutDown()) {
        QFActor::IsCrashWidthOherActorBySelectDown(dropped);
    } else if (const GameObject* tapped = Tapped(point)) {
        tapped->Get<QFActor>("").ResponseByClicked();
    }
    ForgetPress();
}

void VillageTouch::ForgetPress() {
    ClickedQFActorObject = ClickedBubbleObject = nullptr;
}

// A tap ends on what it began on.
GameObject* VillageTouch::Tapped(Vector2 point) const {
    if (ClickedBubbleObject && BubbleAt(point) == ClickedBubbleObject.get()) {
        const auto* label = ClickedBubbleObject->GetComponentInParent<FixedSizeUI>();
        return label ? label->targetObject.get() : nullptr;
    }
    return ActorAt(point) == ClickedQFActorObject.get() ? ClickedQFActorObject.get() : nullptr;
}

QFActor* VillageTouch::Carried() const {
    return DraggingColliderMemberObject ? QFActor::GetQFActor_OfColliderObject(*DraggingColliderMemberObject) : nullptr;
}

void VillageTouch::PickUp(QFActor& actor) {
    if (auto* pet = actor.GetComponent<QFPetActor>()) {
        pet->SelectUp();
    } else if (auto* walker = actor.Object().GetComponentInChildren<CharTransition>()) {
        walker->CancelHeroMove();
        walker->charAni().SetAniState(CHAR_ANI_STATE::CHAR_ANI_SELECT_UP);
    }
    bPressWorkingActor = false;
    DraggingColliderMemberObject = actor.GetColliderObject();
    PlayOnActor(actor, "UI_Character_Catched");
}

void VillageTouch::Carry(QFActor& actor, Vector2 point) {
    const Vector3 goal = Game::fieldCam->ScreenToWorldPoint({point.x, point.y, 0});
    if (!Util::SearchRaycastObjectByTag({goal, {0, 0, 1}}, "tag_Ground")) return;
    GameObject& object = actor.Object();
    object.SetPosition(object.Position() + (goal - object.Position()) * kFollowShare);
    actor.StandAt(object.localPosition.XY());
}

QFActor* VillageTouch::PutDown() {
    QFActor* actor = Carried();
    if (!actor) return nullptr;
    DraggingColliderMemberObject = nullptr;
    if (auto* pet = actor->GetComponent<QFPetActor>()) {
        pet->SelectDown();
    } else if (auto* hero = actor->Object().GetComponentInChildren<ZORCharAnimation>()) {
        hero->SetAniState(CHAR_ANI_STATE::CHAR_ANI_SELECT_DOWN);
    }
    PlayOnActor(*actor, "UI_Character_Fall&Set");
    return actor;
}

}  // namespace gh
