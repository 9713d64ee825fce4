#pragma once

#include <memory>

#include "ui/PopupState.h"

namespace gh {

class QFUnitInstance;

struct OpenedRuneSpace {
    std::shared_ptr<QFUnitInstance> m_unit;
};

// Tells that a hero's second rune space is open now.
class RuneSpaceOpenResultPopupState : public PopupWith<OpenedRuneSpace> {
public:
    static constexpr auto kId = SUB_GAME_STATE::RUN_SPACE_OPEN_RESULT_POPUP_STATE;

    static void OnOpen(const std::shared_ptr<QFUnitInstance>& hero);

    void Start() override;
    void OnPressBackKey() override { CommonClose(); }

private:
    void CommonClose();  // With the screen that opened the space.
};

}  // namespace gh
