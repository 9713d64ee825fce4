#pragma once

#include <cstdint>
#include <memory>

#include "core/QFDictionary.h"
#include "features/costumes/screens/CostumeButton.h"
#include "features/costumes/screens/CostumePager.h"
#include "ui/PopupState.h"

namespace gh {

// Pages through the costumes of one of the player's heroes and puts one on. For buying it leads to the hall's tab.
class HeroCostumePopupState : public PopupWith<std::shared_ptr<QFUnitInstance>> {
public:
    static constexpr auto kId = SUB_GAME_STATE::HERO_COSTUME_POPUP_STATE;

    HeroCostumePopupState() { bNotifyPopup = false; }

    static void OnOpen(int64_t unitId);  // Nothing for a hero who has no costumes.

    void Start() override;
    void GameLoop() override { ShowOffer(); }
    void OnPressBackKey() override { Close(); }
    void End() override;

    void SetUI();

private:
    void ShowOffer();
    CostumeButton ChooseButton() const;
    void OnNormal();
    void GoToCostumeTab();

    CostumePager pager_;
    QFDictionary<int32_t, int32_t> m_checkCostumeRscIds;  // Those that were shown; they are no longer new afterwards.
};

}  // namespace gh
