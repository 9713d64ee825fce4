#include "features/secret/screens/SecretDungeonRetryConfirmPopupState.h"

#include "app/Game.h"
#include "features/secret/SecretBoss.h"
#include "ui/widgets/CurrencyText.h"

namespace gh {

namespace {

const PopupClass<SecretDungeonRetryConfirmPopupState> registered("SecretDungeon/Popup_SecretDungeon_Initialization");

}  // namespace

void SecretDungeonRetryConfirmPopupState::Open(const SecretDungeonTurn& turnInfo, int32_t count,
                                               std::function<void()> confirm, std::function<void()> cancel) {
    Game::Push<SecretDungeonRetryConfirmPopupState>({turnInfo, count, std::move(confirm), std::move(cancel)});
}

void SecretDungeonRetryConfirmPopupState::SetUIText() {
    const int32_t bonus = given.turnInfo.secret_dungeon_weight + SecretBoss::LevelBonus();
    SetTextById("Popup/Text_Title", "SecretDungeonUIPopupState_RetryDungeon");
    SetText("Popup/Text_Notice",
            LocalizedText::Get("SecretDungeonAttacksRequestUIPopupState_GoodsRequest") + "\n" +
                LocalizedText::Get("SecretDungeonRetryConfirmPopupState_BonusBattleValue", given.count, bonus));
}

void SecretDungeonRetryConfirmPopupState::Start() {
    Get<CurrencyText>("Popup/CurrencyText")
        .SetCost(QFGoodsType::Type{given.turnInfo.goods_type}, given.turnInfo.goods_amount);
    BindClick("Popup/Button_Yes", &SecretDungeonRetryConfirmPopupState::OnConfirm);
    BindClick("Popup/Button_No", &SecretDungeonRetryConfirmPopupState::OnCancel);
}

}  // namespace gh
