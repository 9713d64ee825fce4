#pragma once

#include <cstdint>
#include <vector>

#include "ui/ScreenPart.h"

namespace gh {

// One kind of souls, and how many the player has, in the style `.souls`:  Records<AdvancesSoulRow>("Souls").Show(...)
class AdvancesSoulRow : public ScreenComponent<> {
public:
    void Show(int32_t soulRscId);

    static std::vector<int32_t> AllKinds();  // In the order of the panels.
};

}  // namespace gh
