#pragma once

#include "engine/base/Pending.h"
#include "ui/AbstractTabPanel.h"

namespace gh {

// The hero hall's list of cards.
class CardTabPanel : public AbstractTabPanel {
public:
    enum class CardTabState { Normal, Extraction };

    CardTabState state = CardTabState::Normal;  // Read when it opens.

    void update() override { Pending("CardTabPanel::update"); }
};

}  // namespace gh
