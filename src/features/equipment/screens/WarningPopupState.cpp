#include "features/equipment/screens/WarningPopupState.h"

#include <algorithm>

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "data/schema/EquipmentRows.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/jewels/QFJewelInstance.h"
#include "player/GoodsRows.h"

namespace gh {
namespace {

const PopupClass<WarningPopupState> registered("Popup_Warning");

bool IsPrecious(const QFEquipmentInstance* piece) {
    constexpr int32_t kGrade = 5, kLevel = 6, kLevelOfJewel = 1;
    if (!piece) return false;
    const auto isGrown = [](const Socket& socket) { return socket.jewel && socket.jewel->powerup_lv >= kLevelOfJewel; };
    return RowOf(*piece).equipment_quality >= kGrade || piece->powerup_lv >= kLevel ||
           std::ranges::any_of(piece->jewel_socket, isGrown);
}

bool WearsPrecious(const QFUnitInstance& hero) {
    using enum Equipment::EQUIPMENT_TYPE;
    return std::ranges::any_of(std::initializer_list{WEAPON, ARMOR, ACCESSORY},
                               [&](auto type) { return IsPrecious(hero.GetEquipment(type).get()); });
}

}  // namespace

bool WarningPopupState::CheckMix(const QFElementSO* thing) {
    constexpr int32_t kLevelOfJewel = 2;
    if (const auto* hero = dynamic_cast<const QFUnitInstance*>(thing)) return WearsPrecious(*hero);
    if (const auto* jewel = dynamic_cast<const QFJewelInstance*>(thing)) return jewel->powerup_lv >= kLevelOfJewel;
    return IsPrecious(dynamic_cast<const QFEquipmentInstance*>(thing));
}

bool WarningPopupState::CheckSell(const QFElementSO* thing) {
    constexpr int32_t kGrade = 4, kLevel = 5;
    const auto* hero = dynamic_cast<const QFUnitInstance*>(thing);
    return (hero && (hero->quality_now >= kGrade || hero->powerup_lv >= kLevel)) || CheckMix(thing);
}

void WarningPopupState::OpenPopup(std::function<void()> onYes) {
    Game::Push<WarningPopupState>({.onYes = std::move(onYes)});
}

void WarningPopupState::Start() {
    BindClick("Popup/BT01_Yes", [this] { CloseAndRun(given.onYes); });
}

}  // namespace gh
