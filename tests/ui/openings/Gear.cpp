#include "../SampleOpening.h"
#include "app/Game.h"
#include "features/equipment/EquipmentManager.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/equipment/screens/EquipPowerupDisplayPopupState.h"
#include "features/equipment/screens/EquipementExtractionDisplayPopupState.h"
#include "features/equipment/screens/EquipmentAllSellConfirmPopupState.h"
#include "features/equipment/screens/EquipmentExtractionPopupState.h"
#include "features/equipment/screens/EquipmentExtractionResultPopupState.h"
#include "features/equipment/screens/EquipmentFilterPopupState.h"
#include "features/equipment/screens/EquipmentProductionPopupState.h"
#include "features/equipment/screens/EquipmentSellAndExtractionExpendPopupState.h"
#include "features/equipment/screens/EquipmentTranscendPopupState.h"
#include "features/equipment/screens/EquipmentTreatPopupState.h"
#include "features/equipment/screens/EquipmentTreatSellAndExtractionPopupState.h"
#include "features/equipment/screens/UnEquipItemWarningPopupState.h"
#include "features/heroes/UnitManager.h"
#include "player/UserCommonData.h"
#include "player/UserDataManager.h"

namespace gh {
namespace {

const SampleOpening filter(Game::EQUIPMENT_FILTER_POPUP_STATE,
                           [] { EquipmentFilterPopupState::OpenPopup(UnitManager::GetUnit(101, kAnyOwner)); });

const SampleOpening powerup(Game::EQUIP_POWERUP_DISPLAY_POPUP_STATE, [] {
    EquipPowerupDisplayPopupState::OpenPopup(EquipmentManager::GetEquipment(1007, kAnyOwner));
});

const SampleOpening extraction(Game::EQUIPMENT_EXTRACTION_POPUP_STATE, [] {
    std::vector<std::shared_ptr<QFElementSO>> pieces;
    for (const int64_t id : {1008, 1009, 1014, 1015, 1016, 1020, 1021, 1022})
        pieces.push_back(EquipmentManager::GetEquipment(id, kAnyOwner));
    EquipmentExtractionPopupState::Open(pieces, EquipmentExtractionPopupState::EXTRACTION_TYPE::HERO_PUB_EXTRACTION);
});

const ExtractionInfo kGains{.double_succss = 1, .quad = 8, .penta = 4, .hexa = 2, .myth = 2, .powerup_stone = 6};

const SampleOpening extractionShow(Game::EQUIPMENT_EXTRACTION_DISPLAY_POPUP_STATE,
                                   [] { EquipementExtractionDisplayPopupState::Open(kGains); });

const SampleOpening extractionResult(Game::EQUIPMENT_EXTRACTION_RESULT_POPUP_STATE,
                                     [] { EquipmentExtractionResultPopupState::Open(kGains); });

const SampleOpening production(Game::EQUIPMENT_PRODUCTION_DISPLAY_POPUP_STATE, [] {
    EquipmentProductionPopupState::Open(EquipmentManager::GetEquipment(1009, kAnyOwner));
});

const SampleOpening sale(Game::EQUIPMENT_TREAT_POPUP, [] {
    EquipmentTreatPopupState::OpenPopupWithMultipleSell(
        {EquipmentManager::GetEquipment(1014, kAnyOwner), EquipmentManager::GetEquipment(1016, kAnyOwner)});
});

const SampleOpening saleOrExtraction(Game::EQUIPMENT_TREAT_SELL_AND_EXTRACTION_POPUP_STATE, [] {
    EquipmentTreatSellAndExtractionPopupState::OnOpen(EquipmentManager::GetEquipment(1016, kAnyOwner), nullptr);
});

const SampleOpening gained(Game::EQUIPMENT_SELL_AND_EXTRACTION_POPUP_STATE, [] {
    EquipmentSellAndExtractionPopupState::Open(EquipmentManager::GetEquipment(1020, kAnyOwner), {});
});

const SampleOpening gainedForHeroes(Game::EQUIPMENT_SELL_AND_EXTRACTION_EXTEND_POPUP_STATE, [] {
    EquipmentSellAndExtractionExpendPopupState::Open(EquipmentManager::GetEquipment(1023, kAnyOwner), {});
});

const SampleOpening bulkExtraction(Game::EQUIPMENT_ALL_SELL_CONFIRM_POPUP_STATE, [] {
    EquipmentAllSellConfirmPopupState::OnOpen(
        {EquipmentManager::GetEquipment(1024, kAnyOwner), EquipmentManager::GetEquipment(1025, kAnyOwner)},
        EquipmentAllSellConfirmPopupState::EQUIPMENT_MANAGE_TYPE::EXTRACT);
});

const SampleOpening transcendence(Game::EQUIP_TRANSCEND_POPUP_STATE, [] {
    UserDataManager::CommonData().IsEquipmentTranscendTutorial.Set(true);
    const auto target = EquipmentManager::GetEquipment(1009, kAnyOwner);
    target->powerup_lv = 15;
    for (const int64_t id : {1008, 1014, 1016, 1020}) {  // They keep their own options.
        const auto material = EquipmentManager::GetEquipment(id, kAnyOwner);
        material->rsc_id = target->rsc_id;
        material->powerup_lv = 15;
    }
    EquipmentTranscendPopupState::OpenPopup(target);
});

const SampleOpening unequip(Game::UNEQUIP_ITEM_WARNING_POPUP_STATE, [] {
    UnEquipItemWarningPopupState::OnOpen(EquipmentManager::GetEquipment(1002, kAnyOwner), 101);
});

}  // namespace
}  // namespace gh
