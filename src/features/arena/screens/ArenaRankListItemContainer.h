#pragma once

#include <memory>

#include "ui/ScreenPart.h"

namespace gh {

class User;

// A player in a ranking of the arena.
struct ArenaRankListItemContainer : ScreenComponent<> {
    void Show(const std::shared_ptr<User>& ranker) const;
};

}  // namespace gh
