#pragma once

#include <memory>

#include "ui/PopupState.h"

namespace gh {

class CheatHeroInfoPanel;
class QFUnitInstance;

// Makes a hero of any kind, new or fully grown.
class CheatUnitCreatePopupState : public PopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::CHEAT_UNIT_CREATE_POPUP_STATE;

    void Start() override;
    void End() override;

private:
    CheatHeroInfoPanel& Info() const;
    void Choose(int32_t kind);
    void Make() const;

    std::shared_ptr<QFUnitInstance> hero_;  // As it will be.
};

}  // namespace gh
