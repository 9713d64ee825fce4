#pragma once

#include <functional>
#include <memory>

namespace gh {

class SecretDungeonInfo;

// One more attack on a secret dungeon, with the party that the server has on record.
namespace SecretRetry {

// Tells why there can be none, and then runs `refused`; or asks for the price, and then runs `accepted`.
void Ask(const SecretDungeonInfo& dungeon, std::function<void()> refused, std::function<void()> accepted);
// The reply opens the show of the battle.
void Attack(std::shared_ptr<SecretDungeonInfo> dungeon);

}  // namespace SecretRetry
}  // namespace gh
