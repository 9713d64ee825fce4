// Purchases. One that has failed may have been granted all the same, so its state is fetched again and shown.

#include <cstdint>

#include "features/guides/NoticeGuideManager.h"
#include "features/packages/PackageInstance.h"
#include "features/packages/requests/PackageStates.h"
#include "features/packages/screens/PackageInfoPopupState.h"
#include "features/shop/PurchaseReply.h"
#include "features/shop/screens/ShopUIPopupState.h"
#include "lobby/VillageSideIconManager.h"
#include "net/errors/ErrorPolicy.h"
#include "net/errors/Steps.h"
#include "player/UserStat.h"
#include "player/requests/QFReqGoodsState.h"

namespace gh::ServerErrors {
namespace {

int32_t PurchasesOf(const ServerError& error) {
    const auto package = UserStat::MyStat().packageDic[error.reqdata["package_id"].Int32Or(0)];
    return package ? package->purchase_count : 0;
}

template <class State>
Step Refetch(auto... onSuccess) {
    return [=](ServerError error) {
        error.purchasesBefore = PurchasesOf(error);
        Send<State>().OnSuccess(onSuccess...)(error);
    };
}

// Only the fresh state tells.
Step IfGranted(Step step) {
    return [step](const ServerError& error) {
        if (PurchasesOf(error) > error.purchasesBefore) step(error);
    };
}

Step ToastBought() {
    return IfGranted(Toast("Common_GuidePackaageGoodsBuy_ForToast"));
}

Step ToastRestored() {
    return IfGranted(Toast("InAppManager_RestoredItem"));
}

Step ShowBought(int32_t packageId) {
    return Do([packageId] { PackageInfoPopupState::OnUpdatePopup(packageId); }, ToastBought());
}

void ShowRequestedAsBought(const ServerError& error) {
    ShowBought(error.reqdata["package_id"].Int32Or(0))(error);
}

Step ShowLevelUpBought(int32_t packageId) {
    const auto queueBanner = [packageId] { NoticeGuideManager::ForcedEnqueueNoticeGuideOnLevelupPackage(packageId); };
    return Do(ShowBought(packageId), IfGranted(queueBanner));
}

void UpdateShop(bool rebuildPackageTab) {
    auto* shop = Opened<ShopUIPopupState>();
    if (!shop) return;
    shop->UpdateGoods(rebuildPackageTab && shop->topTapState == ShopUIPopupState::TOP_MENU_TAP_STATE::PACKAGE);
}

void RefreshShop() {
    UpdateShop(false);
}

void RefreshShopPackages() {
    UpdateShop(true);
}

Condition IsEventPackageOpen() {
    return IsOpen(PACKAGE_GOD_PIECE_POPUP_STATE, PACKAGE_MONEY_WITH_SEAL_POPUP_STATE, PACKAGE_BLESSED_HERO_POPUP_STATE,
                  PACKAGE_ANGEL_DEVIL_POPUP_STATE, PACKAGE_LEGEND_POPUP_STATE, PACKAGE_MYSTERY_PET_POPUP_STATE,
                  PACKAGE_ANCIENT_PET_POPUP_STATE, PACKAGE_BLACKFRIDAY_CAT_POPUP_STATE, PACKAGE_COSTUME_POPUP_STATE,
                  PACKAGE_2YEAR_ANNYVERSARY_POPUP_STATE, PACKAGE_RUNESTONE_IMPROVE_POPUP_STATE,
                  PACKAGE_TINKER_PANDA_POPUP_STATE, PACKAGE_SECRET_PANDA_POPUP_STATE, PACKAGE_CARD_POPUP_STATE,
                  PACKAGE_SPECIAL_LEGEND_POPUP_STATE, PACKAGE_CRAZY_EFFICIENCY_POPUP_STATE,
                  PACKAGE_EQUIPMENT_POWERUP_POPUP_STATE, PACKAGE_EQUIPMENT_TRANSCEND_POPUP_STATE,
                  PACKAGE_DIAMOND_BONUS_POPUP_STATE, PACKAGE_STEPUP_POPUP_STATE);
}

Condition IsSpecialPackageOpen() {
    return IsOpen(PACKAGE_SPECIAL_GOLD_POPUP_STATE, PACKAGE_SPECIAL_JEWEL_IMPROVE_POPUP_STATE,
                  PACKAGE_SPECIAL_LIGHTDARK_HERO_POPUP_STATE, PACKAGE_SPECIAL_GROWTH_POPUP_STATE,
                  PACKAGE_SPECIAL_HERO_POPUP_STATE, PACKAGE_SPECIAL_POWERUP_STONE_POPUP_STATE,
                  PACKAGE_SPECIAL_PET_POPUP_STATE);
}

}  // namespace

void AddPackageRules(ErrorPolicy& policy) {
    using enum PackageInfoPopupState::PACKAGE_UI_TYPE;
    RuleTable& requests = policy.requests;

    // For a package whose own popup is not open.
    const Step tellAnywhere = Do(VillageSideIconManager::MarkPackageCollection,
                                 If(IsOpen(SHOP_UI_POPUP_STATE), ToastBought(), ToastRestored()));
    const Step tellOutsideShop =
        Do(VillageSideIconManager::MarkPackageCollection, Unless(IsOpen(SHOP_UI_POPUP_STATE), ToastRestored()));

    requests.For("QFReqShopGoodsBuyMulti").Always(Send<QFReqGoodsState>().Then(RefreshShop), ErrorDialog);
    requests.For("QFReqShopPackageLimitedBuy").Always(Refetch<QFReqShopPackageLimitedState>(tellAnywhere), ErrorDialog);

    const Step event = If(IsEventPackageOpen(), ShowRequestedAsBought);
    requests.For("QFReqShopPackageEventBuy")
        .Always(Refetch<QFReqShopPackageEventState>(event, PurchaseReply::RefreshCostumeTab), ErrorDialog);

    const Step special = If(IsSpecialPackageOpen(), ShowRequestedAsBought);
    requests.For("QFReqShopPackageSpecialBuy")
        .Always(Refetch<QFReqShopPackageSpecialState>(special, RefreshShop), ErrorDialog);

    const Step level = If(IsOpen(PACKAGE_LEVELUP1_POPUP_STATE), ShowLevelUpBought(LEVELUP1),
                          If(IsOpen(PACKAGE_LEVELUP2_POPUP_STATE), ShowLevelUpBought(LEVELUP2), tellAnywhere));
    requests.For("QFReqShopPackageLevelBuy")
        .Always(Refetch<QFReqShopPackageLevelState>(level, RefreshShop), ErrorDialog);

    const Step retention =
        If(IsOpen(PACKAGE_RETENTION_30DAY_CRYSTAL_POPUP_STATE), ShowBought(RETENTION_30DAY_CRYSTAL), tellAnywhere);
    requests.For("QFReqShopPackageRetentionBuy")
        .Always(Refetch<QFReqShopPackageRetentionState>(retention), ErrorDialog);

    const Step thrifty = If(IsOpen(PACKAGE_THRIFTY_POPUP_STATE), ShowBought(THRIFTY), tellAnywhere);
    requests.For("QFReqShopPackageThriftyBuy").Always(Refetch<QFReqShopPackageThriftyState>(thrifty), ErrorDialog);

    const Step adventure =
        If(IsOpen(PACKAGE_STARTER_ONCE_POPUP_STATE, PACKAGE_LEGEND_ONCE_POPUP_STATE, PACKAGE_GOD_ONCE_POPUP_STATE),
           ShowRequestedAsBought, tellOutsideShop);
    requests.For("QFReqShopPackageAdventureBuy")
        .Always(Refetch<QFReqShopPackageAdventureState>(adventure, RefreshShopPackages), ErrorDialog);

    const Step stepUp =
        If(IsOpen(PACKAGE_MASTERLEVEL_SUPPORT_POPUP_STATE, PACKAGE_MASTERLEVEL_CONGRATURATION_POPUP_STATE),
           ShowRequestedAsBought, tellOutsideShop);
    requests.For("QFReqShopPackageLevelStepUpBuy")
        .Always(Refetch<QFReqShopPackageLevelStepUpState>(stepUp, RefreshShopPackages), ErrorDialog);
}

}  // namespace gh::ServerErrors
