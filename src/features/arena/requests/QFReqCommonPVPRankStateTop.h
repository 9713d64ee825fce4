#pragma once

#include "engine/base/Pending.h"
#include "features/arena/RankData.h"
#include "net/IProtocol.h"
#include "net/QFServerManager.h"

namespace gh {

// The top ranks of this and the last league, from the server that all regions share.
struct QFReqCommonPVPRankStateTop : IProtocol {
    static void MakePacket(JSONObject& json) {
        json.AddField("my_server_id",
                      QFServerManager::ConvertClientTypeToServerType(QFServerManager::GetCurrentServer()));
    }
    void ReceivePacket(JSONRef, QFNetResult&) override {
        Pending("QFReqCommonPVPRankStateTop::ReceivePacket");
        RankData::Instance().SetExist(RankData::SubDB::RankTop);
        RankData::Instance().SetExist(RankData::SubDB::RankPrevTop);
    }
};

}  // namespace gh
