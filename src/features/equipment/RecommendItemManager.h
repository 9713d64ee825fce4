#pragma once

namespace gh {

// Picks the equipment that suits a hero best.
class RecommendItemManager {
public:
    bool IsRecommend = false;  // Its picks are being shown.

    void Init() { IsRecommend = false; }
};

}  // namespace gh
