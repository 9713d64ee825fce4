#pragma once

#include <cstdint>
#include <variant>
#include <vector>

#include "features/equipment/ExtractionInfo.h"
#include "features/equipment/screens/ClipShow.h"
#include "ui/PopupState.h"

namespace gh {

struct ExtractionShow {
    std::variant<ExtractionInfo, std::vector<int32_t>> gains;  // Of equipment, or the cores of cards.
};

// Plays the extraction of equipment or cards, and leads on to its result.
class EquipementExtractionDisplayPopupState : public PopupWith<ExtractionShow> {
public:
    static constexpr auto kId = SUB_GAME_STATE::EQUIPMENT_EXTRACTION_DISPLAY_POPUP_STATE;

    static void Open(const ExtractionInfo& gains);
    static void Open(const std::vector<int32_t>& cardCores);

    void Start() override;
    void End() override;
    void InputListener() override { show_.Listen(); }
    void OnPressBackKey() override {}

private:
    void OpenUI();

    ClipShow show_;
};

}  // namespace gh
