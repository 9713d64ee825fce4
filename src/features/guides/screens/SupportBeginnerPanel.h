#pragma once

#include <cstdint>
#include <string>

#include "ui/ScreenPart.h"

namespace gh {

struct BeginnerPack;

// The rewards for a beginner's levels, each of which can be taken once.
class SupportBeginnerPanel : public ScreenComponent<> {
public:
    static inline int32_t pack_server_count = 0;  // How many packs the server knows of.

    static std::string NameOf(const BeginnerPack& pack);
    static void UpdateStarterRewardMark();  // In the village.

    void update();

private:
    void ShowPack(const ScreenPart& row, const BeginnerPack& pack) const;
};

}  // namespace gh
