#pragma once

#include "features/arena/RankData.h"
#include "features/arena/requests/QFReqCommonPVPRankStateTop.h"

namespace gh {

// Only the player's standing, which an open arena asks for again and again.
struct QFReqCommonPVPUserStateNoti : IProtocol {
    static void MakePacket(JSONObject& json) { QFReqCommonPVPRankStateTop::MakePacket(json); }
    void ReceivePacket(JSONRef json, QFNetResult&) override {
        RankData::Instance().ReadMyStanding(json["rank_user_info"]);
        RankData::Instance().NotifyViewObserver_State_Noti();
    }
};

}  // namespace gh
