#pragma once

#include "features/equipment/ExtractionInfo.h"
#include "ui/PopupState.h"

namespace gh {

// Shows what an extraction has brought. With it close the popups that have led there.
class EquipmentExtractionResultPopupState : public PopupWith<ExtractionInfo> {
public:
    static constexpr auto kId = SUB_GAME_STATE::EQUIPMENT_EXTRACTION_RESULT_POPUP_STATE;

    static void Open(const ExtractionInfo& gains);

    void Start() override;
    void End() override;
    void OnPressBackKey() override { OnCloseButton(); }

private:
    void OnCloseButton();
};

}  // namespace gh
