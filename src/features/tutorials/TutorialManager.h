#pragma once

#include <functional>

#include "engine/base/Pending.h"
#include "features/tutorials/TutorialType.h"

namespace gh {

class AbstractTutorialProcess;

// Runs the tutorials: the queue of forced ones, the list of quests and the story.
class TutorialManager {
public:
    using TutorialType = gh::TutorialType;

    static bool IsTutorialCleared(TutorialType type);
    // A feature opens at the level at which its tutorial starts; 0 for a tutorial without a row.
    static int32_t GetStartLevel(TutorialType type);
    static bool IsStartLevelReached(TutorialType type);
    static AbstractTutorialProcess* CurrentQuest() {
        Pending("TutorialManager::CurrentQuest");
        return nullptr;
    }
    static bool IsExistQuest(TutorialType type) {
        Pending("TutorialManager::IsExistQuest", type);
        return false;
    }
    static void SetQuest(TutorialType type) { Pending("TutorialManager::SetQuest", type); }
    // Takes up a listed quest, and runs the next step of the current one. Answers whether there was one to run.
    static bool ContinueQuest(TutorialType quest, TutorialType untilCleared);
    static bool IsTutorialPlaying() {
        Pending("TutorialManager::IsTutorialPlaying");
        return false;
    }
    static AbstractTutorialProcess* CurrentTutorialProcess() {
        Pending("TutorialManager::CurrentTutorialProcess");
        return nullptr;
    }
    static AbstractTutorialProcess* PlayingProcess(TutorialType type);  // None unless that very one is playing.
    static bool IsExistNewTutorial() {
        Pending("TutorialManager::IsExistNewTutorial");
        return false;
    }
    static void StartTutorial(TutorialType type) { Pending("TutorialManager::StartTutorial", type); }
    static void SetTutorialClear(TutorialType type, std::function<void()> callback = {}) {
        Pending("TutorialManager::SetTutorialClear", type, callback);
    }
    static void TutorialCheckCondition() { Pending("TutorialManager::TutorialCheckCondition"); }
    static void StoryCheckCondition() { Pending("TutorialManager::StoryCheckCondition"); }
    static void ClearProcessQueue() { Pending("TutorialManager::ClearProcessQueue"); }
    static void ClearProcessList() { Pending("TutorialManager::ClearProcessList"); }
    static void EndStory() { Pending("TutorialManager::EndStory"); }
    static AbstractTutorialProcess* CurrentStoryProcess() {
        Pending("TutorialManager::CurrentStoryProcess");
        return nullptr;
    }
};

}  // namespace gh
