#include "features/items/QFTicketManager.h"

#include <tuple>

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
    Game::newTicketList.push_back(ticket);
    VillageNotificationMarkCenter::Instance().SetMarkByType(
        VillageNotificationMarkCenter::NotificationType::SummonHouse, 1);
}

void AnnounceEgg(const std::shared_ptr<QFElementSO>&) {
    Game::petManager().MyPetFileData.SetPetNewTicket(true);
    if (Game::IsStackedSubGameState(PetManagePopupState::kId))
        Game::Popup<PetManagePopupState>().UpdateUI(PetManagePopupState::PET_MANAGE_POPUP_STATE::EGG_HATCH);
    Game::petManager().SetMarkPet();
}

template <class Ticket>
struct TicketKind {
    InstanceDic<Ticket> TicketDB::* store;
    QFGoodsType::Type type;
    void (*announce)(const std::shared_ptr<QFElementSO>& ticket);

    InstanceDic<Ticket>& Owned() const { return TicketDB::Instance().*store; }
};

constexpr std::tuple kTicketKinds{
    TicketKind<QFUnitTicketInstance>{&TicketDB::unitTicketInstanceDic, QFGoodsType::Type::UNIT_TICKET, AnnounceScroll},
    TicketKind<QFEquipmentTicketInstance>{&TicketDB::equipmentTicketInstanceDic, QFGoodsType::Type::EQUIPMENT_TICKET,
                                          AnnounceScroll},
    TicketKind<QFJewelTicketInstance>{&TicketDB::jewelTicketInstanceDic, QFGoodsType::Type::JEWEL_TICKET,
                                      AnnounceScroll},
    TicketKind<QFPetTicketInstance>{&TicketDB::petTicketInstanceDic, QFGoodsType::Type::PET_TICKET, AnnounceEgg},
    TicketKind<QFRuneTicketInstance>{&TicketDB::runeTicketInstanceDic, QFGoodsType::Type::RUNE_TICKET, AnnounceScroll},
    TicketKind<QFAdvancesSoulTicketInstance>{&TicketDB::advancesSoulTicketInstanceDic,
                                             QFGoodsType::Type::ADVANCES_SOUL_TICKET, AnnounceScroll},
};

template <class Ticket>
constexpr const TicketKind<Ticket>& kTicketKind = std::get<TicketKind<Ticket>>(kTicketKinds);

void ForEachTicketKind(const auto& visit) {
    std::apply([&](const auto&... kinds) { (visit(kinds), ...); }, kTicketKinds);
}

std::vector<int32_t> HeroIdsIn(JSONRef list) {
    std::vector<int32_t> ids;
    for (const JSONRef id : list) ids.push_back(id.Int32());
    return ids;
}

}  // namespace

// --- One kind

template <class Ticket>
std::shared_ptr<Ticket> QFTicketManager::Of<Ticket>::Get(int64_t id) {
    return kTicketKind<Ticket>.Owned()[id];
}

template <class Ticket>
std::vector<std::shared_ptr<Ticket>> QFTicketManager::Of<Ticket>::All(int32_t rscId) {
    std::vector<std::shared_ptr<Ticket>> tickets;
    for (const auto& owned : kTicketKind<Ticket>.Owned()) {
        if (owned.Value->rsc_id == rscId) tickets.push_back(owned.Value);
    }
    return tickets;
}

template <class Ticket>
std::shared_ptr<Ticket> QFTicketManager::Of<Ticket>::First(int32_t rscId) {
    const auto tickets = All(rscId);
    return tickets.empty() ? nullptr : tickets.front();
}

template <class Ticket>
int32_t QFTicketManager::Of<Ticket>::Count(int32_t rscId) {
    return static_cast<int32_t>(All(rscId).size());
}

template <class Ticket>
void QFTicketManager::Of<Ticket>::Add(const std::shared_ptr<Ticket>& ticket) {
    kTicketKind<Ticket>.Owned().Add(ticket->id, ticket);
    if (!Game::isFirstLoading) kTicketKind<Ticket>.announce(ticket);
}

