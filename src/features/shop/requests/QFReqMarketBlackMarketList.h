#pragma once

#include "net/IProtocol.h"

namespace gh {

// What the black market offers. For crystals the goods are drawn anew.
struct QFReqMarketBlackMarketList : IProtocol {
    enum RefreshType { AsItIs, Paid };

    static void MakePacket(JSONObject& json, RefreshType refreshType = AsItIs);
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override { ReqMarketBlackMarketList(json, netResult); }
    static void ReqMarketBlackMarketList(JSONRef json, QFNetResult& netResult);
};

// Opens the extra slot, which has goods then.
struct QFReqMarketBlackMarketExtraSlotOpen : IProtocol {
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override;
};

}  // namespace gh
