#include "features/items/GoodsInfo.h"

#include <algorithm>
#include <utility>

#include "battle/hero/HeroOfKind.h"
#include "battle/hero/QFUnitInstance.h"
#include "data/schema/ShopRows.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/equipment/screens/EquipmentInfoExtendPopupState.h"
#include "features/equipment/screens/EquipmentInfoPopupState.h"
#include "features/heroes/screens/UnitInfoPopupState.h"
#include "features/items/FixedObjectControl.h"
#include "features/items/QFEquipmentTicketInstance.h"
#include "features/items/QFJewelTicketInstance.h"
#include "features/items/QFPetTicketInstance.h"
#include "features/items/QFUnitTicketFragmentInstance.h"
#include "features/items/QFUnitTicketInstance.h"
#include "features/items/screens/EtcInfoPopupState.h"
#include "features/jewels/QFJewelInstance.h"
#include "features/jewels/screens/JewelInfoPopupState.h"
#include "player/GoodsRows.h"
#include "ui/GameUI.h"

namespace gh {
namespace {

using enum QFGoodsType::Type;

template <class Ticket>
void TellOfTicket(int32_t id) {
    const auto ticket = std::make_shared<Ticket>();
    ticket->rsc_id = id;
    EtcInfoPopupState::OpenPopup(ticket, PopupState::PopupPosition::CENTER, {}, {});
}

void TellOfHero(int32_t id) {
    if (const auto hero = FixedObjectControl::MakeUnit(id))
        UnitInfoPopupState::OpenPopupAwakenOpen(hero, PopupState::PopupPosition::CENTER);
}

void TellOfEquipment(int32_t id) {
    const auto piece = FixedObjectControl::MakeEquipment(id);
    if (!piece) return;
    piece->IsViewFitUnits() ? EquipmentInfoExtendPopupState::OpenPopup(piece)
                            : EquipmentInfoPopupState::OpenPopup(piece);
}

void TellOfJewel(int32_t id) {
    if (const auto jewel = FixedObjectControl::MakeJewel(id)) JewelInfoPopupState::OpenPopup(jewel);
}

void TellOfBooster(int32_t id) {
    if (const BoostItem* booster = FindGoodsRow(&GhRSC::boost, id))
        EtcInfoPopupState::OpenPopup(*booster, PopupState::PopupPosition::CENTER, {}, {});
}

constexpr std::pair<QFGoodsType::Type, void (*)(int32_t)> kAccounts[] = {
    {UNIT_TICKET, TellOfTicket<QFUnitTicketInstance>},
    {EQUIPMENT_TICKET, TellOfTicket<QFEquipmentTicketInstance>},
    {JEWEL_TICKET, TellOfTicket<QFJewelTicketInstance>},
    {PET_TICKET, TellOfTicket<QFPetTicketInstance>},
    {UNIT_TICKET_FRAGMENT, TellOfTicket<QFUnitTicketFragmentInstance>},
    {UNIT_APPOINT_FIXED, TellOfHero},
    {EQUIPMENT_APPOINT_FIXED, TellOfEquipment},
    {JEWEL_APPOINT_FIXED, TellOfJewel},
    {BOOSTER_EFARMING, TellOfBooster},
    {BOOSTER_JFARMING, TellOfBooster},
    {BOOSTER_EXPERIENCE, TellOfBooster},
    {BOOSTER_GOLD, TellOfBooster},
};

// --- Things that are new when they come, told by their kind

void TellOfNewHero(int32_t id) {
    const auto hero = HeroOfKind(id);
    if (hero->RSC()) UnitInfoPopupState::OpenPopup(hero, PopupState::PopupPosition::CENTER);
}

void TellOfNewEquipment(int32_t id) {
    const auto piece = std::make_shared<QFEquipmentInstance>();
    piece->rsc_id = id;
    if (piece->RSC()) EquipmentInfoPopupState::OpenPopup(piece);
}

}  // namespace

bool GoodsInfo::Open(QFGoodsType::Type type, int32_t rscId) {
    const auto* account = std::ranges::find(kAccounts, type, &std::pair<QFGoodsType::Type, void (*)(int32_t)>::first);
    if (account == std::end(kAccounts)) return false;
    account->second(rscId);
    return true;
}

void GoodsInfo::Tell(QFGoodsType::Type type, int32_t rscId) {
    if (type == UNIT_APPOINT) return TellOfNewHero(rscId);
    if (type == EQUIPMENT_APPOINT) return TellOfNewEquipment(rscId);
    if (!Open(type, rscId)) GameUI::ToastItemSimpleSummary(type, rscId);
}

}  // namespace gh
