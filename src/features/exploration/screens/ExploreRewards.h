#pragma once

#include <memory>

#include "data/schema/ExploreRows.h"
#include "ui/ScreenPart.h"

namespace gh {

class QFElementSO;

// What an area may bring, as its picture and amount. A hero or a piece of gear is promised by its ticket, which a tap
// explains. The style `.promised` brings the parts.
class PromisedReward : public ScreenComponent<> {
public:
    void Show(const ExploreRewardItem* reward);
};

// What the heroes have brought home. A tap on a hero or on gear tells all about it. The style `.brought` brings the
// parts.
class BroughtReward : public ScreenComponent<> {
public:
    void Show(const ExploreRewardItem& reward);
    void Clear();

private:
    void OnTap();

    std::shared_ptr<QFElementSO> thing_;
};

}  // namespace gh
