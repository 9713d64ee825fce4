#pragma once

#include "net/IProtocol.h"

namespace gh {

// The player's parties.
struct QFReqPartyList : IProtocol {
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override { ReqPartyList(json, netResult); }
    static void ReqPartyList(JSONRef json, QFNetResult& netResult);
    static void LoadClientDeckAtFile();  // Rebuilds the decks, so heroes, pets and saved decks must have arrived.
};

}  // namespace gh
