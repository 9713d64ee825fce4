#pragma once

#include <memory>

#include "standin/StandInChatServer.h"
#include "standin/StandInContentServer.h"
#include "standin/StandInGameServer.h"
#include "standin/StandInPhone.h"

namespace gh {

// All that the client needs around it on a machine that has neither the game's servers nor a phone. Make it after
// Folders::Get().data is named and before the client starts, and keep it for the run. The accounts outlast the run in
// the data folder; the setting "account" names their starting point.
class StandInServers {
public:
    explicit StandInServers(StandInPhone::Player player = StandInPhone::Player::Agreeing, bool offersServers = false);

    // Has the game server announce what the content server delivers now.
    void AnnounceRelease();

    StandInGameServer game;
    StandInChatServer chat{game};
    StandInContentServer content;
    const std::shared_ptr<StandInPhone> phone;
};

}  // namespace gh
