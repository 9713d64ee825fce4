#pragma once

#include "engine/base/Pending.h"

namespace gh {

// Runs the tutorials: the queue of forced ones, the list of quests and the story.
class TutorialManager {
public:
    static bool IsTutorialPlaying() {
        Pending("TutorialManager::IsTutorialPlaying");
        return false;
    }
    static void ClearProcessQueue() { Pending("TutorialManager::ClearProcessQueue"); }
    static void ClearProcessList() { Pending("TutorialManager::ClearProcessList"); }
    static void EndStory() { Pending("TutorialManager::EndStory"); }
};

}  // namespace gh
