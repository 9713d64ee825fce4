#pragma once

#include <memory>

#include "features/items/screens/GoodsInfoPopupState.h"

namespace gh {

class QFRuneInstance;

// Tells about a rune that the player has just got, and locks it.
class RuneInfoPopupState : public GoodsInfoPopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::RUNE_INFO_POPUP_STATE;
    using Rune = std::shared_ptr<QFRuneInstance>;

    static void OpenPopup(Rune rune, PopupPosition position = PopupPosition::CENTER, CloseAction onClose = {});
    static void OpenPopupBuy(Rune rune, PopupPosition position, CloseAction onBuy);

    void Start() override;
    void UpdateItemDB_ChangeStatus(QFElementSO* item) override;

private:
    static void Open(Rune rune, Opening opening);
    void ForgetOpening() override;
    void UpdateUI() const;

    Rune m_rune;
};

}  // namespace gh
