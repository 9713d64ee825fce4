#pragma once

#include <any>
#include <cstdint>
#include <map>
#include <string>
#include <string_view>
#include <typeindex>

#include "engine/text/JSONObject.h"

namespace gh {

// What the stand-in game server remembers of the player, as one record of each type. It outlives sessions.
class StandInState {
public:
    template <class T>
    T& Of() {
        std::any& record = records_[typeid(T)];
        return record.has_value() ? std::any_cast<T&>(record) : record.emplace<T>();
    }

private:
    std::map<std::type_index, std::any> records_;
};

// One request that the stand-in game server has accepted, and the reply that it is about to give.
struct StandInExchange {
    JSONRef reqdata;
    int64_t now;  // UTC
    StandInState& state;
    JSONObject retdata;  // Starts as the request's sample reply.
    int32_t retcode = 100;
};

// A reply that follows the player's acts. Stands in a .cpp file of src/standin:
//
//     const StandInReply nickname("QFReqNicknameSetting", [](StandInExchange& exchange) {
//         exchange.state.Of<Account>().nickname = exchange.reqdata["nickname"].Str();
//     });
//
// It runs on the server's thread, so it must leave the engine, the log, the JSON pool and all of the client alone.
class StandInReply {
public:
    using Rule = void (*)(StandInExchange& exchange);

    StandInReply(std::string_view api, Rule rule);

    // Runs the rules of that request. Features that add to one reply must not depend on each other's order.
    static void Apply(std::string_view api, StandInExchange& exchange);
};

}  // namespace gh
