#include "features/tutorials/requests/QFReqTutorialState.h"

#include <memory>

#include "app/Game.h"
#include "core/QFDictionary.h"
#include "data/schema/GhRSC.h"
#include "data/schema/QuestRows.h"
#include "features/tutorials/TutorialInstance.h"
#include "net/replies/Reading.h"

namespace gh {

void QFReqTutorialState::ReqTutorialState(JSONRef json, QFNetResult&) {
    Game::tutorialInstanceDic().Clear();
    ParserSub__tutorial_progress(json["tutorial_progress"]);
    SetTutorialAutoClear();
    AttributeRewardItems(json);
}

// A tutorial that the static data does not know gets no record.
void QFReqTutorialState::ParserSub__tutorial_progress(JSONRef progress) {
    for (const JSONRef entry : CommonPacket::ElementsWith("tutorial_rsc_id", progress)) {
        const int32_t id = entry["tutorial_rsc_id"].Int32();
        if (!Game::RSC().tutorial->dic.Find(id)) continue;
        const auto record = std::make_shared<TutorialInstance>();
        record->rsc_id = id;
        record->isDone = entry["tutorial_done"].Int32Or(0);
        Game::tutorialInstanceDic().Add(record->rsc_id, record);
    }
}

}  // namespace gh
