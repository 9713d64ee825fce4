#pragma once

#include <functional>

namespace gh {

// Asks for every list that tells of people, guilds and groups, and compares what they say. Two that differ have
// followed a deed only halfway. `finish` waits for a reply, and confirms a refusal.
void ExpectOneTruth(const std::function<void()>& finish);

}  // namespace gh
