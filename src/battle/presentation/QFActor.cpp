/*
 * Places characters in the village, gives them name labels and finds who overlaps whom.
 * CenterOffset leads from the object's position to its visible middle, which matters where there
 * is no sprite. Overlaps are judged by the colliders alone: a selected actor is compared with
 * those of two layers, and the ones it meets are sent aside. Labels are gathered under one shared
 * layer, where NameLabels settles which of them show.
 */
#include "battle/presentation/QFActor.h"

#include <algorithm>
#include <cmath>

#include "app/ContentsManager.h"
#include "app/Game.h"
#include "battle/presentation/ColliderTileInfo.h"
#include "battle/presentation/FixedSizeUI.h"
#include "battle/presentation/NameLabels.h"
#include "core/UtilScene.h"
#include "engine/animation/SkeletonAnimation.h"
#include "engine/base/Random.h"
#include "engine/controls/Control.h"
#include "engine/controls/Sprite.h"
#include "engine/controls/UIManager.h"
#include "engine/scene/Template.h"
#include "engine/view/BoxCollider.h"
#include "engine/view/Camera.h"
#include "ui/GameUI.h"

namespace gh {
namespace {

// Found by name, or made when missing, together with the component that hides labels in each
// other's way.
GameObject& NameLabelLayer() {
    if (GameObject* layer = GameObject::FindInScenes("UnitsInfoLayer")) return *layer;
    GameObject& layer = GameObject::Create("UnitsInfoLayer");
    layer.localPosition = {0, 0, -600};
    layer.AddComponent<NameLabels>();
    return layer;
}

}  // namespace

GameObject* QFActor::GetColliderObject() const {
    return Object().FindOptional(kColliderPath);
}

BoxCollider* QFActor::GetBoxColliderObject() const {
    return Object().FindOptional<BoxCollider>(kColliderPath);
}

Vector2 QFActor::Size() const {
    const auto* sprite = GetComponent<Sprite>();
    return sprite ? sprite->Size() : Get<BoxCollider>(kColliderPath).Size().XY();
}

// Nought with a sprite, whose middle is taken to be the object's position. The collider's own
// depth is dropped, so Center and SetCenter add nothing to z.
Vector3 QFActor::CenterOffset() const {
    if (GetComponent<Sprite>()) return {};
    const Vector3 center = Get<BoxCollider>(kColliderPath).Center();
    return {center.x, center.y, 0};
}

// Whoever stands lower is drawn in front.
void QFActor::StandAt(Vector2 point) {
    Object().localPosition = {point.x, point.y, point.y * Game::ObjectZValueTerm + 50};
    // Comes after the move, since the label takes the new place, depth included.
    UpdateUI(Object().localPosition);
}

bool QFActor::IsBehindButtonAt(Vector2 point) const {
    if (!Game::fieldCam) return false;
    constexpr Vector3 kHeadAndName[] = {{0, 0},        {0, 0.33f}, {-0.5f, 0.85f}, {0, 0.85f},
                                        {0.5f, 0.85f}, {0, 1.15f}, {-0.5f, 1.15f}, {0.5f, 1.15f}};  // By the height.
    // The parts are offsets from the middle, in heights: for an actor 2 high, {0.5, 1.15} is
    // tested 1 to the side and 2.3 up.
    const Vector3 middle = Vector3{point.x, point.y, 0} + CenterOffset();
    const float depth = Object().Position().z;
    const Ref<GameObject> popups = GameUI::uiModelessPopupUIs();  // They will be closed again.
    return std::ranges::any_of(kHeadAndName, [&](const Vector3& part) {
        const Vector3 place = Game::fieldCam->WorldToScreenPoint(middle + part * Height());
        const TouchHit hit = UIManager::Instance().Pick(place.XY(), popups.get());
        // A control of the interface covers the actor at any depth; one seen by another camera
        // must be nearer, which is a smaller z.
        return hit.control && (hit.camera == Game::guiCam.get() || hit.control->Object().Position().z < depth);
    });
}

FixedSizeUI* QFActor::CreateNameLabel(std::string_view templatePath, Vector3 offset) {
    Object().SetPosition({});
    const auto model = ContentsManager::Load<Template>(templatePath);
    // The actor has been moved to the origin even when this returns.
    if (!model) return nullptr;

    auto& label = model->Instantiate().AddComponent<FixedSizeUI>();
    label.addx = offset.x;
    label.addy = offset.y;
    label.addz = offset.z;
    // Set before UpdateUI, which does nothing without a target.
    label.targetObject = Object();
    label.UpdateUI(Object().localPosition);
    label.Object().SetParent(&NameLabelLayer());
    if (auto* figure = Object().GetComponentInChildren<SkeletonAnimation>())
        figure->caption.clear();  // It is told there.
    return &label;
}

// False means either the same tile as before or no tagged tile below. In the second case the old
// indexes stay, though RotateIndex has been reset.
bool QFActor::MoveActor_ByPickup() {
    RotateIndex = 0;
    const GameObject* ground = Util::SearchRaycastObjectByTag({Object().Position(), {0, 0, 1}}, "tag_Ground");
    const auto* tile = ground ? ground->GetComponent<ColliderTileInfo>() : nullptr;
    if (!tile) return false;

    const bool changed = tile->Column() != X_Index0X0Collider || tile->Row() != Y_Index0X0Collider;
    X_Index0X0Collider = tile->Column();
    Y_Index0X0Collider = tile->Row();
    return changed;
}

int QFActor::CreateDropItemAniNumber() const {
    constexpr int kNumbers = 16;
    std::vector<int> free;
    for (int number = 1; number <= kNumbers; ++number) {
        if (std::ranges::count(DroppedItemAniNumberList, number) == 0) free.push_back(number);
    }
    // The upper bound is exclusive: with 1 to 14 in use, free is {15, 16} and the index 0 or 1.
    // With all in use, a number is shared.
    return free.empty() ? Random::Int(1, kNumbers + 1) : free[Random::Int(0, static_cast<int>(free.size()))];
}

// Climbs the two levels of kColliderPath, and gives null when the hierarchy ends sooner.
GameObject* QFActor::GetActorObjectOfCollider(const GameObject& collider) {
    return collider.Parent() ? collider.Parent()->Parent() : nullptr;
}

QFActor* QFActor::GetQFActor_OfColliderObject(const GameObject& collider) {
    const GameObject* object = GetActorObjectOfCollider(collider);
    return object ? object->GetComponent<QFActor>() : nullptr;
}

// --- Overlaps

// Half the size of the box, so that neighbours may stand shoulder to shoulder.
Bounds QFActor::FlatBox(const Bounds& world, Vector3 scale) {
    // With z at nought in both boxes, actors at different depths can still meet. The absolute
    // value keeps a mirrored actor's box positive: a size of 2 at scale -1 gives 1.
    return {{world.center.x, world.center.y, 0},
            {std::abs(scale.x) * world.size.x * 0.5f, std::abs(scale.y) * world.size.y * 0.5f, 0}};
}

Bounds QFActor::GetBoundsByBoxCollider(const BoxCollider& collider, Vector3 scale) {
    return FlatBox(collider.WorldBounds(), scale);
}

bool QFActor::IsCrashWithOtherCharacter(const BoxCollider* a, const BoxCollider* b) {
    const auto box = [](const BoxCollider& of) { return GetBoundsByBoxCollider(of, of.Object().WorldScale()); };
    return a && b && box(*a).Intersects(box(*b));
}

std::vector<QFActor*> QFActor::ActorsOfLayer(std::string_view layerName) {
    const GameObject* layer = GameObject::FindInScenes(layerName);
    return layer ? layer->GetComponentsInChildren<QFActor>() : std::vector<QFActor*>();
}

std::vector<QFActor*> QFActor::IsCrashWithOtherActorByCharTransition(const GameObject* object) {
    std::vector<QFActor*> overlapped;
    const QFActor* actor = object ? object->GetComponent<QFActor>() : nullptr;
    // Without UnitsLayer the pets are not looked at either.
    if (!actor || Game::GameState != Game::PLAY_STATE || !GameObject::FindInScenes("UnitsLayer")) return overlapped;

    for (const char* layer : {"UnitsLayer", "PetLayer"}) {
        for (QFActor* other : ActorsOfLayer(layer)) {
            // The actor is told from the others by name, so another that shares its name is passed
            // over too.
            if (other->Object().name == object->name || other->IsWalking()) continue;
            if (IsCrashWithOtherCharacter(actor->GetBoxColliderObject(), other->GetBoxColliderObject()))
                overlapped.push_back(other);
        }
    }
    return overlapped;
}

void QFActor::IsCrashWidthOherActorBySelectDown(QFActor* actor) {
    if (!actor) return;
    // The list is complete before the first is sent off, so one that begins to walk does not
    // change who else is found.
    for (QFActor* other : IsCrashWithOtherActorByCharTransition(&actor->Object())) other->SetActorWalkAsideAction();
}

}  // namespace gh
