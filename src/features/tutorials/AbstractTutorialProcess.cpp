#include "features/tutorials/AbstractTutorialProcess.h"

#include <utility>

#include "features/tutorials/TutorialManager.h"
#include "lobby/VillageNotificationMarkCenter.h"
#include "net/QFServerManager.h"
#include "platform/GameCenterManager.h"

namespace gh {

// A step that runs the next one may have ended the tutorial in there.
void AbstractTutorialProcess::Process(int) {
    if (!IsDone() || std::exchange(hasEnded_, true)) return;
    const auto kept = weak_from_this().lock();  // The manager lets go of it.
    TutorialManager::EndTutorial(*this);
    VillageNotificationMarkCenter::Instance().RefreshRightIcons();
    if (!QFServerManager::IsChinaUser()) GameCenterManager::RequestQuest(tutorial_type);
}

void AbstractTutorialProcess::End() {
    Step = total_step + 1;
    Process(-1);
}

}  // namespace gh
