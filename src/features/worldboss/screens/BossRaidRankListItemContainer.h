#pragma once

#include <memory>

#include "ui/ScreenPart.h"

namespace gh {

class BossRaidUserInfo;

// A player in a ranking against the world boss.
struct BossRaidRankListItemContainer : ScreenComponent<> {
    void Show(const std::shared_ptr<BossRaidUserInfo>& ranker) const;
};

}  // namespace gh
