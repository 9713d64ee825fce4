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

// The id comes from the data of the refused request, which the error carries along after the
// request itself is gone.
int32_t PackageOf(const ServerError& error) {
    return error.reqdata["package_id"].Int32();
}

// A package that the player has no record of counts as bought 0 times, so its first appearance
// with one purchase shows up as a rise.
int32_t PurchasesOf(const ServerError& error) {
    const auto package = UserStat::MyStat().packageDic[PackageOf(error)];
    return package ? package->purchase_count : 0;
}

// The steps run only if the state could be fetched; after a failed fetch nothing is shown beyond
// the dialog.
template <class State>
Step Refetch(auto... onSuccess) {
    // Takes the error by value because it writes to it. Sending copies that error into its
    // callback, so the steps that run later still see the old count.
    return [=](ServerError error) {
        // Must be read before the request is sent, as the reply replaces the count. With 2 before
        // and 3 after, IfGranted runs its step; with 2 and 2 it does not.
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

// The package's own popup must not offer once more what has just been bought there.
Step ShowBoughtOr(Step elsewhere) {
    // The test is for this very package: a popup open for another one counts as closed. An open
    // popup is updated whether or not the purchase was granted, but the toast needs the higher
    // count.
    return [elsewhere](const ServerError& error) {
        if (!PackageInfoPopupState::IsOpen(PackageOf(error))) return elsewhere(error);
        PackageInfoPopupState::OnUpdatePopup(PackageOf(error));
        ToastBought()(error);
    };
}

// Runs within IfGranted, so it needs both a granted purchase and the package's popup still open.
void QueueLevelUpBanner(const ServerError& error) {
    if (PackageInfoPopupState::IsOpen(PackageOf(error)))
        NoticeGuideManager::ForcedEnqueueNoticeGuideOnLevelupPackage(PackageOf(error));
}

// The package tab is rebuilt only if asked for and on top. On another tab the shop still updates
// its goods, with false.
void UpdateShop(bool rebuildPackageTab) {
    auto* shop = Opened<ShopUIPopupState>();
    if (!shop) return;
    shop->UpdateGoods(rebuildPackageTab && shop->topTapState == ShopUIPopupState::TOP_MENU_TAP_STATE::PACKAGE);
}

// Steps take the error or nothing, so the two ways of updating the shop need a function each.
void RefreshShop() {
    UpdateShop(false);
}

void RefreshShopPackages() {
    UpdateShop(true);
}

}  // namespace

// A refused purchase fetches the state and opens the dialog without waiting for it. The toast or
// the updated popup may therefore come while the dialog is open.
void AddPackageRules(ErrorPolicy& policy) {
    // With no reply there is no telling whether the purchase went through, so it is not tried
    // again; the new login brings the true state.
    policy.lostReplies
        .For({"QFReqShopGoodsBuyMulti", "QFReqShopPackageLimitedBuy", "QFReqShopPackageEventBuy",
              "QFReqShopPackageSpecialBuy", "QFReqShopPackageLevelBuy", "QFReqShopPackageRetentionBuy",
              "QFReqShopPackageThriftyBuy", "QFReqShopPackageAdventureBuy", "QFReqShopPackageLevelStepUpBuy"})
        .Always(LogInAgainAfterLostReply);

    RuleTable& requests = policy.requests;

    // For a package whose own popup is not open.
    const Step tellAnywhere = Do(VillageSideIconManager::MarkPackageCollection,
                                 If(IsOpen(SHOP_UI_POPUP_STATE), ToastBought(), ToastRestored()));
    // With the shop open this gives no toast; the lists that use it refresh the shop's packages
    // afterwards. The side icon is marked in either case, granted or not.
    const Step tellOutsideShop =
        Do(VillageSideIconManager::MarkPackageCollection, Unless(IsOpen(SHOP_UI_POPUP_STATE), ToastRestored()));

    // Not a single package but goods, so there is no count to compare. The shop is refreshed even
    // if the goods could not be fetched.
    requests.For("QFReqShopGoodsBuyMulti").Always(Send<QFReqGoodsState>().Then(RefreshShop), ErrorDialog);
    // The one package list here that does not look for the package's own popup: it goes straight
    // to the toast.
    requests.For("QFReqShopPackageLimitedBuy").Always(Refetch<QFReqShopPackageLimitedState>(tellAnywhere), ErrorDialog);
    // With the package's popup closed nothing is said, but the costume tab is still refreshed.
    requests.For("QFReqShopPackageEventBuy")
        .Always(Refetch<QFReqShopPackageEventState>(ShowBoughtOr(Nothing), PurchaseReply::RefreshCostumeTab),
                ErrorDialog);
    requests.For("QFReqShopPackageSpecialBuy")
        .Always(Refetch<QFReqShopPackageSpecialState>(ShowBoughtOr(Nothing), RefreshShop), ErrorDialog);
    // These steps run in order on success: the banner is queued only for a granted purchase with
    // its popup open, then the popup or a toast tells of it, then the shop is updated.
    requests.For("QFReqShopPackageLevelBuy")
        .Always(
            Refetch<QFReqShopPackageLevelState>(IfGranted(QueueLevelUpBanner), ShowBoughtOr(tellAnywhere), RefreshShop),
            ErrorDialog);
    requests.For("QFReqShopPackageRetentionBuy")
        .Always(Refetch<QFReqShopPackageRetentionState>(ShowBoughtOr(tellAnywhere)), ErrorDialog);
    requests.For("QFReqShopPackageThriftyBuy")
        .Always(Refetch<QFReqShopPackageThriftyState>(ShowBoughtOr(tellAnywhere)), ErrorDialog);
    // Here the shop's package tab is rebuilt too, if it is on top, where the level and special
    // packages only update the goods.
    requests.For("QFReqShopPackageAdventureBuy")
        .Always(Refetch<QFReqShopPackageAdventureState>(ShowBoughtOr(tellOutsideShop), RefreshShopPackages),
                ErrorDialog);
    requests.For("QFReqShopPackageLevelStepUpBuy")
        .Always(Refetch<QFReqShopPackageLevelStepUpState>(ShowBoughtOr(tellOutsideShop), RefreshShopPackages),
                ErrorDialog);
}

}  // namespace gh::ServerErrors
