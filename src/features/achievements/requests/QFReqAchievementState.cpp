#include "features/achievements/requests/QFReqAchievementState.h"

#include "app/Game.h"
#include "core/QFDictionary.h"
#include "features/achievements/AchievementInstance.h"
#include "features/achievements/AchievementManager.h"
#include "features/achievements/screens/AchievementPopupState.h"
#include "features/costumes/CostumeManager.h"
#include "net/replies/Reading.h"
#include "player/GoodsRows.h"
#include "player/UserStat.h"

namespace gh {

void QFReqAchievementState::ReqAchievementState(JSONRef json, QFNetResult&) {
    if (const JSONRef points = json["achievement_point"]; !points.IsNull())
        UserStat::MyStat().SetAchievementPoint(points.Int32());
    ParserSub__achievement_progress(json["achievement_progress"]);
    AchievementManager::BeginDay();
    AchievementPopupState::RefreshIfOpen();
    Game::costumeManager().CheckCostumeCondition();
}

// An achievement that this client's data lacks is passed over.
void QFReqAchievementState::ParserSub__achievement_progress(JSONRef list) {
    auto& records = Game::achievementInstanceDic();
    for (const JSONRef progress : CommonPacket::Elements(list)) {
        const int32_t id = progress["achievement_rsc_id"].Int32Or(-1);
        if (!FindGoodsRow(&GhRSC::achievement, id)) continue;
        if (!records.ContainsKey(id)) records.Add(id, std::make_shared<AchievementInstance>());
        AchievementInstance& record = *records[id];
        record.rsc_id = id;
        record.do_cnt = progress["action_count"].Int32();
        record.rewarded = progress["rewarded"].Int32();
        record.locked = progress["lock_state"].Int32();
    }
}

}  // namespace gh
