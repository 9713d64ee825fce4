#pragma once

#include <cstdint>

#include "engine/base/Pending.h"
#include "net/IProtocol.h"

namespace gh {

// A raid group's members and score. The guild server answers it.
struct QFReqCommonRaidGroupInfo : IProtocol {
    static void MakePacket(JSONObject& json, int64_t groupId) { json.AddField("target_group_id", groupId); }
    void ReceivePacket(JSONRef, QFNetResult&) override { Pending("QFReqCommonRaidGroupInfo::ReceivePacket"); }
};

}  // namespace gh
