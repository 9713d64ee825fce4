#include "features/growth/requests/GrowthReports.h"

#include <algorithm>

#include "battle/hero/QFUnitInstance.h"
#include "features/events/requests/QFReqEventBeLegendState.h"
#include "features/guides/BeginnerGuideInstance.h"
#include "features/guides/BeginnerGuideManager.h"
#include "lobby/VillageNotificationMarkCenter.h"

namespace gh::GrowthReports {

void ReadEvents(JSONRef reply, QFNetResult& netResult) {
    if (const JSONRef event = reply["event_be_legend"]; !event.IsNull())
        QFReqEventBeLegendState::ReqEventBeLegendState(event, netResult);
    VillageNotificationMarkCenter::Instance().SetMarkByType(
        VillageNotificationMarkCenter::NotificationType::MisionnCollection, 0);
}

void ReportBeginnerQuest(BeginnerQuest::CATEGORY category, std::initializer_list<BeginnerQuest::QUEST_TYPE> types,
                         const QFUnitInstance& hero) {
    const auto quest = BeginnerGuideManager::CurrentGuide(category);
    if (!quest) return;
    quest->ConditionCheckInit();
    quest->ConditionCheck(hero.rsc_id, 0, 0, 0);
    const auto type = static_cast<BeginnerQuest::QUEST_TYPE>(quest->RSC()->quest_type);
    if (std::ranges::count(types, type) > 0) BeginnerGuideManager::DoQuest(type, 1, 0);
}

}  // namespace gh::GrowthReports
