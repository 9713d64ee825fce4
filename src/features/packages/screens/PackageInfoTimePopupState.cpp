/*
 * Runs a package popup against its package's end time. On each turn GameLoop picks by type:
 * Special packages ask for a new state through AskAgain, the others redraw the time left and close
 * once it is negative. Both paths read the package through Instance(), so GameLoop first closes
 * the popup when there is none.
 */
#include "features/packages/screens/PackageInfoTimePopupState.h"

#include "core/UtilTimeText.h"
#include "data/schema/ShopRows.h"
#include "features/packages/PackageInstance.h"
#include "features/packages/requests/PackageStates.h"
#include "net/AskAgain.h"
#include "net/QFNetwork.h"

namespace gh {
namespace {

constexpr std::string_view kTimeLeft = "01Title/PurchaseCondition/Time/1Dungeon_Frame/Time_Text";

}  // namespace

void PackageInfoTimePopupState::Start() {
    PackageInfoPopupState::Start();
    if (PopupState::IsOpen()) UpdateByTimer();
}

void PackageInfoTimePopupState::GameLoop() {
    if (!Instance()) return Close();
    Instance()->RSC()->Type() == Package::PackageType::Special ? AskForNextPeriod() : UpdateByTimer();
}

// The template of a package that never goes shows no time.
void PackageInfoTimePopupState::UpdateByTimer() {
    if (!RootObj()->FindOptional(kTimeLeft)) return;
    const int64_t seconds = Instance()->endTime - QFNetwork::EstimatedCurrentServerTime();
    // At exactly 0 the time is still shown; -1 closes.
    if (seconds < 0) return Close(/*immediately=*/false);
    SetTextById(kTimeLeft, "Common_RemainTime", Util::TimeStampToTimeString(seconds, true, 600, "[#f00000]"));
}

void PackageInfoTimePopupState::AskForNextPeriod() const {
    const auto request = AskAgain::IfPassed<QFReqShopPackageSpecialState>(Instance()->endTime);
    // Captures the id by value and not this, so the answer may arrive after the popup is gone.
    if (request) request->onAnswer = [id = Instance()->id] { OnUpdatePopup(id); };
}

void PackageInfoTimePopupState::UpdatePopup() {
    SetPurchaseCnt();
    PackageInfoPopupState::UpdatePopup();
}

void PackageInfoTimePopupState::SetPurchaseCnt() const {
    const auto package = Instance();
    if (package->RSC()->Type() == Package::PackageType::Special || package->id == THRIFTY)
        SetTextById("01Title/Text_Info", "PackageLimitBuyPopupState_ThriftyBuy", package->PurchasesLeft());
}

}  // namespace gh
