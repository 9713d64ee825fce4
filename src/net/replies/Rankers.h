#pragma once

#include "engine/text/JSONObject.h"

namespace gh {

class User;

// The blocks with which the arena describes another player.
namespace CommonPacket {

void ParserSub__ranker_user(JSONRef json, User& user);
void ParserSub__ranker_rank_info(JSONRef json, User& user);
void ParserSub__ranker_user_info(JSONRef json, User& user);
void ParserSub__ranker_party_info(JSONRef list, User& user);
void ParserSub_ranker_pet_party_info(JSONRef json, User& user);  // An absent or empty block takes the pet away.

}  // namespace CommonPacket

}  // namespace gh
