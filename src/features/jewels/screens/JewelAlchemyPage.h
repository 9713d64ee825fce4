#pragma once

#include "engine/base/Pending.h"
#include "features/jewels/screens/JewelManagePage.h"

namespace gh {

// Tries to give a jewel a legend skill.
class JewelAlchemyPage : public JewelManagePage {
public:
    enum class ALCHEMY_STATE { SUCCESS = 1, FAIL = 2 };

    void EffectPlayOnAlchemyEnded(ALCHEMY_STATE state) { Pending("JewelAlchemyPage::EffectPlayOnAlchemyEnded", state); }
};

}  // namespace gh
