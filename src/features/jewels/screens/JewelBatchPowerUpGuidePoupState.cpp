#include "features/jewels/screens/JewelBatchPowerUpGuidePoupState.h"

namespace gh {
namespace {
namespace jewelguide {

const PopupClass<JewelBatchPowerUpGuidePoupState> registered("Popup_JewelUIBatchTuto");

}  // namespace jewelguide
}  // namespace

void JewelBatchPowerUpGuidePoupState::Start() {
    BindTap("Popup/00Btn", [this] { Close(); });
}

}  // namespace gh
