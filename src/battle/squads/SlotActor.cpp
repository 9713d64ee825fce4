#include "battle/squads/SlotActor.h"

#include "battle/hero/QFUnitInstance.h"
#include "battle/presentation/BattleBundle.h"
#include "battle/presentation/UnitActor.h"
#include "battle/presentation/ZORCharAnimation.h"
#include "battle/squads/BattleSquad.h"
#include "battle/squads/Required.h"
#include "engine/animation/SkeletonAnimation.h"

namespace gh {
namespace {

UnitActor* ActorOn(const GameObject* model) {
    return model ? model->GetComponent<UnitActor>() : nullptr;
}

}  // namespace

void SeatOn(GameObject& object, GameObject& place) {
    object.SetParentKeepLocal(&place);
    object.localPosition = {};
    object.localRotation = {};
}

UnitActor* SlotActor::UA_UI() const {
    return ua;
}

UnitActor* SlotActor::Pick_UA() const {
    const int32_t image = Required(slot_.Unit(), "The unit of a slot").ImgId();
    BattleBundle& pools = slot_.Bundle();
    return ActorOn(slot_.IsHeroSide() ? pools.Pick_IDLE_BattleHeroModel(image)
                                      : pools.Pick_IDLE_BattleEnemyModel(image));
}

UnitActor* SlotActor::Pick_SoulUA() const {
    BattleBundle& pools = slot_.Bundle();
    return ActorOn(slot_.IsHeroSide() ? pools.Pick_IDLE_HeroSoulModel() : pools.Pick_IDLE_EnemySoulModel());
}

void SlotActor::SetUA(UnitActor* model) {
    ua = model;
    if (!model) return;
    QFUnitInstance* unit = slot_.Unit();
    model->base_unit = unit ? std::static_pointer_cast<QFUnitInstance>(unit->shared_from_this()) : nullptr;
    SetTopLayerUA();
}

void SlotActor::ReturnUA() {
    if (!ua) return;
    if (Driver() && Driver()->IsStunning()) Driver()->UnsetStun();
    SetAniState(CHAR_ANI_STATE::CHAR_ANI_NONE);
    GameObject& model = std::exchange(ua, nullptr)->Object();
    BattleBundle& pools = slot_.Bundle();
    slot_.IsHeroSide() ? pools.Make_IDLE_BattleHeroModel(model) : pools.Make_IDLE_BattleEnemyModel(model);
}

ZORCharAnimation* SlotActor::Driver() const {
    return ua ? ua->GetCA() : nullptr;
}

void SlotActor::SetAniState(CHAR_ANI_STATE state) {
    if (ZORCharAnimation* driver = Driver()) driver->SetAniState(state);
}

void SlotActor::RestartSkeleton() {
    SkeletonAnimation* skeleton = ua ? ua->GetSA() : nullptr;
    if (!skeleton) return;
    const CHAR_ANI_STATE state = ua->GetCA()->AniState();
    skeleton->SetAnimation(0, ZORCharAnimation::GetAnimationName(state), ZORCharAnimation::SpineWrapMode(state));
}

void SlotActor::UA_visible(bool visible) {
    if (UnitActor* shown = slot_.UA()) {
        shown->Object().localPosition = visible ? Vector3{} : slot_.Bundle().GetUnitInvisibleVector();
    }
}

void SlotActor::UA_Ghost_visible(bool visible) {
    constexpr Vector3 ghostVisibleVector{0, 0, 10};
    UA_visible(visible);
    if (visible && slot_.UA()) slot_.UA()->Object().localPosition = ghostVisibleVector;
}

void SlotActor::SetTopLayerUA() {
    if (GameObject* board = ua ? slot_.GetUnitCampBoard() : nullptr) SeatOn(ua->Object(), *board);
}

// A summoned creature has no size until its entrance gives it one.
void SlotActor::SetSizeType() {
    using enum UnitActor::MAGNIFICATION_TYPE;
    UnitActor* shown = slot_.UA();
    if (!shown) return;
    if (slot_.IsUnit(&Unit::IsWorldBoss)) {
        shown->SetMagnificationType(WORLDBOSS);
    } else if (slot_.IsUnit(&Unit::IsWorldRaidBoss)) {
        shown->SetMagnificationType(BOSS);
    } else if (slot_.IsSummonPurpose()) {
        shown->Object().localScale = {};
    } else if (slot_.unit_battle_size_type != UnitSize::NONE) {
        shown->SetMagnificationType(slot_.unit_battle_size_type == UnitSize::BOSS ? BOSS : NORMAL);
    }
}

void SlotActor::SetRisenSize() {
    SetSizeType();
    if (slot_.UA() && slot_.IsSummonPurpose()) slot_.UA()->SetMagnificationType(UnitActor::MAGNIFICATION_TYPE::NORMAL);
}

void SlotActor::SetSortingOrder(int order) {
    const UnitActor* shown = slot_.UA();
    if (!shown) return;
    for (const char* body : {"spr_manager_spine", "spr_manager"}) {
        if (auto* renderer = shown->Object().FindOptional<Renderer>(body)) renderer->sortingOrder = order;
    }
}

void SlotActor::CalculateSortingOrder() {
    constexpr int kSide = BattleSquad::BATTLE_SQUAD_COLUMN;
    const int index = slot_.GetSlotCampBoardIndex();
    SetSortingOrder(index < 0 ? 0 : index % kSide * kSide + index / kSide + 1);
}

}  // namespace gh
