#include "features/equipment/GearSelling.h"

#include <algorithm>

#include "battle/hero/QFUnitInstance.h"
#include "data/schema/EquipmentRows.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/equipment/requests/EquipmentMountRequests.h"
#include "features/equipment/screens/EquipmentDestroyPopupState.h"
#include "features/equipment/screens/WarningPopupState.h"
#include "features/heroes/UnitManager.h"
#include "features/items/TakingOff.h"
#include "features/items/requests/QFReqGoodsSale.h"
#include "features/jewels/QFJewelInstance.h"
#include "features/jewels/requests/JewelMountRequests.h"
#include "features/runes/QFRuneInstance.h"
#include "features/runes/requests/RuneMountRequests.h"
#include "net/QFNetResult.h"
#include "net/QFNetwork.h"
#include "player/GoodsRows.h"
#include "player/UserStat.h"
#include "ui/GameUI.h"
#include "ui/LocalizedText.h"

namespace gh {
namespace {
namespace selling {

using GearSelling::Action;
using GearSelling::Item;
using Request = std::shared_ptr<QFNetResult>;

void Sell(const std::vector<Item>& items) {
    QFReqGoodsSale::Ids equipment, jewels, runes;
    for (const Item& item : items) {
        if (dynamic_cast<const QFEquipmentInstance*>(item.get()))
            equipment.push_back(item->id);
        else if (dynamic_cast<const QFJewelInstance*>(item.get()))
            jewels.push_back(item->id);
        else if (dynamic_cast<const QFRuneInstance*>(item.get()))
            runes.push_back(item->id);
    }
    QFNetwork::RequestPacket<QFReqGoodsSale>(equipment, jewels, runes, 0);
}

void Ask(const std::string& question, Action onYes, Action onNo) {
    GameUI::OpenMessageTwoButtonPopup(LocalizedText::Get("Common_Warning"), question, LocalizedText::Get("Common_No"),
                                      LocalizedText::Get("Common_Yes"), GameUI::Final(std::move(onYes)),
                                      std::move(onNo));
}

// --- Taking off, by kind. None when nobody has the item.

Request TakeOff(const QFEquipmentInstance& piece) {
    const auto wearer = piece.parentUnit.lock();
    if (!wearer || !piece.RSC()) return nullptr;
    return QFNetwork::RequestPacket<QFReqEquipmentUNMount>(wearer->id, RowOf(piece).Type(), wearer->id);
}

Request TakeOff(const QFJewelInstance& jewel) {
    const auto holder = jewel.parentEquip.lock();
    if (!holder) return nullptr;
    return QFNetwork::RequestPacket<QFReqJewelUNMount>(holder->id, std::vector{holder->GetIndexOfJewel(&jewel) + 1},
                                                       std::vector{jewel.id});
}

Request TakeOff(const QFRuneInstance& rune) {
    for (const auto& [id, hero] : *UnitManager::GetUnitDic(UserStat::MyStat().Userid)) {
        const int32_t space = hero->GetEquipedRunePosition(&rune);
        if (space > 0) return QFNetwork::RequestPacket<QFReqRuneUnmount>(id, space);
    }
    return nullptr;
}

// Asks with the price, takes it off and sells it. Before gold is paid for a piece with jewels, they are told of again.
template <class Kind>
void SellMounted(const std::shared_ptr<Kind>& item, std::string_view question, int32_t price, const Action& closeMenu) {
    const Action sell = [item, closeMenu] {
        const Request request = TakeOff(*item);
        if (!request) return;
        request->delSuccessCallback = [item, closeMenu](const QFNetResult& result) {
            if (!result.isSucces) return;
            Sell({item});
            closeMenu();
        };
    };
    const Action check = [item, sell, closeMenu] {
        if (!TakingOff::IsPossible(*item)) return;
        if (EquipmentDestroyPopupState::CheckCondition(item.get()))
            Ask(LocalizedText::Get("EquipmentTreatPopupState_AlertSellEquipmentContainsJewel"), sell, closeMenu);
        else
            sell();
    };
    Ask(LocalizedText::Get(question, price), check, closeMenu);
}

// First shows the jewels that would be lost with it.
void SellKnowingly(const Item& item, const Action& sell) {
    using Question = EquipmentDestroyPopupState;
    Question::CheckCondition(item.get()) ? Question::OpenPopup(item, Question::DestroyType::Equipment_Sell, sell)
                                         : sell();
}

}  // namespace selling
}  // namespace

void GearSelling::SellOne(const Item& item, const Action& closeMenu) {
    const Action sell = [item, closeMenu] {
        const auto piece = std::dynamic_pointer_cast<QFEquipmentInstance>(item);
        const auto jewel = std::dynamic_pointer_cast<QFJewelInstance>(item);
        const auto rune = std::dynamic_pointer_cast<QFRuneInstance>(item);
        if (piece && piece->isMounted)
            return selling::SellMounted(piece, "Common_UnMountEuqipment", piece->unMountCost(), closeMenu);
        if (jewel && jewel->isMounted)
            return selling::SellMounted(jewel, "Common_AlertUnmountJewel", jewel->unmountPrice(), closeMenu);
        if (rune && rune->isMounted)
            return selling::SellMounted(rune, "Common_AlertUnmountRune", rune->unMountPrice(), closeMenu);
        selling::Sell({item});
        closeMenu();
    };
    selling::SellKnowingly(item, sell);
}

// One precious thing among several may have been marked by mistake.
void GearSelling::SellSeveral(const std::vector<Item>& items, const Action& closeMenu) {
    const Action sell = [items, closeMenu] {
        selling::Sell(items);
        closeMenu();
    };
    if (items.size() == 1) return selling::SellKnowingly(items.front(), sell);
    if (std::ranges::any_of(items, [](const Item& item) { return WarningPopupState::CheckSell(item.get()); }))
        WarningPopupState::OpenPopup(sell);
    else
        sell();
}

int64_t GearSelling::PriceOf(const std::vector<Item>& items) {
    int64_t sum = 0;
    for (const Item& item : items) {
        if (const auto* piece = dynamic_cast<const QFEquipmentInstance*>(item.get())) sum += piece->sellPrice();
        if (const auto* jewel = dynamic_cast<const QFJewelInstance*>(item.get())) sum += jewel->sellPrice();
        if (const auto* rune = dynamic_cast<const QFRuneInstance*>(item.get())) sum += rune->sellPrice();
    }
    return sum;
}

}  // namespace gh
