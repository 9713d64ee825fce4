#pragma once

#include <memory>
#include <vector>

namespace gh {

class QFElementSO;

// Every hero, piece of gear, jewel, rune, card and pet that the client knows of the player. A test keeps them over a
// logout to see that nobody else does.
std::vector<std::weak_ptr<const QFElementSO>> ThingsOfThePlayer();

// Fails for each that is still held.
void ExpectForgotten(const std::vector<std::weak_ptr<const QFElementSO>>& things);

}  // namespace gh
