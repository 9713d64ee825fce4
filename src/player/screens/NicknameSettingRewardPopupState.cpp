#include "player/screens/NicknameSettingRewardPopupState.h"

#include "app/Game.h"
#include "core/UtilScene.h"
#include "features/tutorials/AbstractTutorialProcess.h"
#include "features/tutorials/TutorialManager.h"
#include "player/QFGoodsTypeInstance.h"
#include "ui/QFSound.h"

namespace gh {
namespace {

const PopupClass<NicknameSettingRewardPopupState> registered;

}  // namespace

void NicknameSettingRewardPopupState::OpenPopup(QFGoodsType::Type type, int32_t quantity) {
    const auto& popup = Game::Push<NicknameSettingRewardPopupState>();
    if (type == QFGoodsType::Type::CRYSTAL || type == QFGoodsType::Type::FRIEND_POINT) popup.ShowReward(type, quantity);
}

void NicknameSettingRewardPopupState::SetUIText() {
    SetTextById("Popup/Text_Title", "NicknameSettingRewardPopupState_NewAccountReward");
    SetTextById("Popup/Button_Text_YES", "Common_Confirm");
}

void NicknameSettingRewardPopupState::Start() {
    PopupState::Start();
    BindTap("Popup/Button", &NicknameSettingRewardPopupState::OnFrameButton);
    QFSound::PlaySE("General_PopUp_Good");
}

void NicknameSettingRewardPopupState::ShowReward(QFGoodsType::Type type, int32_t quantity) const {
    using Goods = QFGoodsTypeInstance;
    SetText("Popup/Text_Product",
            Goods::GetGoodsAmountDisplay(Goods::AMOUNT_DISPLAY_TYPE::NAME_MUL_AMOUNT, quantity, type));

    GameObject& holder = Get("Popup/Icon");
    GameObject* icon = Goods::CreateGoodsIconSprite(type, Goods::ITEM_UISIZE_TYPE_MIDDLE);
    if (!icon) return;
    icon->SetParentKeepLocal(&holder);
    icon->localPosition = {};
    icon->localScale = {2, 2, 1};
    Util::SetLayer_ChildrenObjects(*icon, Game::modelessLayer);
}

void NicknameSettingRewardPopupState::OnFrameButton() {
    Close(false);
    if (AbstractTutorialProcess* process = TutorialManager::CurrentTutorialProcess()) {
        process->StepProcess();
        process->Process(-1);
    }
}

}  // namespace gh
