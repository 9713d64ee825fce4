#include "features/growth/screens/MixCheckPopupState.h"

namespace gh {
namespace {

const PopupClass<MixCheckPopupState> registered("Popup_Warning");

}  // namespace

void MixCheckPopupState::Start() {
    SetActive("Popup/Warning_Disuse", false);
    SetActive("Popup/Warning_Evolution", true);
    SetTextById("Popup/Warning_Evolution/Text_Evolution_Warning",
                given.bMix ? "MixCheckPopupState_MixCheck" : "MixCheckPopupState_FixmixCheck");
    BindTap("Popup/BT01_Yes", [this] { CloseAndRun(given.onCallBack); });
    BindTap("Popup/BT01_No", [this] { Close(); });
}

}  // namespace gh
