#pragma once

#include <cstdint>
#include <memory>
#include <string_view>
#include <vector>

#include "core/RefreshInstanceManager.h"
#include "lobby/VillageNotificationMarkCenter.h"
#include "net/QFNetResult.h"
#include "ui/PopupState.h"

namespace gh {

class MarketItemRow;
struct MarketItem;
enum class TutorialType : int32_t;
template <class Row, class Record>
class RecordList;

// Base of the two markets: a merchant beside a list of goods, which is renewed by itself. What is tapped explains
// itself in the merchant's place, with a button that buys it.
class MarketPopupState : public PopupState {
public:
    using Item = std::shared_ptr<MarketItem>;

    void Start() override;
    void OnTop() override;
    void End() override;

    void ListRefresh();           // The goods are others now, so whatever is open about the former ones closes.
    void NPCPlay(bool on) const;  // Brings the merchant in, or makes room.

protected:
    using Timers = RefreshInstanceManager;
    using Mark = VillageNotificationMarkCenter::NotificationType;

    // What differs between the markets.
    struct Market {
        Mark mark;  // On its building, while new goods wait.
        TutorialType tutorial;
        std::string_view timer;
        Timers::RefreshCallback onTick;
    };

    explicit MarketPopupState(Market market) : market_(std::move(market)) {}

    // --- Its goods

    virtual std::vector<Item> Items() const = 0;
    virtual void StartTimer() const = 0;       // Its countdown.
    virtual bool CheckRefresh() const = 0;     // They should have been renewed by now.
    virtual QFNetResultPtr RequestList() = 0;  // Or none, while the server has just been asked.
    virtual void OnRenewed() {}

    // --- A purchase

    virtual void OnSelect(const Item& item);
    virtual bool MayBuy(const MarketItem& item) const = 0;  // Else it says what is lacking.
    virtual QFNetResultPtr RequestPurchase(const MarketItem& item) = 0;
    virtual void OnBought(const MarketItem& item) = 0;

    static bool HasRoom(const MarketItem& item);  // Else it offers to make some in the hero hall.

    void Speak(std::string_view key) const;
    void ShowRenewed();
    void Tick(const Timers::Timer& timer);  // Each second in the village, open or not.

private:
    using List = RecordList<MarketItemRow, Item>;

    List& Rows() const;
    void ShowItems();
    void OnNotice();
    void ShowDetails(const Item& item);
    void OnBuy(const Item& item);
    void SendServerBuyItem(const Item& item);

    Market market_;
};

}  // namespace gh
