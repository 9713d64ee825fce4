#pragma once

#include <functional>
#include <string>

#include "app/PopupId.h"
#include "features/tutorials/ExplainState.h"
#include "features/tutorials/Lesson.h"
#include "features/tutorials/TutorialType.h"
#include "features/tutorials/screens/DungeonGuidePopupState.h"
#include "features/tutorials/screens/TutorialOpenDisplayPopupState.h"
#include "net/QFNetwork.h"

namespace gh {

enum class DUNGEON_CATEGORY;

// What the steps of the lessons are made of. A lesson stands in this namespace, where these words and the tutorials,
// pages and popups go by their short names.
namespace lessons {

using enum TutorialProcessType;
using enum TutorialType;
using enum EXPLAIN_STATE;
using enum SUB_GAME_STATE;
using Indicator = DungeonGuidePopupState::IndicatorType;

using Act = LessonAct;
using Condition = std::function<bool()>;
using Target = std::function<GameObject*()>;  // Looked for when its arrow appears.

// --- These end a step. The player's answer brings the next: the page closes, or the target is tapped, which does not
// press it. A page that is explained after a pointer lies over it: the pointer has taken one step, and the page takes
// the next.

struct Look {
    Indicator indicator = Indicator::Arrow;
    float x = 0, y = 0;  // From the target's middle.
};

Act Explain(EXPLAIN_STATE page, Target subject = {});  // Its box leaves that free.
Act PointAt(Target target, Look look = {});
Act ShowAt(Target target, Look look = {Indicator::Circle});  // A tap anywhere goes on.
Act PointAtSkill(int hero, int skill);                       // By their places below the battle.
Act HoldAt(Target target, float seconds);                    // A circle that goes on by itself.

// --- These go on at once

void StepOn(AbstractTutorialProcess& lesson);  // The next step runs when somebody calls Process again,
void RunOn(AbstractTutorialProcess& lesson);   // or now.
Act JumpTo(int32_t step);                      // Runs it, and ends this one.
Act JumpIf(Condition condition, int32_t step);
Act PassOverUnless(Condition condition);  // What the lesson needs is gone: it counts as taught, and ends.

// --- The server's record

Act Clear(TutorialType type);       // Nothing for one that is cleared.
Act AwaitClear(TutorialType type);  // The rest of the step follows once the server has recorded it.

// --- What the player can't use meanwhile. It comes free by itself, however the lesson ends.

using Until = AbstractTutorialProcess::Until;
using Holder = AbstractTutorialProcess::Holder;
Act Hold(Holder hold, Until until = Until::NextStep);
void Lock(AbstractTutorialProcess& lesson);           // The whole screen, until the step has done all it does,
void Unlock();                                        // or earlier.
void HoldSideIcons(AbstractTutorialProcess& lesson);  // While an arrow points into the village.

// --- Waits, which hold up the rest of the step

Act Await(Condition condition);
Act AwaitTop(SUB_GAME_STATE popup, std::string control = {});  // And until that can be pressed.
Act Pause(float seconds);                                      // Of the game.
Act AwaitAnswerToAlert();                                      // The player has read what has gone wrong, if anything.
bool IsVillageReady();                                         // Await(IsVillageReady)

// Sends a request. The rest of the step follows its success. After a refusal the lesson goes on at another step, once
// the player has read why.
template <class Request>
Act Ask(int32_t stepAfterRefusal, auto... arguments) {
    return [=](AbstractTutorialProcess& lesson, const Act::Next& next) {
        QFNetwork::RequestPacket<Request>(arguments...)->delSuccessCallback =
            [=, lesson = lesson.weak_from_this()](const QFNetResult& result) {
                if (result.isSucces) return next();
                Unlock();
                const auto kept = lesson.lock();
                if (!kept) return;
                AwaitAnswerToAlert().run(*kept, [=] {
                    if (const auto current = lesson.lock()) JumpTo(stepAfterRefusal).run(*current, {});
                });
            };
    };
}

// --- Screens

Act Open(SUB_GAME_STATE popup);
Act Close(SUB_GAME_STATE popup);
void CloseAll();
// Without any arrow: once this tutorial is over, and no other is playing.
Act ThenStart(TutorialType next);

// --- Where things are

Target InScene(std::string path);
Target InPopup(SUB_GAME_STATE popup, std::string path);
Target InVillage(std::string path);  // Of the village's controls.
Target MapButton(DUNGEON_CATEGORY category);
Act ScrollMapTo(DUNGEON_CATEGORY category);
std::vector<Act> PointOnMap(DUNGEON_CATEGORY category);  // At its button, once the map is open.
Act SelectOnMap(DUNGEON_CATEGORY category);              // As a tap on its button would.

// Scrolls a list of icons to one of them, and points at it.
template <class List>
std::vector<Act> PointInList(List* (*list)(), auto* thing) {
    const auto icon = [=]() -> GameObject* {
        const auto shown = thing();
        return shown && list() ? list()->SlotOf(shown->id) : nullptr;
    };
    const auto scroll = [=] {
        if (List* shown = list()) shown->SetPosition(thing().get());
    };
    return {scroll, Lock, Await(icon), PointAt(icon)};
}

// --- Beginnings that several lessons share

// Whoever fights on instead of following a result's lesson meets it again in the village: JumpIf(HasLeftBattle, 2).
bool HasLeftBattle();
int32_t FromResult();                 // Over a battle's result, step 1 tells the news. Elsewhere it begins with step 2.
Act Announce(TutorialOpenType news);  // Step 1 of a quest. Its icon leads on in the village.

// Steps 1 to 4 of a forced lesson about a dungeon: from the news over the result to its button on the world map.
std::vector<LessonStep> OpeningAt(DUNGEON_CATEGORY category, EXPLAIN_STATE menuPage);
LessonStep FollowIcon();                // Step 2: the village's icon.
std::vector<LessonStep> NewsAndIcon();  // Steps 1 and 2 of that: up to the tap on the village's icon.

}  // namespace lessons
}  // namespace gh
