#pragma once

#include <string>

#include "engine/text/JSONObject.h"
#include "standin/StandInGameServer.h"
#include "standin/player/PlayerRecord.h"

namespace gh {

// What deeds change of the player's record in the stand-in server, with every number written out:
//     Ledger ledger(server);
//     Send<QFReqUnitSlotExpand>();
//     ledger.Tell("QFReqUnitSlotExpand");
//     ExpectAsWritten(ledger.Text());
class Ledger {
public:
    explicit Ledger(StandInGameServer& server) : server_(server), record_(Record()) {}

    void Skip() { record_ = Record(); }  // What has changed up to now is no deed of the player.
    void Tell(const std::string& deed);  // And what has changed since the last call.
    const std::string& Text() const { return text_; }

    std::string Changes() const;  // Since that call too, without going on from here.
    static std::string Changes(StandIn::PlayerRecord before, StandIn::PlayerRecord after);
    // What a reply tells, in lines.
    static std::string Lines(JSONRef reply, const std::string& indent = "");

private:
    StandIn::PlayerRecord Record() const;

    StandInGameServer& server_;
    StandIn::PlayerRecord record_;
    std::string text_;
};

}  // namespace gh
