#pragma once

#include "engine/base/Pending.h"
#include "features/jewels/screens/JewelManagePage.h"

namespace gh {

// Gives a jewel an extra option.
class JewelCombinePage : public JewelManagePage {
public:
    void EffectPlayOnCombineEnded() { Pending("JewelCombinePage::EffectPlayOnCombineEnded"); }
};

}  // namespace gh
