#pragma once

#include <memory>

#include "features/heroes/screens/sheet/HeroDisplay.h"
#include "features/heroes/screens/sheet/HeroModel.h"
#include "ui/PopupState.h"

namespace gh {

struct TranscendedHero {
    std::shared_ptr<QFUnitInstance> m_resultUnit;
    StatGains m_changedValues = {};
};

// Reveals a hero who has transcended, and then presents it with what it has gained. A tap cuts that short.
class EvolutionUIPopupState : public PopupWith<TranscendedHero> {
public:
    static constexpr auto kId = SUB_GAME_STATE::EVOLUTION_UI_POPUP_STATE;

    EvolutionUIPopupState();

    void Start() override;
    void InputListener() override;
    void OnPressBackKey() override { Finish(); }
    void End() override;
    void LoadTexture() override;
    void UnLoadTexture() override;

private:
    void Finish();

    bool isPressed = false;
    HeroModel model_;
};

}  // namespace gh
