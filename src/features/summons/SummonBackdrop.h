#pragma once

#include <string_view>

namespace gh {

class ScreenPart;

// The large picture behind the screens that present new heroes. A screen takes it in LoadTexture and lets go of it in
// UnLoadTexture.
namespace SummonBackdrop {

void Load(const ScreenPart& screen, std::string_view background);
void Unload(const ScreenPart& screen, std::string_view background);

}  // namespace SummonBackdrop

}  // namespace gh
