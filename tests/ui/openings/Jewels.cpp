#include "../SampleOpening.h"
#include "app/Game.h"
#include "features/equipment/EquipmentManager.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/heroes/UnitManager.h"
#include "features/jewels/JewelManager.h"
#include "features/jewels/screens/JewelAllUnmountConfirmPopupState.h"
#include "features/jewels/screens/JewelBatchPowerUpPopupState.h"
#include "features/jewels/screens/JewelBatchPowerUpResultPopupState.h"
#include "features/jewels/screens/JewelInfoPopupState.h"
#include "features/jewels/screens/JewelManagePopupState.h"
#include "features/jewels/screens/MagicSocketPopupState.h"
#include "features/jewels/screens/RecommendJewelPopupState.h"
#include "player/UserCommonData.h"
#include "player/UserDataManager.h"

namespace gh {
namespace {

std::shared_ptr<QFJewelInstance> JewelOf(int64_t id) {
    return JewelManager::GetJewel(id, kAnyOwner);
}

const SampleOpening info(Game::JEWEL_INFO_POPUP_STATE, [] {
    JewelInfoPopupState::OpenPopupBuy(JewelOf(2047), PopupState::PopupPosition::CENTER, {}, [] {});
});

const SampleOpening magicSocket(Game::MAGIC_SOCKET_POPUP_STATE,
                                [] { MagicSocketPopupState::OpenPopup({JewelOf(2009), JewelOf(2006)}, [] {}); });

const SampleOpening allUnmount(Game::JEWEL_ALLUNMOUNT_CONFIRM_POPUP_STATE, [] {
    JewelAllUnmountConfirmPopupState::OpenPopup(EquipmentManager::GetEquipment(1001, kAnyOwner), {}, {});
});

const SampleOpening workshop(Game::JEWEL_MANAGEMENT_POPUP_STATE, [] {
    JewelManagePopupState::OnOpen(JewelManagePopupState::JEWEL_MANAGE_STATE_POWERUP, JewelOf(2018));
});

const SampleOpening batch(Game::JEWEL_BATCH_POWER_UP_POPUP_STATE, [] {
    UserDataManager::CommonData().IsJewelBatchPowerUpTutorial.Set(true);  // Otherwise the guide covers it.
    JewelBatchPowerUpPopupState::OnOpen();
});

const SampleOpening batchResult(Game::JEWEL_BATCH_POWER_UP_RESULT_POPUP_STATE, [] {
    JewelBatchPowerUpResultPopupState::OnOpen({{2018, {}, 2, 0}, {2019, {}, 2, 0}, {2003, {}, 2, 0}, {2011, {}, 5, 0}});
});

const SampleOpening recommendation(Game::RECOMMEND_JEWEL_POPUP_STATE, [] {
    RecommendJewelPopupState::OnOpen(EquipmentManager::GetEquipment(1030, kAnyOwner),
                                     UnitManager::GetUnit(139, kAnyOwner));
});

}  // namespace
}  // namespace gh
