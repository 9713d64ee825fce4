#include "features/equipment/screens/EquipementExtractionDisplayPopupState.h"

#include "app/Game.h"
#include "engine/animation/Animation.h"
#include "features/cards/screens/CardExtractionResultPopupState.h"
#include "features/equipment/screens/EquipmentExtractionResultPopupState.h"
#include "features/equipment/screens/EquipmentTabPanel.h"

namespace gh {
namespace {

const PopupClass<EquipementExtractionDisplayPopupState> registered("Popup_EquipmentSeperatingDisplay");

}  // namespace

void EquipementExtractionDisplayPopupState::Open(const ExtractionInfo& gains) {
    Game::Push<EquipementExtractionDisplayPopupState>({.gains = gains});
}

void EquipementExtractionDisplayPopupState::Open(const std::vector<int32_t>& cardCores) {
    Game::Push<EquipementExtractionDisplayPopupState>({.gains = cardCores});
}

void EquipementExtractionDisplayPopupState::Start() {
    const auto* equipment = std::get_if<ExtractionInfo>(&given.gains);
    EquipmentTabPanel::extractionAni = equipment != nullptr;
    const bool isDouble = equipment && equipment->double_succss > 0;
    StartRoutine(show_.Play(Get<Animation>("EquipmenSeperaingDisplay"),
                            isDouble ? "EquipSeperate_on_Bonus" : "EquipSeperate_on", [this] { OpenUI(); }));
}

void EquipementExtractionDisplayPopupState::End() {
    EquipmentTabPanel::extractionAni = false;
}

void EquipementExtractionDisplayPopupState::OpenUI() {
    CloseAndRun([gains = given.gains] {
        if (const auto* equipment = std::get_if<ExtractionInfo>(&gains))
            EquipmentExtractionResultPopupState::Open(*equipment);
        else
            CardExtractionResultPopupState::OnOpen(std::get<std::vector<int32_t>>(gains));
    });
}

}  // namespace gh
