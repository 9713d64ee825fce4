#pragma once

#include <cstdint>
#include <map>
#include <random>
#include <set>
#include <span>
#include <string>
#include <string_view>

#include "engine/text/JSONObject.h"

namespace gh::StandIn {

// Makes of the stand-in a server that tells no more than it must. By chance it leaves out what says nothing (0, an
// empty text or list), or gives null in its place, and goods that are as it told them last. The client must read the
// same from it. It may keep what it has heard under a name before, so there it is told that nothing is left.
class PlainSpeech {
public:
    explicit PlainSpeech(uint32_t seed) : chance_(seed) {}

    void Shorten(std::string_view request, JSONObject& reply);
    void BeginSession();

private:
    void Shorten(JSONObject& node, const std::string& path, std::span<const std::string_view> needs);

    std::mt19937 chance_;
    std::map<std::string, std::string, std::less<>> goods_;  // The goods blocks.
    std::set<std::string, std::less<>> told_, telling_;      // Names with a value, before this reply and in it.
};

}  // namespace gh::StandIn
