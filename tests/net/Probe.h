#pragma once

#include <cstdint>
#include <string_view>

#include "net/QFNetResult.h"
#include "standin/StandInReply.h"
#include "support/NetTest.h"

namespace gh {

// A request of the tests' own: the server sends its number back, and the reader leaves that as the output "number".
struct Probe : IProtocol {
    static constexpr std::string_view kNeeds[] = {"number"};

    static void MakePacket(JSONObject& json, int32_t number) { json.AddField("number", number); }
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override {
        netResult.outputs["number"] = json["number"].Int32();
    }
};

inline const StandInReply kProbeReply("Probe", [](StandInExchange& exchange) {
    exchange.retdata.AddField("number", exchange.reqdata["number"]);
});

class RequestProbeTest : public NetTest {
protected:
    using Mishap = StandInGameServer::Mishap;

    RequestProbeTest() { server.SetSample("Probe", JSONObject::Object()); }

    static int32_t NumberOf(const QFNetResult& result) {
        const auto* number = result.Output<int32_t>("number");
        return number ? *number : -1;
    }
};

}  // namespace gh
