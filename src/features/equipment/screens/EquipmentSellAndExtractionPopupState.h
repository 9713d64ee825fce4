#pragma once

#include <functional>
#include <memory>

#include "ui/PopupState.h"

namespace gh {

class QFEquipmentInstance;

struct GainedPiece {
    std::shared_ptr<QFEquipmentInstance> piece;
    std::function<void()> onClosed;  // The back key does not run it.
};

// Base of the two popups that show a piece which has just been won, and offer to sell or extract it at once.
class GainedPiecePopup : public PopupWith<GainedPiece> {
public:
    void Start() override;
    void OnPressBackKey() override { Close(); }
    void OnClose() { RunAndClose(given.onClosed); }  // Also once the piece is gone.

private:
    void OnSell();
    void OnExtraction();
};

// Only the piece.
class EquipmentSellAndExtractionPopupState : public GainedPiecePopup {
public:
    static constexpr auto kId = SUB_GAME_STATE::EQUIPMENT_SELL_AND_EXTRACTION_POPUP_STATE;

    static void Open(std::shared_ptr<QFEquipmentInstance> piece, std::function<void()> onClosed);
};

}  // namespace gh
