#include "features/packages/requests/PackageStates.h"

#include <memory>

#include "core/RefreshInstanceManager.h"
#include "core/UtilTime.h"
#include "features/packages/PackageInstance.h"
#include "net/QFNetwork.h"
#include "net/replies/Packages.h"
#include "net/replies/Reading.h"
#include "platform/PushManager.h"
#include "player/UserData.h"
#include "player/UserDataManager.h"
#include "player/UserStat.h"

namespace gh {
namespace {

// --- Packages that give something for each range of levels

PackageInstance::SubPackageInfo ReadLevelRewards(JSONRef json) {
    PackageInstance::SubPackageInfo sub{
        .id = json["currency_id"].Int32(), .count = json["count"].Int32(), .index = json["package_index"].Int32()};
    // An object, whose members' names mean nothing.
    for (const JSONRef reward : CommonPacket::Elements(json["currency_goods_list"])) {
        sub.subLevelShopItemInfoList.push_back({.id = sub.id,
                                                .count = reward["count"].Int32(),
                                                .level_min = reward["level_min"].Int32(),
                                                .level_max = reward["level_max"].Int32()});
    }
    return sub;
}

void ReadLevelStepUpPackage(JSONRef json) {
    const auto package = std::make_shared<PackageInstance>();
    package->id = json["package_id"].Int32();
    package->startTime = CommonPacket::TimeStamp(json["time_open"]);
    package->endTime = CommonPacket::TimeStamp(json["time_close"]);
    package->purchase_count = json["bought_item_count"].Int32();
    for (const JSONRef sub : CommonPacket::Elements(json["bought_item_list"]))
        package->AddPackageItem(ReadLevelRewards(sub));

    auto& packages = UserStat::MyStat().packageDic;
    packages.Remove(package->id);
    packages.Add(package->id, package);
}

// --- Packages that give something every day

void AskAgainAfterMidnight(const RefreshInstanceManager::Timer&) {
    QFNetwork::RequestPacket<QFReqShopPackageRetentionState>();
}

void ReadRetentionPackage(JSONRef json) {
    using enum RefreshInstanceManager::RefreshType;
    using enum RefreshInstanceManager::RefreshTimeZone;
    const int32_t id = CommonPacket::ParserSub__shop_package_info_state_array(json);
    const int64_t midnight = QFNetwork::EstimatedCurrentServerTime() +
                             Util::GetRemainTimeToTodayMidnight(QFNetwork::LocalServerTimeWithTimeZone());
    RefreshInstanceManager::UpdateInstance(id, midnight, AskAgainAfterMidnight, SceneMove, ServerTime);
}

// --- The next free summon

void ScheduleSummonNotice() {
    const UserData* account = UserDataManager::CurrentUserData();
    if (!account || !account->isPushOn(PushSettingData::PUSH_TYPE::SUMMON_HERO_PUSH)) return;
    PushManager::UnRegisterLocalPush(PushManager::PUSH_TYPE::SUMMON_HERO);
    PushManager::RegisterLocalPush(PushManager::PUSH_TYPE::SUMMON_HERO);
}

}  // namespace

void ReadPackageStates(PackageKind kind, JSONRef json) {
    for (const JSONRef package : CommonPacket::Elements(json[StateListKey(kind)])) {
        switch (kind) {
            case PackageKind::LevelStepUp: ReadLevelStepUpPackage(package); break;
            case PackageKind::Retention: ReadRetentionPackage(package); break;
            default: CommonPacket::ParserSub__shop_package_info_state_array(package);
        }
    }
    if (kind == PackageKind::CooltimeFree) ScheduleSummonNotice();
}

}  // namespace gh
