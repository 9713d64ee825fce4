#pragma once

#include <string>

namespace gh {

// The clips that screens have begun since the last call, in a line, or nothing. Those of the models go without saying,
// and so do those with which any popup and any toast opens.
std::string TakeScreenClips();

}  // namespace gh