template struct QFTicketManager::Of<QFUnitTicketInstance>;
template struct QFTicketManager::Of<QFEquipmentTicketInstance>;
template struct QFTicketManager::Of<QFJewelTicketInstance>;
template struct QFTicketManager::Of<QFPetTicketInstance>;
template struct QFTicketManager::Of<QFRuneTicketInstance>;
template struct QFTicketManager::Of<QFAdvancesSoulTicketInstance>;

// --- Any kind

std::shared_ptr<QFElementSO> QFTicketManager::AddTicketByJSON(QFGoodsType::Type type, JSONRef json) {
    std::shared_ptr<QFElementSO> ticket;
    ForEachTicketKind([&]<class Ticket>(const TicketKind<Ticket>& kind) {
        if (kind.type != type) return;
        ticket = QFGoodsTypeInstance::CreateInstanceByJSON(type, json);
        Of<Ticket>::Add(std::static_pointer_cast<Ticket>(ticket));
    });
    return ticket;
}

QFGoodsType::Type QFTicketManager::GetTicketType(int64_t id) {
    auto type = QFGoodsType::Type::NONE;
    ForEachTicketKind([&](const auto& kind) {
        if (type == QFGoodsType::Type::NONE && kind.Owned().ContainsKey(id)) type = kind.type;
    });
    return type;
}

std::shared_ptr<QFElementSO> QFTicketManager::GetTicket(int64_t id) {
    std::shared_ptr<QFElementSO> ticket;
    ForEachTicketKind([&](const auto& kind) {
        if (!ticket) ticket = kind.Owned()[id];
    });
    return ticket;
}

int32_t QFTicketManager::GetTicketCount(QFGoodsType::Type type, int32_t rscId) {
    int32_t count = 0;
    ForEachTicketKind([&]<class Ticket>(const TicketKind<Ticket>& kind) {
        if (kind.type == type) count = Of<Ticket>::Count(rscId);
    });
    return count;
}

std::vector<int64_t> QFTicketManager::GetTicketIds(QFGoodsType::Type type, int32_t rscId) {
    std::vector<int64_t> ids;
    ForEachTicketKind([&]<class Ticket>(const TicketKind<Ticket>& kind) {
        if (kind.type != type) return;
        for (const auto& ticket : Of<Ticket>::All(rscId)) ids.push_back(ticket->id);
    });
    return ids;
}

void QFTicketManager::RemoveTicket(int64_t id) {
    TicketDB::Instance().ForEachKind([id](auto& tickets) { tickets.Remove(id); });
}

void QFTicketManager::RemoveAll() {
    TicketDB::Instance().ForEachKind([](auto& tickets) { tickets.Clear(); });
}

// --- Choices and the exchange

TicketInfo* QFTicketManager::GetUnitTicketInfo(int32_t rscId) {
    return TicketDB::Instance().unitTicketInfo.Find(rscId);
}

void QFTicketManager::SetUnitTicketInfo(JSONRef json) {
    if (!json.HasField("ticket_type")) return;
    if (json["ticket_type"].Int32() != static_cast<int32_t>(QFGoodsType::Type::UNIT_TICKET)) return;
    TicketInfo* info = GetUnitTicketInfo(json["ticket_rsc_id"].Int32());
    if (!info) return;
    info->target_change_count = json["target_change_count"].Int32();
    info->ticket_select_rsc_id = HeroIdsIn(json["target_rsc_id_list"]);
    info->summon_rsc_ids = HeroIdsIn(json["summoned_rsc_id_list"]);
}

TicketChangeInfo* QFTicketManager::GetTicketUnitChangeInfo(int32_t index) {
    return TicketDB::Instance().ticketChangeInfo.Find(index);
}

void QFTicketManager::SetTicketChangeInfo(JSONRef json, int32_t index) {
    TicketChangeInfo* info = GetTicketUnitChangeInfo(index);
    if (info && json.HasField("count")) info->count = json["count"].Int32();
}

}  // namespace gh
