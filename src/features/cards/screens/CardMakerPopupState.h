#pragma once

#include <cstdint>

#include "ui/PopupState.h"

namespace gh {

// The card maker and his slots. One that is ready opens, one that rests tells for how long.
class CardMakerPopupState : public PopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::CARD_MAKER_POPUP_STATE;

    CardMakerPopupState();

    static void OnOpen();              // Asks for the slots first, unless they are known and up to date.
    GameObject* GetFirstItem() const;  // The first slot's row, if it has any.

    void Start() override;
    void OnTop() override;
    void GameLoop() override;

private:
    static void ContinueLesson();
    void ShowSlots() const;
    static void OnSlot(int32_t makerIndex);
};

}  // namespace gh
