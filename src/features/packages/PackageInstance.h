#pragma once

#include <cstdint>
#include <memory>
#include <utility>
#include <vector>

#include <limits>
#include "data/schema/ShopRows.h"
#include "engine/base/Pending.h"

namespace gh {

// The player's state of one shop package: when it is on sale, and what of it has been bought.
class PackageInstance {
public:
    enum class SaleState : int32_t { Purchasable = 0, Rewarding = 1, Rewarded = 2 };

    // One of the goods of a sub-package.
    struct SubItemInfo {
        int32_t id = 0;  // The shop row.
        int32_t index = 0;
        int32_t count = 0;
        int32_t level = 0;
        int64_t retention_time_finish = 0, retention_time_update = 0;
    };

    // The reward of a sub-package for a range of levels.
    struct SubLevelItemInfo {
        int32_t id = 0;
        int32_t count = 0;
        int32_t level_min = 0, level_max = 0;
    };

    struct SubPackageInfo {
        int32_t id = 0;     // The shop row.
        int32_t count = 0;  // Times bought. With goods that are handed out over time: 1 while that goes on.
        int32_t index = 0;
        int64_t update_time = 0;
        SaleState state = SaleState::Purchasable;
        std::vector<SubLevelItemInfo> subLevelShopItemInfoList;
        std::vector<SubItemInfo> subShopItemInfoList;

        const Shop* ShopRSC() const {
            Pending("PackageInstance::SubPackageInfo::ShopRSC");
            return nullptr;
        }
    };

    int64_t startTime = -1, endTime = -1;  // -1 for none.
    std::vector<SubPackageInfo> subPackageList;
    int32_t id = -1;
    int32_t update_type = -1;
    int64_t time_update = -1;
    int32_t purchase_count = 0;
    bool isPurchase = true;  // The player can still buy it.

    void AddPackageItem(SubPackageInfo item) { subPackageList.push_back(std::move(item)); }
    void UpdatePurchaseState() { Pending("PackageInstance::UpdatePurchaseState"); }

    // The player's packages of one type.
    static std::vector<std::shared_ptr<PackageInstance>> GetPackageInstance(Package::PackageType type) {
        Pending("PackageInstance::GetPackageInstance", type);
        return {};
    }
    const Package* RSC() const {
        Pending("PackageInstance::RSC");
        return nullptr;
    }
    SubPackageInfo GetItemInfo(int32_t shopId) const {  // An empty record when there is none.
        Pending("PackageInstance::GetItemInfo", shopId);
        return {};
    }
    static std::vector<Package::PackageType> GetShowPackageTypeInVillage() {
        Pending("PackageInstance::GetShowPackageTypeInVillage");
        return {};
    }
    static std::vector<std::shared_ptr<PackageInstance>> GetAllPackageInstance() {
        Pending("PackageInstance::GetAllPackageInstance");
        return {};
    }
    static std::shared_ptr<PackageInstance> GetPackageInstanceWithMinimumRemainingTime(Package::PackageType type) {
        Pending("PackageInstance::GetPackageInstanceWithMinimumRemainingTime", type);
        return nullptr;
    }
    static int32_t GetPriorityInFilteredPackages() {
        Pending("PackageInstance::GetPriorityInFilteredPackages");
        return std::numeric_limits<int32_t>::max();
    }
    bool IsShowSideIcon() const {
        Pending("PackageInstance::IsShowSideIcon");
        return false;
    }
    void OpenAutoPopup() { Pending("PackageInstance::OpenAutoPopup"); }
};

}  // namespace gh
