#include "features/tutorials/requests/QFReqTutorialState.h"

#include <memory>

#include "app/Game.h"
#include "core/QFDictionary.h"
#include "data/schema/GhRSC.h"
#include "data/schema/QuestRows.h"
#include "features/tutorials/TutorialInstance.h"

namespace gh {

void QFReqTutorialState::ReqTutorialState(JSONRef json, QFNetResult&) {
    Game::tutorialInstanceDic().Clear();
    ParserSub__tutorial_progress(json["tutorial_progress"]);
    SetTutorialAutoClear();
    AttributeRewardItems(json);
}

// A tutorial that the static data does not know gets no record.
void QFReqTutorialState::ParserSub__tutorial_progress(JSONRef progress) {
    for (const JSONRef entry : progress) {
        const JSONRef id = entry["tutorial_rsc_id"];
        if (!id || !Game::RSC().tutorial->dic.Find(id.Int32())) continue;
        const auto record = std::make_shared<TutorialInstance>();
        record->rsc_id = id.Int32();
        record->isDone = entry["tutorial_done"].Int32Or(0);
        Game::tutorialInstanceDic().Add(record->rsc_id, record);
    }
}

}  // namespace gh
