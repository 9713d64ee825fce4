#include "features/achievements/requests/QFReqAchievementState.h"

#include "app/Game.h"
#include "core/QFDictionary.h"
#include "data/schema/QuestRows.h"
#include "engine/base/Pending.h"
#include "features/achievements/AchievementInstance.h"
#include "features/costumes/CostumeManager.h"
#include "player/GoodsRows.h"

namespace gh {

void QFReqAchievementState::ReqAchievementState(JSONRef json, QFNetResult&) {
    Pending("QFReqAchievementState::ReqAchievementState");
    if (const JSONRef records = json["achievement_progress"]) {
        for (const JSONRef progress : records) ReadProgress(progress);
    }
    Game::costumeManager().CheckCostumeCondition();
}

void QFReqAchievementState::ReadProgress(JSONRef progress) {
    const int32_t id = progress["achievement_rsc_id"].Int32Or(-1);
    if (!FindGoodsRow(&GhRSC::achievement, id)) return;
    auto& records = Game::achievementInstanceDic();
    if (!records.ContainsKey(id)) records.Add(id, std::make_shared<AchievementInstance>());
    AchievementInstance& record = *records[id];
    record.rsc_id = id;
    record.do_cnt = progress["action_count"].Int32();
    record.rewarded = progress["rewarded"].Int32();
    record.locked = progress["lock_state"].Int32();
}

}  // namespace gh
