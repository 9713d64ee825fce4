/*
 * Carries a tap on a side icon from the child "Button" to OnTap, and runs the one-second timer of
 * those that count down.
 */
#include "lobby/icons/ISideIcon.h"

#include "engine/controls/POINTER_INFO.h"
#include "engine/scene/MethodList.h"
#include "features/tutorials/TutorialManager.h"
#include "lobby/VillageRules.h"
#include "lobby/VillageSideIconManager.h"

namespace gh {
namespace {

// The timer is started, found and cancelled by this name, so Methods must register the same one.
constexpr std::string_view kIconTimer = "UpdateByTimer";

}  // namespace

void ISideIcon::UpdateState() {
    // OnButtonClicked is virtual, so binding the base's pointer still reaches an override.
    BindInput("Button", &ISideIcon::OnButtonClicked);
}

void ISideIcon::OnButtonClicked(const POINTER_INFO& pointer) {
    if (!IsFreeTap(pointer)) return;
    VillageRules::PlayChoose();
    OnTap();
}

void ISideIcon::Methods(MethodList& method) {
    method(kIconTimer, &ISideIcon::UpdateByTimer);
}

bool ISideIcon::IsFreeTap(const POINTER_INFO& pointer) {
    return pointer.IsTap() && !TutorialManager::IsTutorialPlaying() && !VillageRules::IsGuideOpen();
}

void ISideIcon::HideAllPanels() {
    VillageSideIconManager::Instance().HideAllSideIconPopup();
}

void ISideIcon::StartTimer() {
    // Without this test, each further UpdateState would add another repetition.
    if (!IsInvoking(kIconTimer)) InvokeRepeating(kIconTimer, 0, 1);
}

void ISideIcon::StopTimer() {
    CancelInvoke(kIconTimer);
}

}  // namespace gh
