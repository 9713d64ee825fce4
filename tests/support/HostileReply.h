#pragma once

#include "engine/text/JSONObject.h"
#include "support/Dice.h"

// What a broken or hostile server may make of a sound reply.
namespace gh::HostileReply {

// With a single fault: something is missing, there a thousand times, or a value that it cannot be.
JSONObject WithFault(JSONObject reply, Dice& dice);

// Its amounts are the largest that a number can be, and each list has two of them to add up.
JSONObject WithHugeAmounts(JSONObject reply);

}  // namespace gh::HostileReply
