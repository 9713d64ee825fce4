/*
 * Declares the market popup that deals in honor points, as a specialization of MarketPopupState
 * with category tabs of its own. The private overrides are reached through the base, which asks
 * them for the goods, the timer, the list request and the purchase, while the state and category
 * kept here belong to this market.
 */
#pragma once

#include "features/shop/PointMarketInfoList.h"
#include "features/shop/screens/MarketPopupState.h"

namespace gh {

// The point market sells for honor points.
class PointMarketPopupState : public MarketPopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::POINT_MARKET_POPUP_STATE;

    enum class MarketState { NewArrived, NewArrived_Limited, Normal, SoldOut };  // How the merchant greets.

    PointMarketPopupState();

    static void OpenPopup(MarketState state);
    static void UpdateRemainTimeCallback(const RefreshInstanceManager::Timer& timer);

    void Start() override;

private:
    using Category = PointMarketInfoList::Category;

    void OnTab(Category category);
    void ShowTab();

    std::vector<Item> Items() const override;
    void StartTimer() const override;
    bool CheckRefresh() const override;
    QFNetResultPtr RequestList() override;
    void OnRenewed() override;
    bool MayBuy(const MarketItem& item) const override;
    QFNetResultPtr RequestPurchase(const MarketItem& item) override;
    void OnBought(const MarketItem& item) override;

    MarketState state_ = MarketState::Normal;
    // A new instance begins with the daily goods.
    Category category_ = Category::Daily;
};

}  // namespace gh
