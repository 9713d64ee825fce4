#pragma once

#include "features/guild/screens/GuildBasicPanel.h"

namespace gh {

struct GuildMarketItem;

// The tab that sells for guild points.
class GuildShopPanel : public GuildBasicPanel {
public:
    void init(PopupState& owner) override;
    void open() override;

protected:
    GuildPacketInfo* Record() const override;
    void SetUI() override;
    void SetUIWait() override;

private:
    void OnBuy(const GuildMarketItem& item);
    static void Buy(const GuildMarketItem& item);
};

}  // namespace gh
