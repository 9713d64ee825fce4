#pragma once

#include "features/packages/PackageKind.h"
#include "net/IProtocol.h"

namespace gh {

// Takes over the packages of one kind, as the reply to its request tells them.
void ReadPackageStates(PackageKind kind, JSONRef json);

template <PackageKind kind>
struct PackageStateRequest : IProtocol {
    void ReceivePacket(JSONRef json, QFNetResult& netResult) override { Read(json, netResult); }
    static void Read(JSONRef json, QFNetResult&) { ReadPackageStates(kind, json); }  // Also in a combined reply.
};

struct QFReqShopPackageAdventureState : PackageStateRequest<PackageKind::Adventure> {};
struct QFReqShopPackageCooltimeFreeState : PackageStateRequest<PackageKind::CooltimeFree> {};
struct QFReqShopPackageCooltimePaidState : PackageStateRequest<PackageKind::CooltimePaid> {};
struct QFReqShopPackageDiamondState : PackageStateRequest<PackageKind::Diamond> {};
struct QFReqShopPackageEventState : PackageStateRequest<PackageKind::Event> {};
struct QFReqShopPackageLevelState : PackageStateRequest<PackageKind::Level> {};
struct QFReqShopPackageLevelStepUpState : PackageStateRequest<PackageKind::LevelStepUp> {};
struct QFReqShopPackageLimitedState : PackageStateRequest<PackageKind::Limited> {};
struct QFReqShopPackagePetState : PackageStateRequest<PackageKind::Pet> {};
struct QFReqShopPackageRetentionState : PackageStateRequest<PackageKind::Retention> {};
struct QFReqShopPackageSpecialState : PackageStateRequest<PackageKind::Special> {};
struct QFReqShopPackageThriftyState : PackageStateRequest<PackageKind::Thrifty> {};

}  // namespace gh
