/*
 * Builds the acts that tutorial steps are put together from: pointing, explaining, holding,
 * waiting, jumping, and opening or closing screens. An act that takes `next` goes on by calling
 * it; one that returns a bool answers false once it has sent the lesson elsewhere. Targets and
 * conditions are callables, looked up when the act runs and not when the step is built, so they
 * may name things that do not exist yet. Callbacks that can outlast a lesson hold it weakly. The
 * openings at the end combine these acts into numbered steps.
 */
#include "features/tutorials/Acts.h"

#include <utility>

#include "app/Game.h"
#include "app/PopupStack.h"
#include "battle/loop/Battle.h"
#include "battle/setup/BattleInfo.h"
#include "data/schema/DungeonRows.h"
#include "engine/base/Time.h"
#include "engine/controls/Control.h"
#include "engine/scene/GameObject.h"
#include "engine/text/Format.h"
#include "features/stages/screens/WorldMapUIPopupState.h"
#include "features/stages/screens/buttons/UIDungeon.h"
#include "features/tutorials/GameUITutorial.h"
#include "features/tutorials/TutorialManager.h"
#include "features/tutorials/screens/ExplainPopupState.h"
#include "lobby/PlayState.h"
#include "lobby/VillageSideIconManager.h"
#include "net/NetworkErrorAlertPopupState.h"
#include "ui/GameUI.h"

