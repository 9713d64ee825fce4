/*
 * Ends a tutorial once, when its step has passed the last, and keeps the list of what it withholds
 * from the player.
 */
#include "features/tutorials/AbstractTutorialProcess.h"

#include <utility>

#include "engine/base/Log.h"
#include "features/tutorials/TutorialManager.h"
#include "lobby/VillageNotificationMarkCenter.h"
#include "net/QFServerManager.h"
#include "platform/GameCenterManager.h"

namespace gh {

// A step that runs the next one may have ended the tutorial in there.
void AbstractTutorialProcess::Process(int) {
    if (!IsDone() || std::exchange(hasEnded_, true)) return;
    const auto kept = weak_from_this().lock();  // The manager lets go of it.
    LetGo(Until::End);
    TutorialManager::EndTutorial(*this);
    VillageNotificationMarkCenter::Instance().RefreshRightIcons();
    if (!QFServerManager::IsChinaUser()) GameCenterManager::RequestQuest(tutorial_type);
}

void AbstractTutorialProcess::End() {
    // With total_step 5 this sets Step to 6, which IsDone accepts. Process is virtual, so an
    // override sees that step first.
    Step = total_step + 1;
    Process(-1);
}

void AbstractTutorialProcess::Hold(const Holder& hold, Until until) {
    held_.emplace_back(until, hold);
    hold(true);
}

void AbstractTutorialProcess::LetGo(Until reached) {
    // The list is emptied before the calls, so a holder may call Hold again without disturbing
    // this loop.
    for (const auto& [until, hold] : std::exchange(held_, {})) {
        if (until > reached)
            held_.emplace_back(until, hold);
        else
            Guarded("letting go of what a tutorial holds", [&] { hold(false); });
    }
}

}  // namespace gh
