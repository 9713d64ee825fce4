#include "features/growth/requests/GrowthReports.h"

#include "features/events/requests/QFReqEventBeLegendState.h"
#include "lobby/VillageNotificationMarkCenter.h"

namespace gh::GrowthReports {

void ReadEvents(JSONRef reply, QFNetResult& netResult) {
    if (const JSONRef event = reply["event_be_legend"]; !event.IsNull())
        QFReqEventBeLegendState::ReqEventBeLegendState(event, netResult);
    VillageNotificationMarkCenter::Instance().SetMarkByType(
        VillageNotificationMarkCenter::NotificationType::MisionnCollection, 0);
}

}  // namespace gh::GrowthReports
