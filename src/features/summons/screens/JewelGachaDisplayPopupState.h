#pragma once

#include "features/summons/screens/RevealPopupState.h"

namespace gh {

class QFJewelInstance;

// Reveals a jewel or a rune.
class JewelGachaDisplayPopupState : public RevealPopupState {
public:
    static constexpr auto kId = SUB_GAME_STATE::JEWEL_GACHA_DISPLAY_POPUP_STATE;

    JewelGachaDisplayPopupState();

    void Start() override;
    void OnPressBackKey() override;

protected:
    void ShowGain() override;
    std::string_view ResultClip() const override;
    std::function<void()> OneMore() override;
    void OnConfirmButton() override;

private:
    const QFJewelInstance* Jewel() const;  // None for a rune.
    std::string_view TitleKey() const;
    void ShowJewel(const QFJewelInstance& jewel) const;
    void OnInputItemInfo() const;
};

}  // namespace gh
