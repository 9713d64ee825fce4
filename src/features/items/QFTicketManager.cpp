#include "features/items/QFTicketManager.h"

#include "app/Game.h"
#include "features/items/QFAdvancesSoulTicketInstance.h"
#include "features/items/QFEquipmentTicketInstance.h"
#include "features/items/QFJewelTicketInstance.h"
#include "features/items/QFPetTicketInstance.h"
#include "features/items/QFRuneTicketInstance.h"
#include "features/items/QFUnitTicketInstance.h"
#include "features/pets/QFPetManager.h"
#include "features/pets/screens/PetManagePopupState.h"
#include "lobby/VillageNotificationMarkCenter.h"
#include "player/QFGoodsTypeInstance.h"

namespace gh {

namespace {

void AnnounceScroll(const std::shared_ptr<QFElementSO>& ticket) {
    if (Game::isFirstLoading) return;
    Game::newTicketList.push_back(ticket);
    VillageNotificationMarkCenter::Instance().SetMarkByType(
        VillageNotificationMarkCenter::NotificationType::SummonHouse, 1);
}

void AnnounceEgg() {
    if (Game::isFirstLoading) return;
    Game::petManager().MyPetFileData.SetPetNewTicket(true);
    if (Game::IsStackedSubGameState(PetManagePopupState::kId))
        Game::Popup<PetManagePopupState>().UpdateUI(PetManagePopupState::PET_MANAGE_POPUP_STATE::EGG_HATCH);
    Game::petManager().SetMarkPet();
}

template <class Ticket>
std::shared_ptr<QFElementSO> ReadAndAdd(QFGoodsType::Type type, JSONRef json,
                                        void (*add)(const std::shared_ptr<Ticket>&)) {
    const auto ticket = std::static_pointer_cast<Ticket>(QFGoodsTypeInstance::CreateInstanceByJSON(type, json));
    add(ticket);
    return ticket;
}

}  // namespace

std::shared_ptr<QFUnitTicketInstance> QFTicketManager::GetUnitTicket(int64_t id) {
    return TicketDB::Instance().unitTicketInstanceDic[id];
}

std::shared_ptr<QFEquipmentTicketInstance> QFTicketManager::GetEquipmentTicket(int64_t id) {
    return TicketDB::Instance().equipmentTicketInstanceDic[id];
}

std::shared_ptr<QFJewelTicketInstance> QFTicketManager::GetJewelTicket(int64_t id) {
    return TicketDB::Instance().jewelTicketInstanceDic[id];
}

std::shared_ptr<QFPetTicketInstance> QFTicketManager::GetPetTicket(int64_t id) {
    return TicketDB::Instance().petTicketInstanceDic[id];
}

std::shared_ptr<QFRuneTicketInstance> QFTicketManager::GetRuneTicket(int64_t id) {
    return TicketDB::Instance().runeTicketInstanceDic[id];
}

std::shared_ptr<QFAdvancesSoulTicketInstance> QFTicketManager::GetAdvancesSoulTicket(int64_t id) {
    return TicketDB::Instance().advancesSoulTicketInstanceDic[id];
}

void QFTicketManager::AddUnitTicket(const std::shared_ptr<QFUnitTicketInstance>& ticket) {
    TicketDB::Instance().unitTicketInstanceDic.Add(ticket->id, ticket);
    AnnounceScroll(ticket);
}

void QFTicketManager::AddEquipmentTicket(const std::shared_ptr<QFEquipmentTicketInstance>& ticket) {
    TicketDB::Instance().equipmentTicketInstanceDic.Add(ticket->id, ticket);
    AnnounceScroll(ticket);
}

void QFTicketManager::AddJewelTicket(const std::shared_ptr<QFJewelTicketInstance>& ticket) {
    TicketDB::Instance().jewelTicketInstanceDic.Add(ticket->id, ticket);
    AnnounceScroll(ticket);
}

void QFTicketManager::AddPetTicket(const std::shared_ptr<QFPetTicketInstance>& ticket) {
    TicketDB::Instance().petTicketInstanceDic.Add(ticket->id, ticket);
    AnnounceEgg();
}

void QFTicketManager::AddRuneTicket(const std::shared_ptr<QFRuneTicketInstance>& ticket) {
    TicketDB::Instance().runeTicketInstanceDic.Add(ticket->id, ticket);
    AnnounceScroll(ticket);
}

void QFTicketManager::AddAdvancesSoulTicket(const std::shared_ptr<QFAdvancesSoulTicketInstance>& ticket) {
    TicketDB::Instance().advancesSoulTicketInstanceDic.Add(ticket->id, ticket);
    AnnounceScroll(ticket);
}

std::shared_ptr<QFElementSO> QFTicketManager::AddTicketByJSON(QFGoodsType::Type type, JSONRef json) {
    using enum QFGoodsType::Type;
    switch (type) {
        case UNIT_TICKET: return ReadAndAdd(type, json, AddUnitTicket);
        case EQUIPMENT_TICKET: return ReadAndAdd(type, json, AddEquipmentTicket);
        case JEWEL_TICKET: return ReadAndAdd(type, json, AddJewelTicket);
        case PET_TICKET: return ReadAndAdd(type, json, AddPetTicket);
        case RUNE_TICKET: return ReadAndAdd(type, json, AddRuneTicket);
        case ADVANCES_SOUL_TICKET: return ReadAndAdd(type, json, AddAdvancesSoulTicket);
        default: return nullptr;
    }
}

void QFTicketManager::RemoveTicket(int64_t id) {
    TicketDB::Instance().ForEachKind([id](auto& tickets) { tickets.Remove(id); });
}

void QFTicketManager::RemoveAll() {
    TicketDB::Instance().ForEachKind([](auto& tickets) { tickets.Clear(); });
}

}  // namespace gh
