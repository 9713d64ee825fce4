#include "player/screens/RewardPopupState.h"

#include "engine/input/Input.h"
#include "ui/QFSound.h"
#include "ui/widgets/GoodsPicture.h"

namespace gh {

void RewardPopupState::Start() {
    bPressed = false;
    closeDelay = 0;
    SetText("Popup/Text_Title", given.title);
    SetText("Popup/Text_Product", given.product);
    SetText("Popup/Text_Info", given.info);
    GoodsPicture::On(Get("Popup/Icon")).Show(given.type, given.rscId);
    QFSound::PlaySE("General_PopUp_Good");
}

// A touch counts only when it began after the first second, so that nobody closes it unseen.
void RewardPopupState::InputListener() {
    if (closeDelay == 0 || (!Input::MousePresent() && Input::TouchCount() != 1)) return;
    if (Input::PrimaryWentDown()) bPressed = true;
    if (Input::PrimaryWentUp() && bPressed) Close(false);
}

void RewardPopupState::GameLoop() {
    constexpr int32_t AutoCloseDelay = 2;
    if (closeDelay++ == AutoCloseDelay) Close(false);
}

void RewardPopupState::End() {
    QFSound::StopSE();
}

}  // namespace gh
