#pragma once

#include "app/AtLogout.h"
#include "engine/base/Pending.h"
#include "engine/base/PerRun.h"

namespace gh {

// The connection to the chat server.
class QFMessenger {
public:
    static QFMessenger& Instance() { return PerRun<QFMessenger>(); }

    void ConnectMessenger(float delay) { Pending("QFMessenger::ConnectMessenger", delay); }
    void DisconnectMessenger() { Pending("QFMessenger::DisconnectMessenger"); }
    void StopReconnect() { Pending("QFMessenger::StopReconnect"); }
    void UpdateCampaignNotify() { Pending("QFMessenger::UpdateCampaignNotify"); }
    void Reconnect() { Pending("QFMessenger::Reconnect"); }
};

inline const AtLogout kForgetMessenger([] { QFMessenger::Instance().StopReconnect(); });

}  // namespace gh
