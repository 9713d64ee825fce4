#pragma once

#include <memory>

#include "features/jewels/JewelRecommendation.h"
#include "ui/PopupState.h"

namespace gh {

struct JewelRemoval;

// Shows a piece of equipment as it would be with the jewels that suit its hero, and sets them in.
class RecommendJewelPopupState : public PopupWith<JewelRecommendation> {
public:
    static constexpr auto kId = SUB_GAME_STATE::RECOMMEND_JEWEL_POPUP_STATE;

    // Without a better jewel for any socket it only says so.
    static void OnOpen(const std::shared_ptr<QFEquipmentInstance>& piece, const std::shared_ptr<QFUnitInstance>& hero);

    void Start() override;
    void OnPressBackKey() override { Close(); }

private:
    void ShowPiece() const;
    void ShowSkill() const;
    void ShowOptions() const;

    // --- Each step may end the chain: what is to be replaced comes out first, and magic sockets ask.

    void ConfirmProcess();
    bool CheckUnMount();
    bool CheckMagicSocket();
    void JewelMountProcess();
    Routine TakeOut(JewelRemoval removal);
    void PrepareTab() const;
};

}  // namespace gh
