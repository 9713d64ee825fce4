/*
 * Gives time tests a phone that answers the two zone queries from real time zone rules, and a way
 * to set the server's UTC clock.
 */
#pragma once

#include <string>

#include "core/UtilTime.h"
#include "engine/io/ScriptedPhone.h"
#include "net/QFNetwork.h"
#include "net/QFServerManager.h"
#include "support/EngineTest.h"

namespace gh {

// A run whose server stands in Seoul and whose local server zone is that of Los Angeles.
class ServerClockTest : public EngineTest {
protected:
    ServerClockTest() {
        QFServerManager::ServerTimeZoneID = "Asia/Seoul";
        QFServerManager::LocalServerTimeZoneID = "America/Los_Angeles";
        AnswerFromZone("getTimeUtcToServer", QFServerManager::ServerTimeZoneID);
        AnswerFromZone("getTimeUtcToLocalServer", QFServerManager::LocalServerTimeZoneID);
    }

    static int64_t Stamp(std::string_view date) { return Util::StringToTimeStamp(date); }
    // The clock takes 32-bit seconds, so dates after January 2038 do not fit.
    static void SetUtc(std::string_view date) { QFNetwork::Set_Server_time(static_cast<int32_t>(Stamp(date))); }

private:
    void AnswerFromZone(std::string method, std::string zone) {
        // The zone is captured by value because the answer is worked out on later calls, when the
        // parameter is gone.
        phone_.On(std::move(method),
                  [zone](const AndroidCall& call) { return ZoneOffset(zone, call.Argument<int64_t>(0)).value(); });
    }

    // Initialized before the constructor's body, which already registers answers on it.
    ScriptedPhone& phone_ = ScriptedPhone::Install();
};

}  // namespace gh
