#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <vector>

#include "data/schema/QFGoodsType.h"
#include "features/tutorials/TutorialType.h"

namespace gh {

class AbstractTutorialProcess;
class QFElementSO;
class TutorialInstance;

// Runs the tutorials. Forced ones wait in a queue, whose head leads the player; quests are listed, and one of them may
// be the current one; and a story accompanies the battles of the first dungeons.
class TutorialManager {
public:
    using TutorialType = gh::TutorialType;

    // --- What the player has learnt. Only the server says so.

    static bool IsTutorialCleared(TutorialType type);
    // Not cleared yet. One that the server does not list could never be recorded, and is passed over.
    static bool IsAhead(TutorialType type);
    static bool IsDue(TutorialType type);  // And the player has reached its level.
    // A feature opens at the level at which its tutorial starts; 0 for a tutorial without a row.
    static int32_t GetStartLevel(TutorialType type);
    static bool IsStartLevelReached(TutorialType type);
    static bool IsExistNewTutorial();  // The static data has grown since the server has made the player's records.

    // Records it on the server, and then runs the callback; at once when it is cleared already. When the server
    // refuses, the game starts anew from the title.
    static void SetTutorialClear(TutorialType type, std::function<void()> callback = {});
    static void StoryAutoClear();  // The stories of dungeons that are behind the player.

    // --- What tutorials have given

    static std::vector<std::shared_ptr<TutorialInstance>> GetTutorialByItemRSCID(QFGoodsType::Type type, int32_t rscId);
    static std::shared_ptr<QFElementSO> GetTutorialRewardItem(TutorialType type);  // None once the player has lost it.

    // --- Those that run

    static bool IsTutorialPlaying();  // A forced one.
    static AbstractTutorialProcess* CurrentTutorialProcess();
    static AbstractTutorialProcess* PlayingProcess(TutorialType type);  // None unless that very one is playing.
    static AbstractTutorialProcess* CurrentQuest();
    static AbstractTutorialProcess* CurrentStoryProcess();
    static bool IsExistQuest(TutorialType type);

    // Files a new process by its kind, without running it. Nothing when one is there already.
    static void StartTutorial(TutorialType type);
    static void RunCurrentTutorial();              // The step that the head of the queue stands at.
    static void StartWhenFree(TutorialType type);  // And runs it, as soon as no forced tutorial is playing.
    static std::shared_ptr<AbstractTutorialProcess> CreateProcessByType(TutorialType type);
    static void EndTutorial(const AbstractTutorialProcess& ended);  // Of any kind, also one that was put down.
    static void ClearProcessQueue();
    static void SetQuest(TutorialType type);
    // Takes up a listed quest, and runs the next step of the current one. Answers whether there was one to run.
    static bool ContinueQuest(TutorialType quest, TutorialType untilCleared);
    // It waits again for its icon or screen. Until then pages of other screens would count as its own.
    static void PutDownQuest();
    static void ClearProcessList();
    static void EndStory();

    // --- Starting what is due (DueTutorials.cpp)

    static bool TutorialCheckCondition();  // Answers whether a step has run.
    static void StoryCheckCondition();     // After a won battle of the story.

    // --- Who gets an event when several run

    static void StepForPointer();            // An arrow has appeared, and brings the next step when it is tapped.
    static void DungeonGuide_Step_Button();  // It has been tapped: closes it and runs that step.
};

}  // namespace gh
