#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "data/schema/GhRSC.h"
#include "engine/text/JSONObject.h"
#include "net/ServerType.h"
#include "standin/StandInState.h"
#include "standin/people/People.h"
#include "standin/player/Blocks.h"
#include "standin/player/Player.h"

namespace gh {

class StandInAccounts;

// One request that the stand-in game server has accepted, and the reply that it is about to give.
struct StandInExchange {
    JSONRef reqdata;
    GS_SEVER_TYPE server;     // The player's.
    StandIn::Player& player;  // Before the login, a blank one that is not kept.
    const GhRSC& tables;
    StandInAccounts& accounts;
    StandIn::People& people;  // Everybody else who plays.
    StandInState& state;
    JSONObject retdata;  // Starts as the request's sample reply, if it has one.
    // Gains that the client adds to its goods by itself, which are therefore told without them.
    std::vector<StandIn::Goods> addedByClient{};
    void (*whenWhole)(StandInExchange& exchange) = nullptr;  // Runs when all features have added to the reply.

    // --- The arguments. One that is missing, of another type or out of its range refuses the request.

    int64_t Id(std::string_view key) const;  // 0 or more
    std::vector<int64_t> Ids(std::string_view key) const;
    int32_t Number(std::string_view key, int32_t least, int32_t most) const;
    bool Flag(std::string_view key) const;
    const std::string& Text(std::string_view key) const;

    // Whoever is far away is never on the player's own server: guilds of the Korean one are on the global one for
    // players from there.
    GS_SEVER_TYPE ServerOf(const StandIn::Guild& guild) const;
    GS_SEVER_TYPE ServerOf(const StandIn::Person& person) const;

    // --- The reply

    StandInExchange& Answer(std::string_view key, JSONObject value);
    StandInExchange& AnswerAll(const JSONObject& block);  // Each of its members.
    // A thing of the player, or a list of them, as it is at this moment.
    template <class Thing>
    StandInExchange& AnswerThing(std::string_view key, const Thing& thing) {
        return Answer(key, StandIn::Block(player, thing));
    }
    StandInExchange& AnswerGains(std::string_view key);  // What was granted, as a block of goods lists.
    void TellOfMail(std::string_view key);               // In that block: letters have come as well.
    StandInExchange& AnswerGoods();                      // "user_goods_state" and "user_goods_resource_state"
};

// The rule of one request. It stands in its feature's file of src/standin/rules/:
//
//     const StandInReply lockHero("QFReqUnitLock", [](StandInExchange& exchange) {
//         exchange.player.heroes.At(exchange.Id("unit_id")).locked = exchange.Flag("lock");
//     });
//
// Whatever it raises refuses the request, and then nothing of it is kept. It leaves alone what the client knows, as a
// server elsewhere would.
class StandInReply {
public:
    using Rule = void (*)(StandInExchange& exchange);

    StandInReply(std::string_view api, Rule rule);

    static bool Exists(std::string_view api);
    // Runs the rules of that request. Features that add to one reply must not depend on each other's order.
    static void Apply(std::string_view api, StandInExchange& exchange);
};

}  // namespace gh
