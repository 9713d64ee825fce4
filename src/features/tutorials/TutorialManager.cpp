#include "features/tutorials/TutorialManager.h"

#include "app/Game.h"
#include "core/QFDictionary.h"
#include "features/tutorials/TutorialInstance.h"

namespace gh {

bool TutorialManager::IsTutorialCleared(TutorialType type) {
    const auto* record = Game::tutorialInstanceDic().Find(static_cast<int64_t>(type));
    return record && (*record)->isDone == 1;
}

}  // namespace gh
