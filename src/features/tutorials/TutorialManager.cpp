#include "features/tutorials/TutorialManager.h"

#include "app/AtLogout.h"
#include "app/Game.h"
#include "core/QFDictionary.h"
#include "data/schema/GhRSC.h"
#include "data/schema/QuestRows.h"
#include "features/tutorials/AbstractTutorialProcess.h"
#include "features/tutorials/TutorialInstance.h"
#include "player/UserStat.h"

namespace gh {
namespace {

const AtLogout registered(TutorialManager::ClearProcessQueue, TutorialManager::ClearProcessList,
                          TutorialManager::EndStory);

}  // namespace

bool TutorialManager::IsTutorialCleared(TutorialType type) {
    const auto* record = Game::tutorialInstanceDic().Find(static_cast<int64_t>(type));
    return record && (*record)->isDone == 1;
}

int32_t TutorialManager::GetStartLevel(TutorialType type) {
    const Tutorial* row = Game::RSC().tutorial->dic.Find(static_cast<int32_t>(type));
    return row ? row->start_level : 0;
}

bool TutorialManager::IsStartLevelReached(TutorialType type) {
    return UserStat::MyStat().Level() >= GetStartLevel(type);
}

AbstractTutorialProcess* TutorialManager::PlayingProcess(TutorialType type) {
    AbstractTutorialProcess* process = IsTutorialPlaying() ? CurrentTutorialProcess() : nullptr;
    return process && process->TutorialType() == type ? process : nullptr;
}

bool TutorialManager::ContinueQuest(TutorialType quest, TutorialType untilCleared) {
    if (IsTutorialCleared(untilCleared)) return false;
    if (IsExistQuest(quest)) SetQuest(quest);
    AbstractTutorialProcess* current = CurrentQuest();
    if (!current || IsTutorialCleared(untilCleared)) return false;
    current->Process(-1);
    return true;
}

}  // namespace gh
