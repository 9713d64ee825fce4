/*
 * Builds a package with its sub packages from one state record and files it under its id in the
 * player's UserStat. The purchase state is updated only after the sub packages have been added.
 */
#include "net/replies/Packages.h"

#include <algorithm>
#include <memory>

#include "features/packages/PackageInstance.h"
#include "net/QFNetwork.h"
#include "net/replies/Reading.h"
#include "player/UserStat.h"

namespace gh::CommonPacket {

namespace {

PackageInstance::SubPackageInfo ReadSubPackage(JSONRef json) {
    auto sub = FromJSON<PackageInstance::SubPackageInfo>(json);
    // Only a record with this list has its count replaced. Others keep what FromJSON has read.
    if (!json["currency_goods_list"].IsNull()) {
        int64_t latestFinish = 0;
        for (const auto& item : sub.subShopItemInfoList)
            latestFinish = std::max(latestFinish, item.retention_time_finish);
        // The count serves as a flag for a running item. With finish times 100 and 250 it is 1 at
        // server time 250 and 0 at 251.
        sub.count = latestFinish >= QFNetwork::EstimatedCurrentServerTime() ? 1 : 0;
    }
    return sub;
}

}  // namespace

int32_t ParserSub__shop_package_info_state_array(JSONRef json) {
    const auto package = std::make_shared<PackageInstance>();
    package->id = json["package_id"].Int32();
    package->startTime = TimeStamp(json["time_open"]);
    package->endTime = TimeStamp(json["time_close"]);
    // The server's names for these two are crossed.
    package->time_update = TimeStamp(json["update_time"]);
    package->update_type = json["time_update"].Int32Or(-1);
    package->purchase_count = json["bought_item_count"].Int32();
    for (const JSONRef sub : json["bought_item_list"]) {
        if (!sub.IsNull()) package->AddPackageItem(ReadSubPackage(sub));
    }
    package->UpdatePurchaseState();

    auto& packages = UserStat::MyStat().packageDic;
    packages.Remove(package->id);
    packages.Add(package->id, package);
    return package->id;
}

}  // namespace gh::CommonPacket
