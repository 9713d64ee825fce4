#include "features/achievements/requests/QFReqAchievementAction.h"

#include <algorithm>
#include <utility>

#include "app/Game.h"
#include "core/QFDictionary.h"
#include "features/achievements/screens/AchievementPopupState.h"
#include "features/costumes/CostumeManager.h"

namespace gh {
namespace {

using Purpose = Achievement::PURPOSE_TYPE;

bool IsUnfinished(Purpose purpose) {
    return std::ranges::any_of(Game::achievementInstanceDic(), [purpose](const auto& entry) {
        return entry.Value->IsFor(purpose) && !entry.Value->Rewardable();
    });
}

}  // namespace

void QFReqAchievementAction::MakePacket(JSONObject& json, const std::vector<AchievementManager::Report>& reports) {
    enum ActionType { kAlone = 1, kStepOfChain = 2 };
    JSONObject& list = json.AddField("achieve_action_list", JSONObject::Array());
    for (const auto& [id, quantity] : reports) {
        const AchievementInstance* record = AchievementManager::GetAchievementByRscId(id);
        if (!record) continue;
        list.Add(JSONObject::Object({{"action_type", record->isContinuous() ? kStepOfChain : kAlone},
                                     {"achievement_type", record->RSC()->type},
                                     {"achievement_rsc_id", id},
                                     {"action_count", quantity}}));
    }
}

// A list that breaks off is read up to there, and what follows from the counts waits for the next reply.
void QFReqAchievementAction::ReceivePacket(JSONRef json, QFNetResult&) {
    for (const JSONRef element : json["achievement_state_list"]) {
        if (element.IsNull() || !ParserSub__action_achievement_progress(element["achievement_state"])) return;
    }
    if (IsUnfinished(Purpose::COMPLETED_DAILY_ACHIEVEMENT)) AchievementManager::CheckDailyQuestCompleted();
    if (IsUnfinished(Purpose::COMPLETED_WEEKLY_ACHIEVEMENT)) AchievementManager::CheckWeeklyQuestCompleted();
    AchievementPopupState::RefreshIfOpen();
    Game::costumeManager().CheckCostumeCondition();
}

bool QFReqAchievementAction::ParserSub__action_achievement_progress(JSONRef counts) {
    std::vector<AchievementManager::Record> reached;
    for (const JSONRef count : counts) {
        if (count.IsNull()) return false;
        const auto* found = Game::achievementInstanceDic().Find(count["achievement_rsc_id"].Int32());
        if (!found || !(*found)->RSC()) continue;
        AchievementInstance& record = **found;
        const bool wasReached = record.Rewardable();
        record.do_cnt = std::min(count["action_count"].Int32(), record.RSC()->count);
        if (!wasReached && record.IsClaimable() && record.IsOpen()) reached.push_back(*found);
    }
    std::ranges::for_each(reached, AchievementManager::EnqueueInAchievementGuideQueue);
    return true;
}

}  // namespace gh
