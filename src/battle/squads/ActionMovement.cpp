/*
 * Finds the point an attacker moves to for its skill, carries its model and its effects there and
 * back a step per call, and shifts the skill's picture. SetMeleeForwardPos comes first, because
 * running, jumping and the test for arrival all use the point it stores; SetVauleForJump then
 * turns the remaining distance into a step for UpdateJump. The way back needs no stored point, as
 * it brings local positions to zero. Requests to shift the picture gather in shifts_ until
 * UpdateUnitASE serves them.
 */
#include "battle/squads/ActionMovement.h"

#include "app/Game.h"
#include "battle/presentation/BattleBundle.h"
#include "battle/presentation/UnitActor.h"
#include "battle/presentation/UnitEffect.h"
#include "battle/presentation/ZORCharAnimation.h"
#include "battle/squads/BattleLog.h"
#include "battle/squads/BattleSquad.h"
#include "battle/squads/Required.h"
#include "data/schema/SkillRows.h"
#include "engine/animation/Animation.h"
#include "engine/animation/SkeletonAnimation.h"
#include "ui/widgets/AniEvent.h"

namespace gh {
namespace {

constexpr int kPlacesInLine = BattleSquad::BATTLE_SQUAD_COLUMN;
constexpr float kNearEnough = 5;
// Units per second, multiplied by the average frame time: at 0.02 seconds a call runs 50 units
// forward or 100 back.
constexpr float kRunSpeed = 2500, kReturnSpeed = 5000;

GameObject& ActingModel(const BattleLog& log) {
    return Required(log.Attacker().UA(), "The acting model").Object();
}

// The whole division drops the place within the line: with three places, cells 3, 4 and 5 all give
// 3 + 1 = 4.
int MiddleOfLine(int cell) {
    return cell / kPlacesInLine * kPlacesInLine + 1;
}

// The place on the grid that an action is aimed at.
struct Aim {
    BattleSquad& squad;
    int cell;
    bool isPlace;  // Whoever stands there.

