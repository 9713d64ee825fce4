#pragma once

#include <functional>

#include "ui/PopupState.h"

namespace gh {

class QFElementSO;

struct PreciousSale {
    std::function<void()> onYes;
};

// Asks once more before something precious is sold.
class WarningPopupState : public PopupWith<PreciousSale> {
public:
    static constexpr auto kId = SUB_GAME_STATE::WARNING_POPUP_STATE;

    static bool CheckSell(const QFElementSO* thing);  // A hero, a piece of equipment or a jewel of high grade.
    static bool CheckMix(const QFElementSO* thing);   // Of a hero, only what it wears counts.
    static void OpenPopup(std::function<void()> onYes);

    void Start() override;
};

}  // namespace gh
