#pragma once

#include "engine/base/Pending.h"
#include "ui/AbstractTabPanel.h"

namespace gh {

// The tab on which the player looks for new friends.
class SearchFriendTabPanel : public AbstractTabPanel {
public:
    void update() override { Pending("SearchFriendTabPanel::update"); }
};

}  // namespace gh
