#include "features/packages/requests/QFReqCombineShopPackage.h"

#include "features/packages/requests/PackageStates.h"
#include "net/replies/StateBlocks.h"

namespace gh {
namespace {

constexpr StateBlock kPackageBlocks[] = {
    {"req_shop_package_level_state", QFReqShopPackageLevelState::Read},
    {"req_shop_package_limited_state", QFReqShopPackageLimitedState::Read},
    {"req_shop_package_thrifty_state", QFReqShopPackageThriftyState::Read},
    {"req_shop_package_cooltime_free_state", QFReqShopPackageCooltimeFreeState::Read},
    {"req_shop_package_cooltime_paid_state", QFReqShopPackageCooltimePaidState::Read},
    {"req_shop_package_diamond_state", QFReqShopPackageDiamondState::Read},
    {"req_shop_package_retention_state", QFReqShopPackageRetentionState::Read},
    {"req_shop_package_special_state", QFReqShopPackageSpecialState::Read},
    {"req_shop_package_pet_state", QFReqShopPackagePetState::Read},
    {"req_shop_package_adventure_state", QFReqShopPackageAdventureState::Read},
    {"req_shop_package_level_step_up_state", QFReqShopPackageLevelStepUpState::Read},
};

}  // namespace

void QFReqCombineShopPackage::ReceivePacket(JSONRef json, QFNetResult& netResult) {
    ReadStateBlocks(kPackageBlocks, json, netResult);
}

}  // namespace gh
