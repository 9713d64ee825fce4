/*
 * Tells the progress of the guide and beginner quests, and which level rewards the player has
 * taken.
 */
#include "app/Game.h"
#include "core/QFDictionary.h"
#include "data/schema/EventRows.h"
#include "data/schema/GhRSC.h"
#include "features/guides/BeginnerGuideInstance.h"
#include "features/guides/GuideQuestInstance.h"
#include "player/UserStat.h"
#include "support/ClientModel.h"

namespace gh {
namespace {

// Both sorts of quest are read through their common base, so one function serves both
// dictionaries. The "state" is the value of the field locked.
JSONObject TellQuest(const IGuideInstance& quest) {
    return JSONObject::Object({{"count", quest.do_cnt}, {"claimed", quest.rewarded}, {"state", quest.locked}});
}

const ClientModel quests("quests", [] {
    return JSONObject::Object({{"guide", ById(&Game::guidequestInstanceDic(), TellQuest)},
                               {"beginner", ById(&Game::beginnerguideInstanceDic(), TellQuest)}});
});

const ClientModel levelRewards("level rewards", [] {
    auto told = JSONObject::Object({{"graduation waits", UserStat::MyStat().IsBeginnerGradutionGift}});
    // Whether a pack was taken stands in the row of the resource table itself, not in the player's
    // stats as the graduation gift does.
    for (const auto& [id, pack] : Game::RSC().beginner_pack->dic) told.AddField(std::to_string(id), pack.bGet);
    return told;
});

}  // namespace
}  // namespace gh
