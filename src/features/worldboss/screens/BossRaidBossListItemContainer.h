#pragma once

#include <memory>

#include "ui/ScreenPart.h"

namespace gh {

class BossRaidItem;

// One of the week's world bosses, with the player's scores.
struct BossRaidBossListItemContainer : ScreenComponent<> {
    void Show(const std::shared_ptr<BossRaidItem>& boss) const;
};

}  // namespace gh
