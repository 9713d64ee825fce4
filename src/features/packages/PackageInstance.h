#pragma once

#include <cstdint>
#include <memory>
#include <utility>
#include <vector>

#include "data/schema/ShopRows.h"
#include "engine/text/JSONRecord.h"

namespace gh {

// The player's state of one shop package: when it is on sale, and what of it has been bought.
class PackageInstance {
public:
    enum class SaleState : int32_t { Purchasable = 0, Rewarding = 1, Rewarded = 2 };

    static constexpr int32_t AutoPopupMinLevel = 5;  // Below it, only what is made for beginners is offered.

    // One of the goods of a sub-package.
    struct SubItemInfo {
        int32_t id = 0;  // The shop row.
        int32_t index = 0;
        int32_t count = 0;
        int32_t level = 0;
        int64_t retention_time_finish = 0, retention_time_update = 0;

        void Fields(auto&& f) {
            f("currency_id", id), f("currency_index", index), f("count", count), f("level", level);
            f("retention_time_finish", AsDate(retention_time_finish));
            f("retention_time_update", AsDate(retention_time_update));
        }
    };

    // The reward of a sub-package for a range of levels.
    struct SubLevelItemInfo {
        int32_t id = 0;
        int32_t count = 0;
        int32_t level_min = 0, level_max = 0;

        std::vector<ShopItem> RSCList() const;  // What it brings.
    };

    struct SubPackageInfo {
        int32_t id = 0;     // The shop row.
        int32_t count = 0;  // Times bought. With goods that are handed out over time: 1 while that goes on.
        int32_t index = 0;
        int64_t update_time = 0;
        SaleState state = SaleState::Purchasable;
        std::vector<SubLevelItemInfo> subLevelShopItemInfoList;
        std::vector<SubItemInfo> subShopItemInfoList;

        void Fields(auto&& f) {
            f("currency_id", id), f("count", count), f("package_index", index), f("update_time", AsDate(update_time));
            f("state", state), f("currency_goods_list", subShopItemInfoList);
        }
        const PackageItem* RSC() const;
        const Shop* ShopRSC() const;
        SubLevelItemInfo CurrentItemInfo() const;  // For the player's level; an empty record when there is none.
    };

    int64_t startTime = -1, endTime = -1;  // -1 for none.
    std::vector<SubPackageInfo> subPackageList;
    int32_t id = -1;
    int32_t update_type = -1;
    int64_t time_update = -1;
    int32_t purchase_count = 0;
    bool isPurchase = true;  // The player can still buy it.

    void AddPackageItem(SubPackageInfo item) { subPackageList.push_back(std::move(item)); }
    void UpdatePurchaseState();  // Of the costumes, which nobody can buy twice.

    const Package* RSC() const;
    SubPackageInfo GetItemInfo(int32_t shopId) const;  // An empty record when there is none.
    int32_t CurrentPurchaseCount() const;              // Of the rewards for the player's level.
    int32_t PurchasesLeft() const;
    bool LevelupPackageAllRewarded() const;
    const ShopItem* FirstGoods() const;  // None without a known offer.

    // --- The player's packages. Those without a row are passed over.
    using List = std::vector<std::shared_ptr<PackageInstance>>;

    static List GetAllPackageInstance();
    static List GetPackageInstance(Package::PackageType type);
    static std::shared_ptr<PackageInstance> GetPackageInstance(int32_t shopId);  // The one with that offer, or none.
    static List GetShowPackageInstance(Package::PackageType type);

    static const PackageItem* GetPackageItemRSC(int32_t shopId);
    // The offer at the same place that is free now and then, or cheaper at first; 0 for none.
    static int32_t GetFreeCoolTimeShopID(const Shop& item);
    static int32_t GetDiscountCoolTimeShopID(const Shop& item);
    static int32_t CountReadyFreeGoods();  // For the mark on the shop.
    static bool IsRetentioning();          // One gives something every day now.

    static std::vector<int32_t> CostumesOf(const Shop& offer);
    static bool OwnsCostume(int32_t costumeRscId);

    // --- In the village
    static std::vector<Package::PackageType> GetShowPackageTypeInVillage();
    static List GetVillagePackages();  // Those of these types, type by type.
    // Of the shown event or step-up packages; none for another type.
    static std::shared_ptr<PackageInstance> GetPackageInstanceWithMinimumRemainingTime(Package::PackageType type);
    static int32_t GetPriorityInFilteredPackages();  // The most urgent of the shown combined ones.
    bool IsShowSideIcon();                           // A starter package's week begins when it is first asked.
    void OpenAutoPopup() const;                      // At the next occasion, if it may greet the player by itself.

private:
    bool MayGreetForAWeek() const;
    bool IsInSaleWindow() const;
    bool IsOpenToPlayer();
    void BeginStarterWeek();
};

}  // namespace gh
