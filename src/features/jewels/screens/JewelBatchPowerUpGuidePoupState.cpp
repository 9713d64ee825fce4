#include "features/jewels/screens/JewelBatchPowerUpGuidePoupState.h"

namespace gh {
namespace {

const PopupClass<JewelBatchPowerUpGuidePoupState> registered("Popup_JewelUIBatchTuto");

}  // namespace

void JewelBatchPowerUpGuidePoupState::Start() {
    BindTap("Popup/00Btn", [this] { Close(); });
}

}  // namespace gh
