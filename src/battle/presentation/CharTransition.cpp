/*
 * Gives a hero in the village its idle life with two random timers and one routine. A timer picks
 * a stroll or an action, sets the animation and, for a stroll, the destination, and starts
 * UpdateCharacterAction. That routine moves the model a step per frame or waits for the action to
 * end, and then arms timers for the next turn. It decides what to do from _existDestination and
 * the animation state, so both must be right before it starts. The strolls of all heroes share one
 * limit through walkingCharCnt.
 */
#include "battle/presentation/CharTransition.h"

#include <algorithm>
#include <cmath>

#include "app/Game.h"
#include "battle/presentation/UnitActor.h"
#include "battle/presentation/UnitEffect.h"
#include "core/FixedList.h"
#include "core/UtilScene.h"
#include "engine/base/Random.h"
#include "engine/scene/FieldList.h"
#include "engine/scene/MethodList.h"

namespace gh {
namespace {

const TemplateComponent<CharTransition> registered("CharTransition");

// Methods() registers the callbacks under these same names, so Invoke, CancelInvoke and the
// registration must keep using one constant for each timer.
constexpr std::string_view kWalkTimer = "SetCharWalkAction", kActionTimer = "SetCharOtherAction";

bool IsIdleOrWalk(CHAR_ANI_STATE state) {
    return state == CHAR_ANI_STATE::CHAR_ANI_IDLE || state == CHAR_ANI_STATE::CHAR_ANI_WALK;
}

// The ray starts at z -500 and runs straight along +z, so it tests what lies at this x and y, at
// whatever depth beyond the start.
bool IsTagAt(Vector2 point, std::string_view tag) {
    return Util::SearchRaycastObjectByTag({{point.x, point.y, -500}, {0, 0, 1}}, tag) != nullptr;
}

}  // namespace

UnitActor& CharTransition::unitActor() const {
    return *Ref(UnitActor::GetUnitActor_AsCharTransition(Object()));
}

ZORCharAnimation& CharTransition::charAni() const {
    return *Ref(unitActor().GetCA());
}

// May be null, unlike the actor and its animation, so Turn tests it before use.
UnitEffect* CharTransition::unitEffect() const {
    return GetComponent<UnitEffect>();
}

GameObject& CharTransition::charTrans() const {
    return unitActor().Object();
}

void CharTransition::Fields(FieldList& field) {
    field("speed", _speed);
    field("walkMinTime", _walkAniRanMinTime);
    field("walkMaxTime", _walkAniRanMaxTime);
    field("actionMinTime", _actionRanMinTime);
    field("actionMaxTime", _actionRanMaxTime);
}

void CharTransition::Methods(MethodList& method) {
    method(kWalkTimer, &CharTransition::SetCharWalkAction);
    method(kActionTimer, &CharTransition::SetCharOtherAction);
}

// --- Its timers

void CharTransition::Init() {
    // The flags are reset in any game state, but the timers start only in the play state.
    _existDestination = _isForcedWalk = false;
    if (Game::GameState != Game::PLAY_STATE) return;
    InitDirection();
    InitSetCharacterActionWalk();
    InitSetCharacterOtherAction();
}

void CharTransition::InitDirection() {
    Random::Real(-1, 1) < 0 ? TurnRight() : TurnLeft();
}

void CharTransition::InitSetCharacterActionWalk() {
    CancelInvoke(kWalkTimer);
    Invoke(kWalkTimer, Random::Real(_walkAniRanMinTime, _walkAniRanMaxTime));
}

void CharTransition::InitSetCharacterOtherAction() {
    CancelInvoke(kActionTimer);
    Invoke(kActionTimer, Random::Real(_actionRanMinTime, _actionRanMaxTime));
}

void CharTransition::AllClearAction() {
    charAni().SetAniState(CHAR_ANI_STATE::CHAR_ANI_IDLE);
    _isLastAttackAction = _existDestination = _isForcedWalk = false;
    Suspend();
}

void CharTransition::CancelHeroMove() {
    // Must come before AllClearAction, which clears the flag that this test reads.
    if (_existDestination) walkingCharCnt = std::max(walkingCharCnt - 1, 0);
    AllClearAction();
    InitSetCharacterActionWalk();
    InitSetCharacterOtherAction();
}

// Stops timers and routines but leaves the flags and _currentOtherAction alone, because Resume
// reads them to pick up where the hero was.
void CharTransition::Suspend() {
    CancelInvoke();
    StopAllRoutines();
}

void CharTransition::Resume() {
    if (Game::GameState != Game::PLAY_STATE) return;
    StopAllRoutines();
    // A pending action wins over a pending walk. With neither, the hero idles and both timers are
    // drawn afresh.
    const bool isActing = !IsIdleOrWalk(_currentOtherAction);
    if (isActing || _existDestination) {
        charAni().SetAniState_Immediately(isActing ? _currentOtherAction : CHAR_ANI_STATE::CHAR_ANI_WALK);
        StartRoutine(UpdateCharacterAction());
    } else {
        charAni().SetAniState_Immediately(CHAR_ANI_STATE::CHAR_ANI_IDLE);
        InitSetCharacterActionWalk();
        InitSetCharacterOtherAction();
    }
}

// --- Its place

Vector2 CharTransition::GetPosition() const {
    return charTrans().localPosition.XY();
}

void CharTransition::SetPosition(float x, float y) {
    // Aims before it moves, since the direction is measured from the old place: a jump from x 100
    // to x 40 faces the hero left. After StandAt the way would be zero.
    AimAt({x, y});
    FaceDirection();
    unitActor().StandAt({x, y});
}

bool CharTransition::Translate() {
    GameObject& model = charTrans();
    const Vector3 before = model.localPosition;
    // With the default speed and a unit direction a step is 20 * 0.02 = 0.4 units long, however
    // long the frame took.
    const Vector2 step = _direction * _speed * _actionUpdateTime;
    unitActor().StandAt((before + model.localRotation * Vector3{step.x, step.y, 0}).XY());
    // The ground is tested at the place where the actor now stands, so the step is taken first and
    // the whole old position, z included, is put back on failure.
    if (IsWalkByGround(GetPosition())) return true;
    model.localPosition = before;
    return false;
}

void CharTransition::Turn(ActorFacing facing) {
    charAni().Face(facing);
    if (UnitEffect* auras = unitEffect()) auras->SetDirection(facing);
}

void CharTransition::FaceDirection() {
    // A purely vertical way, with x 0, counts as facing right.
    _direction.x >= 0 ? TurnRight() : TurnLeft();
}

bool CharTransition::IsWalkByGround(Vector2 point) {
    return IsTagAt(point, "tag_Ground");
}

bool CharTransition::IsWalkByUnit(Vector2 point) {
    return !IsTagAt(point, "tag_WorkingActor");
}

// --- Setting out

void CharTransition::AimAt(Vector2 destination) {
    _purposePosition = destination;
    const Vector2 way = destination - GetPosition();
    _direction = Vector3{way.x, way.y, 0}.Normalized().XY();
}

void CharTransition::SetCharWalkAction() {
    CancelInvoke(kWalkTimer);
    // With the limit at 2, counts of 0, 1 and 2 pass and 3 is refused, so a third stroll may start
    // but not a fourth.
    const bool mayWalk = walkingCharCnt <= maxWalkingCharCnt;
    if (mayWalk) {
        _existDestination = true;
        AimAt(RandomWalkLocalPos(_walkRandomXMin, _walkRandomXMax, _walkRandomYMin, _walkRandomYMax));
    }
    if (!mayWalk || !IsIdleOrWalk(charAni().AniState())) {
        charAni().SetAniState_Immediately(CHAR_ANI_STATE::CHAR_ANI_IDLE);
        return CancelHeroMove();
    }
    _isForcedWalk = _isLastAttackAction = false;
    ++walkingCharCnt;  // Before the walk, which may end in its first step.
    CommonWalkAction();
}

// Uses shorter ranges than a stroll, 70 to 140 across and 50 to 100 up or down by default, and
// does not attack on arrival.
void CharTransition::SetCharWalkAsideAction() {
    BeginForcedWalk(false);
    AimAt(RandomWalkLocalPos(_walkAsideRandomXMin, _walkAsideRandomXMax, _walkAsideRandomYMin, _walkAsideRandomYMax));
    CommonWalkAction();
}

void CharTransition::SetForcedCharWalkAction(Vector3 position, float time) {
    BeginForcedWalk(true);
    _purposePosition = position.XY();
    // Translate multiplies by _speed again, so each step covers _actionUpdateTime / time of the
    // way. For a time of 2 that is 0.02 / 2 = 0.01, or 100 steps for the whole way.
    _direction = (_purposePosition - GetPosition()) / _speed / time;
    CommonWalkAction();
}

void CharTransition::BeginForcedWalk(bool attacksAtTheEnd) {
    Suspend();
    // Suspend has cancelled both timers, and only the action's is armed again here. The walk timer
    // waits until the forced walk has arrived.
    InitSetCharacterOtherAction();
    _isForcedWalk = true;
    _isLastAttackAction = attacksAtTheEnd;
}

void CharTransition::CommonWalkAction() {
    _existDestination = true;
    charAni().SetAniState(CHAR_ANI_STATE::CHAR_ANI_WALK);
    FaceDirection();
    // Any earlier routine has to stop first, or two of them would move the model in the same
    // frame.
    StopAllRoutines();
    StartRoutine(UpdateCharacterAction());
}

void CharTransition::SetCharOtherAction() {
    if (_isForcedWalk) InitSetCharacterOtherAction();
    StopAllRoutines();
    const auto action = static_cast<RANDOM_CHARACTER_ANI>(Random::Int(0, static_cast<int>(RANDOM_CHARACTER_ANI::MAX)));
    if (action == RANDOM_CHARACTER_ANI::ATTACK) {
        charAni().SetAniState_Immediately(CHAR_ANI_STATE::CHAR_ANI_B_ATTACK);
    } else {
        _currentOtherAction = CHAR_ANI_STATE::CHAR_ANI_CHEER;
        charAni().SetAniState_Immediately(_currentOtherAction);
    }
    StartRoutine(UpdateCharacterAction());
}

// --- Where to

Vector2 CharTransition::RandomWalkLocalPos(int minX, int maxX, int minY, int maxY) const {
    Vector2 destination;
    for (int attempt = 0; attempt < _maxWalkRandomCnt; ++attempt) {
        const auto dx = static_cast<float>(Random::Int(minX, maxX));
        const auto dy = static_cast<float>(Random::Int(minY, maxY));
        // The drawn distances are sizes only, and the direction gives their signs: 100 and 60 with
        // {-1, 1} lead to a point 100 to the left and 60 up.
        const Vector2 direction = GetDirectionCheck(dx, dy);
        const Vector2 candidate = GetPosition() + Vector2{dx * direction.x, dy * direction.y};
        if (direction == Vector2{} || !IsWalkByGround(candidate)) continue;
        // Kept even if somebody stands there or a button covers it, so that the last candidate on
        // the ground serves when no attempt finds a free one.
        destination = candidate;
        if (IsWalkByUnit(candidate) && !unitActor().IsBehindButtonAt(candidate)) break;
    }
    return destination;
}

Vector2 CharTransition::GetDirectionCheck(float dx, float dy) const {
    // Also the most crowding that is accepted: a point with 5 still qualifies, one with 6 does
    // not.
    int leastCrowd = 5;
    FixedList<Vector2, std::size(kDirections)> best;
    for (const Vector2 direction : kDirections) {
        const Vector2 point = GetPosition() + Vector2{direction.x * dx, direction.y * dy};
        if (!IsWalkByGround(point)) continue;
        const int crowd = CrowdAround(point);
        // A less crowded point discards the earlier ones, and an equal one joins them. Crowds of
        // 3, 1, 1, 2 leave the second and third directions, and one of the two is drawn.
        if (crowd < leastCrowd) best.clear();
        leastCrowd = std::min(leastCrowd, crowd);
        if (crowd == leastCrowd) best.push_back(direction);
    }
    return best.empty() ? Vector2{} : best[Random::Int(0, static_cast<int>(best.size()))];
}

bool CharTransition::IsNear(Vector2 a, Vector2 b) {
    // A box rather than a circle: 99 apart on both axes is near, 100 on either is not.
    return std::abs(a.x - b.x) < 100 && std::abs(a.y - b.y) < 100;
}

// A hero counts where it is and where it goes, a pet at one of the two.
int CharTransition::CrowdAround(Vector2 point) const {
    const auto isNear = [point](std::optional<Vector2> other) { return other && IsNear(*other, point); };
    int crowd = 0;
    for (QFActor* hero : QFActor::ActorsOfLayer("UnitsLayer")) {
        // The hero leaves itself out by name. Another that stands near the point and also heads
        // there adds 2.
        if (hero->Object().name != charTrans().name)
            crowd += isNear(hero->Destination()) + isNear(hero->Object().localPosition.XY());
    }
    for (QFActor* pet : QFActor::ActorsOfLayer("PetLayer"))
        crowd += isNear(pet->Destination().value_or(pet->Object().localPosition.XY()));
    return crowd;
}

// --- On the way

void CharTransition::EndStroll() const {
    if (!_isForcedWalk) walkingCharCnt = std::max(walkingCharCnt - 1, 0);
}

bool CharTransition::MustGoOn() const {
    // Asked at the end of a walk or an action, so that a hero does not come to rest in such a
    // place.
    return !QFActor::IsCrashWithOtherActorByCharTransition(&charTrans()).empty() ||
           unitActor().IsBehindButtonAt(GetPosition());
}

// One routine from the first step to the last wait, so that stopping it stops everything.
Routine CharTransition::UpdateCharacterAction() {
    using enum CHAR_ANI_STATE;
    ZORCharAnimation& driver = charAni();

    while (_existDestination && driver.AniState() == CHAR_ANI_WALK) {
        // Leaving the ground ends the walk just as arrival does, and coming within 16 units of the
        // destination counts as arrival.
        if (Translate() && (_purposePosition - GetPosition()).Length() >= kArrivalDistance) {
            co_await NextFrame();
            continue;
        }
        _existDestination = false;
        driver.SetAniState_Immediately(CHAR_ANI_IDLE);
        if (MustGoOn()) {
            // The next walk may end at once too, so it waits for the next frame.
            EndStroll();
            InitSetCharacterOtherAction();
            co_await NextFrame();
            SetCharWalkAction();
            co_return;
        }
        if (_isLastAttackAction) {
            driver.SetAniState_Immediately(CHAR_ANI_B_ATTACK);
            co_await Seconds(1);
            driver.SetAniState_Immediately(CHAR_ANI_IDLE);
            _isLastAttackAction = false;
        }
        // Reads _isForcedWalk, so it must run before the flag is cleared, or a forced walk would
        // lower the count of strolls.
        EndStroll();
        _isForcedWalk = false;
        InitSetCharacterActionWalk();
        co_return;
    }

    // Reached without a walk to make. Idle or walking means that no action is playing, so there is
    // nothing to wait for.
    if (IsIdleOrWalk(driver.AniState())) co_return;
    co_await Seconds(driver.GetCurrentAniTime(_currentOtherAction));
    driver.SetAniState_Immediately(CHAR_ANI_IDLE);
    co_await Seconds(1);
    driver.SetAniState_Immediately(CHAR_ANI_IDLE);
    // Marks the action as over, so that a later Resume does not play it again.
    _currentOtherAction = CHAR_ANI_IDLE;
    CancelHeroMove();
    if (MustGoOn()) SetCharWalkAction();
}

}  // namespace gh
