/*
 * Pushes a popup that shows a reward; its button and the back key both close it and move the
 * current tutorial on by a step.
 */
#include "player/screens/NicknameSettingRewardPopupState.h"

#include "app/Game.h"
#include "features/tutorials/AbstractTutorialProcess.h"
#include "features/tutorials/TutorialManager.h"
#include "ui/QFSound.h"
#include "ui/widgets/GoodsLine.h"

namespace gh {
namespace {

const PopupClass<NicknameSettingRewardPopupState> registered("Popup_NicknameSettingReward");

}  // namespace

void NicknameSettingRewardPopupState::OpenPopup(QFGoodsType::Type type, int32_t quantity) {
    const auto& popup = Game::Push<NicknameSettingRewardPopupState>();
    // Only these two types fill the goods line. For others the popup still opens, with the line as
    // it was laid out.
    if (type == QFGoodsType::Type::CRYSTAL || type == QFGoodsType::Type::FRIEND_POINT)
        popup.Get<GoodsLine>("Popup/Goods").Show(type, quantity);
}

void NicknameSettingRewardPopupState::Start() {
    BindTap("Popup/Button", &NicknameSettingRewardPopupState::OnFrameButton);
    QFSound::PlaySE("General_PopUp_Good");
}

void NicknameSettingRewardPopupState::OnFrameButton() {
    Close(false);
    // Without a running tutorial there is no process, and closing is all that happens.
    if (AbstractTutorialProcess* process = TutorialManager::CurrentTutorialProcess()) {
        process->StepProcess();
        process->Process(-1);
    }
}

}  // namespace gh
