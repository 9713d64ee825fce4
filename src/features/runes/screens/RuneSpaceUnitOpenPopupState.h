#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "ui/PopupState.h"

namespace gh {

class QFUnitInstance;

struct RuneSpaceSacrifice {
    std::vector<std::shared_ptr<QFUnitInstance>> m_unitList;
    std::function<void()> m_confirm;
};

// Shows the heroes who are about to be sacrificed for a rune space, and asks.
class RuneSpaceUnitOpenPopupState : public PopupWith<RuneSpaceSacrifice> {
public:
    static constexpr auto kId = SUB_GAME_STATE::RUN_SPACE_UNIT_CONFIRM_POPUP_STATE;

    static void OnOpen(std::vector<std::shared_ptr<QFUnitInstance>> heroes, std::function<void()> confirm);

    void Start() override;
    void OnPressBackKey() override { Close(); }
};

}  // namespace gh
