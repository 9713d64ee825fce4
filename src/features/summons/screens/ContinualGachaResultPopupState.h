#pragma once

#include "features/summons/GainSequence.h"
#include "ui/PopupState.h"

namespace gh {

struct SummonResults {
    std::vector<GainSequence::Gain> itemList;  // In the order in which they came.
};

// Lists all that a series of summons has brought, and so ends it.
class ContinualGachaResultPopupState : public PopupWith<SummonResults> {
public:
    static constexpr auto kId = SUB_GAME_STATE::CONTINUAL_GACHA_RESULT_POPUP_STATE;

    static void OpenPopup(std::vector<GainSequence::Gain> gains);

    void Start() override;
    void OnPressBackKey() override { OnCloseBtn(); }

private:
    void ShowSummonPoints() const;
    void OnCloseBtn();
};

}  // namespace gh
