#pragma once

#include <functional>
#include <string>

#include "net/QFNetwork.h"

namespace gh {

// A request that starts a battle, with its arguments, so that it can be sent a second time.
//
//     StartRequest::Of<QFReqBattleStartPVP>(stageId, party.GetPartyAbilityInfo())
struct StartRequest {
    std::string name;
    std::function<QFNetResultPtr()> send, sendByTimeOut;

    template <class Request, class... Arguments>
    static StartRequest Of(Arguments... arguments) {
        return {RequestName<Request>(), [=] { return QFNetwork::RequestPacket<Request>(arguments...); },
                [=] { return QFNetwork::RequestPacketByTimeOut<Request>(arguments...); }};
    }

    // For the current stage, floor and party, in the tower, a farming dungeon or the world raid; for any other stage
    // that of the story.
    static StartRequest OfCurrentStage();
};

}  // namespace gh
