/*
 * Shows a slot's buffs as a grid of icons borrowed from a pool, and settles the grid after each
 * change. An icon's cell follows from its buff's index in the dish, so a removal makes later icons
 * slide up. StartUpdateBuffs starts a routine that steps through a state machine: wait for running
 * clips, slide icons into place, apply queued buffs, cut the list if it is too long, and
 * reposition again until nothing is left to do. State NONE is what the rest of the battle sees as
 * idle.
 */
#include "battle/buffs/BuffIcons.h"

#include <string>

#include "app/Game.h"
#include "battle/buffs/BuffDish.h"
#include "battle/buffs/BuffInstance.h"
#include "battle/buffs/BuffSys.h"
#include "battle/buffs/BuffTraits.h"
#include "battle/presentation/BSUIInfo.h"
#include "battle/squads/BattleSquadSlot.h"
#include "core/UtilEffect.h"
#include "engine/animation/Animation.h"
#include "engine/base/Log.h"
#include "engine/controls/SpriteText.h"
#include "ui/GameUI.h"
#include "ui/widgets/ZORIconCreater.h"

namespace gh {
namespace {

constexpr std::string_view ANI_BUFF_ICON_ON = "BuffIcon_on", ANI_BUFF_ICON_OFF = "BuffIcon_off";
constexpr float BUFF_ICON_WIDTH = 35.26f;  // Also its height, and the step from one to the next.
constexpr size_t BUFF_ICON_ROW_COUNT = 5;  // In each row.
constexpr float kSlideSpeed = 3526;

// Index 7 gives column 2 and row 1, that is x = 70.52 and y = 35.26.
Vector3 CellOf(size_t index) {
    const size_t column = index % BUFF_ICON_ROW_COUNT, row = index / BUFF_ICON_ROW_COUNT;
    return {static_cast<float>(column) * BUFF_ICON_WIDTH, static_cast<float>(row) * BUFF_ICON_WIDTH, 0};
}

bool IsAnyIconPlaying(const GameObject* center, std::string_view clip) {
    // The null test sits in the loop condition, so a slot without a bar has no icon playing.
    for (int i = 0; center && i < center->ChildCount(); ++i) {
        const auto* animation = center->Child(i).GetComponent<Animation>();
        if (animation && animation->IsPlaying(clip)) return true;
    }
    return false;
}

SpriteText* BlankLabel(const GameObject& icon, std::string_view name) {
    auto* label = icon.Find<SpriteText>(name);
    if (label) label->SetText("");
    return label;
}

// Without a pool the clip is still stopped, but the icon stays under its present parent.
void StowIcon(GameObject& icon, GameObject* pool) {
    Util::StopBuffIcon(icon);
    if (!pool) return;
    icon.SetParent(pool);
    icon.localPosition = {};
}

void ForgetIcon(BuffInstance& buff) {
    buff.icon = nullptr;
    buff.turnText = buff.stackText = nullptr;
}

// Answers how far the icon still has to slide.
float GoMoveBuffIcons(const BuffInstance& buff) {
    Vector3& place = buff.icon->localPosition;
    // The step is scaled by the average frame time: at 3526 units a second, one cell of 35.26
    // takes about 0.01 seconds. MoveTowards does not overshoot, which lets the caller test the
    // remaining distance against exactly 0.
    place = MoveTowards(place, buff.destinationPosition, Game::avgFrameTime * kSlideSpeed);
    return Distance(place, buff.destinationPosition);
}

// A buff of more than 9999 turns counts as endless.
std::string TurnsText(int32_t turns) {
    // 7 turns show as 7, 250 as 99, and 10000 as nothing.
    return turns > 9999 ? "" : std::to_string(std::min(turns, 99));
}

}  // namespace

BuffIcons::BuffIcons(BuffDish& dish) : dish_(dish) {
    buffMoveList.reserve(BuffDish::BUFF_ICON_LIMITED);
}

// Labels that are missing are skipped, so buffs without an icon can be updated too. minimumStack
// only raises the number shown: 0 stacks with a minimum of 1 read as 1, while the count itself
// stays 0.
void BuffInstance::UpdateDuration(int32_t minimumStack) {
    if (icon && turnText) turnText->SetText(TurnsText(duration.DURATION));
    if (!stackText) return;
    stackText->SetText(buffStack.IsStackBuff() ? std::to_string(std::max(buffStack.StackCount(), minimumStack)) : "");
}

// --- The icons

void BuffIcons::SetBuffIconObjectPath() {
    const BSUIInfo* bar = dish_.slot.BSUI_INFO();
    buffIconCenter = bar ? bar->BUFF_ICON_CENTER() : nullptr;
    buffIconPool = bar ? bar->BUFF_ICON_POOL() : nullptr;
    // No bar at all is accepted and leaves both places null, which the other methods allow for. A
    // bar with only one of them is an error.
    if (bar && !(buffIconCenter && buffIconPool))
        throw NullReferenceError("The status bar has no place for buff icons");
}

void BuffIcons::ReturnAll() {
    // The children are walked, not the buffs, because an icon that is still playing its off clip
    // has already been forgotten by its buff. Each pass moves the last child to the pool, which is
    // what brings the count down to 0.
    while (buffIconPool && buffIconCenter && buffIconCenter->ChildCount() > 0) {
        StowIcon(buffIconCenter->Child(buffIconCenter->ChildCount() - 1), buffIconPool);
    }
    for (const auto& buff : dish_.buffs) ForgetIcon(*buff);
    buffMoveList.clear();
    buffIconCenter = buffIconPool = nullptr;
}

void BuffIcons::ResetCenter() {
    if (buffIconCenter) buffIconCenter->localPosition = {};
}

void BuffIcons::PlayIconOn(BuffInstance& buff) {
    GameObject* icon = buffIconPool ? buffIconPool->FindOptional("icon") : nullptr;
    // When the pool has no icon left, the buff simply goes without one and still works.
    if (!icon) return;
    buff.icon = icon;
    buff.turnText = BlankLabel(*icon, "turn");
    buff.stackText = BlankLabel(*icon, "stack");
    ZORIconCreater::SetZORIcon(ZORIconCreater::BUFF_ICON, icon, BuffSys::GetPatternRSC(buff.Row())->pattern_effect_id,
                               BUFF_ICON_WIDTH, BUFF_ICON_WIDTH);
    icon->SetParent(buffIconCenter);
    // The buff must already be in the dish's list: its cell is that of the last index, and an
    // empty list would make the subtraction wrap around.
    icon->localPosition = CellOf(dish_.buffs.size() - 1);
    Util::PlayBuffIconOn(*icon, ANI_BUFF_ICON_ON);
    UpdateDurationSoon(buff);
}

// The end of its clip sends an icon back to the pool.
void BuffIcons::PlayIconOff(BuffInstance& buff, bool immediately) {
    // This comes before the early return so that the slide list also lets go of a buff that has no
    // icon.
    std::erase(buffMoveList, Share(buff));
    if (!buff.icon) return;
    if (immediately) {
        StowIcon(*buff.icon, buffIconPool);
    } else {
        Util::PlayBuffIconOff(*buff.icon, ANI_BUFF_ICON_OFF);
    }
    // The buff gives up its icon at once, even while the off clip is still running, so later label
    // updates can't reach it.
    ForgetIcon(buff);
}

void BuffIcons::UpdateDurationSoon(BuffInstance& buff) {
    constexpr float kLabelDelay = 0.0333f;
    GameUI::DelayedAction(
        [weak = std::weak_ptr(Share(buff))] {
            if (const auto held = weak.lock()) held->UpdateDuration(0);
        },
        kLabelDelay);
}

bool BuffIcons::IsOFFAnimatingBuffIcon() const {
    return IsAnyIconPlaying(buffIconCenter, ANI_BUFF_ICON_OFF);
}

bool BuffIcons::IsONAnimatingBuffIcon() const {
    return IsAnyIconPlaying(buffIconCenter, ANI_BUFF_ICON_ON);
}

// --- The routine

// A list that has grown too long is still cut, whatever else has changed meanwhile.
void BuffIcons::StartUpdateBuffs() {
    buffMoveList.clear();
    if (buffListState != BUFF_ICONS_STATE::REMOVE_LIMITED) buffListState = BUFF_ICONS_STATE::OFF_ANI_WAIT;
    // The running routine is stopped before a new one starts, since two of them would step the
    // same state.
    run_.Stop();
    run_ = Game::Instance()->StartRoutine(UpdateBuffs());
}

void BuffIcons::StopUpdateBuffs() {
    buffMoveList.clear();
    buffListState = BUFF_ICONS_STATE::NONE;
    run_.Stop();
}

// The battle waits for this routine, so an error must not leave it unfinished.
Routine BuffIcons::UpdateBuffs() {
    while (!IsIdle()) {
        // After a failed step the routine carries on from REPOSITION, which can lead on to FINISH,
        // instead of repeating the state that failed.
        if (!Guarded("BuffIcons", [this] { Step(); })) buffListState = BUFF_ICONS_STATE::REPOSITION;
        if (!IsIdle()) co_await Seconds(0.01f);
    }
}

void BuffIcons::Step() {
    using enum BUFF_ICONS_STATE;
    switch (buffListState) {
        case OFF_ANI_WAIT: buffListState = REPOSITION; break;
        case REPOSITION:
            // While an on or off clip is playing the state stays as it is, and the test is
            // repeated at the next step.
            if (!IsOFFAnimatingBuffIcon() && !IsONAnimatingBuffIcon()) RepositionBuffIcons();
            break;
        case MOVE_LEFT:
            if (!CheckMoveBuffIcons()) buffListState = REPOSITION;
            break;
        case ADD:
            dish_.ApplyBuffs();
            // If applying the buffs has stopped the routine, the state is NONE; overwriting it
            // would set the loop going again.
            if (!IsIdle())
                buffListState = dish_.buffs.size() > BuffDish::BUFF_ICON_LIMITED ? REMOVE_LIMITED : REPOSITION;
            break;
        case REMOVE_LIMITED:
            if (!IsONAnimatingBuffIcon()) RemoveOldest();
            break;
        case FINISH:
        case NONE: buffListState = NONE; break;
    }
}

void BuffIcons::RepositionBuffIcons() {
    for (size_t index = 0; index < dish_.buffs.size(); ++index) {
        const auto& buff = dish_.buffs[index];
        // Only x and y are compared, so a different depth does not cause a slide. A buff without
        // an icon still takes up its index and leaves its cell empty.
        if (!buff->icon || buff->icon->localPosition.XY() == CellOf(index).XY()) continue;
        buff->destinationPosition = CellOf(index);
        buffMoveList.push_back(buff);
    }
    using enum BUFF_ICONS_STATE;
    // Sliding comes first and leads back to REPOSITION, so queued buffs are applied only once all
    // icons are in their cells.
    buffListState = !buffMoveList.empty() ? MOVE_LEFT : dish_.HasRequests() ? ADD : FINISH;
}

// Answers whether any icon is still on its way.
bool BuffIcons::CheckMoveBuffIcons() {
    std::erase_if(buffMoveList, [](const auto& buff) { return !buff->icon || GoMoveBuffIcons(*buff) == 0; });
    return !buffMoveList.empty();
}

// A boss's protected buff, when it is the oldest, stops the cut.
void BuffIcons::RemoveOldest() {
    // The loop counts down a number of its own. If the front buff may not be removed, the list
    // does not shrink, and a test of its size would never end.
    for (size_t count = dish_.buffs.size(); count > BuffDish::BUFF_ICON_LIMITED; --count) {
        dish_.RemoveBuff(*dish_.buffs.front());
    }
    buffListState = BUFF_ICONS_STATE::REPOSITION;
}

}  // namespace gh
