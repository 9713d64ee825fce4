#include "features/items/requests/SlotExpandRequests.h"

#include "app/Game.h"
#include "features/arena/screens/ArenaUIPopupState.h"
#include "features/equipment/screens/EquipmentTabPanel.h"
#include "features/heroes/screens/HeroPubUIPopupState.h"
#include "features/heroes/screens/ShownSubTab.h"
#include "features/items/GearReplies.h"
#include "features/parties/screens/PartySelectUIPopupState.h"
#include "features/secret/screens/SecretPartySelectPopupState.h"
#include "net/replies/GoodsState.h"
#include "player/UserStat.h"

namespace gh {
namespace {

void ReadSlots(JSONRef json, int32_t UserStat::* slots, std::string_view key) {
    UserStat::MyStat().*slots = json[key].Int32();
    CommonPacket::ReadGoodsState(json);
}

void ShowNewHeroSlots() {
    if (Game::IsStackedSubGameState(HeroPubUIPopupState::kId)) {
        Game::Popup<HeroPubUIPopupState>().OnTop();
    } else if (Game::IsStackedSubGameState(ArenaUIPopupState::kId)) {
        Game::Popup<ArenaUIPopupState>().OnTop();
    }
    if (Game::IsStackedSubGameState(PartySelectUIPopupState::kId))
        Game::Popup<PartySelectUIPopupState>().OnUnitSlotExtend();
    if (Game::IsStackedSubGameState(SecretPartySelectPopupState::kId))
        Game::Popup<SecretPartySelectPopupState>().OnTop();
}

}  // namespace

void QFReqUnitSlotExpand::ReceivePacket(JSONRef json, QFNetResult&) {
    ReadSlots(json, &UserStat::PaidSlotCount, "cur_unit_total_slot");
    ShowNewHeroSlots();
}

void QFReqEquipmentSlotExpand::ReceivePacket(JSONRef json, QFNetResult&) {
    ReadSlots(json, &UserStat::PaidEquipmentSlotCount, "cur_equipment_total_slot");
    if (auto* tab = ShownSubTab<EquipmentTabPanel>()) {
        tab->UpdateItemList();
        tab->update();
    }
}

void QFReqJewelSlotExpand::ReceivePacket(JSONRef json, QFNetResult&) {
    ReadSlots(json, &UserStat::PaidJewelSlotCount, "cur_jewel_total_slot");
    GearReplies::TellSlotsExpanded(QFGoodsType::Type::JEWEL_APPOINT);
}

void QFReqRuneSlotExpand::ReceivePacket(JSONRef json, QFNetResult&) {
    ReadSlots(json, &UserStat::PaidRuneSlotCount, "cur_rune_total_slot");
    GearReplies::TellSlotsExpanded(QFGoodsType::Type::RUNE_APPOINT);
}

void QFReqCardSlotExpand::ReceivePacket(JSONRef json, QFNetResult&) {
    ReadSlots(json, &UserStat::PaidCardSlotCount, "cur_card_total_slot");
    GearReplies::TellSlotsExpanded(QFGoodsType::Type::CARD_APPOINT);
}

}  // namespace gh
