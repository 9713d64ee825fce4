#pragma once

#include "engine/scene/Component.h"
#include "features/shop/PointMarketInfoList.h"

namespace gh {

// On a market's screen, the text that counts down to its next goods. Each list of goods starts it anew.
class MarketTimer : public Component {
public:
    void StartRemainTimer();
    void Methods(MethodList& method) override;

protected:
    virtual int64_t RefreshTime() const = 0;

private:
    void UpdateRemainTimer();
};

class BlackMarketTimer : public MarketTimer {
    int64_t RefreshTime() const override;
};

class PointMarketTimer : public MarketTimer {
public:
    PointMarketInfoList::Category category = PointMarketInfoList::Daily;

private:
    int64_t RefreshTime() const override;
};

}  // namespace gh
