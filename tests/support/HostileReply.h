#pragma once

#include <functional>
#include <string>
#include <string_view>
#include <vector>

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

// The names of all members, after those that lead to them: "new_hero", "new_hero.unit_id". The first element speaks for
// its list.
std::vector<std::string> MembersOf(JSONRef reply);
// The reply lacks that member, or has null in its place.
JSONObject Without(std::string_view member, JSONObject reply, Dice& dice);

std::string RequestOf(const HttpCall& call);  // Its name.
// The game server's answer with its data changed. One without any stays as it is.
HttpAnswer Changed(HttpAnswer answer, const std::function<JSONObject(JSONObject)>& change);

}  // namespace gh::HostileReply
