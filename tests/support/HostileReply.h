#pragma once

#include <functional>
#include <string>

#include "engine/io/HttpCall.h"
#include "engine/text/JSONObject.h"
#include "support/Dice.h"

// What a broken or hostile server may make of a sound reply.
namespace gh::HostileReply {

// With a single fault: something is missing, there a thousand times, or a value that it cannot be.
JSONObject WithFault(JSONObject reply, Dice& dice);

// Its amounts are the largest that a number can be, and each list has two of them to add up.
JSONObject WithHugeAmounts(JSONObject reply);

// Some of its numbers and texts, each of its own kind, are such as nobody expects: negative, huge, an id that does not
// exist, markup, half a character, or a text without end.
JSONObject WithOddValues(JSONObject reply, Dice& dice);

// The reply without one member, for each of its members in turn, with the names that lead to it: "new_hero.skills.id".
// Of a list only the first element loses any.
void LeaveOutEach(const JSONObject& reply, const std::function<void(const std::string& path, JSONObject lacking)>& use);

// The game server's answer with its data changed. One without any stays as it is.
HttpAnswer Changed(HttpAnswer answer, const std::function<JSONObject(JSONObject)>& change);

}  // namespace gh::HostileReply
