#pragma once

#include "features/shop/screens/MarketPopupState.h"

namespace gh {

// The black market sells a few rare things for gold. Crystals bring new ones ahead of time.
class BlackMarketPopupState : public MarketPopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::BLACK_MARKET_POPUP_STATE;

    enum class MarketState { NewArrived, Normal, FriendShipUp, FriendShipDown, ExistRare, SoldOut };

    BlackMarketPopupState();

    static void OpenPopup(MarketState state);
    static void UpdateRemainTimeCallback(const RefreshInstanceManager::Timer& timer);
    void SetState(MarketState state);  // The merchant speaks accordingly.

    void Start() override;

private:
    std::vector<Item> Items() const override;
    void StartTimer() const override;
    bool CheckRefresh() const override;
    QFNetResultPtr RequestList() override;
    void OnRenewed() override;
    void OnRefreshButton();
    void Refresh();
    void ShowLimit() const;

    void OnSelect(const Item& item) override;
    bool MayBuy(const MarketItem& item) const override;
    QFNetResultPtr RequestPurchase(const MarketItem& item) override;
    void OnBought(const MarketItem& item) override;

    MarketState state_ = MarketState::Normal;
};

}  // namespace gh
