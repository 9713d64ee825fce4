#pragma once

#include "features/summons/ScrollExchange.h"
#include "net/IProtocol.h"

namespace gh {

// What is left in the pool of the scroll exchange. The player can have it filled anew once a day.
struct QFReqTicketUnitChangeState : IProtocol {
    static void MakePacket(JSONObject& json, bool isReset) { json.AddField("is_reset", isReset ? 1 : 0); }
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override { ReqTicketUnitChangeState(json, netResult); }
    static void ReqTicketUnitChangeState(JSONRef json, QFNetResult&) {
        ScrollExchange::ReadPool(json["ticket_unit_change"]);
    }
};

}  // namespace gh
