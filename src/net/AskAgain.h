#pragma once

#include <cstdint>
#include <functional>
#include <string_view>
#include <utility>

#include "core/RefreshInstanceManager.h"
#include "net/QFNetwork.h"

namespace gh {

// Asks the server again once a time has passed that it has told: the end of a league, the next reset, midnight. When
// the told time is over already, a minute passes first; and no request goes out while one of its kind is under way. The
// reader of the reply that tells the time asks for the next one:
//     AskAgain::At<QFReqAccountTimeInfo>(RefreshInstanceManager::PVP_ACCOUNT_FINISH, leagueEnd + Random::Int(0, 5));
//
// A screen that counts down by itself tries on each tick:
//     if (const auto request = AskAgain::IfPassed<QFReqTowerState>(resetTime)) request->SetCallback(*this, ...);
class AskAgain {
public:
    static constexpr int64_t kPause = 60;

    struct Options {
        std::function<void()> onPassed{};  // Runs once when the time has passed, before the server is asked.
        std::function<void()> onAnswer{};
        RefreshInstanceManager::RefreshType type = RefreshInstanceManager::RefreshType::AllTime;
        RefreshInstanceManager::RefreshTimeZone zone = RefreshInstanceManager::RefreshTimeZone::ServerTime;
    };

    // It replaces the timer of that id, and asks without holding the player's input.
    template <class Request>
    static void At(std::string_view id, int64_t time) {
        At<Request>(id, time, Options());
    }
    template <class Request>
    static void At(std::string_view id, int64_t time, Options options) {
        Arm(id, time, {RequestName<Request>(), [] { return QFNetwork::RequestPacketByUnLock<Request>(); }},
            std::move(options));
    }

    // The request that it has sent, or none. The time counts in the server's zone; 0 for what is due at any time.
    template <class Request, class... Arguments>
    static QFNetResultPtr IfPassed(int64_t time, Arguments&&... arguments) {
        if (!MayAsk(RequestName<Request>(), time)) return nullptr;
        return Watched(QFNetwork::RequestPacket<Request>(std::forward<Arguments>(arguments)...));
    }

private:
    struct Question {
        std::string_view api;
        QFNetResultPtr (*send)();
    };

    static void Arm(std::string_view id, int64_t time, Question question, Options options);
    static bool MayAsk(std::string_view api, int64_t time);
    static QFNetResultPtr Watched(QFNetResultPtr request);
};

}  // namespace gh
