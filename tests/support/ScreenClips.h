#pragma once

#include <set>
#include <string>

namespace gh {

// The clips that screens have begun since the last call, in a line, or nothing. Those of the models go without saying,
// and so do those with which any popup and any toast opens.
std::string TakeScreenClips();

// Those of a long walk. The client remembers only a few hundred, so they are read now and then.
class ScreenClips {
public:
    void Read();
    std::string Take();  // All in a line: what loads side by side comes sooner or later.

private:
    std::set<std::string> clips_;
};

}  // namespace gh
