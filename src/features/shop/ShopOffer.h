#pragma once

#include <cstdint>
#include <memory>
#include <string>

namespace gh {

class PackageInstance;
struct OfferKind;
struct Shop;

// An offer on a list of the shop, as the player can have it at this moment. How the offers at each place are sold is a
// row of ShopOffer.cpp.
class ShopOffer {
public:
    explicit ShopOffer(const Shop& row);

    const Shop& Row() const { return row_; }
    const Shop* Deal() const {
        return deal_;
    }  // What a tap buys: the offer, or its free or cheaper twin. None: nothing.
    std::string Notice() const;  // From which level on, how often or when again it can be bought.
    std::string Lock() const;    // Why the player can't have it yet; empty when nothing stands in the way.
    bool IsOnce() const;
    bool IsSold() const;  // This client knows how.
    bool HasHelp() const;
    void ShowHelp() const;

    // Says what is lacking, or asks the player to confirm.
    void Buy() const;

private:
    bool IsBoughtOut() const { return limit_ > 0 && bought_ >= limit_; }
    bool IsPeriodOver() const;
    int32_t LackingLevel() const;  // That the player has not reached yet; 0 for none.
    std::string PackageNotice() const;
    void AskForNextPeriod() const;

    const Shop& row_;
    const OfferKind& kind_;
    const Shop* deal_ = nullptr;
    std::shared_ptr<PackageInstance> package_;
    int32_t bought_ = 0, limit_ = 0;  // In this period; a limit of 0 is none.
    int64_t wait_ = 0;                // Seconds until the deal can be had again, or is free again.
};

}  // namespace gh