    // A named place goes before any target, and the main target before the first one. With neither
    // there is nothing to aim at, so GoalOf asks for existing targets before it comes here.
    static Aim Of(const BattleTargetSet& targets) {
        if (!targets.posList.empty()) return {*targets.posList[0].squad, targets.posList[0].squad_position, true};
        const BattleTargetSquad* main = targets.mainFirstTarget();
        const BattleTargetSquad& target = Required(main ? main : targets.FirstTarget(), "The target of a move");
        const int cell = target.GetSquadSlotIndex();
        return {*target.GetBSS()->GetBattleSquad(), cell, false};
    }
    bool IsAtHeroes() const { return squad.type == SquadSide::HERO; }
};

// Between the squads lie two rows of three spots: 0 to 2 on the heroes' side, 3 to 5 on the enemies'.
Vector3 ZeroZone(const BattleLog& log, int spot) {
    return log.Bundle().GetZeroCampVec()[static_cast<size_t>(spot)];
}

// Halfway in z between the two rows that the targets stand in, with x and y of the row found
// first. Targets in cells 2 and 5 share row 2, so its neighbour 1 joins in; rows at z 40 and 100
// give 70. No row, or all three, gives the zero vector.
Vector3 BetweenTheRows(const BattleLog& log, int firstSpot) {
    constexpr int betweenRowRule[] = {1, 0, 1};  // The neighbour of each row.
    FixedList<int, kPlacesInLine> rows;
    for (const BattleSquadSlot* target : log.targetSet.TargetSlots()) {
        rows.push_unique(target->GetSlotCampBoardIndex() % kPlacesInLine);
    }
    if (rows.size() == 1) rows.push_back(betweenRowRule[rows[0]]);
    if (rows.size() != 2) return {};
    const Vector3 first = ZeroZone(log, firstSpot + rows[0]);
    return {first.x, first.y, (first.z + ZeroZone(log, firstSpot + rows[1]).z) / 2};
}

std::optional<Vector3> ZeroZoneGoal(const BattleLog& log, const Aim& aim) {
    using enum SkillEffect::MOVE_TYPE;
    // "Ours" is the side away from the squad aimed at. For cell 7 of the enemies, the same row is
    // spot 0 + 1 on our side and 3 + 1 on theirs.
    const int ours = aim.IsAtHeroes() ? kPlacesInLine : 0, theirs = kPlacesInLine - ours;
    switch (log.SkillEF().MOVE()) {
        case MOVE_ZEROZONE_OUR_ROW_SAME: return ZeroZone(log, ours + aim.cell % kPlacesInLine);
        case MOVE_ZEROZONE_OUR_COL_CENTER: return ZeroZone(log, ours + 1);
        case MOVE_ZEROZONE_OPPONENT_ROW_SAME: return ZeroZone(log, theirs + aim.cell % kPlacesInLine);
        case MOVE_ZEROZONE_OPPONENT_COL_CENTER: return ZeroZone(log, theirs + 1);
        case MOVE_ZEROZONE_OUR_BETWEEN_THE_ROWS: return BetweenTheRows(log, 0);
        case MOVE_ZEROZONE_OPPONENT_BETWEEN_THE_ROWS: return BetweenTheRows(log, kPlacesInLine);
        default: return std::nullopt;
    }
}

std::optional<Vector3> GoalOf(const BattleLog& log) {
    using enum SkillEffect::MOVE_TYPE;
    const BattleSquadSlot& attacker = log.Attacker();
    // The present position as goal means that the attacker has arrived already and doesn't run.
    if (!log.IsExistTargetSquad()) return ActingModel(log).Position();  // Its own step has spared them all.
    const Aim aim = Aim::Of(log.targetSet);
    const SkillEffect::MOVE_TYPE move = log.SkillEF().MOVE();
    const Vector3 gap{log.IsActiveSkill() ? 110.f : 80.f, 0, 0};
    if (aim.isPlace && (move == MOVE || move == MOVE_OPPONENT_COL_CENTER)) {
        // For a place the side of the gap follows from the squad aimed at, not from where the
        // attacker looks.
        return aim.squad.CampPosition(aim.cell) + (aim.IsAtHeroes() ? gap : -gap);
    }

    const bool looksRight = attacker.GetBattleAlign() == BattleSquadSlot::BattleAlign::RIGHT;
    // The attacker stops short of its target: looking right with an active skill, it halts at x
    // 190 before a target at 300.
    const Vector3 inFront = looksRight ? -gap : gap;
    switch (move) {
        case MOVE: {
            const BattleSquadSlot& target = *aim.squad.squad[static_cast<size_t>(aim.cell)];
            // The model's own position counts where there is one, since a unit may have been moved
            // off its cell.
            const Vector3 place = target.UA() ? target.UA()->Object().Position() : aim.squad.CampPosition(aim.cell);
            // A unit that aims at itself stays on the spot; the gap would push it aside.
            return &target == &attacker ? place : place + inFront;
        }
        case MOVE_OPPONENT_CENTER:
            return attacker.GetOpponentBattleSquad()->CampPosition(BattleSquad::kCenterIndex) + inFront;
        case MOVE_OPPONENT_COL_CENTER: return aim.squad.CampPosition(MiddleOfLine(aim.cell)) + inFront;
        case MOVE_CENTER: {
            const Vector3 center = attacker.GetBattleSquad()->CampPosition(BattleSquad::kCenterIndex);
            // A unit whose own cell is the center takes no offset, so it doesn't step aside from
            // its place.
            if (attacker.GetSlotCampBoardIndex() == BattleSquad::kCenterIndex) return center;
            return center + (looksRight ? Vector3{80, 10, -50} : Vector3{-80, 10, -110});
        }
        default: {
            const std::optional<Vector3> spot = ZeroZoneGoal(log, aim);
            // No goal for this kind of move; SetMeleeForwardPos then changes nothing.
            if (!spot) return std::nullopt;
            // The spots are relative to the battle's root object, while the models are moved by
            // their position in the scene.
            return *spot + Required(log.Bundle().BattleRootObject(), "The battle's scene").Position();
        }
    }
}

// Without a model, a place or a picture nothing happens, so the callers may pass a null camp.
void ShiftSkillPicture(const BattleLog& log, const GameObject* place, SquadSide side) {
    UnitActor* model = log.Attacker().UA();
    if (UnitEffect* picture = model && place ? model->GetUT() : nullptr) {
        picture->SetASEPosition(place->Position(), log.SkillEF().animation.value_or(""), side);
    }
}

// Takes the first target, not the main one, and lets the caller turn its cell into the cell where
// the picture goes.
void ShiftToFirstTarget(const BattleLog& log, int (*campOf)(int cell)) {
    const BattleTargetSquad* first = log.targetSet.FirstTarget();
    const BattleSquadSlot* target = first ? first->GetBSS() : nullptr;
    if (!target) return;
    const BattleSquad& squad = *target->GetBattleSquad();
    ShiftSkillPicture(log, squad.GetCamp(campOf(target->GetSlotCampBoardIndex())), squad.type);
}

void UnitASE_Row(const BattleLog& log) {
    ShiftToFirstTarget(log, [](int cell) { return kPlacesInLine + cell / kPlacesInLine; });
}

void UnitASE_Col(const BattleLog& log) {
    ShiftToFirstTarget(log, MiddleOfLine);
}

void UnitASE_Front(const BattleLog& log) {
    ShiftToFirstTarget(log, [](int cell) { return cell; });
}

void UnitASE_Center(const BattleLog& log, bool ownSide) {
    const BattleSquad* squad = ownSide ? log.Attacker().GetBattleSquad() : log.Attacker().GetOpponentBattleSquad();
    ShiftSkillPicture(log, squad->GetCampSlotCenter(), SquadSide::ENEMY);
}

void UnitASE_Hero(const BattleLog& log) {
    ShiftSkillPicture(log, log.Attacker().GetUnitCampBoard(), log.Attacker().squad_type);
}

}  // namespace

// --- The way there

void ActionMovement::SetMeleeForwardPos(const BattleLog& log) {
    // Without a goal the earlier forwardPosition stays in force and the model keeps its layer.
    const std::optional<Vector3> goal = GoalOf(log);
    if (!goal) return;
    forwardPosition = *goal;
    log.Attacker().actor.SetTopLayerUA();
}

bool ActionMovement::IsMovingToForwardMelee(const BattleLog& log) const {
    return Distance(ActingModel(log).Position(), forwardPosition) > kNearEnough;
}

void ActionMovement::AttackerForwardForMelee(const BattleLog& log) const {
    MoveForward(log, kRunSpeed * Game::avgFrameTime);
}

void ActionMovement::MoveForward(const BattleLog& log, float distance) const {
    // The effects hang on an object of their own and must travel along. Both head for the same
    // point, each from where it is; the effects may be missing, the model may not.
    for (GameObject* object : {&ActingModel(log), log.Attacker().EF()}) {
        if (object) object->SetPosition(MoveTowards(object->Position(), forwardPosition, distance));
    }
}

void ActionMovement::SetVauleForJump(const BattleLog& log) {
    constexpr std::array<float, 5> jumpArray = {0, 0.33f, 0.6f, 1.2f, 0.1f};  // Seconds, by the effect's jump.
    const float seconds = jumpArray.at(static_cast<size_t>(log.SkillEF().JUMP()));
    // Spreads the way over the length of the jump: 600 units in 0.6 seconds at 0.02 a frame make
    // 20 a frame, for 30 frames. The model must still stand at its start here. Jump 0 has no
    // length, and UpdateJump uses the step only for a jump above 0.
    moveDelta = Distance(ActingModel(log).Position(), forwardPosition) / seconds * Game::avgFrameTime;
    if (ZORCharAnimation* driver = log.Attacker().CA()) driver->Object().GetOrAddComponent<AniEvent>();
}

// The soul of an attacker that has fallen meanwhile stays on its board.
void ActionMovement::UpdateJump(const BattleLog& log) const {
    if (!bJumpStart || log.Attacker().STATUS() == BattleSquadSlot::STATUS_TYPE::DIED) return;
    const SkillEffect& effect = log.SkillEF();
    if (effect.MOVE() != SkillEffect::MOVE_TYPE::NO_MOVE && effect.JUMP() > 0) MoveForward(log, moveDelta);
}

// --- The way back

bool ActionMovement::IsMovingToBackwardMelee(const BattleLog& log) const {
    // Not a mere question: the call that finds the model at home also ends the move, puts the
    // effects back and starts the idle animation. The loop that waits for the return therefore has
    // to ask it until it answers false.
    if (ActingModel(log).localPosition.Length() > kNearEnough) return true;
    SendHome(log);

    constexpr auto kIdle = CHAR_ANI_STATE::CHAR_ANI_IDLE;
    UnitActor& model = *log.Attacker().UA();
    // A model may be driven by clips or by a skeleton, so each is tried and a missing one passed
    // over.
    if (Animation* clips = model.GetCA() ? model.GetCA()->GetAnimation() : nullptr) {
        clips->Play(ZORCharAnimation::GetAnimationName(kIdle));
    }
    if (SkeletonAnimation* skeleton = model.GetSA()) {
        skeleton->SetAnimation(0, ZORCharAnimation::GetAnimationName(kIdle), ZORCharAnimation::SpineWrapMode(kIdle));
    }
    return false;
}

void ActionMovement::AttackerBackwardForMelee(const BattleLog& log) const {
    for (GameObject* object : {&ActingModel(log), log.Attacker().EF()}) {
        // Local zero is the place of the parent, so the unit comes home to its board wherever that
        // is.
        if (object) object->localPosition = MoveTowards(object->localPosition, {}, kReturnSpeed * Game::avgFrameTime);
    }
}

void ActionMovement::SendHome(const BattleLog& log) const {
    BattleSquadSlot& attacker = log.Attacker();
    // An attacker that fell on the way is not made visible again, but its effects go back all the
    // same.
    if (attacker.IsExistLivingUnit()) attacker.actor.UA_visible(true);
    if (GameObject* effects = attacker.EF()) effects->localPosition = {};
}

// --- The skill's picture

void ActionMovement::ForgetTargetShifts() {
    // Drops only the requests that depend on a target; those for a center or the attacker's own
    // board stay.
    shifts_.row = shifts_.column = shifts_.front = false;
}

void ActionMovement::UpdateUnitASE(const BattleLog& log) {
    // Takes the requests and clears them in one step, so each is served once and not again at the
    // next call. Several can be served in one call, in the order below.
    const Shifts asked = std::exchange(shifts_, {});
    if (asked.row) UnitASE_Row(log);
    if (asked.column) UnitASE_Col(log);
    if (asked.front) UnitASE_Front(log);
    if (asked.ownCenter) UnitASE_Center(log, true);
    if (asked.ownBoard) UnitASE_Hero(log);
    if (asked.opposingCenter) UnitASE_Center(log, false);
}

void ActionMovement::UnitASE_Return(const BattleLog& log) const {
    UnitActor* model = log.Attacker().UA();
    if (UnitEffect* picture = model ? model->GetUT() : nullptr) picture->ResetASEPosition();
}

}  // namespace gh
