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
    static bool IsTutorialPlaying() {
        Pending("TutorialManager::IsTutorialPlaying");
        return false;
    }
    static AbstractTutorialProcess* CurrentTutorialProcess() {
        Pending("TutorialManager::CurrentTutorialProcess");
        return nullptr;
    }
    static bool IsExistNewTutorial() {
        Pending("TutorialManager::IsExistNewTutorial");
        return false;
    }
    static void StartTutorial(TutorialType type) { Pending("TutorialManager::StartTutorial", type); }
    static void SetTutorialClear(TutorialType type, std::function<void()> callback = {}) {
        Pending("TutorialManager::SetTutorialClear", type, callback);
    }
    static void ClearProcessQueue() { Pending("TutorialManager::ClearProcessQueue"); }
    static void ClearProcessList() { Pending("TutorialManager::ClearProcessList"); }
    static void EndStory() { Pending("TutorialManager::EndStory"); }
};

}  // namespace gh
