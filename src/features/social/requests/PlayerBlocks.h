#pragma once

#include <memory>

#include "engine/text/JSONObject.h"

namespace gh {

class User;
struct PlayerList;

// How replies about friends list other players.
namespace PlayerBlocks {

// A player who has not chosen a nickname yet is in no list.
bool HasNickname(JSONRef entry);
// The cached record, or a new one that is not cached yet.
std::shared_ptr<User> Read(JSONRef entry);
void AskForRank(User& user);

// Replaces a list, unless the reply lacks it. Friends are left out; the answer tells whether there were any.
bool ReadList(JSONRef entries, const PlayerList& list);

}  // namespace PlayerBlocks
}  // namespace gh
