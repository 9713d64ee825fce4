#include "features/equipment/screens/EquipmentExtractionResultPopupState.h"

#include <initializer_list>
#include <utility>

#include "app/Game.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/equipment/requests/QFReqEquipmentExtraction.h"
#include "features/equipment/screens/EquipmentSellAndExtractionExpendPopupState.h"
#include "features/equipment/screens/EquipmentTabPanel.h"
#include "features/heroes/screens/HeroPubUIPopupState.h"
#include "lobby/VillageNotificationMarkCenter.h"
#include "ui/widgets/GoodsPicture.h"

namespace gh {
namespace {

const PopupClass<EquipmentExtractionResultPopupState> registered("Popup_EquipmentSeparateResult");

constexpr int kFrames = 6;

void CloseThese(std::initializer_list<SUB_GAME_STATE> popups) {
    for (const SUB_GAME_STATE popup : popups) Game::PopSubGameState(popup, /*immediately=*/true);
}

void CloseWhatHasLedHere() {
    using enum EquipmentExtractionPopupState::EXTRACTION_TYPE;
    switch (QFReqEquipmentExtraction::extractionType) {
        case HERO_PUB_EXTRACTION: return;
        case HERO_PUB_NORMAL_EXTRACION:
            return CloseThese({SUB_GAME_STATE::EQUIPMENT_TREAT_SELL_AND_EXTRACTION_POPUP_STATE});
        case HERO_PUB_BATCH_EXTRACTION:
            return CloseThese({SUB_GAME_STATE::EQUIPMENT_ALL_SELL_CONFIRM_POPUP_STATE,
                               SUB_GAME_STATE::EQUIPMENT_ALL_SELL_POPUP_STATE});
        case NORMAL_EXTRACTION:
            CloseThese({SUB_GAME_STATE::EQUIPMENT_EXTRACTION_POPUP_STATE});
            Game::Popup<EquipmentSellAndExtractionPopupState>().OnClose();
            Game::Popup<EquipmentSellAndExtractionExpendPopupState>().OnClose();
    }
}

}  // namespace

void EquipmentExtractionResultPopupState::Open(const ExtractionInfo& gains) {
    Game::Push<EquipmentExtractionResultPopupState>(gains);
}

void EquipmentExtractionResultPopupState::Start() {
    using enum QFGoodsType::Type;
    EquipmentTabPanel::extractionAni = true;
    int frame = 0;
    for (const auto& [type, amount] :
         {std::pair(CORE_QUAD, given.quad), std::pair(CORE_PENTA, given.penta), std::pair(CORE_HEXA, given.hexa),
          std::pair(CORE_MYTH, given.myth), std::pair(POWERUP_STONE, given.powerup_stone),
          std::pair(BLESSED_POWERUP_STONE, given.blessed_powerup_stone)}) {
        if (amount <= 0) continue;
        const std::string path = Format("EquipmentFrame/SaleFrame_{0}", frame++);
        GoodsPicture::On(Get(path + "/Icon")).Show(type);
        SetText(path + "/Text_Material", Format("x{0:N0}", amount));
        SetActive(path + "/Bonus", given.double_succss > 0);
        SetActive(path + "/mythEquip_effect", type == CORE_MYTH);
    }
    SetActive("Text_Nothing", frame == 0);
    for (; frame < kFrames; ++frame) SetActive(Format("EquipmentFrame/SaleFrame_{0}", frame), false);
    BindClick("Confirm_Btn", &EquipmentExtractionResultPopupState::OnCloseButton);

    QFEquipmentInstance::CheckNewCoreNoti(given.quad, given.penta, given.hexa, given.myth, /*isUserStatAdd=*/true);
    if (Game::newCoreEquipCreate && Game::GameState == Game::PLAY_STATE)
        VillageNotificationMarkCenter::Instance().SetMarkByType(
            VillageNotificationMarkCenter::NotificationType::SummonHouse, true);
}

void EquipmentExtractionResultPopupState::End() {
    EquipmentTabPanel::extractionAni = false;
}

void EquipmentExtractionResultPopupState::OnCloseButton() {
    Close();
    CloseWhatHasLedHere();
    Game::Popup<HeroPubUIPopupState>().callbackAction = nullptr;
}

}  // namespace gh
