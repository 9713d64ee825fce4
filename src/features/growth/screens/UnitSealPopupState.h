#pragma once

#include <memory>
#include <vector>

#include "features/equipment/screens/ClipShow.h"
#include "features/heroes/screens/sheet/HeroModel.h"
#include "player/QFGoodsTypeInstance.h"
#include "ui/PopupState.h"

namespace gh {

class QFUnitInstance;

struct SealedHero {
    std::shared_ptr<QFUnitInstance> hero;
    std::vector<QFGoodsTypeInstance> fragments;
};

// Shows how a hero turns into fragments. A touch cuts that short.
class UnitSealPopupState : public PopupWith<SealedHero> {
public:
    static constexpr auto kId = SUB_GAME_STATE::UNIT_SEAL_POPUP_STATE;

    void Start() override;
    void InputListener() override { show_.Listen(); }
    void OnPressBackKey() override;

private:
    void CompletedAni();

    ClipShow show_;
    HeroModel model_;
    bool isCompleted_ = false;
};

}  // namespace gh
