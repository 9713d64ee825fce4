#pragma once

#include <cstdint>

#include "features/packages/PackageKind.h"
#include "features/shop/PurchaseReply.h"
#include "net/IProtocol.h"

namespace gh {

struct Package;
struct PackageItem;

// Hands over what a package of that kind has brought, asks for its new state, and then tells the player.
void FinishPackagePurchase(PackageKind kind, JSONRef json, QFNetResult& netResult);

// Buys one of the offers that make up a package. What differs from kind to kind is its row in PackagePurchases.cpp.
template <PackageKind kind>
struct PackagePurchase : IProtocol {
    static constexpr std::span kNeeds = PurchaseReply::kNeeds;

    static void MakePacket(JSONObject& json, int32_t packageId, int32_t shopId, int32_t index) {
        json.AddField("package_id", packageId);
        json.AddField("currency_id", shopId);
        json.AddField("index", index);
        if (kind != PackageKind::CooltimeFree) json.AddField("inapp_info", "{}");
    }
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override { FinishPackagePurchase(kind, json, netResult); }
};

struct QFReqShopPackageAdventureBuy : PackagePurchase<PackageKind::Adventure> {};
struct QFReqShopPackageCooltimeFreeBuy : PackagePurchase<PackageKind::CooltimeFree> {};
struct QFReqShopPackageCooltimePaidBuy : PackagePurchase<PackageKind::CooltimePaid> {};
struct QFReqShopPackageDiamondBuy : PackagePurchase<PackageKind::Diamond> {};
struct QFReqShopPackageEventBuy : PackagePurchase<PackageKind::Event> {};
struct QFReqShopPackageLevelBuy : PackagePurchase<PackageKind::Level> {};
struct QFReqShopPackageLevelStepUpBuy : PackagePurchase<PackageKind::LevelStepUp> {};
struct QFReqShopPackageLimitedBuy : PackagePurchase<PackageKind::Limited> {};
struct QFReqShopPackagePetBuy : PackagePurchase<PackageKind::Pet> {};
struct QFReqShopPackageRetentionBuy : PackagePurchase<PackageKind::Retention> {};
struct QFReqShopPackageSpecialBuy : PackagePurchase<PackageKind::Special> {};
struct QFReqShopPackageThriftyBuy : PackagePurchase<PackageKind::Thrifty> {};

// From the package's own popup. What is only sold elsewhere sends nothing.
void BuyPackageItem(const Package& package, const PackageItem& item);

}  // namespace gh
