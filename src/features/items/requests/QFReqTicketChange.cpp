#include "features/items/requests/QFReqTicketChange.h"

#include <algorithm>
#include <string>

#include "app/Game.h"
#include "battle/hero/QFUnitInstance.h"
#include "features/equipment/QFEquipmentInstance.h"
#include "features/growth/AdvancesSoulInfo.h"
#include "features/growth/QFAdvancesSoulInstance.h"
#include "features/guides/GuideQuestManager.h"
#include "features/items/QFTicketManager.h"
#include "features/items/TicketSummonManager.h"
#include "features/items/requests/QFReqTicketList.h"
#include "features/jewels/QFJewelInstance.h"
#include "features/pets/QFPetManager.h"
#include "features/pets/screens/PetManagePopupState.h"
#include "features/runes/QFRuneInstance.h"
#include "features/shop/PurchaseReply.h"
#include "net/QFNetResult.h"
#include "net/replies/GoodsState.h"
#include "net/replies/PlayerGains.h"
#include "net/replies/Reading.h"
#include "net/replies/SmallStates.h"
#include "player/UserStat.h"
#include "ui/QFSound.h"

namespace gh {
namespace {

using enum QFGoodsType::Type;
using Gain = GainSequence::Gain;

// --- What the tickets bring, into the player's stores

Gain ReadNewSouls(JSONRef json) {
    const auto souls = std::make_shared<QFAdvancesSoulInstance>();
    souls->rsc_id = json["unit_advances_soul_rsc_id"].Int32();
    souls->amount = json["unit_advances_soul_count"].Int32();
    if (souls->rsc_id <= 0) return nullptr;
    UserStat::MyStat().advances_soul_info->AddAdvancesSoulAmount(souls->rsc_id, souls->amount);
    return souls;
}

constexpr std::pair<QFGoodsType::Type, Gain (*)(JSONRef)> kTicketGains[] = {
    {UNIT_APPOINT, [](JSONRef json) -> Gain { return CommonPacket::GainUnit(json); }},
    {EQUIPMENT_APPOINT, [](JSONRef json) -> Gain { return CommonPacket::GainEquipment(json); }},
    {JEWEL_APPOINT, [](JSONRef json) -> Gain { return CommonPacket::GainJewel(json); }},
    {RUNE_APPOINT, [](JSONRef json) -> Gain { return CommonPacket::GainRune(json); }},
    {ADVANCES_SOUL_APPOINT, ReadNewSouls},
};

void Present(QFGoodsType::Type type, JSONRef created, int32_t ticketRscId, int32_t pointsBefore) {
    TicketSummonManager& summons = Game::ticketSummonManager();
    summons.Clear();
    const auto kind = std::ranges::find(kTicketGains, type, [](const auto& row) { return row.first; });
    if (kind == std::end(kTicketGains) || created.IsNull()) return;

    summons.SetInfo(ticketRscId, pointsBefore);
    CommonPacket::BeginUnitList();
    for (const JSONRef json : CommonPacket::Elements(created)) {
        if (const Gain gain = kind->second(json)) summons.AddItem(gain);
    }
    CommonPacket::EndUnitList(UserStat::MyStat().Userid, /*isSummonMission=*/true);
    summons.StartAction();
}

// --- The tickets

void NoteTarget(JSONRef successes, int64_t ticketId, int32_t ticketRscId) {
    const JSONRef success = successes[std::to_string(ticketId)];
    TicketInfo* info = !success.IsNull() ? QFTicketManager::GetUnitTicketInfo(ticketRscId) : nullptr;
    if (info) info->ticket_target_success = success.Int32() > 0;
}

void ShowEggInSlot(JSONRef json) {
    Game::petManager().MyHatchDB.SetJsonToData(json, "pet_hatching_state_list");
    if (!Game::IsStackedSubGameState(PetManagePopupState::kId)) return;
    Game::Popup<PetManagePopupState>().UpdateUI(PetManagePopupState::PET_MANAGE_POPUP_STATE::EGG_HATCH);
    QFSound::PlaySE("Pet_Hatch");
}

}  // namespace

void QFReqTicketChange::MakePacket(JSONObject& json, const std::vector<int64_t>& ticketIds) {
    json.AddField("ticket_id_list", ticketIds);
}

void QFReqTicketChange::ReceivePacket(JSONRef json, QFNetResult& netResult) {
    const int32_t pointsBefore = UserStat::MyStat().Gacha_Unit_Advance();
    CommonPacket::ReadGoodsState(json);
    PurchaseReply::ReadEvents(json, netResult);
    CommonPacket::ParserSub__vorad_limit(json["vorad_limit_changed_list"]);
    PurchaseReply::MarkMissions();

    const JSONRef usedIds = netResult.RequestJSONData()["reqdata"]["ticket_id_list"];
    int32_t ticketRscId = 0;
    bool isEgg = false;
    for (const JSONRef id : usedIds) {
        const auto ticket = QFTicketManager::GetTicket(id.Int64());
        if (!ticket) continue;
        ticketRscId = ticket->rsc_id;
        isEgg |= QFTicketManager::GetTicketType(ticket->id) == PET_TICKET;
        NoteTarget(json["ticket_target_success_info"], ticket->id, ticketRscId);
    }
    QFReqTicketList::ReadTargets(json);

    // The displays still count the used tickets.
    Present(json["goods_type"].Enum<QFGoodsType::Type>(), json["goods_created_list"], ticketRscId, pointsBefore);
    for (const JSONRef id : usedIds) QFTicketManager::RemoveTicket(id.Int64());
    if (isEgg) ShowEggInSlot(json);
    GuideQuestManager::DoQuest(GuideQuest::QUEST_TYPE::SUMMON_AT_STORE_HOUSE, usedIds.Count() - (isEgg ? 1 : 0));
}

}  // namespace gh
