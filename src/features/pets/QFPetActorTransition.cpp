/*
 * Moves a village pet about by means of two countdowns and the state kept in its actor. While the
 * actor is IDLE the walk wait runs down; then a destination is drawn and the state becomes WALK.
 * Each update then takes one step and runs down the cheer wait, until the pet arrives and idles or
 * stops to cheer. Destinations come from a few random tries that favour the directions with the
 * fewest actors around their end point.
 */
#include "features/pets/QFPetActorTransition.h"

#include "app/Game.h"
#include "battle/presentation/CharTransition.h"
#include "core/FixedList.h"
#include "engine/base/Random.h"
#include "engine/base/Time.h"
#include "features/pets/QFPetActor.h"

namespace gh {
namespace {

using Motion = QFPetActor::ACTOR_TRANSITION_STATE;

// Units per second: a step over 0.05 seconds covers 1 unit, and a walk of 100 units takes 5
// seconds.
constexpr float m_speed = 20;
constexpr int m_maxWalkRandomCnt = 5;

}  // namespace

void QFPetActorTransition::StartAction() {
    m_actor = GetComponent<QFPetActor>();
    if (!m_actor) return;
    if (Game::GameState == Game::PLAY_STATE) {
        m_existDestination = false;
        Random::Real(-1, 1) < 0 ? m_actor->TurnRight() : m_actor->TurnLeft();
    }
    InitActionWalk();
    InitOtherAction();
}

void QFPetActorTransition::InitActionWalk() {
    m_walkTime = Random::Real(5, 40);
}

void QFPetActorTransition::InitOtherAction() {
    m_actionTime = Random::Real(20, 60);
}

void QFPetActorTransition::UpdateCharacterAction() {
    if (!m_actor) return;
    if (m_actor->GetActorState() == Motion::IDLE) return SetWalkAction();
    // This may turn WALK into ACTION, so the state is read again below and a pet that has just
    // begun to cheer takes no step.
    if (m_actor->GetActorState() == Motion::WALK) SetOtherAction();
    if (m_actor->GetActorState() == Motion::WALK || m_actor->GetActorState() == Motion::FORCED_WALK) Walk();
}

void QFPetActorTransition::CancelAction() {
    if (!m_actor || Game::GameState != Game::PLAY_STATE) return;
    m_existDestination = false;
    // With both waits at 0 an idle pet would set off at its next update. SelectUp and SelectDown
    // prevent that by setting OTHER right after, and the end of that state draws new waits.
    m_walkTime = m_actionTime = 0;
    m_actor->SetActorState(Motion::IDLE);
}

void QFPetActorTransition::SetPosition(float x, float y) {
    if (!m_actor) return;
    // The facing comes from the way between the old place and the new one, so it is worked out
    // before the pet is moved.
    AimAt({x, y});
    m_actor->StandAt({x, y});
}

void QFPetActorTransition::SetAsideWalkAction() {
    if (!m_actor) return;
    InitActionWalk();
    SetCommonWalk(RandomWalkLocalPos(kAside));
    // FORCED_WALK runs down no cheer wait and ends wherever it arrives, even beside another actor.
    m_actor->SetActorState(Motion::FORCED_WALK);
}

// --- On the way

void QFPetActorTransition::SetWalkAction() {
    if ((m_walkTime -= Time::DeltaTime()) > 0) return;
    SetCommonWalk(RandomWalkLocalPos(kStroll));
    m_actor->SetActorState(Motion::WALK);
    InitActionWalk();
}

void QFPetActorTransition::SetOtherAction() {
    // This wait runs down only during WALK, so standing still never brings a cheer nearer.
    if ((m_actionTime -= Time::DeltaTime()) > 0) return;
    m_existDestination = false;
    m_actor->SetActorState(Motion::ACTION);
    InitOtherAction();
}

// A stroll does not end where somebody stands, nor behind a button.
void QFPetActorTransition::Walk() {
    // The walk goes on while the step succeeds and the goal is still at least kArrivalDistance
    // away. A step that would leave the ground counts as arriving.
    if (Translate() && (m_purposePosition - GetPosition()).Length() >= CharTransition::kArrivalDistance) return;
    if (m_actor->GetActorState() == Motion::WALK &&
        (!QFActor::IsCrashWithOtherActorByCharTransition(&Object()).empty() ||
         m_actor->IsBehindButtonAt(GetPosition())))
        return SetCommonWalk(RandomWalkLocalPos(kStroll));
    m_existDestination = false;
    m_actor->SetActorState(Motion::IDLE);
    InitActionWalk();
}

void QFPetActorTransition::AimAt(Vector2 destination) {
    const Vector2 way = destination - GetPosition();
    m_purposePosition = destination;
    // The direction has length 1, so speed does not depend on distance: a way of (30, 40) gives
    // (0.6, 0.8), or 12 and 16 units a second. A way straight up or down faces right.
    m_direction = Vector3{way.x, way.y, 0}.Normalized().XY();
    m_direction.x >= 0 ? m_actor->TurnRight() : m_actor->TurnLeft();
}

void QFPetActorTransition::SetCommonWalk(Vector2 destination) {
    m_existDestination = true;
    AimAt(destination);
}

bool QFPetActorTransition::Translate() {
    const Vector2 next = GetPosition() + m_direction * m_speed * Time::DeltaTime();
    if (!CharTransition::IsWalkByGround(next)) return false;
    m_actor->StandAt(next);
    return true;
}

// --- Where to

Vector2 QFPetActorTransition::RandomWalkLocalPos(const Steps& steps) const {
    Vector2 destination;
    for (int attempt = 0; attempt < m_maxWalkRandomCnt; ++attempt) {
        const auto dx = static_cast<float>(Random::Int(steps.minX, steps.maxX));
        const auto dy = static_cast<float>(Random::Int(steps.minY, steps.maxY));
        const auto direction = GetDirectionCheck({dx, dy});
        if (!direction) continue;
        const Vector2 target = GetPosition() + Vector2{dx * direction->x, dy * direction->y};
        if (!CharTransition::IsWalkByGround(target)) continue;
        destination = target;
        if (!m_actor->IsBehindButtonAt(target)) break;
    }
    return destination;
}

// One of the least crowded directions. Off the ground nobody is counted, so such a one may be drawn and costs a try.
std::optional<Vector2> QFPetActorTransition::GetDirectionCheck(Vector2 step) const {
    // Directions with more than 6 actors near their end are refused, and if all are, there is no
    // result. Crowds of 3, 1, 1 and 2 leave the second and third to draw from.
    int leastCrowd = 6;
    FixedList<Vector2, std::size(CharTransition::kDirections)> best;
    for (const Vector2 direction : CharTransition::kDirections) {
        const Vector2 point = GetPosition() + Vector2{direction.x * step.x, direction.y * step.y};
        const int crowd = CharTransition::IsWalkByGround(point) ? CrowdAround(point) : 0;
        if (crowd < leastCrowd) best.clear();
        leastCrowd = std::min(leastCrowd, crowd);
        if (crowd == leastCrowd) best.push_back(direction);
    }
    if (best.empty()) return std::nullopt;
    return best[Random::Int(0, static_cast<int>(best.size()))];
}

// Whoever walks counts where the walk ends.
int QFPetActorTransition::CrowdAround(Vector2 point) const {
    int crowd = 0;
    for (const char* layer : {"PetLayer", "UnitsLayer"}) {
        for (QFActor* other : QFActor::ActorsOfLayer(layer)) {
            // The pet itself is recognised by its object's name and left out.
            if (other->Object().name == Object().name) continue;
            crowd += CharTransition::IsNear(other->Destination().value_or(other->Object().localPosition.XY()), point);
        }
    }
    return crowd;
}

}  // namespace gh