namespace gh {

// --- What ends a step

namespace {

// A page may lie over the pointer, which then goes with it.
lessons::Act Guide(decltype(DungeonGuidePopupState::TargetClickGuide)& show, lessons::Target target,
                   lessons::Look look) {
    // The target is looked up only when the guide is shown; letting go closes the guide popup
    // without needing the target, which may be gone by then. `show` may be captured by reference
    // because it names a function, not a local object.
    return lessons::Hold([&show, target = std::move(target), look](bool isShown) {
        if (isShown)
            show(target(), look.x, look.y, look.indicator);
        else
            Game::PopSubGameState(Game::DUNGEON_GUIDE_POPUP, true);
    });
}

}  // namespace

lessons::Act lessons::Explain(EXPLAIN_STATE page, Target subject) {
    return [page, subject = std::move(subject)] {
        // Written before the page opens, and with null when there is no subject, so one set
        // earlier does not stay.
        Game::Popup<ExplainPopupState>().subject = subject ? subject() : nullptr;
        GameUI::OpenExplainPopup(page);
    };
}

lessons::Act lessons::PointAt(Target target, Look look) {
    return Guide(DungeonGuidePopupState::TargetClickGuide, std::move(target), look);
}

lessons::Act lessons::ShowAt(Target target, Look look) {
    return Guide(DungeonGuidePopupState::ClickAnywhereGuide, std::move(target), look);
}

lessons::Act lessons::PointAtSkill(int hero, int skill) {
    // Both numbers count from 0 while the scene counts from 1: hero 0 with skill 2 gives
    // SkillIconFrame_001 and 03SkillIcon/03.
    return PointAt(InScene(Format("Battle/BattleHUD/Common/BattleSkillIconUI/SkillIconFrame_{0:000}/03SkillIcon/{1:00}",
                                  hero + 1, skill + 1)),
                   {Indicator::TouchArrow});
}

lessons::Act lessons::HoldAt(Target target, float seconds) {
    return [target = std::move(target), seconds] {
        DungeonGuidePopupState::NonClickGuide(seconds, target(), 0, 0, Indicator::Circle);
    };
}

// --- Going on at once

void lessons::StepOn(AbstractTutorialProcess& lesson) {
    // Moves only the counter. The new step runs when someone next calls Process, in contrast to
    // RunOn, which runs it from within the current one.
    lesson.StepProcess();
}

void lessons::RunOn(AbstractTutorialProcess& lesson) {
    lesson.StepProcess();
    lesson.Process(-1);
}

lessons::Act lessons::JumpTo(int32_t step) {
    return JumpIf([] { return true; }, step);
}

lessons::Act lessons::JumpIf(Condition condition, int32_t step) {
    return [condition = std::move(condition), step](AbstractTutorialProcess& lesson) {
        if (!condition()) return true;
        // Process runs the new step before this returns, so the lesson may have moved further or
        // ended by then. The answer false keeps the rest of the old step from running on top of
        // that.
        lesson.Step = step;
        lesson.Process(-1);
        return false;
    };
}

lessons::Act lessons::PassOverUnless(Condition condition) {
    return [condition = std::move(condition)](AbstractTutorialProcess& lesson) {
        if (condition()) return true;
        // The clear is reported before End, because ending makes the manager let go of the lesson.
        TutorialManager::SetTutorialClear(lesson.TutorialType());
        lesson.End();
        return false;
    };
}

// --- The server's record

lessons::Act lessons::Clear(TutorialType type) {
    return [type] { TutorialManager::SetTutorialClear(type); };
}

lessons::Act lessons::AwaitClear(TutorialType type) {
    return [type](AbstractTutorialProcess&, const Act::Next& next) {
        if (!TutorialManager::IsAhead(type)) return next();  // A server that does not list it would never answer.
        TutorialManager::SetTutorialClear(type, next);
    };
}

// --- Holds

lessons::Act lessons::Hold(Holder hold, Until until) {
    return [hold = std::move(hold), until](AbstractTutorialProcess& lesson) { lesson.Hold(hold, until); };
}

void lessons::Lock(AbstractTutorialProcess& lesson) {
    lesson.Hold([](bool isLocked) { isLocked ? GameUI::TutorialLock() : GameUI::TutorialUnlock(); }, Until::StepIsDone);
}

void lessons::Unlock() {
    // Opens the lock but leaves the hold that Lock has registered, so TutorialUnlock is called a
    // second time when that hold is let go.
    GameUI::TutorialUnlock();
}

void lessons::HoldSideIcons(AbstractTutorialProcess& lesson) {
    // Uses the default of Hold, so the list stays held while the step waits for the player, and is
    // freed as the next step begins.
    lesson.Hold([](bool areHeld) { VillageSideIconManager::Instance().HoldSideScrollListPosition(areHeld); });
}

// --- Waits

namespace {

// Nothing is under way that could still bring what a lesson waits for.
bool IsVillageQuiet() {
    return PlayState::IsPlaying() && Game::CountSubGameStateStack() == 0 && QFNetwork::PacketQueue.empty() &&
           !QFNetwork::FailedPacket;
}

// What does not come must not hold the player for ever, nor the lesson its place. A quest waits for its next visit. A
// forced lesson would keep all others waiting, and take the pages of other screens for its own, so it ends, and is due
// again at the next start.
class Patience {
public:
    // Called at each check that finds the condition unmet. Say the wait begins at 0 s and the
    // village last stirs at 5 s: just after 3 s the screen is unlocked, once, and just after 8 s a
    // forced lesson ends. In a village that was quiet throughout, both happen in the same call. A
    // lesson of another type is only unlocked and goes on waiting.
    void Wear(AbstractTutorialProcess& lesson) {
        constexpr double kSeconds = 3;
        const double now = Time::ExactRealtime();
        if (!IsVillageQuiet()) lastStir_ = now;
        if (now <= begin_ + kSeconds) return;
        if (!std::exchange(hasGivenWay_, true)) lessons::Unlock();
        if (now > lastStir_ + kSeconds && lesson.ProcessType() == TutorialProcessType::Forced) lesson.End();
    }

private:
    // lastStir_ copies begin_, so begin_ must stay declared first.
    double begin_ = Time::ExactRealtime(), lastStir_ = begin_;
    bool hasGivenWay_ = false;
};

}  // namespace

// Whoever drops the lesson ends the wait too.
lessons::Act lessons::Await(Condition condition) {
    return [condition = std::move(condition)](AbstractTutorialProcess& lesson, const Act::Next& next) {
        if (condition()) return next();
        // Each run gets its own Patience, so a step that begins anew has the full time again.
        GameUI::ConditionDelayedAction(
            next, [condition, waiting = lesson.weak_from_this(), patience = Patience()]() mutable {
                // This hold keeps the lesson alive through the check: Wear may end it, whereupon
                // the manager lets go, and IsDone is still asked afterwards.
                const auto kept = waiting.lock();
                if (!kept || condition()) return true;
                patience.Wear(*kept);
                return kept->IsDone();  // The next lesson may lock the screen in this very frame.
            });
    };
}

namespace {

bool IsPressable(SUB_GAME_STATE popup, std::string_view control) {
    // Asks the popup for its control, so AwaitTop calls this only after it has found that popup on
    // top.
    return control.empty() || Game::GetSubGSO(popup)->Get<Control>(control).controlIsEnabled();
}

}  // namespace

// What comes between wants the player's taps at once: a reward, or why the server has refused.
lessons::Act lessons::AwaitTop(SUB_GAME_STATE popup, std::string control) {
    return [=](AbstractTutorialProcess& lesson, const Act::Next& next) {
        // Built when the act runs, so `before` is the screen on top as the wait begins. As long as
        // that one stays, the lock stays; the first other screen opens it, once. The awaited popup
        // counts as such a screen too while it is still settling, so a step that needs the lock
        // afterwards must take it again, as PointOnMap does.
        const auto isTop = [=, before = Game::TopSubGameState(), hasGivenWay = false]() mutable {
            const SUB_GAME_STATE top = Game::TopSubGameState();
            if (top == popup && PopupStack::Instance().HasTopSettled() && IsPressable(popup, control)) return true;
            if (top != before && !std::exchange(hasGivenWay, true)) Unlock();
            return false;
        };
        Await(isTop).run(lesson, next);
    };
}

lessons::Act lessons::AwaitAnswerToAlert() {
    return Await([] { return !QFNetwork::IsExistNetErrorAlertPopup() && !NetworkErrorAlertPopupState::IsOpening(); });
}

lessons::Act lessons::Pause(float seconds) {
    return [seconds](AbstractTutorialProcess&, const Act::Next& next) { GameUI::DelayedAction(next, seconds); };
}

bool lessons::IsVillageReady() {
    return PlayState::IsPlaying();
}

// --- Screens

lessons::Act lessons::Open(SUB_GAME_STATE popup) {
    return [popup] { Game::PushSubGameState(popup); };
}

lessons::Act lessons::Close(SUB_GAME_STATE popup) {
    return [popup] { Game::PopSubGameState(popup, false); };
}

void lessons::CloseAll() {
    Game::ClearSubGameState(false);
}

lessons::Act lessons::ThenStart(TutorialType next) {
    return [next] { TutorialManager::StartWhenFree(next); };
}

// --- Where things are

lessons::Target lessons::InScene(std::string path) {
    return [path = std::move(path)] { return GameObject::FindInScenes(path); };
}

lessons::Target lessons::InPopup(SUB_GAME_STATE popup, std::string path) {
    return [popup, path = std::move(path)] { return Game::GetSubGSO(popup)->Find(path); };
}

lessons::Target lessons::InVillage(std::string path) {
    return [path = std::move(path)] {
        // The controls may not exist, and then the target is null.
        const GameObject* controls = PlayState::uiVillageHUD_obj();
        return controls ? controls->Find(path) : nullptr;
    };
}

lessons::Target lessons::MapButton(DUNGEON_CATEGORY category) {
    return [category] { return UIDungeon::GetGameObject(category, 0); };
}

lessons::Act lessons::ScrollMapTo(DUNGEON_CATEGORY category) {
    return [category] {
        auto& map = Game::Popup<WorldMapUIPopupState>();
        map.CloseDungeonListUI(true);  // It would lie over the button.
        map.MovePositionDungeon(UIDungeon::Of(category), false);
    };
}

std::vector<lessons::Act> lessons::PointOnMap(DUNGEON_CATEGORY category) {
    // Whoever has opened the map may still choose another dungeon there, or open a screen over it.
    const auto beginAnewIfLedAway = [](AbstractTutorialProcess& lesson) {
        // Step has not changed, so Process runs the whole step again, including acts placed before
        // these, such as Lock and Open in OpeningAt. AwaitTop then waits for the map to be on top,
        // and ScrollMapTo closes the dungeon list.
        const bool isLedAway = !Game::Popup<WorldMapUIPopupState>().IsTop() || UIDungeon::DungeonSelected();
        if (isLedAway) lesson.Process(-1);
        return !isLedAway;
    };
    // Lock follows AwaitTop because that wait may have opened the lock. PointAt comes last, so the
    // button is looked up after the map has scrolled.
    return {AwaitTop(WORLD_MAP_UI_POPUP_STATE), Lock, ScrollMapTo(category), Pause(1), beginAnewIfLedAway,
            PointAt(MapButton(category))};
}

lessons::Act lessons::SelectOnMap(DUNGEON_CATEGORY category) {
    return [category] {
        if (UIDungeon* button = UIDungeon::Of(category)) button->Select();
    };
}

// --- Beginnings that several lessons share

int32_t lessons::FromResult() {
    // Gives the first step for lessons numbered like NewsAndIcon: 1 tells the news while still in
    // battle, 2 goes straight to the icon.
    return HasLeftBattle() ? 2 : 1;
}

bool lessons::HasLeftBattle() {
    return Game::GameState != Game::BATTLE_STATE;
}

// Its icon in the village takes the quest up. Until then the pages and pointers of later battles must not step it. In
// the tower the result would go on to the next floor.
lessons::Act lessons::Announce(TutorialOpenType news) {
    return [news](AbstractTutorialProcess& lesson) {
        // The popup may outlast the lesson, and the rest of the callback runs even if the lesson
        // is gone. The step advances before the quest is put down, so when taken up again it does
        // not repeat its news. A tutorial that is still playing is run in preference to ending the
        // battle.
        TutorialOpenDisplayPopupState::OpenPopup(news, [lesson = lesson.weak_from_this()] {
            CloseAll();
            if (const auto quest = lesson.lock()) quest->StepProcess();
            TutorialManager::PutDownQuest();
            if (TutorialManager::IsTutorialPlaying())
                TutorialManager::RunCurrentTutorial();
            else if (BattleInfo::CurrentDungeon &&
                     BattleInfo::CurrentDungeon->DungeonCategory() == DUNGEON_CATEGORY::TOWER_OF_TREASURE &&
                     Battle::Instance())
                Battle::Instance()->BattleEnd();
        });
    };
}

namespace {

GameObject* ForcedTutorialIcon() {
    return VillageSideIconManager::Instance().GetSideIconObjByType(IconType::ForcedTutorial);
}

void ScrollToForcedTutorialIcon() {
    VillageSideIconManager::Instance().MovePositionByType(IconType::ForcedTutorial, true);
}

// Only advances the step: the one for the icon waits for a later call of Process. The stage info
// is unset after BattleEnd has been called, not before.
void AnnounceAndLeave(AbstractTutorialProcess& lesson) {
    TutorialOpenDisplayPopupState::OpenPopup(TutorialOpenType::News, [lesson = lesson.weak_from_this()] {
        Game::ClearSubGameState(false);
        if (const auto kept = lesson.lock()) kept->StepProcess();
        if (Battle* battle = Battle::Instance()) battle->BattleEnd();
        BattleInfo::UnsetStageInfo();
    });
}

}  // namespace

LessonStep lessons::FollowIcon() {
    // The icon must exist before it can be scrolled to or pointed at, hence the wait. The list is
    // held only after the scroll, so it stays where the scroll has brought it.
    return {2,
            Lock,
            Await([] { return IsVillageReady() && ForcedTutorialIcon(); }),
            ScrollToForcedTutorialIcon,
            HoldSideIcons,
            PointAt(ForcedTutorialIcon)};
}

std::vector<LessonStep> lessons::NewsAndIcon() {
    // A lesson that starts at step 1 outside a battle jumps to 2 at once and shows no news.
    return {{1, JumpIf(HasLeftBattle, 2), AnnounceAndLeave}, FollowIcon()};
}

std::vector<LessonStep> lessons::OpeningAt(DUNGEON_CATEGORY category, EXPLAIN_STATE menuPage) {
    // The shared steps take the numbers 1 to 4, so a lesson that adds its own goes on from 5.
    std::vector<LessonStep> steps = NewsAndIcon();
    steps.push_back({3, Explain(menuPage)});
    steps.push_back({4, Lock, Open(WORLD_MAP_UI_POPUP_STATE), PointOnMap(category)});
    return steps;
}

}  // namespace gh
